using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The summoning altar: heroes, gear and artifacts, each drawn for coins or for diamonds.</summary>
public sealed class CallAltarPanelController : UIRootComponent
{
    private const string GUI_PATH = "CallAltarPanel";

    /// <summary>The altar of each page whose sure draw the ribbon counts down to.</summary>
    private static readonly (CallAltarType Altar, string Key)[] sureDraws =
    [
        (CallAltarType.DiamondCall, LanguageConstant.DIAMOND_MUST_GET),
        (CallAltarType.DiamondMake, LanguageConstant.DIAMOND_MAKE_MUST_GET),
        (CallAltarType.DiamondArtifact, LanguageConstant.DIAMOND_ARTIFACT_MUST_GET),
    ];

    private CallAltarSceneManager scene = null!;
    private SceneObject counter = null!, heroCallObj = null!, makeWorkObj = null!, callAritfactObj = null!, tabParent = null!;
    private SceneObject gearHall = null!, relicHall = null!;
    private AltarHall[] halls = [];
    private SubTabs tabs = null!;
    private CallAltarItemCtrl[] callAltarItemCtrls = [];
    private Label prayCallMustGetLab = null!;
    private MenuButton heroPreviewBtn = null!, heroFragmentExchangeBtn = null!;

    /// <summary>The altar waits for what it draws, and presents by itself who joins by that.</summary>
    public static bool AwaitsDraw => CallAltarManager.Instance.IsDrawing && Present is not null;

    /// <summary>Somebody draws, or hasn't seen everything yet.</summary>
    public static bool IsAtWork => AwaitsDraw || UIManager.Find<CallAltarRewardCtrl>() is { IsOver: false };

    /// <summary>Where gear and artifacts are made; heroes come out of the scene's trunk.</summary>
    public AltarHall? Hall => halls.At(tabs.Index - 1);

    public override string Music => "BGMzhaohuan";

    /// <summary>The altar that the player sees, or whose result he sees; null on any other page, also on one above it.</summary>
    private static CallAltarPanelController? Present => UIManager.GetInstance().TopPage switch
    {
        CallAltarPanelController altar => altar,
        CallAltarRewardCtrl => UIManager.Find<CallAltarPanelController>(),
        _ => null,
    };

    private static bool IsExchangeOpen =>
        HeroManager.Instance.GetHeroInfo().Values.Any(hero => hero.starLevel >= GlobalConfig.Instance.fragmentNeedHeroStar)
        && PlayerInfo.Instance.Level >= GlobalConfig.Instance.fragmentExchangeOpenLevel;

    /// <param name="tab">0 heroes, 1 gear, 2 artifacts.</param>
    public static CallAltarPanelController Create(int tab = 0)
    {
        var screen = Create<CallAltarPanelController>(GUI_PATH);
        screen.tabs.Open(tab);
        return screen;
    }

    /// <summary>Draws, and lets the altar show what comes. While a draw waits for its answer, no other can be made.</summary>
    public void Call(Button button, CallAltarType altar, DrawCountType count, FreeType free = FreeType.NotFree)
    {
        if (CallAltarManager.Instance.IsDrawing)
            return;
        var payment = free == FreeType.Free ? UseItemType.NoUse : CallAltarManager.Instance.GetPrice(altar, count).UseItem;
        button.SendOnce(() => CallAltarManager.Instance.Draw(
            altar, count, free, payment, reply => OnDrawn(DrawnThing.AllOf(reply), altar, count)));
    }

    /// <summary>While the altar is at work, only its scene is seen.</summary>
    public void ShowCounter(bool shown)
    {
        counter.Active = shown;
        WndPanel!.Object.Active = shown;
    }

    /// <summary>Trunk, forge and cave stand as before a draw.</summary>
    internal void Rest()
    {
        scene.HideOrDisplay();
        foreach (var hall in halls)
            hall.Rest();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        CallAltarManager.Instance.isNewReel = false;
        CallAltarManager.Instance.UpdateRed();
        RedrawOn(Stale, SceneEvent.NEW_DAY_UPDATE, SceneEvent.ON_KNAPSACK_CHANGE, SceneEvent.ON_HERO_CHANGE);
    }

    protected override void DrawState()
    {
        var navigation = GotoFucManager.Instance;
        tabParent.Active = navigation.IsLevelFull(WndType.EquipCall);
        tabs.Show(2, navigation.IsLevelFull(WndType.ArtifactCall));
        foreach (var (number, tab) in tabs.Tabs.Index())
            tab.Red = CallAltarManager.Instance.ShowRed(number);
        foreach (var altar in callAltarItemCtrls)
            altar.SetBtnCost();
        heroPreviewBtn.Red = StarAtlasMgr.Instance.ShowRed();
        heroFragmentExchangeBtn.Object.Active = GlobalConfig.Instance.heroShardExchangeSwitch == 1;
        heroFragmentExchangeBtn.Locked = !IsExchangeOpen;
        DrawPage();
    }

    [Function(WndType.SummonAltar)]
    private static void Open() => Create();

    [Function(WndType.EquipCall)]
    private static void OpenGear() => Create(1);

    [Function(WndType.ArtifactCall)]
    private static void OpenArtifacts() => Create(2);

    private void SetTab(int tab) => DrawPage();

    private void DrawPage()
    {
        (heroCallObj.Active, makeWorkObj.Active, callAritfactObj.Active) = (tabs.Index == 0, tabs.Index == 1, tabs.Index == 2);
        (gearHall.Active, relicHall.Active) = (makeWorkObj.Active, callAritfactObj.Active);
        var (altar, key) = sureDraws[tabs.Index];
        prayCallMustGetLab.Text = altar == CallAltarType.DiamondCall && ActivityManager.Instance.VisitTitle is not "" and var visit
            ? visit
            : LanguageTool.GetText(key, CallAltarManager.Instance.GetDiamondMustGetCount(altar));
    }

    private void OnDrawn(List<DrawnThing>? drawn, CallAltarType altar, DrawCountType count)
    {
        if (drawn == null)
            return;
        // Whoever has left before the answer, and come back, sees it at the altar that is open now.
        if (Present is { } open)
            open.Show(altar, count, drawn);
        else
            ShowWithoutAltar(drawn);
    }

    private void Show(CallAltarType altar, DrawCountType count, IReadOnlyList<DrawnThing> things)
    {
        tabs.Open(CallAltarManager.PageOf(altar));
        // A result leads to the places that have more of it, and so to another altar above the first.
        var window = UIManager.Find<CallAltarRewardCtrl>() is { } open && open.IsOf(this) ? open : CallAltarRewardCtrl.Create(this, scene);
        window.Reveal(altar, count, things);
    }

    /// <summary>The player left before the answer came. Heroes present themselves wherever he is.</summary>
    private static void ShowWithoutAltar(IEnumerable<DrawnThing> drawn) =>
        RewardTip.Create(drawn.Where(thing => thing.Hero == null).Select(thing => new RewardInfo { Type = thing.Item, Num = thing.Count }));

    private void OnHeroPreview() => CallAltarHeroPreviewCtrl.Create();

    private void OnFragmentExchange()
    {
        if (IsExchangeOpen)
            GotoFucManager.Instance.GotoFunctionOfId(WndType.HeroFragmentExchange);
        else
            WeakTipCtrl.CreateTip(
                "hero_fragment_exchange_open_format", GlobalConfig.Instance.fragmentExchangeOpenLevel,
                GlobalConfig.Instance.fragmentNeedHeroStar);
    }
}
