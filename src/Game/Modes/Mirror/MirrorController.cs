/*
 * Runs the screen on which one hero at a time takes the mirror trial. Selecting a hero or coming
 * back to the screen calls Stale, and DrawState then rebuilds the list, the chosen hero's mission
 * and reward, and the player's score and title from what the managers hold. heroId is the choice
 * and shownHero the hero whose models stand there, so models are only replaced when the two
 * differ. Fighting goes through OnBattle, which repeats the readiness check that greys the button.
 */
namespace Sixways.Game.Modes;

/// <summary>The lake with the mirror: whoever is chosen stands before it, and the reflection waits inside.</summary>
public sealed class MirrorController : UIRootComponent
{
    private const string WND_PATH = "MirrorPanel";
    private const float HeroScale = 140, ReflectionScale = 112;

    private UIEndlessList heroLess = null!;
    private Fact myScore = null!;
    private Label myTitle = null!, heroName = null!, missionLab = null!, battleNeed = null!;
    private SceneObject heroPos = null!, reflectionPos = null!;
    private RewardRow rewardGrid = null!;
    private Button battleBtn = null!;
    /// <summary>
    /// The title last taken note of: set at opening, then by DrawState, so that a new one is
    /// announced once.
    /// </summary>
    private MirrorTrialTitleEntity? titleBefore;
    private int heroId, shownHero;

    private static MirrorManager Mirror => MirrorManager.Instance;

    [Function(WndType.Mirror)]
    private static void Create() => Create<MirrorController>(WND_PATH).titleBefore = Mirror.GetCurrTrialTitleInfo();

    public override void OnResume()
    {
        base.OnResume();
        Stale();
    }

    protected override void DrawState()
    {
        var heroes = HeroManager.Instance.GetHeroInfoList()
            .OrderByDescending(hero => Mirror.IsFullBattle(hero.heroId)).ThenByDescending(hero => hero.battleSword).ToList();
        // Zero means that nobody was chosen yet; the sort puts heroes who are ready to fight
        // first, and stronger ones before weaker, so the best of these is taken. There must be at
        // least one hero.
        if (heroId == 0)
            heroId = heroes[0].heroId;
        heroLess.Show(heroes, (HeroItemCtrl icon, HeroInfo hero) =>
        {
            icon.Init(hero, 1, _ => Select(hero.heroId));
            icon.SetSelect(hero.heroId == heroId);
            icon.Red = Mirror.IsFullBattle(hero.heroId);
        });
        ShowHero(heroId);
        var title = Mirror.GetCurrTrialTitleInfo();
        (myScore.Value, myTitle.Text) = ($"{Mirror.myScore}", LanguageTool.GetText(title?.Name ?? "mirror_no_title"));
        // The server knows it before the player has seen the battle.
        if (title == titleBefore || BattleManager.Instance.IsUnderWay)
            return;
        if (title is not null)
            GrowShowTipsCtr.CreateByAttr($"{LanguageTool.GetText("mirror_duan_up")} {myTitle.Text}", titleBefore?.ExtraProps ?? [], title.ExtraProps);
        // Reached only when no battle is under way, so a title won meanwhile still differs at a
        // later draw and gets its tip then. A lost title is taken over without a tip.
        titleBefore = title;
    }

    private void Select(int hero)
    {
        heroId = hero;
        Stale();
    }

    private void ShowHero(int hero)
    {
        var (row, mission) = (HeroManager.Instance.GetHeroConfigById(hero)!, Mirror.GetHeroMirrorMission(hero));
        heroName.Text = LanguageTool.GetText(row.Name);
        missionLab.Text = mission is null
            ? LanguageTool.GetText("mirror_chapter_mission_max")
            : LanguageTool.GetText("mirror_chapter_mission", mission.Mission);
        // Stays empty when no mission is left or the hero is ready; OnBattle relies on that to
        // pick its tip.
        battleNeed.Text = mission is null || Mirror.IsFullBattle(hero) ? "" : LanguageTool.GetText("mirror_battle_case", mission.Stars, mission.Level);
        rewardGrid.Show(Mirror.GetMirrorTrialReward(hero)?.RewardInfo ?? []);
        battleBtn.Grey = !Mirror.IsFullBattle(hero);
        if (shownHero == hero)
            return;
        shownHero = hero;
        foreach (var (place, scale) in new[] { (heroPos, HeroScale), (reflectionPos, ReflectionScale) })
        {
            // Walks over a copy, since destroying a child may change Children during the loop.
            foreach (var former in place.Children.ToList())
                former.Destroy();
            ViewManager.Instance.CreateUIModel(row.ModelId, place, scale, pathName: "HeroView");
        }
    }

    private void OnEmbattle() => TeamEmbattleController.Create(PvpPlayId.Mirror, null, false);

    private void OnTitles() => MirrorTitleController.Create();

    private void OnRank() => RankPanelCtrl.Create(RankType.MirrorRank);

    private void OnBattle()
    {
        if (!Mirror.IsFullBattle(heroId))
            WeakTipCtrl.Create(battleNeed.Text == "" ? missionLab.Text : battleNeed.Text);
        else if (TeamChapterManager.Instance.IsEmBattle(PvpPlayId.Mirror, true, 0))
            battleBtn.SendOnce(() => Mirror.Fight(heroId));
    }
}
