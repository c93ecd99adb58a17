namespace Sixways.Game.Battle;

/// <summary>A number that waits to be shown over an agent.</summary>
/// <param name="size">Below 1 where many are shown at once.</param>
public readonly record struct HarmEntity(
    float harmValue, bool isCrit, PvpSkillActionType damageShowType, Vector3 harmPosition, Vector3 offset, float size = 1);

/// <summary>Shows floating numbers in bursts: eleven at once, then one a frame, and drops what is left after thirty.</summary>
public sealed class HarmWndManager : Singleton<HarmWndManager>
{
    private const int HARM_CACHE_SOFT_LIMIT = 10, HARM_CACHE_HARD_LIMIT = 30, MostForSmallOnes = 4;
    private const float DigitRoom = 13, CommaRoom = 5, EdgeRoom = 11, WordRoom = 54, RoomHigh = 22, Gap = 2, StandingSeconds = 0.5f;

    /// <summary>The plates and buttons at the top of the screen would hide whatever is higher.</summary>
    internal const float Highest = Screen.Height / 2f - 74;

    private static readonly Vector3 AboveBar = new(0, 0.5f, 0);

    /// <summary>Where a number may stand when its own place is taken by one that has not begun to rise: in rooms, across and up.</summary>
    private static readonly Vector3[] Steps = [new(0, 0, 0), new(0, 1, 0), new(-1, 0.3f, 0), new(1, 0.3f, 0), new(0, 2, 0), new(0, -1, 0)];

    private readonly Queue<HarmEntity> harm_Q = [];
    private readonly List<(Vector3 Place, float Wide, double Until)> taken = [];
    private int count;

    /// <summary>So many numbers stand on the screen that a small one would only hide others.</summary>
    public bool IsCrowded => taken.Count(static number => number.Until > Clock.Game) > MostForSmallOnes;

    /// <summary>Without a value there must be a word to show, and "Crit" alone says nothing.</summary>
    public void AddHarm(HarmEntity harm)
    {
        if (harm.harmValue > 0 || (!harm.isCrit && HarmValueWnd.HasWord(isCrit: false, harm.damageShowType)))
            harm_Q.Enqueue(harm);
    }

    public void Clear()
    {
        harm_Q.Clear();
        count = 0;
    }

    /// <summary>The step of one frame.</summary>
    public void CreateHarm()
    {
        while (harm_Q.TryDequeue(out var harm))
        {
            var wide = RoomFor(harm);
            var spot = harm.harmPosition + harm.offset + AboveBar;
            var above = MapManger.RefreshHpPos(spot);
            HarmValueWnd.Create(spot, FreePlaceNear(above, wide) - above)
                .Init(harm.harmValue, harm.isCrit, harm.damageShowType, harm.size);
            if (++count > HARM_CACHE_SOFT_LIMIT)
                break;
        }
        if (harm_Q.Count == 0 || count >= HARM_CACHE_HARD_LIMIT)
            Clear();
    }

    private static float RoomFor(in HarmEntity harm)
    {
        var digits = MathF.Floor(MathF.Log10(MathF.Max(1, harm.harmValue))) + 1;
        var word = HarmValueWnd.HasWord(harm.isCrit, harm.damageShowType) ? WordRoom : 0;
        var commas = MathF.Floor((digits - 1) / 3);
        return (EdgeRoom + digits * DigitRoom + commas * CommaRoom + word) * harm.size;
    }

    private Vector3 FreePlaceNear(Vector3 wanted, float wide)
    {
        taken.RemoveAll(static number => number.Until <= Clock.Game);
        wanted.Y = MathF.Min(wanted.Y, Highest);
        var place = wanted;
        foreach (var step in Steps)
        {
            place = wanted + step * new Vector3(wide + Gap, RoomHigh + Gap, 0);
            if (place.Y <= Highest && IsFree(place, wide))
                break;
        }
        taken.Add((place, wide, Clock.Game + StandingSeconds));
        return place;
    }

    private bool IsFree(Vector3 place, float wide)
    {
        foreach (var (other, otherWide, _) in taken)
        {
            if (MathF.Abs(other.X - place.X) < (wide + otherWide) / 2 && MathF.Abs(other.Y - place.Y) < RoomHigh)
                return false;
        }
        return true;
    }
}
