namespace Sixways.Game.Hero;

/// <summary>The artifact tables, the player's artifacts, and the breath for forging them.</summary>
public sealed partial class ArtifactManager : FeatureManager<ArtifactManager>
{
    private readonly OrderedDictionary<string, ArtifactInfo> mArtifactDict = [];
    private readonly Dictionary<int, ArtifactInfo> mArtifactDictByHero = [];
    private ArtifactGrowth? growth;

    public ArtifactGrowth Growth => growth ??= new(Tables.Source);

    /// <summary>The points that forging takes.</summary>
    public int mStrengthPoint => KnapsackManager.Instance.GetItemNum(KnapsackType.ArtifactStrengthPoint);

    /// <summary>When the next of them is due; 0 while none is.</summary>
    public long NextPointTime { get; private set; }

    /// <summary>Whether the player still has to be told that talents can be drawn anew.</summary>
    public bool IsArtifactChangeRed { get; set; } = true;

    /// <summary>Whether a try that can cost levels is asked about first.</summary>
    public bool strengthTipsShow { get; set; } = true;

    public bool strengthTipsShowByBuyPoint { get; set; } = true;

    private static RoutineHost Timer => Lasting<RoutineHost>.Instance;

    public override void Clear()
    {
        Timer.Cancel(LoadArtifaceStrengthPoint);
        mArtifactDict.Clear();
        mArtifactDictByHero.Clear();
        (growth, NextPointTime) = (null, 0);
        IsArtifactChangeRed = strengthTipsShow = strengthTipsShowByBuyPoint = true;
    }

    /// <summary>Asks for all that the login data do not hold.</summary>
    public void LoadArtifactInfo()
    {
        new SocketIOCommand(NetProtocol.ON_ARTIFACT_LOAD_INFO, InitArtifactInfo) { BlockType = BlockType.NoBlock }.Send();
        LoadArtifaceStrengthPoint();
    }

    public void LoadArtifaceStrengthPoint() =>
        new SocketIOCommand(NetProtocol.ON_ARTIFACT_STRENGTH_POINT) { BlockType = BlockType.NoBlock }.Send();

    public ArtifactInfo? GetArtifact(string uuid) => mArtifactDict.GetValueOrDefault(uuid);

    public ArtifactInfo? GetArtifactByHeroId(int heroId) => mArtifactDictByHero.GetValueOrDefault(heroId);

    /// <summary>Weakest first: by quality, then by grade.</summary>
    public List<ArtifactInfo> GetArtifactList() => [.. mArtifactDict.Values.OrderBy(artifact => (artifact.GetQuality(), artifact.grade))];

    public List<ArtifactInfo> GetArtifactIdleList() => GetArtifactList().FindAll(artifact => artifact.heroId < 1);

    public List<ArtifactInfo> GetArtifactByHero() => GetArtifactList().FindAll(artifact => artifact.heroId > 0);

    /// <summary>Whether a better artifact lies idle that the hero could wear; for a hero without one, whether there is any.</summary>
    public bool GetArtifactHasBetter(int heroId) =>
        mArtifactDict.Values.Any(artifact => Fits(artifact, heroId) && IsBetter(artifact, heroId));

    /// <summary>Whether an artifact lies idle that beats the hero's, by its quality, then by its grade.</summary>
    private bool IsBetter(ArtifactInfo artifact, int heroId) => artifact.heroId < 1 && (GetArtifactByHeroId(heroId) is not { } worn
        || (artifact.GetQuality(), artifact.grade).CompareTo((worn.GetQuality(), worn.grade)) > 0);

    /// <summary>What a hero could get, those of other heroes included; idle ones first, then his own, then the best.</summary>
    public List<ArtifactInfo> GetChoices(int heroId) =>
    [
        .. mArtifactDict.Values.Where(artifact => artifact.heroId != heroId && Fits(artifact, heroId))
            .OrderBy(artifact => artifact.heroId > 0)
            .ThenByDescending(artifact => (artifact.isExclusive, artifact.GetQuality(), artifact.grade, artifact.level)),
    ];

    /// <summary>The owned amulets of a kind that suit an artifact of this level, the strongest first.</summary>
    public List<ArtifactAmuletEntity> GetArtifactAmuleByType(ArtifactAmuletType type, int level) =>
    [
        .. Growth.Amulets.Values.Where(amulet => amulet.Type == (int)type && KnapsackManager.Instance.IsItemEnough(amulet.Id, 1))
            .Where(amulet => type switch
            {
                ArtifactAmuletType.StrengthLev => level < amulet.UpLevel,
                ArtifactAmuletType.StrengthRand => amulet.LevelMin <= level && level < amulet.LevelMax,
                _ => amulet.LevelMin >= level,
            })
            .OrderByDescending(amulet => type == ArtifactAmuletType.StrengthLev ? amulet.UpLevel : amulet.LevelMin),
    ];

    /// <summary>Whether the bag holds the fragments of which the artifact is made.</summary>
    public bool IsCostInfoEnough(int artifactId) => Growth.Artifacts.GetValueOrDefault(artifactId)?.CostInfo is { Count: > 0 } price
        && KnapsackManager.Instance.IsCostEnough(price);

    /// <summary>An artifact that was made for one hero suits nobody else.</summary>
    private static bool Fits(ArtifactInfo artifact, int heroId) => !artifact.isExclusive || artifact.a_config.ExclusiveHero == heroId;

    private void InitArtifactInfo(JsonValue reply)
    {
        if (NetReceiveManager.ExtractCommand(NetCall.ON_ARTIFACT_INGO, reply) is { } item)
            UpdateArtifactInfo(item);
    }

    [Push(NetCall.ON_ARTIFACT_UPDATE_INGO)]
    private void UpdateArtifactInfo(JsonValue push)
    {
        foreach (var record in push[NetStatus.DATA])
            Store(record);
        mArtifactDictByHero.Clear();
        foreach (var artifact in mArtifactDict.Values.Where(artifact => artifact.heroId > 0))
            mArtifactDictByHero[artifact.heroId] = artifact;
        WQMsgDispatcher.FireMsg(SceneEvent.UPDATE_ARTIFACT_STATUS);
    }

    /// <summary>An artifact that has no row is logged and left out.</summary>
    private void Store(JsonValue record)
    {
        var uuid = record.GetString("uuid");
        if (!Growth.Artifacts.ContainsKey(record.GetInt("artifactId")))
            WQDebug.LogError($"[ArtifactManager] Artifact {record["artifactId"]} has no row.");
        else if (mArtifactDict.TryGetValue(uuid, out var known))
            known.SetInfo(record);
        else
            mArtifactDict.Add(uuid, new(record));
    }

    [Push(NetCall.ON_ARTIFACT_DECOMPOSE, Member = "data")]
    private void DecomposeArtifact(JsonValue uuids)
    {
        foreach (var uuid in uuids)
        {
            if (mArtifactDict.Remove(uuid.GetString(), out var gone) && GetArtifactByHeroId(gone.heroId) == gone)
                mArtifactDictByHero.Remove(gone.heroId);
        }
        WQMsgDispatcher.FireMsg(SceneEvent.UPDATE_ARTIFACT_DECOMPOSE);
    }

    [Push(NetCall.ON_ARTIFACT_STRENGTH_POINT, Member = "data")]
    private void UpdateStrengthPoint(JsonValue points)
    {
        var (settings, held) = (GlobalConfig.Instance, points.GetInt("pointNum"));
        var isWaiting = held < settings.maxArtifactStrengthenPoint && settings.autoRecoverSpeedInfo_10046 > 0;
        NextPointTime = isWaiting ? points.GetLong("beginRecoveryTime") + settings.autoRecoverSpeedInfo_10046 : 0;
        // The server counts the points; one that comes due is asked for once.
        Timer.Cancel(LoadArtifaceStrengthPoint);
        if (isWaiting)
            Timer.After(Math.Max(1, NextPointTime - ServerClock.Now), LoadArtifaceStrengthPoint, TimeKind.Real);
        KnapsackManager.Instance.AddBagInfo(KnapsackType.ArtifactStrengthPoint, held);
    }
}
