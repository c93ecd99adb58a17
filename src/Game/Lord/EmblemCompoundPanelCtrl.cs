/*
 * Two sets of tabs steer the dialog: tabBtns picks the bench and pages picks the kind of emblem.
 * The list asks the open bench how to draw each icon, and a click passes through Select, which
 * hands the emblem to that bench. Each change of tab, page or choice calls Stale, and DrawState
 * redraws from the bench's state.
 */
namespace Sixways.Game.Lord;

/// <summary>The emblem dialog: the emblems of one kind to choose from, and below them the bench of the open tab.</summary>
public sealed class EmblemCompoundPanelCtrl : UIComponent
{
    public const int Synthesis = 0, Change = 1;

    private SubTabs tabBtns = null!, pages = null!;
    private UIEndlessList emblemGird = null!;
    private EmblemBench[] benches = [];

    private static PlayerManager Players => PlayerManager.Instance;

    private EmblemBench Bench => benches[tabBtns.Index];

    /// <param name="pageType">The kind of emblems, from 0.</param>
    public static EmblemCompoundPanelCtrl Create(int tabType = Synthesis, int pageType = 0)
    {
        var dialog = Create<EmblemCompoundPanelCtrl>("EmblemCompoundPanel");
        (dialog.tabBtns.Index, dialog.pages.Index) = (tabType, pageType);
        dialog.OnTab(tabType);
        return dialog;
    }

    protected override void DrawState()
    {
        // The bench goes first because its Draw drops the chosen emblem when too few are left, and
        // the icons below read that choice for their mark.
        Bench.Draw();
        tabBtns[Synthesis].Red = Players.CanEmblem(Synthesis);
        // Pages count from 0 but emblem kinds from 1, so page 2 stands for kind 3.
        foreach (var (page, tab) in pages.Tabs.Index())
            tab.Red = Players.CanEmblem(tabBtns.Index, page + 1);
        emblemGird.Show(Players.GetEmblemListByType(pages.Index + 1), (KnapsackItemCtr icon, EmblemEntity emblem) =>
        {
            Bench.ShowStock(icon, emblem);
            icon.SetNameLab();
            icon.Selected = emblem.Id == Bench.currConfig?.Id;
            ClickListener.Of(icon.Object).SetClick(_ => Select(emblem));
        });
    }

    private void OnTab(int tab)
    {
        foreach (var bench in benches)
            bench.Object.Active = bench == Bench;
        Bench.SetInfo(null);
        Stale();
    }

    private void SetPage(int page) => Stale();

    private void Select(EmblemEntity emblem)
    {
        // Refusing before SetInfo leaves the bench's earlier choice in place.
        if (Bench.MostOf(emblem) < 1)
        {
            WeakTipCtrl.CreateTip(Bench.WhyNot(emblem));
            return;
        }
        Bench.SetInfo(emblem);
        Stale();
    }
}
