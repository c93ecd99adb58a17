namespace Sixways.Game.Guild;

/// <summary>What the guild can study: a bench of machines on five pages, each with its level, its price and its time.</summary>
public sealed class SocietyTechnologyController : UIRootComponent
{
    private const string GUI_PATH = "SocietyTechnologyPanel";

    private SubTabs pages = null!;
    private UIEndlessList list = null!;
    private Fact speedUpsLab = null!;

    private static SocietyManager Guild => SocietyManager.Instance;

    /// <summary>Null while the guild's level is too low.</summary>
    public static SocietyTechnologyController? Create() =>
        Guild.IsOpenAt(GlobalConfig.Instance.societyTechnologyOpenLevel, tip: true) ? Create<SocietyTechnologyController>(GUI_PATH) : null;

    protected override void OnCreated()
    {
        base.OnCreated();
        SetTitle(LanguageTool.GetText(LanguageConstant.SCIENCE_TECH));
        Listen(SceneEvent.ON_SOCIETY_DEL, _ => End());
        RedrawOn(Stale, SceneEvent.ON_KNAPSACK_CHANGE);
    }

    protected override void DrawState()
    {
        speedUpsLab.Value = $"{Guild.SpeedUpsLeft}/{GlobalConfig.Instance.techSpeedUpMaxCount}";
        list.Show([.. Guild.Rows.Technologies.Values.Where(row => row.Type == pages.Index + 1)],
            (TechnologyItem item, TechnologyEntity row) => item.SetInfo(row));
    }

    [Function(WndType.SocietyTechnology)]
    private static JumpResult Open() => Create() != null ? JumpResult.Made : JumpResult.Refused;

    private void OnLog() => SocietyTechnologyAccelerLogCtr.Create();
}
