using static Sixways.Game.Items.SmithyFunctionType;

namespace Sixways.Game.Items;

/// <summary>The smithy: its pages at the left, the open page's bench around the hearth, and the pieces at the right.</summary>
public sealed class SmithyPanelController : UIRootComponent, IShowsGrowth
{
    private const string GUI_PATH = "SmithyPanel", GearPicture = "item_20231";

    private TabRail tabs = null!;
    private UIEndlessList list = null!;
    private EmptyState none = null!;
    private Label bagLab = null!, countLab = null!;
    private SmithyStrengThenCtrl strengThenCtrl = null!;
    private SmithyUpgradeCtrl upgradeCtrl = null!;
    private SmithyDecomposeCtrl decomposeCtrl = null!;
    private SmithyDevourCtrl devourCtrl = null!;
    private SmithyFunctionType curType;

    /// <summary>Sorted when a page opens, so that no row moves away under the player's hand while a piece grows.</summary>
    private List<ItemBase> equipList = [];

    /// <summary>Stays from page to page, even where it is not listed.</summary>
    private ItemBase? selectInfo;

    public Vector2 GrowthPlace => new(-316, -125);

    public Vector2 FeaturePlace => new(-80, -210);

    private static EquipManager Gear => EquipManager.Instance;

    private static bool IsDevourOpen => PlayerInfo.Instance.Level >= GlobalConfig.Instance.devourOpenLv;

    /// <summary>Null on the pages that melt.</summary>
    private SmithyBench? Bench => curType switch { strengthen => strengThenCtrl, upgrade => upgradeCtrl, devour => devourCtrl, _ => null };

    /// <param name="uuId">The piece to begin with. When only its stars can be raised, their page opens.</param>
    public static SmithyPanelController Create(SmithyFunctionType defaultType, string uuId = "")
    {
        var screen = Create<SmithyPanelController>(GUI_PATH);
        if (defaultType == decomposeArtifact)
        {
            screen.ShowSelectObj(defaultType, ArtifactManager.Instance.GetArtifact(uuId));
            return screen;
        }
        var piece = uuId == "" ? null : Gear.GetEquipInfoOfUUid(uuId);
        screen.ShowSelectObj(!Gear.CanStrength(piece) && Gear.CanUpgrade(piece) ? upgrade : defaultType, piece);
        return screen;
    }

    /// <summary>Opens the smithy with this very piece, where a jump could only name its kind.</summary>
    public static void Visit(EquipInfo piece)
    {
        if (GotoFucManager.Instance.IsLevelFull(WndType.Smithy, tip: true))
            Create(strengthen, piece.uuid);
    }

    public override void OnResume()
    {
        base.OnResume();
        // On the screens above, pieces may have come, been put on or been melted.
        if (!SmithyOrder.PiecesOf(curType).ToHashSet().SetEquals(equipList))
            Relist();
        Stale();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        tabs.Show((int)decomposeArtifact, GlobalConfig.Instance.artifactSwitch == 1);
        StaleOn(
            SceneEvent.ON_EQUIP_UPDATE, SceneEvent.UPDATE_ARTIFACT_STATUS, SceneEvent.ON_KNAPSACK_CHANGE, SceneEvent.ON_PLAYER_LEVEL_CHANGE,
            KnapsackManager.CoinsChanged);
    }

    /// <summary>Values: the page, then the wearer and the id of the piece to begin with.</summary>
    [Function(WndType.Smithy)]
    private static void Open(IReadOnlyList<int> values) => Create(
        (SmithyFunctionType)Math.Clamp(values.ElementAtOrDefault(0), (int)strengthen, (int)devour),
        Gear.GetEquipUuidOfEquipId(values.ElementAtOrDefault(2), values.ElementAtOrDefault(1)));

    [Function(WndType.Decompose)]
    private static void OpenFurnace() => Create(decompose);

    private void OnTab(int tab) =>
        ShowSelectObj((SmithyFunctionType)tab, tab is (int)decompose or (int)decomposeArtifact ? null : selectInfo);

    private void OnClosedTab(int tab) => WeakTipCtrl.CreateTip("devour_open_lv_tips", GlobalConfig.Instance.devourOpenLv);

    private void ShowSelectObj(SmithyFunctionType page, ItemBase? piece)
    {
        if (page != curType)
            list.ToStart();
        (curType, tabs.Index, equipList) = (page, (int)page, SmithyOrder.PiecesOf(page));
        foreach (var bench in (ReadOnlySpan<SmithyBench>)[strengThenCtrl, upgradeCtrl, devourCtrl])
            bench.Object.Active = bench == Bench;
        decomposeCtrl.Object.Active = Bench == null;
        decomposeCtrl.SetInfo(equipList);
        selectInfo = Bench == null ? null : piece ?? equipList.FirstOrDefault();
        var place = (piece ?? selectInfo) is { } first ? equipList.IndexOf(first) : -1;
        if (Bench == null && place >= 0)
            decomposeCtrl.Toggle(piece!);

        var isArtifacts = page == decomposeArtifact;
        AddCostInfo(isArtifacts ? KnapsackType.ArtifactChangeItem : KnapsackType.CourageCoin);
        bagLab.Text = LanguageTool.GetText(isArtifacts ? "title_artifact_list" : "title_equip_list");
        none.Text = LanguageTool.GetText(isArtifacts ? "dialog_not_artifact" : "dialog_not_equip");
        none.Picture = isArtifacts ? tabs[(int)page].Picture : GearPicture;
        DrawNow();
        if (place >= 0)
            list.RepositionNow(place);
    }

    protected override void DrawState()
    {
        if (Bench is { } bench)
            bench.SetInfo(selectInfo as EquipInfo);
        else
            decomposeCtrl.Draw();
        list.Show(equipList, (SmithyEquipItem row, ItemBase piece) =>
            row.Init(piece, curType, piece == selectInfo || decomposeCtrl.IsChosen(piece), OnSelectBagEquipItem));
        countLab.Text = equipList.Count == 0 ? "" : $"{equipList.Count}";
        tabs[(int)strengthen].Red = Gear.CanStrength(strengthen);
        tabs[(int)upgrade].Red = Gear.CanStrength(upgrade);
        (tabs[(int)devour].Red, tabs[(int)devour].Locked) = (Gear.IsHasDevourNextLevel(), !IsDevourOpen);
    }

    private void OnSelectBagEquipItem(ItemBase piece)
    {
        if (Bench == null)
            decomposeCtrl.Toggle(piece);
        else
            selectInfo = piece;
        DrawNow();
    }

    /// <summary>The selection stays unless it is gone: it may have been made, on another page, while its melting was under way.</summary>
    private void Relist() => ShowSelectObj(curType, Gear.GetAllEquipInfo().Find(piece => piece == selectInfo));
}
