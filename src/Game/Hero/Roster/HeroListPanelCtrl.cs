namespace Sixways.Game.Hero;

/// <summary>The roster: who can be recruited, who has joined, and who is still far off, camp by camp.</summary>
public sealed class HeroListPanelCtrl : UIRootComponent
{
    private const string GUI_PATH = "HeroListPanel";
    private const int AllCamps = 0, LastCamp = 6;

    /// <summary>So many cards fill the window. Whoever has fewer heroes sees at once whom else there is to win.</summary>
    private const int FullPage = 10;

    private TabRail camps = null!;
    private Fact ownNumLab = null!;
    private CheckBox showsDistant = null!;
    private Button heroPreviewBtn = null!;
    private UIEndlessList endList = null!;
    private UIListItemAnim itemAnim = null!;
    private bool isOpenForPveInstance;

    /// <summary>The hero on show above the roster. Growth may move its card, the arrows lead to others, and the list follows.</summary>
    private int selectId;

    /// <summary>
    /// The lively dot leads to whoever is worth it first: after those who can join, somebody who fights. Others who call have a small one.
    /// </summary>
    private HeroEntity? next;

    /// <summary>The heroes listed, in their order.</summary>
    public IReadOnlyList<HeroEntity> heroEndList { get; private set; } = [];

    private static HeroManager Heroes => HeroManager.Instance;

    /// <param name="isOpenForPveInstance">A battle is being set up below; closing sets its heroes up again, as they are then.</param>
    public static HeroListPanelCtrl Create(bool isOpenForPveInstance = false)
    {
        var last = UIManager.Find<HeroListPanelCtrl>();
        var roster = Create<HeroListPanelCtrl>(GUI_PATH);
        // What the last roster has hidden stays hidden until this one closes.
        last?.isHideUnderPanel = false;
        last?.End();
        roster.isOpenForPveInstance = isOpenForPveInstance || last?.isOpenForPveInstance == true;
        roster.DrawNow();
        roster.ScrollTo(roster.next?.Id);
        return roster;
    }

    public override void BackEnd() => EndThen(isOpenForPveInstance ? GoToPveInstance : null);

    public override void OnResume()
    {
        base.OnResume();
        RefreshItemPostion(selectId);
    }

    /// <summary>Sorts the list anew, and scrolls to this hero if it is listed.</summary>
    public void RefreshItemPostion(int heroId)
    {
        selectId = 0;
        DrawNow();
        ScrollTo(heroId);
    }

    /// <summary>This hero is on show now.</summary>
    internal void Follow(int heroId) => selectId = heroId;

    protected override void OnCreated()
    {
        base.OnCreated();
        SetWndPanelCloseEvent(BackEnd);
        showsDistant.On = Heroes.GetHeroInfoList().Count < FullPage;
        for (var camp = 1; camp <= LastCamp; camp++)
            camps.Add(GameUtil.GetHeroCampName(camp), GameUtil.GetCampSpriteName(camp));
        GuidePause.SetReady(Object, false);
        itemAnim.SetFinishDel(() => GuidePause.SetReady(Object, true));
        StaleOn(SceneEvent.ON_HERO_CHANGE, SceneEvent.ON_EQUIP_UPDATE, SceneEvent.ON_KNAPSACK_CHANGE, KnapsackManager.CoinsChanged);
    }

    [Function(WndType.HeroList)]
    private static void Open() => Create();

    private static void GoToPveInstance() => FightWnd.Instance?.RenewHeroes();

    private static bool IsOf(int camp, HeroEntity row) => camp == AllCamps || row.Camp == camp;

    /// <summary>Those who can be recruited, the owned ones by strength, then the others.</summary>
    private static IEnumerable<HeroEntity> InRosterOrder()
    {
        var strangers = Heroes.GetNotOwnHero().OrderByDescending(row => (row.Quality, row.Id))
            .ToLookup(row => Heroes.IsSummonCostInfoEnough(row.Id));
        return [.. strangers[true], .. Heroes.GetHeroInfoList().Select(hero => hero.config), .. strangers[false]];
    }

    protected override void DrawState()
    {
        var all = InRosterOrder().ToList();
        var calling = Heroes.Calling.ToList();
        next = Heroes.Newcomer?.config
            ?? all.Find(row => !Heroes.IsOwnHero(row.Id) && calling.Contains(row))
            ?? all.Find(row => Heroes.IsOnTheRoad(row.Id) && Heroes.HeroRed(row))
            ?? all.Find(calling.Contains);
        foreach (var (camp, tab) in camps.Tabs.Index())
            tab.Red = camps.Index != AllCamps && camp != camps.Index && camp == next?.Camp;
        var ofCamp = all.FindAll(row => IsOf(camps.Index, row));
        heroPreviewBtn.Red = StarAtlasMgr.Instance.ShowRed();
        ownNumLab.Value = $"{Heroes.GetHeroNumber(camps.Index)}/{ofCamp.Count}";
        heroEndList = ofCamp.FindAll(row => showsDistant.On || Heroes.IsOwnHero(row.Id) || Heroes.HeroRed(row));
        var substitute = Heroes.Substitute;
        endList.Show(heroEndList, (HeroListItem card, HeroEntity row) => card.Init(
            row, isNext: row == next, calls: calling.Contains(row), substitute, Follow));
    }

    private void ScrollTo(int? heroId)
    {
        if (heroEndList.ToList().FindIndex(row => row.Id == heroId) is >= 0 and var place)
            endList.RepositionNow(place);
    }

    private void OnToggleEvent(int camp) => ShowFromStart();

    private void OnShowsDistant(bool isOn) => ShowFromStart();

    private void ShowFromStart()
    {
        endList.ToStart();
        DrawNow();
    }

    private void OnHeroPreview() => CallAltarHeroPreviewCtrl.Create();
}
