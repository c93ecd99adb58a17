namespace Sixways.Game.Guild;

// The guild's story: the boss whom all members wear down, and the chests that take keys.
public sealed partial class SocietyManager
{
    private readonly OrderedDictionary<int, SocietyStoryBoxConfig> keyChests = [];
    private readonly HashSet<int> societyBossDailyBoxes = [];

    /// <summary>Null until the server has told of him.</summary>
    public SocietyBossInfo? Boss { get; private set; }

    /// <summary>Who has fought him, the hardest first.</summary>
    public IReadOnlyList<SocietyStoryWarehouseRankConfig> BossDamages { get; private set; } = [];

    /// <summary>The player's fights of today.</summary>
    public int SocietyBossBattleCount { get; private set; }

    public int BossFightsBought { get; private set; }

    public int BossFightsLeft => Math.Max(0, GlobalConfig.Instance.societyBossFreeBattleCount + BossFightsBought - SocietyBossBattleCount);

    public int BossFightPrice => GlobalConfig.Instance.societyBossBattleCost.AtOrLast(BossFightsBought);

    public IReadOnlyList<SocietyStoryBoxConfig> KeyChests => [.. keyChests.Values];

    /// <summary>Asks how the story stands, without keeping the player from anything. Until the logout, the server's news of it are heard, too.</summary>
    public void LoadStory()
    {
        var receiver = NetReceiveManager.Instance;
        receiver.AddHandler(NetCall.ON_SOCIETY_STORY_LOAD_BOSS_INFO, InitSocietyBossInfo);
        receiver.AddHandler(NetCall.ON_SOCIETY_STORY_UPDATE_BOSS_INFO, item => BossFightsBought = item[NetStatus.DATA].GetInt("buyCount"));
        receiver.AddHandler(NetCall.ON_SOCIETY_STORY_LOAD_BOX, CreateItems);
        receiver.AddHandler(
            NetCall.ON_SOCIETY_STORY_LOAD_BOSS_DAMAGE_RANK,
            item => BossDamages = [.. item[NetStatus.DATA].Select(SocietyStoryWarehouseRankConfig.Of)]);
        int[] commands =
            [NetProtocol.ON_SOCIETY_STORY_LOAD_BOSS_INFO, NetProtocol.ON_SOCIETY_STORY_LOAD_BOSS_DAMAGE_RANK, NetProtocol.ON_SOCIETY_STORY_LOAD_BOX];
        foreach (var command in commands)
            new SocketIOCommand(command) { BlockType = BlockType.NoBlock }.Send();
        LoadSocietyLog();
    }

    /// <summary>Asks for the line-up, and goes to the fight.</summary>
    public void OnSocietyBossBattle()
    {
        new SocketIOCommand(NetProtocol.ON_SOCIETY_LOAD_EMBATTLE_INFO, Open) { BlockType = BlockType.BlockAndMask }.Send();

        void Open(JsonValue reply)
        {
            if (Boss is { } boss)
            {
                BattleManager.Instance.Open(
                    boss.Plan with { Title = boss.Name, Again = OnSocietyBossBattle, Page = new((int)WndType.SocietyStory) },
                    NetReceiveManager.ExtractCommand(NetCall.SOCIETY_EMBATTLE, reply));
            }
        }
    }

    public bool IsRecvBoxReward(int box) => societyBossDailyBoxes.Contains(box);

    /// <summary>There are fights that cost nothing.</summary>
    public bool StoryBossFreeBossBattle() => SocietyBossBattleCount < GlobalConfig.Instance.societyBossFreeBattleCount;

    public bool StoryBossHaveKey() => KnapsackManager.Instance.GetItemNum(KnapsackType.SocietyBoxKey) > 0;

    /// <summary>A fight is free, or a chest for today's fights waits.</summary>
    public bool IsBossRed() => StoryBossFreeBossBattle() || HasBossChest();

    private bool HasBossChest() => TaskManager.Instance.GetTaskScoreBoxWithType(ScoreBoxType.GuildBoss)
        .Exists(box => SocietyBossBattleCount >= box.TargetScore && !IsRecvBoxReward(box.Id));

    [Lights(WndType.SocietyStory)]
    public bool IsStoryRed() => HasGuild && GotoFucManager.Instance.IsLevelFull(WndType.SocietyStory) && (IsBossRed() || StoryBossHaveKey());

    private void InitSocietyBossInfo(JsonValue item)
    {
        var told = item[NetStatus.DATA];
        (Boss, BossFightsBought) = (SocietyBossInfo.Of(told), told.GetInt("buyCount"));
    }

    private void CreateItems(JsonValue item)
    {
        keyChests.Clear();
        foreach (var chest in item[NetStatus.DATA].Select(SocietyStoryBoxConfig.Of))
            keyChests[chest.index] = chest;
    }

    private void ReadStory(JsonValue document)
    {
        if (document.HasKey("societyBossBattleCount"))
            SocietyBossBattleCount = document.GetInt("societyBossBattleCount");
        if (document.HasKey("societyBossDailyBoxes"))
        {
            societyBossDailyBoxes.Clear();
            societyBossDailyBoxes.UnionWith(document["societyBossDailyBoxes"].Select(box => box.GetInt()));
        }
    }
}
