namespace Sixways.Game.Guild;

/// <summary>The guild's story: the boss whom all members wear down, and the chests that take keys.</summary>
public sealed class GuildStoryManager : FeatureManager<GuildStoryManager>
{
    private readonly OrderedDictionary<int, SocietyStoryBoxConfig> keyChests = [];
    private readonly HashSet<int> societyBossDailyBoxes = [];

    /// <summary>Null until the server has told of him.</summary>
    public SocietyBossInfo? Boss { get; private set; }

    /// <summary>Who has fought him, the hardest first.</summary>
    public IReadOnlyList<SocietyStoryWarehouseRankConfig> Damages { get; private set; } = [];

    public bool HasDamages => Damages.Any(member => member.totalDamage > 0);

    /// <summary>The player's fights of today.</summary>
    public int SocietyBossBattleCount { get; private set; }

    public int FightsBought { get; private set; }

    public int FightsLeft => Math.Max(0, GlobalConfig.Instance.societyBossFreeBattleCount + FightsBought - SocietyBossBattleCount);

    public int FightPrice => GlobalConfig.Instance.societyBossBattleCost.AtOrLast(FightsBought);

    public IReadOnlyList<SocietyStoryBoxConfig> KeyChests => [.. keyChests.Values];

    public override void Clear()
    {
        ForgetGuild();
        (SocietyBossBattleCount, FightsBought) = (0, 0);
        societyBossDailyBoxes.Clear();
    }

    /// <summary>The player has left it.</summary>
    public void ForgetGuild()
    {
        (Boss, Damages) = (null, []);
        keyChests.Clear();
    }

    /// <summary>
    /// Asks how the story stands, without keeping the player from anything. Until the logout, the server's news of it are heard, too.
    /// </summary>
    public void Load()
    {
        var receiver = NetReceiveManager.Instance;
        receiver.AddHandler(NetCall.ON_SOCIETY_STORY_LOAD_BOSS_INFO, InitSocietyBossInfo);
        receiver.AddHandler(NetCall.ON_SOCIETY_STORY_UPDATE_BOSS_INFO, item => FightsBought = item[NetStatus.DATA].GetInt("buyCount"));
        receiver.AddHandler(NetCall.ON_SOCIETY_STORY_LOAD_BOX, CreateItems);
        receiver.AddHandler(
            NetCall.ON_SOCIETY_STORY_LOAD_BOSS_DAMAGE_RANK,
            item => Damages = [.. item[NetStatus.DATA].Select(SocietyStoryWarehouseRankConfig.Of)]);
        int[] commands =
        [
            NetProtocol.ON_SOCIETY_STORY_LOAD_BOSS_INFO, NetProtocol.ON_SOCIETY_STORY_LOAD_BOSS_DAMAGE_RANK,
            NetProtocol.ON_SOCIETY_STORY_LOAD_BOX
        ];
        foreach (var command in commands)
            new SocketIOCommand(command) { BlockType = BlockType.NoBlock }.Send();
        GuildLogManager.Instance.LoadSocietyLog();
    }

    public void OpenChest(int index) => new SocketIOCommand(NetProtocol.ON_SOCIETY_STORY_OPEN_BOX) { ["index"] = index }.Send();

    /// <summary>An officer begins the list of damages anew.</summary>
    public void ClearDamages(Button button)
    {
        if (HasDamages)
            button.SendOnce(() => new SocketIOCommand(NetProtocol.ON_SOCIETY_STORY_CLEAR_BOSS_DAMAGE_RANK).Send());
    }

    /// <summary>Asks how the boss stands by now and for the line-up, and goes to the fight.</summary>
    public void OnSocietyBossBattle()
    {
        new SocketIOCommand(NetProtocol.ON_SOCIETY_STORY_LOAD_BOSS_INFO) { BlockType = BlockType.NoBlock }.Send();
        new SocketIOCommand(NetProtocol.ON_SOCIETY_LOAD_EMBATTLE_INFO, Open) { BlockType = BlockType.BlockAndMask }.Send();

        void Open(JsonValue reply)
        {
            if (Boss is { } boss)
            {
                BattleManager.Instance.Open(
                    boss.Plan with
                    {
                        Title = boss.Name,
                        Again = OnSocietyBossBattle,
                        Page = new((int)WndType.SocietyStory),
                    },
                    NetReceiveManager.ExtractCommand(NetCall.SOCIETY_EMBATTLE, reply));
            }
        }
    }

    public bool IsRecvBoxReward(int box) => societyBossDailyBoxes.Contains(box);

    /// <summary>There are fights that cost nothing.</summary>
    public bool StoryBossFreeBossBattle() => SocietyBossBattleCount < GlobalConfig.Instance.societyBossFreeBattleCount;

    public bool StoryBossHaveKey() => KnapsackManager.Instance.GetItemNum(KnapsackType.SocietyBoxKey) > 0;

    [Lights(WndType.SocietyStory)]
    public bool IsRed() => SocietyManager.Instance.HasGuild && GotoFucManager.Instance.IsLevelFull(WndType.SocietyStory)
        && (StoryBossFreeBossBattle() || StoryBossHaveKey());

    private void InitSocietyBossInfo(JsonValue item)
    {
        var told = item[NetStatus.DATA];
        (Boss, FightsBought) = (SocietyBossInfo.Of(told), told.GetInt("buyCount"));
    }

    /// <summary>Whoever has opened the last chest: the server puts new ones there as soon as somebody asks.</summary>
    private void CreateItems(JsonValue item)
    {
        keyChests.Clear();
        foreach (var chest in item[NetStatus.DATA].Select(SocietyStoryBoxConfig.Of))
            keyChests[chest.index] = chest;
        if (keyChests.Count > 0 && keyChests.Values.All(chest => chest.isOpened))
            new SocketIOCommand(NetProtocol.ON_SOCIETY_STORY_LOAD_BOX) { BlockType = BlockType.NoBlock }.Send();
    }

    [Reads("societyBossBattleCount", "societyBossBuyCount", "societyBossDailyBoxes")]
    private void Read(JsonValue document)
    {
        if (document.HasKey("societyBossBattleCount"))
            SocietyBossBattleCount = document.GetInt("societyBossBattleCount");
        FightsBought = document.GetInt("societyBossBuyCount", FightsBought);
        if (document.HasKey("societyBossDailyBoxes"))
        {
            societyBossDailyBoxes.Clear();
            societyBossDailyBoxes.UnionWith(document["societyBossDailyBoxes"].Select(box => box.GetInt()));
        }
    }
}
