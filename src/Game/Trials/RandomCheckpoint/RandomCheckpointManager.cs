/*
 * Keeps the current road, its chest and the strays on it, and sends the requests that change them.
 * The server's data arrives in LoadJson, while the strays are drawn on this side and stored under
 * the role's record. GetMonsterWaveDic is the way to them: it loads the record when none is in
 * memory and draws anew if that belongs to another road. The battle and the panel both read from
 * there, so the player meets the strays that were shown.
 */
namespace Sixways.Game.Trials;

/// <summary>
/// The random checkpoint: the road and the chest that the server has drawn, and the strays that are drawn here for that road.
/// </summary>
public sealed class RandomCheckpointManager : FeatureManager<RandomCheckpointManager>
{
    private const string RANDOM_CHECK_WAVE_MONSTER = "RandomCheckWaveMonster", MONSTER_LOG_FORMAT = "Monster_log_format{0}_";
    private const float Percent = 100;

    private OrderedDictionary<int, RandomCheckpointWaveEntity> waveDic = [];
    private OrderedDictionary<int, RandomCheckpointBoxEntity> randomBoxDic = [];
    /// <summary>
    /// Null until the strays are first asked for. Its MapId tells for which road they were drawn.
    /// </summary>
    private RandomWaveMonsterDicEntity? drawn;
    /// <summary>
    /// The first is added to the player's level: level 40 with 5 here makes strays of level 45.
    /// </summary>
    private int monsterDeltaLevel, randomCheckPointBoxId;

    public int curWaveId { get; private set; } = 1;

    /// <summary>A factor on the chips.</summary>
    public float Difficulty { get; private set; } = 1;

    /// <summary>That of all strays here.</summary>
    public int MonsterDeltaLevel => PlayerInfo.Instance.Level + monsterDeltaLevel;

    private static string RecordName => RoleRecord.Name(RANDOM_CHECK_WAVE_MONSTER);

    public override void Init()
    {
        Clear();
        waveDic = Tables.Load<GameConfigRandomCheckpointWave>().Root.LastWins(row => row.Id);
        randomBoxDic = Tables.Load<GameConfigRandomCheckpointBox>().Root.LastWins(row => row.Id);
    }

    public override void Clear() =>
        (waveDic, randomBoxDic, drawn, curWaveId, monsterDeltaLevel, randomCheckPointBoxId) = ([], [], null, 1, 0, 0);

    public RandomCheckpointWaveEntity? GetCurWaveEntity() => waveDic.GetValueOrDefault(curWaveId);

    public RandomCheckpointBoxEntity? GetCurRandomBox() => randomBoxDic.GetValueOrDefault(randomCheckPointBoxId);

    /// <summary>For each path its rounds. They stay the same until the next fight or road, also over a restart of the game.</summary>
    public IReadOnlyDictionary<int, List<StoryChapterWaveRoundEntity>> GetMonsterWaveDic()
    {
        drawn ??= VeskDataManager.GetInstance().LoadExteralData(RecordName, RandomWaveMonsterDicEntity.Parser, MONSTER_LOG_FORMAT);
        // A missing record also counts as different, since null is unequal to any id. After this
        // line the field is set, because SetWavePathMonster assigns it before anything else.
        if (drawn?.MapId != curWaveId)
            SetWavePathMonster();
        return drawn!.RandomCheckpointWaveMonsterDic.ToDictionary(path => path.Key, path => path.Value.ChapterWaveRoundList.ToList());
    }

    public bool CanOpenBox() => GetCurRandomBox() is { } box && KnapsackManager.Instance.IsItemEnoughWithTip(box.CostInfo, useTip: false);

    /// <summary>
    /// The strays are redrawn explicitly because the new road may have the same id, which the check
    /// in GetMonsterWaveDic would not notice.
    /// </summary>
    public void RefreshMap() => Renew(NetProtocol.ON_REFRESH_PASS, SetWavePathMonster);

    public void ExchangeBox() => Renew(NetProtocol.ON_EXCHANGE_BOX);

    public void OpenBox() => Renew(NetProtocol.ON_OPEN_BOX);

    public void AddVitality() => new SocketIOCommand(NetProtocol.ON_ADD_VITALITY) { ["buyCount"] = 1 }.Send();

    /// <param name="energy">What the player stakes.</param>
    public void OnBattle(int energy)
    {
        // Starting again after a battle also passes through here, so the vitality is checked for
        // each fight.
        if (GetCurWaveEntity() is not { } row || !KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Vitality, energy))
            return;
        // The same energy is used as cost, as start field and for another go. Once the battle is
        // settled new strays are drawn, so the next fight does not repeat these.
        BattleManager.Instance.Open(BattlePlan.Checkpoint(row, GetMonsterWaveDic().Values, MonsterDeltaLevel) with
        {
            Title = LanguageTool.GetText("function_name_61"),
            Costs = [new() { Type = KnapsackType.Vitality, Num = energy }],
            StartFields = [("costEnergy", energy)],
            Settled = _ => SetWavePathMonster(),
            Again = () => OnBattle(energy),
            Page = new((int)WndType.RandomCheckpoint),
        });
    }

    /// <summary>Another road or chest is there afterwards, which a double click neither pays for nor passes over.</summary>
    private static void Renew(int code, Action? renewed = null) => new SocketIOCommand(code, _ =>
    {
        renewed.Call();
        Pointer.EndClick();
    }).Send();

    private void SetWavePathMonster()
    {
        // Assigned before the row is looked up: an unknown road then yields an empty set of paths,
        // which is not stored.
        drawn = new() { MapId = curWaveId };
        if (GetCurWaveEntity() is not { } row)
            return;
        // Paths and counts are paired by position, and the longer list's surplus is dropped. Paths
        // 1 and 2 with counts 3 and 2 ask for 3 on path 1 and 2 on path 2.
        foreach (var (path, count) in row.PathId.Zip(row.WaveNum))
            drawn.RandomCheckpointWaveMonsterDic[path] = new() { ChapterWaveRoundList = { DrawnRounds.ForCheckpoint(path, count) } };
        VeskDataManager.GetInstance().KeepData(RecordName, drawn, MONSTER_LOG_FORMAT);
    }

    [Reads("randomCheckpoint", "randomCheckPointBox")]
    private void LoadJson(JsonValue document)
    {
        // Road and chest are read independently, so a message with only one of them leaves the
        // other as it was.
        if (document.HasKey("randomCheckpoint") && document["randomCheckpoint"] is { } road && road.HasKey("id"))
        {
            (curWaveId, monsterDeltaLevel) = (road.GetInt("id"), road.GetInt("monsterDeltaLevel"));
            // The server sends percent: 150 becomes a factor of 1.5.
            Difficulty = road.GetFloat("difficulty") / Percent;
        }
        if (document.HasKey("randomCheckPointBox"))
            randomCheckPointBoxId = document.GetInt("randomCheckPointBox");
    }
}
