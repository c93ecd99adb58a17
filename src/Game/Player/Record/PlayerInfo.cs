namespace Sixways.Game.Player;

/// <summary>The record of the player who is logged in. All its times are the server's, in seconds.</summary>
public sealed partial class PlayerInfo : UserEntity
{
    private const int NotLoaded = -1;

    private readonly List<string> boughtIapInfo = [];
    private readonly Dictionary<int, int> mallStoreInfo = [];
    private readonly List<int> onlineRevRecord = [];
    private JsonValue? iconFrameTime;
    private int vipScore = NotLoaded, vipLevel = NotLoaded;
    private long onlineTime, nextResetTime, achieveWeekEndTime;

    public static PlayerInfo Instance => Singleton<PlayerInfo>.Instance;

    /// <summary>Is told the new VIP level.</summary>
    public Action<int>? VipLevelChangeDel { get; set; }

    public long serverPublishTime { get; private set; }

    /// <summary>The server's days by their numbers.</summary>
    public ServerDays Dates => new(serverPublishTime, ServerClock.Zone);

    public int continueLoginCount { get; private set; }

    public int dailyVipScore { get; set; }

    public int dailyBuyPpCount { get; private set; }

    public int buyCoinCount { get; private set; }

    public int SocietyDonationCount { get; set; }

    /// <summary>When the next point of stamina comes back.</summary>
    public long nextRecoverPpTime { get; set; }

    public long nextChatSpeakTime { get; private set; }

    /// <summary>The room of team battles that the player is in, or empty.</summary>
    public string currRoomId { get; set; } = "";

    public string inviteCode { get; private set; } = "";

    /// <summary>0 until the player has been shown a first buff card.</summary>
    public int firstGetBuffCard { get; set; }

    /// <summary>The heroes whose heads the player has not looked at yet.</summary>
    public List<int> headRed { get; } = [];

    public List<int> unlockIconFrameList { get; } = [];

    public List<int> trialStoryUsedHeroList { get; } = [];

    /// <summary>Today's times of free stamina.</summary>
    public List<PhysicPowerTimeInfo> PhyPowerTimeInfo { get; } = [];

    /// <summary>The ids of those that have been claimed.</summary>
    public List<int> physicPowerTimeRecord { get; } = [];

    /// <summary>The name as labels show it; a lord who has none yet is "Lord".</summary>
    public string ShownName => Name == "" ? LanguageTool.GetText("suzerain") : Label.Plain(Name);

    /// <summary>A result screen is still to come: the popup of a new level waits in the queue of popups.</summary>
    public bool IsDelay { get; set; }

    public int VipScore
    {
        get => vipScore;
        set
        {
            if (value == vipScore)
                return;
            vipScore = value;
            VipLevel = Manager.GetPlayerVipLvByScore(value);
            Manager.CheckVipGiftBuy();
        }
    }

    public int VipLevel
    {
        get => vipLevel;
        set
        {
            if (value == vipLevel)
                return;
            vipLevel = value;
            VipLevelChangeDel.Call(value);
        }
    }

    /// <summary>1 on the day on which the player began.</summary>
    public long DayOfPlay => (TimeUtility.GetCurrentDayUnix() - TimeUtility.GetSomeDayUnix(CreatedTime)) / ServerCalendar.Day + 1;

    private static PlayerManager Manager => PlayerManager.Instance;

    /// <summary>Resets what a new login must not inherit, and tells nobody.</summary>
    public void Clear()
    {
        GpId = Name = "";
        CreatedTime = onlineTime = 0;
        Level = battleSword = 0;
        vipLevel = vipScore = NotLoaded;
        IsDelay = false;
        headRed.Clear();
    }

    public void SetLevel(int level) => Level = level;

    public bool IsMaxLevel() => Level >= Manager.playerMaxLevel;

    public long GetNextResetTime() => nextResetTime;

    public long GetSevenAchieveEndTime() => achieveWeekEndTime;

    /// <summary>The online time that the server reported last.</summary>
    public long GetOnlineTime() => onlineTime;

    public void SetOnlineTime(long time) => onlineTime = time;

    public IReadOnlyList<int> GetOnlineRewardList() => onlineRevRecord;

    public bool IsGotOnlineRewardById(int id) => onlineRevRecord.Contains(id);

    public int GetStoreBuyedNum(int id) => mallStoreInfo.GetValueOrDefault(id);

    public void UpdateStoreBuyedNum(int id, int boughtCount) => mallStoreInfo[id] = boughtCount;

    public bool isFirstRecharge(string iap) => !boughtIapInfo.Contains(iap);

    public bool IsUnlockIconFrame(int iconId) => iconId == KnapsackType.StartIconFrame || unlockIconFrameList.Contains(iconId);

    /// <summary>When a head frame expires: -1 for one that does not, -2 while the server has told of none at all.</summary>
    public long LimitTime(int id) => iconFrameTime is null
        ? -2
        : iconFrameTime.FirstOrDefault(frame => frame["iconFrame"].GetInt() == id)?["expireTime"].GetLong() ?? -1;

    /// <summary>Whether the player may chat; a muted player is told so.</summary>
    public bool IsCanSpeekWithTip()
    {
        if (ServerClock.Now >= nextChatSpeakTime)
            return true;
        WeakTipCtrl.CreateTip("can_not_speek");
        return false;
    }

    /// <summary>Takes the bag's new count of experience, and celebrates a rise of the level.</summary>
    public void UpdateExp(long totalNum)
    {
        var oldLevel = Level;
        Exp = totalNum;
        Level = Manager.GetPlayerLevel();
        if (Level <= oldLevel)
            return;
        RedDots.Instance.TouchAll();
        WQMsgDispatcher.FireMsg(SceneEvent.ON_PLAYER_LEVEL_CHANGE, Level, oldLevel);
        if (IsDelay)
            DelayTip(Celebrate);
        else
            GotoFucManager.Instance.OpenOrEnqueue(Celebrate);
        HeroManager.Instance.UpdateHeroRed();
        ActivityManager.Instance.LoadLongTime();
        StatManager.GetInstance().OnStat(StatType.RoleLevelUp);

        // One that has waited tells of the level that the player has by then.
        void Celebrate() => PlayerLevelUpController.Create(Level, oldLevel);
    }

    /// <summary>Queues a popup in the next frame, behind those that the present reply opens.</summary>
    public static void DelayTip(Action action) => RoutineHost.DispatchService(QueueNextFrame(action));

    private static IEnumerator<Wait> QueueNextFrame(Action action)
    {
        yield return Wait.Frame;
        GotoFucManager.Instance.EnqueueFunc(action);
    }
}
