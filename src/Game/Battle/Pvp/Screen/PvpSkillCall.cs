namespace Sixways.Game.Battle;

/// <summary>Calls out a rage skill from its camp's side: what it is called, who uses it, and on whom.</summary>
public sealed class PvpSkillCall : Component
{
    private const float Seconds = 1.5f;

    private Sprite face = null!;
    private Label skillLab = null!, heroLab = null!;

    public void Show(PvpActionPlayer caster, int skillId, IReadOnlyList<PvpActionPlayer> struck)
    {
        face.SpriteName = GameUtil.GetHeroIcon(caster.Player.ID);
        skillLab.Text = LanguageTool.GetText(SkillManager.Instance.GetSkillConfigById(skillId)?.Name ?? "");
        heroLab.Text = Tell(caster, struck);
        // Switched on anew, it slides in anew.
        Object.Active = false;
        Object.Active = true;
        Cancel(Hide);
        After(Seconds, Hide, TimeKind.Game);
    }

    private static string Tell(PvpActionPlayer caster, IReadOnlyList<PvpActionPlayer> struck)
    {
        var enemies = struck.Where(unit => unit.IsAttacker != caster.IsAttacker).ToList();
        return enemies switch
        {
            [] => NameOf(caster),
            [var one] => LanguageTool.GetText("camp_strikes", NameOf(caster), NameOf(one)),
            _ => LanguageTool.GetText("camp_strikes_many", NameOf(caster), enemies.Count),
        };
    }

    /// <summary>A lord has the name of his team, unless that is a boss's.</summary>
    private static string NameOf(PvpActionPlayer unit) =>
        !unit.IsLord ? GameUtil.GetHeroName(unit.Player.ID)
        : !unit.FollowsABoss && unit.Player.Battle.Info.GetCampInfo(unit.Player.CampType, unit.Player.TeamIndex) is { } team
            ? PvpTeamFace.Of(team).Name
        : LanguageTool.GetText("suzerain");

    private void Hide() => Object.Active = false;
}
