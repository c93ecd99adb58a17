namespace Sixways.Game.Trials;

/// <summary>The mirror trial: the missions that each hero climbs alone, and the titles that their score brings.</summary>
public sealed class MirrorManager : FeatureManager<MirrorManager>
{
    private const int Friends = 2;

    // By hero, how many missions are done.
    private readonly Dictionary<int, int> mirrorTrialInfo = [];
    private IReadOnlyList<MirrorTrialEntity> missions = [];
    private IReadOnlyList<MirrorTrialRewardEntity> rewards = [];
    private IReadOnlyList<MirrorTrialTitleEntity> titles = [];
    private Dictionary<(int Hero, int Mission), int> swords = [];

    public int myScore { get; private set; }

    public override void Init()
    {
        Clear();
        missions = Tables.Load<GameConfigMirrorTrial>().Root;
        rewards = Tables.Load<GameConfigMirrorTrialReward>().Root;
        titles = Tables.Load<GameConfigMirrorTrialTitle>().Root;
        swords = Tables.Load<GameConfigMirrorTrialHeroProp>().Root
            .ToDictionary(row => (row.HeroId, row.Mission), row => GameUtil.GetBattleSword(row.BattleProp));
    }

    public override void Clear()
    {
        (missions, rewards, titles, myScore) = ([], [], [], 0);
        mirrorTrialInfo.Clear();
        swords.Clear();
    }

    /// <summary>All heroes: the player's own first, before the others those who can fight their next mission, then the strongest.</summary>
    public IReadOnlyList<HeroEntity> Heroes() =>
    [
        .. HeroManager.Instance.GetHeroConfig().Values
            .OrderByDescending(hero =>
                (IsFullBattle(hero.Id), HeroManager.Instance.GetHeroInfoById(hero.Id)?.battleSword ?? -1, (int)hero.Quality, hero.Id)),
    ];

    public IReadOnlyList<MirrorTrialTitleEntity> GetTitleList() => titles;

    /// <summary>Null before the first victory.</summary>
    public MirrorTrialTitleEntity? GetCurrTrialTitleInfo() => GetTrialTitleInfo(myScore);

    public MirrorTrialTitleEntity? GetTrialTitleInfo(long score) =>
        titles.FirstOrDefault(row => row.Score <= score && score <= row.MaxScore);

    /// <summary>The sprite of a title; none without one.</summary>
    public static string BadgeOf(MirrorTrialTitleEntity? title) => title is null ? "" : $"{title.Stage}";

    /// <summary>The hero's next mission; null after the last.</summary>
    public MirrorTrialEntity? GetHeroMirrorMission(int heroId) => missions.ElementAtOrDefault(mirrorTrialInfo.GetValueOrDefault(heroId));

    /// <summary>The hero is owned, and raised far enough for its next mission.</summary>
    public bool IsFullBattle(int heroId) => HeroManager.Instance.GetHeroInfoById(heroId) is { } hero
        && GetHeroMirrorMission(heroId) is { } mission && hero.starLevel >= mission.Stars && hero.level >= mission.Level;

    public long PowerOf(int heroId) => HeroManager.Instance.PowerOf([heroId, .. FriendsOf(heroId)], PvpPlayId.Mirror);

    /// <summary>The first two of the line-up, or else of the strongest, who are not the hero himself.</summary>
    public List<int> FriendsOf(int heroId) =>
    [
        .. (TeamChapterManager.Instance.GetChaptersBattleFormationInfo(PvpPlayId.Mirror)
            ?? HeroManager.Instance.GetHeroInfoList().Select(hero => hero.heroId)).Where(id => id != 0 && id != heroId).Take(Friends),
    ];

    public MirrorTrialRewardEntity? GetMirrorTrialReward(int heroId) =>
        GetHeroMirrorMission(heroId) is { } mission && HeroManager.Instance.GetHeroConfigById(heroId) is { } hero
            ? rewards.FirstOrDefault(row => row.Mission == mission.Mission && row.Quality == (int)hero.Quality)
            : null;

    /// <summary>The combat power of a hero's reflection.</summary>
    public int GetSword(int heroId, int mission) => swords.GetValueOrDefault((heroId, mission));

    public void Fight(int heroId) =>
        new SocketIOCommand(NetProtocol.MIRROR_START_BATTLE) { BlockType = BlockType.BlockAndMask, ["heroId"] = heroId }.Send();

    [Reads("mirrorTrialInfo")]
    [Push(NetCall.ON_MIRROR_UPDATE_INFO)]
    private void SetMirrorTrialInfo(JsonValue item)
    {
        var state = item.HasKey(NetStatus.DATA) ? item[NetStatus.DATA] : item;
        foreach (var record in state["missionInfo"].Records)
            mirrorTrialInfo[record.GetInt("heroId")] = record.GetInt("mission");
        myScore = state.GetInt("score", myScore);
    }

    [Lights(WndType.Mirror)]
    private bool ShowRed() => HeroManager.Instance.GetHeroInfoList().Exists(hero => IsFullBattle(hero.heroId));
}
