namespace Sixways.Game.Hero;

/// <summary>The hero window: one hero on its dais, and the pages that raise it. A stranger shows only its first page.</summary>
public sealed class HeroDetailPanelCtrl : UIRootComponent, IShowsGrowth
{
    private const string GUI_PATH = "HeroDetailPanel";
    private const float AsideScale = .76f, SlideSeconds = .22f;

    /// <summary>Between the screen's edge and a side panel, and low enough to leave the name free.</summary>
    private static readonly Vector3 Aside = new(-273, -72, 0);

    /// <summary>The arrows go with him, and stand at his feet on both sides of his power.</summary>
    private static readonly Vector3 ArrowsLower = new(0, -44, 0), NextCloser = new(-376, 0, 0);

    private readonly Dictionary<int, HeroPage> pages = [];
    private HeroView heroView = null!;
    private HeroLevelButtons upgradeBtns = null!;
    private SceneObject stage = null!, around = null!, arrows = null!, nextArrow = null!, pagesRoot = null!;
    private SceneObject artifactObj = null!, artifactEffectObj = null!;
    private MenuButton artifactBtn = null!, heroPreviewBtn = null!;
    private Label heroName = null!, levelAndTitle = null!, powerVal = null!, heroTitle = null!;
    private Sprite heroQuality = null!, department = null!, occupation = null!;
    private HoverTip qualityHint = null!, landHint = null!, classHint = null!;
    private HeroStars stars = null!;
    private SubTabs tabs = null!;
    private Particles upLevelEff = null!, gradeUpEff = null!;

    /// <summary>The order of the arrows; it stands still while heroes grow.</summary>
    private List<HeroInfo> heroInfoList = [];

    /// <summary>The owned hero shown last: the arrows go on from it, and a look at a stranger returns to it.</summary>
    private HeroInfo? held;
    private HeroPage? page;
    private HeroSidePanel? sidePanel;
    private (int Level, int Stage, int Star)? drawn;
    private bool closeReturns;

    /// <summary>The main quest leads here: Joss explains the runes, or the talent that is asked for opens.</summary>
    public static bool isShowDialog { get; set; }

    public static bool isGoToSkill { get; set; }

    /// <summary>The hero shown; null while it is one that the player does not own.</summary>
    public HeroInfo? mInfo { get; private set; }

    public HeroEntity Config { get; private set; } = null!;

    /// <summary>The wall at the left; while the hero has stepped aside, the ground before his feet.</summary>
    public Vector2 GrowthPlace => sidePanel == null ? new(-498, 5) : new(-415, -225);

    /// <summary>While he has stepped aside, his stars and his power are right below his feet.</summary>
    public float GrowthFloor => sidePanel == null ? IShowsGrowth.ScreenFloor : -218;

    /// <summary>For a page's chief button. One button is golden at a time, and an open side panel has its own.</summary>
    public ButtonKind ChiefKind => sidePanel == null ? ButtonKind.Main : ButtonKind.Plain;

    /// <summary>
    /// Where he stands in the order of the arrows. Somebody who isn't owned stands in the first place, as long as nobody was shown before.
    /// </summary>
    private int Place => held == null ? 0 : heroInfoList.IndexOf(held);

    /// <param name="page">One of <see cref="HeroPages"/>.</param>
    public static HeroDetailPanelCtrl Create(HeroInfo info, int page = HeroPages.Attributes)
    {
        var last = UIManager.Find<HeroDetailPanelCtrl>();
        var window = Create<HeroDetailPanelCtrl>(GUI_PATH);
        // What the last window has hidden stays hidden until this one closes.
        last?.isHideUnderPanel = false;
        last?.End();
        window.ShowOwned(info, page);
        return window;
    }

    /// <summary>Shows any hero as it would join. Null for an id without a row.</summary>
    public static HeroDetailPanelCtrl? CreateLookFor(int heroId, bool showArrows)
    {
        if (HeroManager.Instance.GetHeroConfigById(heroId) is not { } row)
        {
            WQDebug.LogError($"[HeroDetailPanelCtrl] Hero {heroId} has no row.");
            return null;
        }
        var window = Create<HeroDetailPanelCtrl>(GUI_PATH);
        window.Show(row, null, HeroPages.Attributes);
        window.arrows.Active = showArrows;
        return window;
    }

    /// <summary>Turns to another hero. From one who is not owned, the close mark leads back.</summary>
    public void Visit(int heroId)
    {
        if (HeroManager.Instance.GetOwnHero(heroId) is { } owned)
        {
            ShowOwned(owned, HeroPages.Attributes);
        }
        else if (HeroManager.Instance.GetHeroConfigById(heroId) is { } row)
        {
            closeReturns = true;
            Show(row, null, HeroPages.Attributes);
        }
    }

    public void GoToPage(int number)
    {
        var tab = mInfo == null ? 0 : Math.Max(0, HeroPages.All.FindIndex(kind => kind.Number == number));
        tabs.Index = tab;
        OnTab(tab);
    }

    /// <summary>Makes room for a side panel, which takes the place of the one before.</summary>
    public void PlayOutAnim(HeroSidePanel panel)
    {
        if (sidePanel != panel)
            sidePanel?.Hide();
        sidePanel = panel;
        Slide();
    }

    /// <summary>Closes the side panel, if there is one.</summary>
    public void PlayBackAnim()
    {
        if (sidePanel == null)
            return;
        sidePanel.Hide();
        sidePanel = null;
        Slide();
    }

    /// <summary>Draws everything again before the frame is shown.</summary>
    public void Redraw() => Stale();

    public override void OnResume()
    {
        base.OnResume();
        Redraw();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        SetWndPanelCloseEvent(OnClose);
        heroInfoList = HeroManager.Instance.GetHeroInfoList();
        arrows.Active = heroInfoList.Count > 1;
        foreach (var kind in HeroPages.All)
            tabs.Add(LanguageTool.GetText(kind.Caption)).Object
                .Add<HoverTip>().Text = LanguageTool.GetText($"hero_page_hint_{kind.Number}");
        StaleOn(
            SceneEvent.ON_HERO_CHANGE, SceneEvent.ON_PLAYER_LEVEL_CHANGE, SceneEvent.UPDATE_ARTIFACT_STATUS, SceneEvent.ON_KNAPSACK_CHANGE,
            KnapsackManager.CoinsChanged, SceneEvent.ON_EQUIP_UPDATE);
    }

    /// <summary>Values: the hero, where 0 stands for any, and the page. Without them the roster opens.</summary>
    [Function(WndType.Hero)]
    private static JumpResult Open(IReadOnlyList<int> values)
    {
        if (values is not [var heroId, ..])
            return GotoFucManager.Instance.GotoFunctionOfId(WndType.HeroList) ? JumpResult.MadeQuietly : JumpResult.Refused;
        var page = values.ElementAtOrDefault(1);
        if ((heroId < 1 ? HeroManager.Instance.GetOneHeroInfo() : HeroManager.Instance.GetOwnHero(heroId)) is { } hero)
        {
            Create(hero, page);
            return JumpResult.Made;
        }
        if (heroId > 0)
            CreateLookFor(heroId, showArrows: true);
        return JumpResult.MadeQuietly;
    }

    private void ShowOwned(HeroInfo hero, int number)
    {
        held = hero;
        UIManager.Find<HeroListPanelCtrl>()?.Follow(hero.heroId);
        Show(hero.config, hero, number);
        if (hero.isNew)
            HeroManager.Instance.MarkSeen(hero);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        (isShowDialog, isGoToSkill) = (false, false);
    }

    private void Show(HeroEntity row, HeroInfo? hero, int number)
    {
        (Config, mInfo, drawn) = (row, hero, null);
        heroView.Show(row);
        for (var tab = 1; tab < HeroPages.All.Count; tab++)
            tabs.Show(tab, hero != null);
        GoToPage(number);
    }

    private void OnTab(int tab)
    {
        if (!pages.TryGetValue(tab, out var next))
            pages[tab] = next = HeroPage.Create(HeroPages.All[tab].Template, this, pagesRoot);
        if (next != page)
        {
            PlayBackAnim();
            page?.Object.Active = false;
            next.FadeIn();
        }
        page = next;
        DrawNow();
    }

    protected override void DrawState()
    {
        DrawHeading();
        DrawArtifact();
        upgradeBtns.Show(mInfo, isMain: tabs.Index == HeroPages.Attributes);
        foreach (var (tab, kind) in HeroPages.All.Index())
            (tabs[tab].Red, tabs[tab].Quiet) = (mInfo != null && kind.IsRed(mInfo), !GotoFucManager.Instance.IsLevelFull(kind.Function));
        tabs[HeroPages.Grade].MayRise = mInfo?.IsGradeMaybeUp() == true;
        heroPreviewBtn.Red = StarAtlasMgr.Instance.ShowRed();
        page!.Draw();
        CelebrateGrowth();
    }

    private void DrawHeading()
    {
        heroName.Text = LanguageTool.GetText(Config.Name);
        heroName.Colour = mInfo?.grade > 0 ? GameUtil.GetRankSpr1Color(mInfo.grade).Readable() : Palette.Ivory;
        heroTitle.Text = LanguageTool.GetText(Config.Title);
        levelAndTitle.Text = mInfo == null ? "" : $"Lv.{mInfo.level}";
        heroQuality.SpriteName = QualityLook.Of((int)Config.Quality).LettersSprite;
        GameUtil.SetCampSprite(department, Config.Camp);
        GameUtil.SetHeroOccupation(occupation, Config.Type);
        qualityHint.Text = LanguageTool.GetText("hero_quality_hint", GameUtil.GetHeroQualityTxt((int)Config.Quality));
        landHint.Text = LanguageTool.GetText("hero_land_hint", GameUtil.GetCampName(Config.Camp));
        classHint.Text = GameUtil.GetHeroOccupationName(Config.Type);
        stars.Level = mInfo?.starLevel ?? 0;
        var power = mInfo?.battleSword ?? HeroManager.Instance.GetHeroBaseBattleSword(Config.Id);
        powerVal.Text = $"{LanguageTool.GetText(LanguageConstant.FIGHTING_POWER)}: {power:N0}";
    }

    private void DrawArtifact()
    {
        var worn = mInfo?.mArtifactInfo;
        artifactObj.Active = mInfo != null && GotoFucManager.Instance.IsLevelFull(WndType.Artifact);
        artifactEffectObj.Active = worn?.isExclusive == true;
        artifactBtn.Picture = worn?.a_config.Icon ?? "menu_item_119";
        artifactBtn.Red = artifactObj.Active && (mInfo!.isRedArtifact() || mInfo.IsShowRed());
    }

    private void CelebrateGrowth()
    {
        if (mInfo == null)
            return;
        var now = (Level: mInfo.level, Stage: HeroManager.Instance.GetStage(mInfo.heroId), Star: mInfo.starLevel);
        var before = drawn ?? now;
        drawn = now;
        if (now.Level > before.Level)
            upLevelEff.Play();
        if (now.Star > before.Star)
            stars.Pop();
        if (now.Stage > before.Stage || now.Star > before.Star)
            gradeUpEff.Play();
        if (now.CompareTo(before) > 0)
            heroView.Rejoice();
    }

    private void Slide()
    {
        var isOut = sidePanel != null;
        // "Wear" stands where "Change" was, and the book's button where the panel's mark was.
        Pointer.EndClick();
        around.Active = !isOut;
        stage.StopMotions();
        Motion.Move(stage, isOut ? Aside : default, SlideSeconds).Ease(Ease.OutQuad);
        Motion.Scale(stage, new(isOut ? AsideScale : 1), SlideSeconds).Ease(Ease.OutQuad);
        foreach (var (moved, to) in new[] { (arrows, ArrowsLower), (nextArrow, NextCloser) })
        {
            moved.StopMotions();
            Motion.Move(moved, isOut ? to : default, SlideSeconds).Ease(Ease.OutQuad);
        }
    }

    private void OnNextHero() => ChangeHero(1);

    private void OnHeroBefore() => ChangeHero(-1);

    private void ChangeHero(int step)
    {
        GrowShowTipsCtr.HidePanel();
        if (heroInfoList.Count == 0)
            return;
        var place = Place + step;
        ShowOwned(heroInfoList[place < 0 ? ^1 : place % heroInfoList.Count], HeroPages.All[tabs.Index].Number);
    }

    private void OnClose()
    {
        if (closeReturns && held != null)
            ShowOwned(held, HeroPages.Attributes);
        else
            End();
        closeReturns = false;
    }

    private void OnHeroPreview() => CallAltarHeroPreviewCtrl.Create(Config.Id);

    private void OnComment() => HeroCommentCtr.Create(Config.Id);

    private void OnArtifact()
    {
        if (mInfo!.mArtifactInfo != null)
            ArtifactPanelCtr.Create(mInfo);
        else if (ArtifactManager.Instance.GetArtifactList().Count > 0)
            ArtifactChooseCtr.Create(mInfo.heroId);
        else
            GetPathItemTipesCtr.Create(KnapsackManager.Instance.artifactPath, LanguageTool.GetText("artifact_get_path"));
    }
}
