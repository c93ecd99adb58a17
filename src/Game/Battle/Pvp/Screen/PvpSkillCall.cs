namespace Sixways.Game.Battle;

/// <summary>Calls out a rage skill from its camp's side: whose it is, and what it is called.</summary>
public sealed class PvpSkillCall : Component
{
    private const float Seconds = 1.5f;

    private Sprite face = null!;
    private Label skillLab = null!, heroLab = null!;

    public void Show(int heroId, int skillId)
    {
        face.SpriteName = GameUtil.GetHeroIcon(heroId);
        skillLab.Text = LanguageTool.GetText(SkillManager.Instance.GetSkillConfigById(skillId)?.Name ?? "");
        heroLab.Text = GameUtil.GetHeroName(heroId);
        // Switched on anew, it slides in anew.
        Object.Active = false;
        Object.Active = true;
        Cancel(Hide);
        After(Seconds, Hide, TimeKind.Game);
    }

    private void Hide() => Object.Active = false;
}
