namespace Sixways.Game.Battle;

/// <summary>A number that waits to be shown over an agent.</summary>
/// <param name="size">Above 1 for heavy blows, below 1 for light ones.</param>
public readonly record struct HarmEntity(
    float harmValue, bool isCrit, PvpSkillActionType damageShowType, Vector3 harmPosition, Vector3 offset, float size = 1);

/// <summary>Shows floating numbers in bursts: eleven at once, then one a frame, and drops what is left after thirty.</summary>
public sealed class HarmWndManager : Singleton<HarmWndManager>
{
    private const int HARM_CACHE_SOFT_LIMIT = 10, HARM_CACHE_HARD_LIMIT = 30;

    private readonly Queue<HarmEntity> harm_Q = [];
    private int count;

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
            HarmValueWnd.Create(harm);
            if (++count > HARM_CACHE_SOFT_LIMIT)
                break;
        }
        if (harm_Q.Count == 0 || count >= HARM_CACHE_HARD_LIMIT)
            Clear();
    }
}
