namespace Sixways.Game.Battle;

/// <summary>A number that waits to be shown over an agent.</summary>
/// <param name="size">Above 1 for great blows, below 1 for those of whom there are many.</param>
/// <param name="whose">Blows of one skill on one target add up in one number, as long as that stands.</param>
/// <param name="isMinor">Among many numbers it is worth none of its own.</param>
public readonly record struct HarmEntity(
    float harmValue, bool isCrit, PvpSkillActionType damageShowType, Vector3 harmPosition, Vector3 offset, float size = 1,
    HarmSource whose = default, bool isMinor = false);

/// <summary>Who strikes whom with what; the default for a blow that stands alone.</summary>
/// <param name="SkillId">0 where it was no skill, and below 0 for a buff that goes on hurting.</param>
public readonly record struct HarmSource(string Target, string Attacker, int SkillId);

/// <summary>Shows floating numbers in bursts: eleven at once, then one a frame, and drops what is left after thirty.</summary>
public sealed class HarmWndManager : Singleton<HarmWndManager>
{
    private const int HARM_CACHE_SOFT_LIMIT = 10, HARM_CACHE_HARD_LIMIT = 30;

    /// <summary>Beside more of them, a minor one would only hide others.</summary>
    private const int MostForSmallOnes = 4;

    /// <summary>
    /// A blow on a whole crowd tells with so many numbers how hard it was, and one on a full road with a single one; more would only hide
    /// the crowd.
    /// </summary>
    private const int MostOfOneBlow = 3, MostOnAFullRoad = 1;

    /// <summary>From so many strays on each more makes all numbers smaller and paler; with so many the road is full.</summary>
    private const int FewStrays = 8, FullRoad = 24;

    /// <summary>What a full road leaves of a number's size and colour.</summary>
    private const float SizeOnAFullRoad = 0.65f, ClarityOnAFullRoad = 0.72f;

    private const float StepAcross = 26, StepUp = 12, DearDown = 90;

    /// <summary>Each number more makes the next one smaller: a great blow on a crowd must not hide the crowd.</summary>
    private const float LessForEach = 0.07f, Smallest = 0.55f;

    /// <summary>Two numbers side by side must not read as one.</summary>
    private static readonly Vector2 Gap = new(10, 2);

    /// <summary>As much of a hero shows who he is.</summary>
    private static readonly Vector2 FaceSize = new(44, 40);

    /// <summary>Whatever is higher would be cut off.</summary>
    internal const float Highest = Screen.Height / 2f - 30;

    /// <summary>What stays free at the sides of the screen.</summary>
    private const float Margin = 8;

    private const float SecondsBetweenLooks = 0.1f;

    /// <summary>
    /// Where a number may stand when its own place is taken, the nearest first. Below, it would cover whoever is struck; but whoever is as
    /// tall as the screen has no room above him, and little beside his head.
    /// </summary>
    private static readonly Vector3[] Steps =
    [
        .. from across in Enumerable.Range(-11, 23)
           from up in Enumerable.Range(-14, 21)
           let step = new Vector3(across * StepAcross, up * StepUp, 0)
           orderby step.Length() + (up < 0 ? DearDown : 0)
           select step,
    ];

    private readonly Queue<HarmEntity> harm_Q = [];
    private readonly List<HarmValueWnd> shown = [];
    private readonly List<Vector3> faces = [];

    /// <summary>What the battle's frame says, and the lord's health.</summary>
    private readonly List<Box> words = [];
    private double lookedAt;

    /// <summary>How full of strays the road is, from 0 to 1.</summary>
    private float fullness;

    private int count;

    private List<HarmValueWnd> Shown
    {
        get
        {
            shown.RemoveAll(static number => !number.Alive() || !number.IsShown);
            return shown;
        }
    }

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

    /// <summary>Ends the numbers that stand on the screen.</summary>
    public void TakeAway() => Shown.ForEach(static number => number.End());

    /// <summary>The step of one frame.</summary>
    public void CreateHarm()
    {
        var agents = BattleManager.Instance.agentManager;
        faces.Clear();
        LookAt(agents.agentHeroList);
        LookAt(agents.agentMainHeroList);
        fullness = Math.Clamp((agents.agentMonsterList.Count - FewStrays) / (float)(FullRoad - FewStrays), 0, 1);
        if (harm_Q.Count > 0 && Math.Abs(Clock.Real - lookedAt) > SecondsBetweenLooks)
        {
            lookedAt = Clock.Real;
            words.Clear();
            words.AddRange(FieldSign.Taken());
        }
        while (harm_Q.TryDequeue(out var harm))
        {
            if (Standing(harm) is { } standing)
                Add(standing, harm);
            else if (harm.isMinor && Shown.Count > MostForSmallOnes)
                continue;
            else if (IsWorthIt(harm.whose))
                Create(harm);
            if (++count > HARM_CACHE_SOFT_LIMIT)
                break;
        }
        if (harm_Q.Count == 0 || count >= HARM_CACHE_HARD_LIMIT)
            Clear();
    }

    /// <summary>The number that grows by this one. A query would make garbage at each blow.</summary>
    private HarmValueWnd? Standing(in HarmEntity harm)
    {
        foreach (var number in Shown)
        {
            if (number.Takes(harm))
                return number;
        }
        return null;
    }

    private bool IsWorthIt(HarmSource whose)
    {
        var alike = 0;
        foreach (var number in shown)
            alike += number.IsOfBlow(whose) ? 1 : 0;
        return alike < (fullness < 1 ? MostOfOneBlow : MostOnAFullRoad);
    }

    private void Create(in HarmEntity harm)
    {
        var least = MathF.Min(1, Smallest / MathF.Min(1, harm.size));
        var share = Math.Clamp(1 - LessForEach * (Shown.Count - MostForSmallOnes), least, 1);
        share = MathF.Max(least, share * float.Lerp(1, SizeOnAFullRoad, fullness));
        var number = HarmValueWnd.Create(harm, share, float.Lerp(1, ClarityOnAFullRoad, fullness));
        number.StepAside(FreePlaceFor(number, number.OwnPlace));
        number.PopUp();
        shown.Add(number);
    }

    /// <summary>A sum grows, and goes along with whom it belongs to: both may lead it onto another number.</summary>
    private void Add(HarmValueWnd number, in HarmEntity harm)
    {
        number.Add(harm);
        if (!Fits(number.Place, number))
            number.StepAside(FreePlaceFor(number, number.Place));
    }

    private void LookAt(List<Agents> people)
    {
        for (var i = 0; i < people.Count; i++)
            faces.Add(MapManger.FaceOf(people[i]));
    }

    private Vector3 FreePlaceFor(HarmValueWnd number, Vector3 wanted)
    {
        wanted.Y = MathF.Min(wanted.Y, Highest);
        var spare = (Vector3?)null;
        foreach (var step in Steps)
        {
            var place = wanted + step;
            if (place.Y > Highest || !IsFree(place, number))
                continue;
            if (!HidesAFace(place, number))
                return place;
            spare ??= place;
        }
        return spare ?? wanted;
    }

    private bool HidesAFace(Vector3 place, HarmValueWnd number)
    {
        var room = (number.Room + FaceSize) / 2;
        foreach (var face in faces)
        {
            if (MathF.Abs(face.X - place.X) < room.X && MathF.Abs(face.Y - place.Y) < room.Y)
                return true;
        }
        return false;
    }

    /// <summary>Whether the number would cover neither another there nor words of the frame nor a hero's face.</summary>
    internal bool Fits(Vector3 place, HarmValueWnd number) => IsFree(place, number) && !HidesAFace(place, number);

    private bool IsFree(Vector3 place, HarmValueWnd number)
    {
        var picture = Box.Around(place.AsVector2(), number.Room);
        if (MathF.Abs(place.X) + picture.Width / 2 > Screen.Width / 2f - Margin)
            return false;
        foreach (var taken in words)
        {
            if (taken.Overlaps(picture))
                return false;
        }
        foreach (var other in Shown)
        {
            var (room, way) = ((number.Room + other.Room) / 2 + Gap, Vector3.Abs(other.Place - place));
            if (other != number && way.X < room.X && way.Y < room.Y)
                return false;
        }
        return true;
    }
}
