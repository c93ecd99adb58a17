/*
 * Lets the player pick a hero, buy him battle time and set out for the week's stage. The page
 * keeps only which hero is chosen and what was drawn last; times, costs and standing belong to
 * HeroTrialManager. Load asks the server for the standing when the page is created, on a new day
 * and on the return from a battle, and rank pushes reach the manager while the page lives.
 * DrawState then builds the list, the chosen hero and the standing from the manager's data.
 */
namespace Sixways.Game.Trials;

/// <summary>The hero trial: whoever is given time may fight on this week's stage.</summary>
public sealed class HeroTrialCtrl : UIRootComponent, IShowsGrowth
{
    private readonly List<SkillItem> skillItems = [];
    private UIEndlessList heroes = null!;
    private HeroView heroView = null!;
    private Label nameLab = null!, notOwned = null!, notRanked = null!;
    private Fact activated = null!, secondsLab = null!, myScore = null!, myRank = null!, toNext = null!;
    private Sprite quality = null!;
    private PriceButton activateBtn = null!;
    private Button battleBtn = null!;
    private Picture map = null!;
    private RewardRow rewardGrid = null!;
    /// <summary>
    /// Hero ids, with 0 for none yet, and the place in the list that was drawn last. The last two
    /// are there to be compared, so that a redraw repeats only what has changed.
    /// </summary>
    private int chosen, shown, shownPlace;

    /// <summary>At the hero's feet.</summary>
    public Vector2 GrowthPlace => new(50, -112);

    private static HeroTrialManager Trial => HeroTrialManager.Instance;

    [Function(WndType.HeroTrial)]
    public static HeroTrialCtrl Create() => Create<HeroTrialCtrl>("HeroTrialPanel");

    /// <summary>Back from a battle, in which another week may have begun.</summary>
    public override void RecoveryUI()
    {
        base.RecoveryUI();
        Load();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        NetReceiveManager.Instance.Listen(NetCall.HERO_TRIAL_UPDATE_RANK_INFO, Trial.TakeRank);
        Load();
        RedrawOn(Load, SceneEvent.NEW_DAY_UPDATE);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Delegates of the same method on the same manager are equal, so this names the very
        // handler that OnCreated registered. The two calls must stay a pair.
        NetReceiveManager.Instance.StopListening(NetCall.HERO_TRIAL_UPDATE_RANK_INFO, Trial.TakeRank);
    }

    protected override void DrawState()
    {
        var rows = Trial.Heroes();
        // The first draw takes the top of the list, which Heroes sorts with the player's own
        // heroes first. The list must not be empty.
        if (chosen == 0)
            chosen = rows[0].Id;
        heroes.Show(rows, (HeroTrialIconItem item, HeroEntity hero) => item.Init(hero, hero.Id == chosen, Choose));
        // Whoever is activated moves up in the list, and it goes along.
        var place = rows.ToList().FindIndex(hero => hero.Id == chosen);
        // Scrolls only when the chosen hero's place has changed; otherwise each redraw would pull
        // the list away from where the player has scrolled it.
        if (place != shownPlace)
            heroes.RepositionNow(place);
        shownPlace = place;
        activated.Value = $"{Trial.GetHadActivateHeroNum()}/{rows.Count}";
        ShowHero(HeroManager.Instance.GetHeroConfigById(chosen)!);
        ShowStanding(Trial.Standing);
    }

    private void ShowHero(HeroEntity row)
    {
        // The model is loaded only for another hero, not again at each redraw.
        if (shown != row.Id)
            heroView.Show(row);
        shown = row.Id;
        (nameLab.Text, quality.SpriteName) = (LanguageTool.GetText(row.Name), GameUtil.GetHeroQuality(row.Id));
        var skills = row.SkillIds.Where(id => SkillManager.Instance.isBattleSkill(id) == 1).ToList();
        // Goes through the slots, not the skills: slots left over are hidden, and skills beyond
        // the last slot are not shown.
        foreach (var (place, item) in skillItems.Index())
        {
            item.Object.Active = place < skills.Count;
            if (place < skills.Count)
                item.SetInfo(skills[place], isOutType: true, ShowSkill, grade: -1, h_id: 0, level: HighestLevelOf(skills[place]));
        }
        var own = HeroManager.Instance.GetHeroInfoById(row.Id);
        notOwned.Object.Active = own is null;
        secondsLab.Object.Active = activateBtn.Object.Active = own is not null;
        // The rest needs the player's own record of the hero, from which the time is worked out.
        if (own is null)
            return;
        // This is the time that one activation brings, by level, stars and grade. What the hero
        // has left is shown on his icon in the list.
        secondsLab.Value = $"{TimeOf(own)}s";
        activateBtn.Show(KnapsackType.HeroToken, Trial.CostOf(row.Id));
        activateBtn.Grey = Trial.SecondsOf(row.Id) > 0;
    }

    private void ShowStanding(JsonValue standing)
    {
        map.Load($"hero_trial_map_{Trial.curWaveId}");
        var rank = standing.GetInt("myGroupRank");
        (myScore.Value, toNext.Value) = ($"{standing.GetLong("myGroupScore"):N0}", $"{standing.GetLong("groupDeltaScore"):N0}");
        myRank.Value = rank > 0 ? $"{rank}" : "-";
        // A rank below 1 means unranked, which shows here as a note and above as a dash.
        notRanked.Object.Active = rank < 1;
        rewardGrid.Show(ArenaManager.Instance.GetRankReward(RankType.HeroTrialGroupRank, rank));
    }

    private static int TimeOf(HeroInfo hero) => HeroTrialTime.Of(GlobalConfig.Instance, hero.level, hero.starLevel, hero.grade);

    /// <summary>
    /// A skill has one row for each level, so the count is the highest level: five rows give 5. A
    /// skill without rows counts as level 1.
    /// </summary>
    private static int HighestLevelOf(int skill) => SkillManager.Instance.GetSkillLevelConfigById(skill)?.Count ?? 1;

    private static void ShowSkill(int skill, int level) => SkillTipsPanelCtrl.CreatePanel(skill, level);

    private void Choose(int heroId)
    {
        chosen = heroId;
        Stale();
    }

    private void OnActivate()
    {
        // A hero with time left can't be activated again; ShowHero greys the button on the same
        // condition.
        if (Trial.SecondsOf(chosen) > 0)
            return;
        if (!KnapsackManager.Instance.IsItemEnough(KnapsackType.HeroToken, 1))
        {
            GetPathTips.Create(KnapsackType.HeroToken);
            return;
        }
        // Not null, because ShowHero hides the button for heroes whom the player doesn't own.
        var hero = HeroManager.Instance.GetHeroInfoById(chosen)!;
        CostConfirmDlg.Create(
            KnapsackType.HeroToken, Trial.CostOf(chosen), () => activateBtn.SendOnce(() => Trial.Activate(hero.heroId)),
            title: LanguageTool.GetText("notice"),
            tipString: LanguageTool.GetText("hero_trial_activation_get_time", nameLab.Text, TimeOf(hero)));
    }

    private void OnGroupRank() => HeroTrialRankRewardCtrl.Create(0);

    /// <summary>
    /// The number is a page of the ranking panel, where 2 is the season's ranking and 0, used
    /// above, the group's.
    /// </summary>
    private void OnSeasonRank() => HeroTrialRankRewardCtrl.Create(2);

    /// <summary>
    /// Until it is known which stage this week has, nobody sets out for it. The server ends last week with this question, so the page
    /// doesn't ask from under a bout, which still counts for the week in which it began.
    /// </summary>
    private void Load()
    {
        if (!IsMoveOut())
            battleBtn.SendOnce(Trial.Load);
    }

    private void OnBattle() => battleBtn.SendOnce(Trial.OnBattle);
}
