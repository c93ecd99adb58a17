namespace Sixways.Game.Hero;

/// <summary>Hero fragments: those that nobody needs are broken down, and those of one's own heroes are exchanged for.</summary>
public sealed class HeroExchangePanel : UIRootComponent
{
    private const string GUI_PATH = "HeroExchangePanel";

    private SubTabs mTogs = null!;
    private HeroFragmentDecomposeCtr decompose = null!;
    private HeroExchangeController exchange = null!;

    /// <param name="page">0 breaks down, 1 exchanges.</param>
    public static HeroExchangePanel Create(int page = 0)
    {
        var window = Create<HeroExchangePanel>(GUI_PATH);
        window.mTogs.Open(page);
        return window;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SetTitle(LanguageTool.GetText("hero_shard"));
    }

    protected override void DrawState()
    {
        (decompose.Object.Active, exchange.Object.Active) = (mTogs.Index == 0, mTogs.Index == 1);
        if (mTogs.Index == 0)
            decompose.Draw();
        else
            exchange.Draw();
    }

    [Function(WndType.HeroFragmentExchange)]
    private static void Open(IReadOnlyList<int> values) => Create(values.ElementAtOrDefault(0));

    private void SetPage(int page) => Stale();
}
