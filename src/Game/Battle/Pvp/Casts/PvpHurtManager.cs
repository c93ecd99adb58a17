namespace Sixways.Game.Battle;

/// <summary>What is under way in a replay: casts, and what buffs do to health, each at its moment of battle time.</summary>
public sealed class PvpHurtManager
{
    /// <summary>Of a number on the road: a dozen fighters share the field.</summary>
    private const float SizeOfNumbers = 0.73f;

    private readonly List<PvpCast> casts = [];
    private readonly List<(PvpActionPlayer Unit, PvpBuffFrameEffect Effect, float Left)> changes = [];

    public bool IsIdle => casts.Count == 0 && changes.Count == 0;

    /// <summary>Shows a number. A blow that was dodged, resisted or missed has only a word, as has what is thrown back.</summary>
    public static void ShowNumber(PvpActionController unit, long value, PvpSkillActionType type)
    {
        var isAvoided = type is PvpSkillActionType.Dodge or PvpSkillActionType.ResistSkillHarm or PvpSkillActionType.Miss;
        if (value == 0 && !isAvoided)
            return;
        var (foot, shown) = (unit.Transform.Position, isAvoided || type == PvpSkillActionType.ReboundHarm ? 0 : Math.Abs(value));
        HarmWndManager.Instance.AddHarm(
            new(shown, type == PvpSkillActionType.Crit, type, foot, unit.Overhead - foot, SizeOfNumbers));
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
        if (unit.Ctrl is { } ctrl && (isHarm || !unit.IsDead))
            ShowNumber(ctrl, effect.Value, effect.SkillActionType);
    }
}
