/*
 * Shows the state of the cloister and sends the player's orders to LostCloisterManager, which
 * holds the run, the idle time and the rules. Opening the page asks the server for the run and
 * starts a tick that redraws the idle income each second, while DrawState redraws all of it. The
 * orders to sweep, collect and take rewards go through Order, which sends nothing while the
 * cloister is closed. Conditions that grey or hide a button are tested again in its handler where
 * the player is to be told the reason.
 */
namespace Sixways.Game.Trials;

/// <summary>The lost cloister: the wave to fight, what it has earned meanwhile, and the rewards for reaching waves.</summary>
public sealed class LostCloisterController : UIRootComponent
{
    private const string WND_PATH = "LostCloisterPanel";

    /// <summary>The pictures of what has been earned, from a few coins to a full chest.</summary>
    private const int Heaps = 3;

    /// <summary>What is sent every day, when, and how.</summary>
    private static readonly string[] EverydayKeys =
        [LanguageConstant.LOST_CLOISTER_EVERYDAY, LanguageConstant.LOST_CLOISTER_EVERYDAY_TIME, LanguageConstant.LOST_CLOISTER_SEND_REWARD];

    /// <summary>
    /// Their number limits how many kinds of income can be shown; steady drops beyond it are left
    /// out.
    /// </summary>
    private readonly List<Fact> incomes = [];
    private Label currRound = null!, noIncome = null!, lostWavesLab = null!, descLab = null!, everydayLab = null!;
    private Fact maxRound = null!, rankingNumber = null!, maxRanking = null!, mTime = null!;
    private RewardRow rewardGrid = null!, recvedWavesGrid = null!;
    private SceneObject hangUp = null!, lostWaves = null!;
    private Progress filled = null!;
    private Sprite coffer = null!;
    private Label recvedWavesRawardLab = null!;
    private Button sweep = null!, getRewardBtn = null!, recvedWavesBtn = null!, oneKeyGetRewardBtn = null!;
    private MenuButton lookBtn = null!;

    private static LostCloisterManager Cloister => LostCloisterManager.Instance;

    [Function(WndType.LostCloister)]
    public static LostCloisterController Create() => Create<LostCloisterController>(WND_PATH);

    protected override void OnCreated()
    {
        base.OnCreated();
        Cloister.LoadInfo();
        // Idle time grows without any message from the server, so the display has to be refreshed
        // by the clock.
        Repeat(0, 1, ShowIncome);
    }

    protected override void DrawState()
    {
        currRound.Text = LanguageTool.GetText("lost_cloister_number_round", Cloister.WaveToFight);
        (maxRound.Value, rankingNumber.Value, maxRanking.Value) =
            ($"{Cloister.HighWave}", RankText(Cloister.Run?.myRank), RankText(Cloister.Run?.lastRank));
        descLab.Text = LanguageTool.GetText("lost_cloister_battle_desc", GlobalConfig.Instance.endlessCloisterMonsterCountLimit);
        everydayLab.Text = string.Join(' ', EverydayKeys.Select(key => LanguageTool.GetText(key)));
        rewardGrid.Show(Cloister.GetRewardInfoList(Cloister.WaveToFight));
        lostWaves.Active = Cloister.CanSweep;
        // Without a run the difference is null and the text gets no number, rather than an
        // exception being thrown.
        lostWavesLab.Text = LanguageTool.GetText("cloister_lost_waves", Cloister.HighWave - Cloister.Run?.currWave);
        // The same question picks the text here, greys the button below and guards OnRecvReward,
        // so the three have to change together.
        recvedWavesRawardLab.Text = LanguageTool.GetText(
            Cloister.CanRecvedFristReward() ? "cloister_wave_reached" : "lost_cloister_recved_frist_reward", Cloister.GetNextRewardWave());
        recvedWavesGrid.Show(GlobalConfig.Instance.cloisterFirstPassReward);
        recvedWavesBtn.Grey = !Cloister.CanRecvedFristReward();
        oneKeyGetRewardBtn.Object.Active = Cloister.CanOneKeyGetReward();
        lookBtn.Red = Cloister.IsNewStage;
        ShowIncome();
    }

    /// <summary>
    /// A missing rank compares as not greater than 0, so null and 0 both give the dash.
    /// </summary>
    private static string RankText(int? rank) => rank > 0 ? $"{rank}" : "-";

    private void ShowIncome()
    {
        var (settings, seconds) = (GlobalConfig.Instance, Cloister.IdleSeconds());
        (hangUp.Active, noIncome.Object.Active) = (Cloister.Tier is not null, Cloister.Tier is null);
        mTime.Value = TimeUtility.ConvertTimeFromTimeSpan(seconds);
        // At least 1 as divisor, so that a maximum of 0 in the settings doesn't divide by zero.
        filled.Value = (float)seconds / Math.Max(1, settings.endlessCloisterMaxHookTime);
        var minutes = seconds / ServerCalendar.Minute;
        // Counts the steps whose minutes have been reached and keeps the result within 1 and 3.
        // With steps at 0, 60 and 120, 90 minutes would give 2 and thus guaji_02.
        coffer.SpriteName = $"guaji_0{Math.Clamp(settings.lostCloisterRewardTime.Count(step => minutes >= step[0]), 1, Heaps)}";
        (getRewardBtn.Grey, getRewardBtn.Red) =
            (seconds < settings.endlessCloisterMinHookTime, minutes >= settings.endlessOnHookEarningsFingerTime);
        // Without a tier the list is empty, so the loop below hides all the lines of income.
        var steady = (Cloister.Tier?.DropInfo ?? []).Where(CloisterIncome.IsSteady).ToList();
        foreach (var (place, income) in incomes.Index())
        {
            income.Object.Active = place < steady.Count;
            if (place < steady.Count)
                (income.Text, income.Value) = (GameUtil.GetItemNameById(steady[place].Type), $"{Cloister.EarnedOf(steady[place]):N0}");
        }
    }

    private void OnBattle(SceneObject button) => button.SendOnce(Cloister.EnterBattle);

    /// <summary>While it is closed, the cloister takes no orders.</summary>
    private static void Order(Component button, Action send)
    {
        // IsOpenTime is asked to show its own tip, so nothing more is said here when it refuses.
        if (Cloister.IsOpenTime(showTip: true))
            button.SendOnce(send);
    }

    private void OnSweep()
    {
        // The level is tested first, then whether there is anything to sweep, and the opening
        // hours last, in Order, so the player hears of one obstacle at a time.
        var level = GlobalConfig.Instance.endlessCloisterSweepLevelLimit;
        if (PlayerInfo.Instance.Level < level)
            WeakTipCtrl.CreateTip(LanguageConstant.TRIAL_LAND_LOCK_TEXT, level);
        else if (!Cloister.CanSweep)
            WeakTipCtrl.Refuse(Refused.NothingToSweep);
        else
            Order(sweep, Cloister.Sweep);
    }

    private void OnGetReward()
    {
        // Binds the seconds still missing only if there are any: with a minimum of 600 and 540
        // idle, 60 are missing and a tip tells so. At exactly 600 the reward may be collected,
        // which agrees with the greying in ShowIncome.
        if (GlobalConfig.Instance.endlessCloisterMinHookTime - Cloister.IdleSeconds() is > 0 and var missing)
            WeakTipCtrl.Create(LanguageTool.GetText("lost_cloister_hangup_get_reward_time", TimeUtility.GetTimeSingle((int)missing)));
        else
            Order(getRewardBtn, Cloister.Collect);
    }

    private void OnRecvReward()
    {
        if (Cloister.CanRecvedFristReward())
            Order(recvedWavesBtn, () => Cloister.TakeFirstPasses(Cloister.GetNextRewardWave()));
    }

    /// <summary>
    /// Differs from OnRecvReward only in the wave it names, the highest with a reward instead of
    /// the next one. The button is shown only while CanOneKeyGetReward holds.
    /// </summary>
    private void OnOneKeyGetReward() => Order(oneKeyGetRewardBtn, () => Cloister.TakeFirstPasses(Cloister.GetMaxRewardWave()));

    /// <summary>What has been looked at is no news any more, and no reply tells of that.</summary>
    private void OnLook()
    {
        LostCloisterHangUpRewardCtr.Create();
        Stale();
    }

    private void OnRanking() => LostCloisterRankingCtrl.Create();

    private void OnReward() => RankingReward.Create();

    private void OnShop() => StoreCtrl.Create(StoreTabId.ReincarnationStore);
}
