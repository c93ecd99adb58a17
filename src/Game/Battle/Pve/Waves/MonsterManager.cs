namespace Sixways.Game.Battle;

/// <summary>The tables of monsters, maps, their paths and the story's waves.</summary>
public sealed class MonsterManager : FeatureManager<MonsterManager>
{
    private readonly Dictionary<int, List<List<Vector3>>> lanes = [];
    private OrderedDictionary<int, MonsterEntity> monsterDic = [];
    private OrderedDictionary<int, MapPathEntity> mapPathlDic = [];
    private OrderedDictionary<string, BattleMapEntity> maps = [];
    private OrderedDictionary<string, StoryChapterWaveEntity>? chapterWaveDic;

    public override void Init()
    {
        Clear();
        monsterDic = Tables.Load<GameConfigMonster>().Root.LastWins(row => row.Id);
        mapPathlDic = Tables.Load<GameConfigMapPath>().Root.LastWins(row => row.Id);
        maps = Tables.Load<GameConfigBattleMap>().Root.LastWins(row => row.Name);
    }

    public override void Clear()
    {
        (monsterDic, mapPathlDic, maps, chapterWaveDic) = ([], [], [], null);
        lanes.Clear();
    }

    public MonsterEntity? GetMonsterConfigById(int id) => monsterDic.GetValueOrDefault(id);

    public MapPathEntity? GetMapPathConfigById(int id) => mapPathlDic.GetValueOrDefault(id);

    public BattleMapEntity? GetBattleMap(string name) => maps.GetValueOrDefault(name);

    /// <param name="key">As "3_1102": the wave's id and its level's. The table is read on first use, as only tools ask here.</param>
    public StoryChapterWaveEntity? GetChapWaveConfigById(string key) =>
        (chapterWaveDic ??= Tables.Load<GameConfigChapterWave>().Root.LastWins(row => $"{row.Id}_{row.ParentId}")).GetValueOrDefault(key);

    /// <summary>The points of one lane, shared by all who walk it; none for an unknown path.</summary>
    public List<Vector3> GetLane(int pathId, PathType lane)
    {
        if (GetMapPathConfigById(pathId) is not { PathPoints.Count: > 1 } path)
            return [];
        if (!lanes.TryGetValue(pathId, out var three))
            lanes[pathId] = three = LanesOf(path);
        return three[lane is PathType.Up or PathType.Down ? (int)lane : 0];
    }

    /// <summary>The middle, upper and lower lane.</summary>
    public static List<List<Vector3>> LanesOf(MapPathEntity path)
    {
        var nodes = GameUtil.GetVector3List(path.PathPoints);
        return CalculateManager.GetPathNodeList(nodes, isLoop: nodes.IndexOf(nodes[^1]) < nodes.Count - 1);
    }
}
