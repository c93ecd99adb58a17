namespace Sixways.Game.Battle;

/// <summary>
/// Gives the field to one moment: all but those who matter go dark. A rage skill gets it only when the last has been gone for a while, so
/// that it stays something special.
/// </summary>
public sealed class PvpSpotlight(Battlefield field)
{
    private const float AfterRelease = 0.7f, SecondsBetween = 6;

    private readonly List<PvpActionController> lit = [];
    private float left, rest;

    /// <summary>Whose rage skill has the light: it is seen before all others.</summary>
    public PvpActionController? Caster { get; private set; }

    /// <summary>False when it is not the time for one.</summary>
    public bool TryShow(PvpActionPlayer caster, SkillLevelEntity skill, IEnumerable<PvpActionPlayer> others)
    {
        if (left > 0 || rest > 0)
            return false;
        Show(skill.SkillReleaseTime + AfterRelease, others.Prepend(caster));
        (Caster, rest) = (caster.Ctrl, SecondsBetween);
        return true;
    }

    public void Show(float seconds, IEnumerable<PvpActionPlayer> players)
    {
        Clear();
        (left, field.Dimmed) = (seconds, true);
        foreach (var player in players)
        {
            if (player.Ctrl is not { Body: { } body } ctrl)
                continue;
            body.Layer = TagType.TAG_TYPE_HERO;
            lit.Add(ctrl);
        }
    }

    public void Update(float step)
    {
        rest -= step;
        if (left > 0 && (left -= step) <= 0)
            Clear();
    }

    public void Clear()
    {
        (left, field.Dimmed, Caster) = (0, false, null);
        foreach (var ctrl in lit)
            ctrl.Body?.Layer = Layers.Default;
        lit.Clear();
    }
}
