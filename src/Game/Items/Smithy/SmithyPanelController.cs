using static Sixways.Game.Items.SmithyFunctionType;

namespace Sixways.Game.Items;

/// <summary>The smithy: its pages at the left, the open page's bench around the hearth, and the pieces at the right.</summary>
public sealed class SmithyPanelController : UIRootComponent, IShowsGrowth
{
    private const string GUI_PATH = "SmithyPanel", GearPicture = "item_20231";

    private TabRail tabs = null!;
    private UIEndlessList list = null!;
    private EmptyState none = null!;
    private SceneObject getPathBtn = null!;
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

    private IEnumerable<EquipInfo> FightersFirst =>
        equipList.OfType<EquipInfo>().OrderByDescending(static piece => HeroManager.Instance.IsOnTheRoad(piece.userId));

    /// <summary>Null on the pages that melt.</summary>
    private SmithyBench? Bench => curType switch { strengthen => strengThenCtrl, upgrade => upgradeCtrl, devour => devourCtrl, _ => null };

    /// <summary>A piece that somebody wears and the open page can raise.</summary>
    public EquipInfo? NextToRaise => FightersFirst.FirstOrDefault(piece => piece.userId > 0 && Bench?.CanRaise(piece) == true);

    /// <param name="uuId">
    /// The piece to begin with. When it can't be strengthened, whoever comes to strengthen it sees the page that can raise it.
    /// </param>
    public static SmithyPanelController Create(SmithyFunctionType defaultType, string uuId = "")
    {
        var screen = Create<SmithyPanelController>(GUI_PATH);
        if (defaultType == decomposeArtifact)
        {
            screen.ShowSelectObj(defaultType, ArtifactManager.Instance.GetArtifact(uuId));
            return screen;
        }
        var piece = uuId == "" ? null : Gear.GetEquipInfoOfUUid(uuId);
        var better = defaultType == strengthen && piece != null ? Gear.PageToRaise(piece) : null;
        screen.ShowSelectObj(better ?? defaultType, piece);
        return screen;
    }

    /// <summary>Opens the smithy with this very piece, where a jump could only name its kind.</summary>
    public static void Visit(EquipInfo piece)
    {
        if (GotoFucManager.Instance.IsLevelFull(WndType.Smithy, tip: true))
            Create(strengthen, piece.uuid);
    }

    /// <summary>Lays a listed piece in the hearth.</summary>
    public void Take(EquipInfo piece)
    {
        selectInfo = piece;
        DrawNow();
        list.RepositionNow(equipList.IndexOf(piece));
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
        tabs.Show(
            (int)decomposeArtifact, GlobalConfig.Instance.artifactSwitch == 1 && GotoFucManager.Instance.IsLevelFull(WndType.Artifact));
        StaleOn(
            SceneEvent.ON_EQUIP_UPDATE, SceneEvent.UPDATE_ARTIFACT_STATUS, SceneEvent.ON_KNAPSACK_CHANGE, SceneEvent.ON_PLAYER_LEVEL_CHANGE,
            KnapsackManager.CoinsChanged);
    }

    /// <summary>Values: the page, then the wearer and the id of the piece to begin with. Without one it opens where work is.</summary>
    [Function(WndType.Smithy)]
    private static void Open(IReadOnlyList<int> values)
    {
        var page = (SmithyFunctionType)Math.Clamp(values.ElementAtOrDefault(0), (int)strengthen, (int)devour);
        var piece = Gear.GetEquipUuidOfEquipId(values.ElementAtOrDefault(2), values.ElementAtOrDefault(1));
        Create(page == strengthen && piece == "" ? Gear.PageWithWork ?? page : page, piece);
    }

    [Function(WndType.Decompose)]
    private static void OpenFurnace() => Create(decompose);

    private void OnTab(int tab) =>
        ShowSelectObj((SmithyFunctionType)tab, tab is (int)decompose or (int)decomposeArtifact ? null : selectInfo);

    private void OnClosedTab(int tab) => WeakTipCtrl.CreateTip("devour_open_lv_tips", GlobalConfig.Instance.devourOpenLv);

    private void OnGetPath() => EquipDressCtrl.ShowWhereToGet();

    private void ShowSelectObj(SmithyFunctionType page, ItemBase? piece)
    {
        if (page != curType)
            list.ToStart();
        (curType, tabs.Index, equipList) = (page, (int)page, SmithyOrder.PiecesOf(page));
        foreach (var bench in (ReadOnlySpan<SmithyBench>)[strengThenCtrl, upgradeCtrl, devourCtrl])
            bench.Object.Active = bench == Bench;
        decomposeCtrl.Object.Active = Bench == null;
        decomposeCtrl.SetInfo(equipList);
        selectInfo = Bench == null ? null : piece ?? FirstToRaise(Bench);
        var place = (piece ?? selectInfo) is { } first ? equipList.IndexOf(first) : -1;
        if (Bench == null && place >= 0)
            decomposeCtrl.Toggle(piece!);

        var isArtifacts = page == decomposeArtifact;
        AddCostInfo(isArtifacts ? KnapsackType.ArtifactChangeItem : KnapsackType.CourageCoin);
        bagLab.Text = LanguageTool.GetText(isArtifacts ? "title_artifact_list" : "title_equip_list");
        none.Text = LanguageTool.GetText(isArtifacts ? "dialog_not_artifact" : "dialog_not_equip");
        none.Picture = isArtifacts ? tabs[(int)page].Picture : GearPicture;
        getPathBtn.Active = equipList.Count == 0 && !isArtifacts;
        DrawNow();
        if (place >= 0)
            list.RepositionNow(place);
    }

    /// <summary>Quests lead here without naming a piece: what they ask for can be done at once, if possible for who fights.</summary>
    private ItemBase? FirstToRaise(SmithyBench bench)
    {
        var pieces = FightersFirst.ToList();
        return pieces.Find(bench.CanRaise) ?? pieces.Find(piece => curType == upgrade && Gear.CanFeedStar(piece))
            ?? equipList.FirstOrDefault();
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
