using static BaseEntity.Types;

namespace Sixways.Game.Tools;

/// <summary>
/// The roads and the story's battles as they are being edited. Only what was changed here goes into the editor's files; all else stays with
/// the sheets.
/// </summary>
public sealed class MapEditorMgr
{
    private readonly SortedSet<int> ownPaths = [], ownWaves = [];
    private OrderedDictionary<int, MapPathEntity> paths = [];
    private OrderedDictionary<int, StoryChapterWaveEntity> waves = [];

    /// <exception cref="InvalidDataException">A saved file cannot be used; the message names the place.</exception>
    public MapEditorMgr()
    {
        ReadTables();
        foreach (var (record, named) in ProjectTables.Load<MapPathEntity>(EditedRows.Paths))
        {
            if (!paths.ContainsKey(record.Id))
                paths[record.Id] = new() { Id = record.Id };
            EditedRows.Paths.Apply(record, named, paths[record.Id]);
            ownPaths.Add(record.Id);
        }
        foreach (var (record, named) in ProjectTables.Load<StoryChapterWaveEntity>(EditedRows.Waves))
        {
            if (!waves.ContainsKey(record.Key))
                throw new InvalidDataException($"{EditedRows.Waves.File}: there is no battle {record.Key}.");
            EditedRows.Waves.Apply(record, named, waves[record.Key]);
            ownWaves.Add(record.Key);
        }
        Choose(waves.Values.First());
    }

    public bool IsSaved { get; private set; } = true;

    /// <summary>The battle that is being edited.</summary>
    public StoryChapterWaveEntity Wave { get; private set; } = null!;

    /// <summary>The road that is being edited, one of <see cref="PathsHere"/>.</summary>
    public int PathId { get; set; }

    public MapPathEntity? Path => paths.GetValueOrDefault(PathId);

    /// <summary>The roads of this battle and its map, and those that were drawn here and lead nowhere yet.</summary>
    public IReadOnlyList<int> PathsHere =>
    [
        .. Wave.Waves.Select(round => round.PathId)
            .Concat(MonsterManager.Instance.GetBattleMap(Wave.MapName)?.PathIds ?? [])
            .Concat(ownPaths.Where(path => !IsWalked(path)))
            .Where(paths.ContainsKey).Distinct().Order(),
    ];

    public IEnumerable<StoryChapterWaveEntity> WavesOf(int levelKey) => waves.Values.Where(wave => wave.ParentId == levelKey);

    public void Choose(StoryChapterWaveEntity wave)
    {
        Wave = wave;
        PathId = wave.Waves.Select(round => round.PathId).FirstOrDefault(paths.ContainsKey);
    }

    /// <summary>The points of a road that strays walk on this lane; none for one that has still to be drawn.</summary>
    public List<Vector3> LaneOf(int pathId, PathType lane) =>
        paths.TryGetValue(pathId, out var path) ? MonsterManager.LanesOf(path)[lane is PathType.Up or PathType.Down ? (int)lane : 0] : [];

    public MapPathEntity? FindPath(int id) => paths.GetValueOrDefault(id);

    /// <summary>A road of its own number, which begins with a stretch that can be seen.</summary>
    public void AddPath()
    {
        PathId = paths.Keys.Max() + 1;
        paths[PathId] = new()
        {
            Id = PathId,
            PathPoints = { new Coordinate { X = -14 }, new Coordinate { X = -1, Z = 1 }, new Coordinate { X = 6 } },
        };
        TouchPath();
    }

    /// <summary>False for a road that strays walk in some battle: it would be missing there.</summary>
    public bool RemovePath()
    {
        if (IsWalked(PathId))
            return false;
        paths.Remove(PathId);
        ownPaths.Remove(PathId);
        (PathId, IsSaved) = (PathsHere.FirstOrDefault(), false);
        return true;
    }

    public void TouchPath()
    {
        ownPaths.Add(PathId);
        IsSaved = false;
    }

    public void TouchWave()
    {
        ownWaves.Add(Wave.Key);
        IsSaved = false;
    }

    /// <summary>Drops what has been edited since the content was last packaged.</summary>
    public void TakeTables()
    {
        var key = Wave.Key;
        ReadTables();
        ownPaths.IntersectWith(paths.Keys);
        Choose(waves[key]);
        IsSaved = false;
    }

    public void Save()
    {
        ProjectTables.Save(EditedRows.Paths, [.. ownPaths.Select(path => paths[path])]);
        ProjectTables.Save(EditedRows.Waves, [.. ownWaves.Select(wave => waves[wave])]);
        IsSaved = true;
    }

    private void ReadTables()
    {
        paths = Tables.Load<GameConfigMapPath>().Root.LastWins(path => path.Id);
        waves = Tables.Load<GameConfigChapterWave>().Root.LastWins(wave => wave.Key);
    }

    private bool IsWalked(int path) => waves.Values.Any(wave => wave.Waves.Any(round => round.PathId == path))
        || Tables.Load<GameConfigBattleMap>().Root.Any(map => map.PathIds.Contains(path));
}
