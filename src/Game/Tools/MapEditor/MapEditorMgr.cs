using static BaseEntity.Types;

namespace Sixways.Game.Tools;

/// <summary>
/// The roads and the story's battles as they are being edited. Only what was changed here goes into the editor's files; all else stays with
/// the sheets.
/// </summary>
public sealed class MapEditorMgr
{
    private const int LeastPoints = 2;

    /// <summary>The rows that go into the files, with the fields that were changed.</summary>
    private readonly SortedDictionary<int, HashSet<string>> ownPaths = [], ownWaves = [];
    private OrderedDictionary<int, MapPathEntity> paths = [];
    private (Vector3 First, Vector3 Last) ends;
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
            ownPaths[record.Id] = [.. named];
        }
        foreach (var (record, named) in ProjectTables.Load<StoryChapterWaveEntity>(EditedRows.Waves))
        {
            if (!waves.ContainsKey(record.Key))
                throw new InvalidDataException($"{EditedRows.Waves.File}: there is no battle {record.Key}.");
            EditedRows.Waves.Apply(record, named, waves[record.Key]);
            ownWaves[record.Key] = [.. named];
        }
        Choose(waves.Values.First());
    }

    public bool IsSaved { get; private set; } = true;

    /// <summary>The battle that is being edited.</summary>
    public StoryChapterWaveEntity Wave { get; private set; } = null!;

    /// <summary>The road that is being edited, one of <see cref="PathsHere"/>.</summary>
    public int PathId
    {
        get;
        set => (field, ends) = (value, EndsOf(paths.GetValueOrDefault(value)));
    }

    public MapPathEntity? Path => paths.GetValueOrDefault(PathId);

    /// <summary>The roads of this battle and its map, and those that were drawn here and lead nowhere yet.</summary>
    public IReadOnlyList<int> PathsHere =>
    [
        .. Wave.Waves.Select(round => round.PathId)
            .Concat(MonsterManager.Instance.GetBattleMap(Wave.MapName)?.PathIds ?? [])
            .Concat(ownPaths.Keys.Where(path => !IsWalked(path)))
            .Where(paths.ContainsKey).Distinct().Order(),
    ];

    public IEnumerable<StoryChapterWaveEntity> WavesOf(int levelKey) => waves.Values.Where(wave => wave.ParentId == levelKey);

    public void Choose(StoryChapterWaveEntity wave)
    {
        Wave = wave;
        var walked = wave.Waves.Select(round => round.PathId).FirstOrDefault(paths.ContainsKey);
        PathId = walked != 0 ? walked : PathsHere.FirstOrDefault();
    }

    /// <summary>The points of a road that strays walk on this lane; none for one that has still to be drawn.</summary>
    public List<Vector3> LaneOf(int pathId, PathType lane) =>
        paths.GetValueOrDefault(pathId) is { PathPoints.Count: >= LeastPoints } path
            ? MonsterManager.LanesOf(path)[lane is PathType.Up or PathType.Down ? (int)lane : 0]
            : [];

    public MapPathEntity? FindPath(int id) => paths.GetValueOrDefault(id);

    /// <summary>A road of its own number, which begins with a stretch that can be seen.</summary>
    public void AddPath()
    {
        var id = paths.Keys.Max() + 1;
        paths[id] = new()
        {
            Id = id,
            PathPoints = { new Coordinate { X = -14 }, new Coordinate { X = -1, Z = 1 }, new Coordinate { X = 6 } },
        };
        PathId = id;
        TouchPath(EditedRows.Paths.Fields);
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

    /// <param name="fields">What has been changed of the open road.</param>
    public void TouchPath(params string[] fields)
    {
        Touch(ownPaths, PathId, fields);
        TakeAlong();
    }

    /// <param name="fields">What has been changed of the battle.</param>
    public void TouchWave(params string[] fields) => Touch(ownWaves, Wave.Key, fields);

    /// <summary>Drops what has been edited since the content was last packaged.</summary>
    public void TakeTables()
    {
        var key = Wave.Key;
        ReadTables();
        foreach (var lost in ownPaths.Keys.Where(path => !paths.ContainsKey(path)).ToList())
            ownPaths.Remove(lost);
        Choose(waves[key]);
        IsSaved = false;
    }

    /// <exception cref="InvalidDataException">Nobody could walk one of the roads as it is; the message names it.</exception>
    public void Save()
    {
        foreach (var path in ownPaths.Keys)
            Check(paths[path]);
        ProjectTables.Save(EditedRows.Paths, [.. ownPaths.Select(own => (paths[own.Key], own.Value))]);
        ProjectTables.Save(EditedRows.Waves, [.. ownWaves.Select(own => (waves[own.Key], own.Value))]);
        IsSaved = true;
    }

    private static void Check(MapPathEntity path)
    {
        if (path.PathPoints.Count < LeastPoints)
            throw new InvalidDataException(LanguageTool.GetText("map_road_short", path.Id));
        if (path.SpecialPath.Any(jump => jump.Start < 0 || jump.Start >= jump.End || jump.End >= path.PathPoints.Count))
            throw new InvalidDataException(LanguageTool.GetText("map_jump_wrong", path.Id));
    }

    private static (Vector3 First, Vector3 Last) EndsOf(MapPathEntity? path) =>
        path is { PathPoints: [var first, .., var last] } ? (GameUtil.GetVector3(first), GameUtil.GetVector3(last)) : default;

    /// <summary>Entries and lords that stood at an end of the open road go along with it, in every battle whose strays walk there.</summary>
    private void TakeAlong()
    {
        var (before, now) = (ends, EndsOf(Path));
        if (before == now)
            return;
        ends = now;
        foreach (var wave in waves.Values.Where(wave => wave.Waves.Any(round => round.PathId == PathId)))
        {
            foreach (var entry in wave.BirthTipsPosition.Where(entry => before.First != now.First && GameUtil.GetVector3(entry) == before.First))
            {
                (entry.X, entry.Z) = (now.First.X, now.First.Z);
                Touch(ownWaves, wave.Key, ["birthTipsPosition"]);
            }
            if (wave.MainHeroBirthPos is [var x, _, var z] && (x, z) == (before.Last.X, before.Last.Z) && before.Last != now.Last)
            {
                (wave.MainHeroBirthPos[0], wave.MainHeroBirthPos[2]) = (now.Last.X, now.Last.Z);
                Touch(ownWaves, wave.Key, ["mainHeroBirthPos"]);
            }
        }
    }

    private void Touch(SortedDictionary<int, HashSet<string>> own, int key, string[] fields)
    {
        if (!own.TryGetValue(key, out var named))
            own[key] = named = [];
        named.UnionWith(fields);
        IsSaved = false;
    }

    private void ReadTables()
    {
        paths = ProjectTables.Packaged<GameConfigMapPath>().Root.LastWins(path => path.Id);
        waves = ProjectTables.Packaged<GameConfigChapterWave>().Root.LastWins(wave => wave.Key);
    }

    private bool IsWalked(int path) => waves.Values.Any(wave => wave.Waves.Any(round => round.PathId == path))
        || Tables.Load<GameConfigBattleMap>().Root.Any(map => map.PathIds.Contains(path));
}
