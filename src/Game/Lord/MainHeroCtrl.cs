/*
 * Create opens the screen and places the figure once, while DrawState fills in everything that
 * depends on the lord's progress. Talents and lord power each hang on a function's opening level:
 * the talents button stays visible but locked, whereas the lord power button is hidden. Clicks on
 * the tree, the emblems and the two buttons open dialogs of their own.
 */
namespace Sixways.Game.Lord;

/// <summary>The lord's screen: figure, title, attributes, the talent tree, and the ways to emblems and lord power.</summary>
public sealed class MainHeroCtrl : UIRootComponent
{
    private HeroView heroView = null!;
    private Label lordName = null!, mainTitle = null!, powerVal = null!, patienceLab = null!;
    private SceneObject patience = null!;
    private Progress exp = null!;
    private Grid ways = null!;
    private AttributeRows attrGrid = null!;
    private UIEndlessList skillGrid = null!;
    private MenuButton talentsBtn = null!, lordPower = null!;

    private static PlayerManager Players => PlayerManager.Instance;

    [Function(WndType.Suzerain), Function(WndType.MainSkill)]
    public static MainHeroCtrl Create()
    {
        var screen = Create<MainHeroCtrl>("MainHeroPanel");
        screen.heroView.ShowLord();
        return screen;
    }

    protected override void DrawState()
    {
        var lord = Players.GetPlayerMainHeroInfo();
        lordName.Text = LanguageTool.GetText(lord.config?.Name ?? "");
        mainTitle.Text = Players.GetMainHeroTitle();
        powerVal.Text = $"{LanguageTool.GetText(LanguageConstant.FIGHTING_POWER)}  {lord.battleSword:N0}";
        ShowExperience(lord);
        attrGrid.Show(lord.GetBattlePropDic());
        MainHeroSkillRowsItem.ShowTree(skillGrid, SkillClick);
        // The lock and the notice about waiting share one condition, so they appear and vanish
        // together.
        talentsBtn.Locked = patience.Active = !GotoFucManager.Instance.IsLevelFull(WndType.MainSkill);
        patienceLab.Text = LanguageTool.GetText(
            "lord_talents_later", GotoFucManager.Instance.GetFunctionConfigOfId((int)WndType.MainSkill)?.OpenLevel);
        lordPower.Object.Active = GotoFucManager.Instance.IsLevelFull(WndType.LordPower);
        ways.Arrange();
    }

    private void ShowExperience(PlayerMainHeroInfo lord)
    {
        // Experience is a running total, so the start of the present level is taken off both
        // numbers: with 1,200 gained, a start of 1,000 and the next level at 1,500, the bar shows
        // 200 of 500. A missing row for the present level counts as a start of 0.
        var start = Players.GetMainHeroLevelEntityByLevel()?.Exp ?? 0;
        // No row for the next level means the last one is reached, and the bar is filled with a
        // text in place of numbers.
        if (Players.GetMainHeroLevelEntityByLevel(lord.level + 1) is { } next)
            exp.Show(lord.exp - start, next.Exp - start);
        else
            (exp.Value, exp.Text) = (1, LanguageTool.GetText("talent_had_full"));
    }

    private void SkillClick(int id) => MainHeroTalentTipsCtrl.Create(id);

    private void OnEmblems() => EmblemCompoundPanelCtrl.Create();

    private void OnTalents()
    {
        // Checked again at the click, this time with a tip, so a locked button explains itself
        // instead of opening the tree.
        if (GotoFucManager.Instance.IsLevelFull(WndType.MainSkill, tip: true))
            MainHeroTalentCtrl.Create();
    }

    private void OnLordPower() => LordPowerCtrl.Create();
}
