namespace Sixways.Game.Hero;

/// <summary>The roster: who can be recruited and who has joined, camp by camp.</summary>
public sealed class HeroListPanelCtrl : UIRootComponent
{
    private const string GUI_PATH = "HeroListPanel";
    private const int AllCamps = 0, LastCamp = 6;

    private TabRail camps = null!;
    private Fact ownNumLab = null!;
    private Button heroPreviewBtn = null!;
    private UIEndlessList endList = null!;
    private UIListItemAnim itemAnim = null!;
    private bool isOpenForPveInstance;

    /// <summary>The hero on show above the roster. Growth may move its card, the arrows lead to others, and the list follows.</summary>
    private int selectId;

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

    /// <summary>Those who can be recruited, then the owned ones by strength. The book shows the others.</summary>
    private static IEnumerable<HeroEntity> InRosterOrder()
    {
        var recruits = Heroes.GetNotOwnHero().Where(Heroes.HeroRed).OrderByDescending(row => (row.Quality, row.Id));
        return [.. recruits, .. Heroes.GetHeroInfoList().Select(hero => hero.config)];
    }

    protected override void DrawState()
    {
        heroPreviewBtn.Red = StarAtlasMgr.Instance.ShowRed();
        var rows = Heroes.GetHeroConfig().Values.Count(row => IsOf(camps.Index, row));
        ownNumLab.Value = $"{Heroes.GetHeroNumber(camps.Index)}/{rows}";
        heroEndList = [.. InRosterOrder().Where(row => IsOf(camps.Index, row))];
        endList.Show(heroEndList, (HeroListItem card, HeroEntity row) => card.Init(row, Follow));
    }

    private void ScrollTo(int? heroId)
    {
        if (heroEndList.ToList().FindIndex(row => row.Id == heroId) is >= 0 and var place)
            endList.RepositionNow(place);
    }

    private void OnToggleEvent(int camp)
    {
        endList.ToStart();
        DrawNow();
    }

    private void OnHeroPreview() => CallAltarHeroPreviewCtrl.Create();

    /// <summary>A guide presses an unseen button, with "goto|70018" for a hero's card or "open" for Yarrow.</summary>
    private void OnGuide(SceneObject button)
    {
        const int Yarrow = 70009;
        switch (button.Get<ClickListener>()!.GuideData.Split('|'))
        {
            case ["goto", var id, ..] when int.TryParse(id, out var hero):
                RefreshItemPostion(hero);
                break;
            case ["open", ..]:
                GotoFucManager.Instance.GotoFunctionOfId(WndType.Hero, Yarrow);
                break;
        }
    }
}
