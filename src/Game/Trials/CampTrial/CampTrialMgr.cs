namespace Sixways.Game.Trials;

/// <summary>The time temple: three houses by turns, their waves and boxes, and the hours with heroes.</summary>
public sealed class CampTrialMgr : FeatureManager<CampTrialMgr>
{
    private readonly Dictionary<int, CampTrialInfo> trials = [];
    private IReadOnlyList<TimeTempleEntity> temples = [];
    private ILookup<int, TimeTempleWaveEntity> waves = Array.Empty<TimeTempleWaveEntity>().ToLookup(row => row.TrialType);
    private OrderedDictionary<int, TimeCultivationEntity> lessons = [];
    private int currTrial, foughtIn, lesson;

    /// <summary>The waves passed today.</summary>
    public int timeTemplePassedWave { get; private set; }

    public int RefreshCount { get; private set; }

    public int CultivationCount { get; private set; }

    public TimeCultivationEntity? Lesson => lessons.GetValueOrDefault(lesson);

    public bool IsReachTodayMax => timeTemplePassedWave >= GlobalConfig.Instance.timeTempleMaxBattleCount;

    /// <summary>The text that tells why a house can't be fought in; null when it can.</summary>
    public string? WhyNot(int type) =>
        IsReachTodayMax ? "reach_today_max_can_not_battle"
        : GetTimeTempleWaveEntity(type) is null ? "camp_passed_can_not_battle"
        : null;

    /// <summary>Whether the next wave can follow at once. After midnight it would be one of another house.</summary>
    public bool CanGoOn => foughtIn == currTrial && WhyNot(currTrial) is null;

    public override void Init()
    {
        Clear();
        temples = Tables.Load<GameConfigTimeTemple>().Root;
        waves = Tables.Load<GameConfigTimeTempleWave>().Root.ToLookup(row => row.TrialType);
        lessons = Tables.Load<GameConfigTimeCultivation>().Root.Unique(row => row.Id);
    }

    public override void Clear()
    {
        (temples, lessons, currTrial, foughtIn, lesson) = ([], [], 0, 0, 0);
        (timeTemplePassedWave, RefreshCount, CultivationCount) = (0, 0, 0);
        waves = Array.Empty<TimeTempleWaveEntity>().ToLookup(row => row.TrialType);
        trials.Clear();
    }

    public IReadOnlyList<TimeTempleEntity> GetTimeTempleList() => temples;

    public CampTrialInfo GetCamTrialInfo(int type) => trials.GetValueOrDefault(type) ?? new(0, 1, 0);

    public IReadOnlyList<TimeTempleWaveEntity> GetAllCampWaveByType(int type) => [.. waves[type]];

    /// <summary>The wave to fight next; null after the last.</summary>
    public TimeTempleWaveEntity? GetTimeTempleWaveEntity(int type) =>
        waves[type].FirstOrDefault(wave => wave.Id == GetCamTrialInfo(type).CurrWave);

    /// <summary>0 for the house that is open, else the server second of the midnight that opens it.</summary>
    public long GetOpenTime(int type)
    {
        if (type == currTrial)
            return 0;
        var isNext = temples.FirstOrDefault(row => row.Id == currTrial)?.NextId == type;
        return PlayerInfo.Instance.GetNextResetTime() + (isNext ? 0 : ServerCalendar.Day);
    }

    /// <summary>The master whose gifts wait in the box.</summary>
    public TimeTempleWaveEntity? BoxOf(int type) =>
        waves[type].FirstOrDefault(wave => wave.IsBoss > 0 && wave.Id > GetCamTrialInfo(type).ReceivedWave);

    public bool HasBox(int type) => BoxOf(type)?.Id <= GetCamTrialInfo(type).PassedWave;

    public void Fight()
    {
        foughtIn = currTrial;
        new SocketIOCommand(NetProtocol.ON_BATTLE_TIME_TEMPLE) { BlockType = BlockType.BlockAndMask }.Send();
    }

    public void OpenBox() => new SocketIOCommand(NetProtocol.ON_RECEIVE_TIME_TEMPLE_REWARD).Send();

    public void ChangeLesson() => MeetNext(NetProtocol.ON_TIME_TRIAL_REFRESH);

    public void Learn() => MeetNext(NetProtocol.ON_TIME_TRIAL);

    /// <summary>A double click does not send the next teacher away.</summary>
    private static void MeetNext(int code) => new SocketIOCommand(code, _ => Pointer.EndClick()).Send();

    [Reads("timeTempleInfo", "timeTemplePassedWave", "timeCultivationInfo")]
    private void Load(JsonValue document)
    {
        if (document["timeTempleInfo"] is var temple && !temple.IsNull())
        {
            currTrial = temple.GetInt("currTrial");
            foreach (var trial in temple["trialInfo"])
                trials[trial.GetInt("trialType")] = new(trial.GetInt("passedWave"), trial.GetInt("currWave"), trial.GetInt("receivedWave"));
        }
        if (document.HasKey("timeTemplePassedWave"))
            timeTemplePassedWave = document.GetInt("timeTemplePassedWave");
        if (document["timeCultivationInfo"] is var hours && !hours.IsNull())
            (lesson, RefreshCount, CultivationCount) = (hours.GetInt("id"), hours.GetInt("refreshCount"), hours.GetInt("cultivationCount"));
    }
}

/// <summary>How far the player has come in one house.</summary>
public sealed record CampTrialInfo(int PassedWave, int CurrWave, int ReceivedWave);
