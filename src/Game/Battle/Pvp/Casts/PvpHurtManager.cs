namespace Sixways.Game.Battle;

/// <summary>What is under way in a replay: casts, and what buffs do to health, each at its moment of battle time.</summary>
public sealed class PvpHurtManager
{
    private const float LeastSize = 0.72f, MostSize = 1.1f, MostSizeOfMany = 0.8f;

    /// <summary>The share of somebody's health that makes a number as large as it gets.</summary>
    private const float HeavyBlow = 0.25f;

    /// <summary>The shares of its health from which on a heal and a blow are worth a number among many.</summary>
    private const float SmallHeal = 0.03f, SmallBlow = 0.05f;

    private readonly List<PvpCast> casts = [];
    private readonly List<(PvpActionPlayer Unit, PvpBuffFrameEffect Effect, float Left)> changes = [];

    public bool IsIdle => casts.Count == 0 && changes.Count == 0;

    /// <summary>Shows a number, or only the word for a blow that cost nothing.</summary>
    /// <param name="whose">Who does it to whom, and with what.</param>
    public static void ShowNumber(PvpActionController unit, long value, PvpSkillActionType type, HarmSource whose)
    {
        var share = Math.Abs(value) / unit.Player.MaxHp;
        var least = type == PvpSkillActionType.CureHp ? SmallHeal : SmallBlow;
        // A dozen fighters scratch each other all the time: their bars tell it, and the numbers are left to what decides.
        var isMinor = value != 0 && share < least;
        // Fires and heals touch many at once, again and again.
        var most = type is PvpSkillActionType.DecHp or PvpSkillActionType.CureHp ? MostSizeOfMany : MostSize;
        var size = float.Lerp(LeastSize, most, Math.Clamp(share / HeavyBlow, 0, 1));
        var foot = unit.Transform.Position;
        HarmWndManager.Instance.AddHarm(
            new(Math.Abs(value), type == PvpSkillActionType.Crit, type, foot, unit.Overhead - foot, size, whose, isMinor));
    }

    internal void Add(PvpCast cast) => casts.Add(cast);

    /// <summary>A buff harms or heals a unit.</summary>
    public void Add(PvpActionPlayer unit, PvpBuffFrameEffect effect, float delay)
    {
        unit.Expect();
        changes.Add((unit, effect, delay));
    }

    public void Update(float step)
    {
        for (var i = changes.Count - 1; i >= 0; i--)
        {
            var change = changes[i];
            changes[i] = change with { Left = change.Left - step };
            if (changes[i].Left > 0)
                continue;
            changes.RemoveAt(i);
            Land(change.Unit, change.Effect);
        }
        for (var i = casts.Count - 1; i >= 0; i--)
        {
            if (casts[i].Advance(step))
                casts.RemoveAt(i);
        }
        HarmWndManager.Instance.CreateHarm();
    }

    public void Clear()
    {
        casts.ForEach(cast => cast.Clear());
        casts.Clear();
        changes.Clear();
        HarmWndManager.Instance.Clear();
    }

    private static void Land(PvpActionPlayer unit, PvpBuffFrameEffect effect)
    {
        var (isHarm, isHeal) = (effect.SkillActionType == PvpSkillActionType.DecHp, effect.SkillActionType == PvpSkillActionType.CureHp);
        unit.Land(isHarm ? -effect.Value : isHeal && effect.IsAddHp ? effect.CureHp : 0);
        // A heal for the unhurt would only hide the numbers that matter.
        if (unit.Ctrl is { } ctrl && (isHarm || !unit.IsDead) && (!isHeal || effect.IsAddHp))
            ShowNumber(ctrl, effect.Value, effect.SkillActionType, new(unit.Player.UUID, "", effect.BuffId));
    }
}
