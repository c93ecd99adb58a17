using Google.Protobuf.Reflection;
using static BaseEntity.Types;

namespace Sixways.Game.Tools;

/// <summary>
/// The roads, the maps and the battles of every mode as they are being edited. Only what was changed here goes into the editor's files; all
/// else stays with the sheets.
/// </summary>
public sealed class MapEditorMgr : IEdits
{
    private const int LeastPoints = 2, PlacedPointEvery = 4;

    private readonly EditedTable paths = new(EditedRows.Paths, MapPathEntity.Descriptor, ReadPaths);
    private readonly EditedTable maps =
        new(EditedRows.Maps, BattleMapEntity.Descriptor, static () => ProjectTables.Packaged<GameConfigBattleMap>().Root);
    private readonly EditedTable[] battleTables;
    private (Vector3 First, Vector3 Last) ends;

    /// <exception cref="InvalidDataException">A saved file cannot be used; the message names the place.</exception>
    public MapEditorMgr()
    {
        battleTables =
        [
            Table<GameConfigChapterWave>(StoryChapterWaveEntity.Descriptor, static root => root.Root),
            Table<GameConfigChaoticRealmWave>(ChaoticRealmWaveEntity.Descriptor, static root => root.Root),
            Table<GameConfigStarChapterWave>(StarChapterWaveEntity.Descriptor, static root => root.Root),
            Table<GameConfigTrialStoryWave>(TrialStoryWaveEntity.Descriptor, static root => root.Root),
            Table<GameConfigEndlessCloisterWave>(EndlessCloisterWaveEntity.Descriptor, static root => root.Root),
            Table<GameConfigRandomCheckpointWave>(RandomCheckpointWaveEntity.Descriptor, static root => root.Root),
            Table<GameConfigHeroTrialWave>(HeroTrialWaveEntity.Descriptor, static root => root.Root),
            Table<GameConfigSocietyBoss>(SocietyBossEntity.Descriptor, static root => root.Root),
            Table<GameConfigWildBoss>(WildBossEntity.Descriptor, static root => root.Root),
            Table<GameConfigWorldBossWave>(WorldBossWaveEntity.Descriptor, static root => root.Root),
        ];
        Choose(BattlesOf(0).First());
    }

    /// <summary>The ground between camps, as it is without the roads that are drawn here.</summary>
    public static PvpField CampField => PvpField.Of(CampPlay.SchedulerName);

    /// <summary>The story comes first, the roads between camps last.</summary>
    public int ModeCount => battleTables.Length + 1;

    public bool IsSaved { get; set; } = true;

    /// <summary>The battle that is being edited.</summary>
    public EditedBattle Wave { get; private set; } = null!;

    /// <summary>The road that is being edited, one of <see cref="PathsHere"/>.</summary>
    public int PathId
    {
        get;
        set => (field, ends) = (value, EndsOf(FindPath(value)));
    }

    public MapPathEntity? Path => FindPath(PathId);

    /// <summary>The roads of this battle and its map, and those that were drawn here and lead nowhere yet.</summary>
    public IReadOnlyList<int> PathsHere => Wave.IsBetweenCamps ? [.. Enumerable.Range(1, PvpPathTools.Roads)] :
    [
        .. Wave.Waves.Select(round => round.PathId)
            .Concat(Map?.PathIds ?? [])
            .Concat(paths.Rows.Where(path => paths.IsOwn(path)).Select(path => ((MapPathEntity)path).Id).Where(path => !IsWalked(path)))
            .Where(path => FindPath(path) is not null).Distinct().Order(),
    ];

    /// <summary>None between camps.</summary>
    public BattleMapEntity? Map => maps.Find(Wave.MapName) as BattleMapEntity;

    public string Theme => Map?.Theme ?? CampPlay.MapScene[0];

    /// <summary>Each play between camps says itself how its fields look.</summary>
    public bool HasOwnTheme => Map is not null;

    private static PvpBattleFunctionEntity CampPlay => PvpBattleLogManager.Instance.GetPvpBattleFunctionEntity(PvpPlayId.Arena)!;

    private IEnumerable<EditedBattle> AllBattles => Enumerable.Range(0, battleTables.Length).SelectMany(BattlesOf);

    /// <summary>The battles of a mode, in the order of its table.</summary>
    public IEnumerable<EditedBattle> BattlesOf(int mode) => battleTables.ElementAtOrDefault(mode) is { } table
        ? table.Rows.Select(row => new EditedBattle(table, row))
        : [new(null, new BattleMapEntity())];

    public void Choose(EditedBattle battle)
    {
        Wave = battle;
        var walked = battle.Waves.Select(round => round.PathId).FirstOrDefault(path => FindPath(path) is not null);
        PathId = walked != 0 ? walked : PathsHere.FirstOrDefault();
    }

    /// <summary>The points of a road that strays walk on this lane; none for one that has still to be drawn.</summary>
    public List<Vector3> LaneOf(int pathId, PathType lane)
    {
        if (FindPath(pathId) is not { PathPoints.Count: >= LeastPoints } path)
            return [];
        return Wave.IsBetweenCamps ? StepsOf(path) : MonsterManager.LanesOf(path)[lane is PathType.Up or PathType.Down ? (int)lane : 0];
    }

    public MapPathEntity? FindPath(int id) => paths.Find($"{id}") as MapPathEntity;

    /// <summary>A road of its own number, which begins with a stretch that can be seen.</summary>
    public void AddPath()
    {
        var id = paths.Rows.Max(path => ((MapPathEntity)path).Id) + 1;
        paths.Add(new MapPathEntity
        {
            Id = id,
            PathPoints = { new Coordinate { X = -14 }, new Coordinate { X = -1, Z = 1 }, new Coordinate { X = 6 } },
        });
        PathId = id;
        TouchPath(EditedRows.Paths.Fields);
    }

    /// <summary>False for a road that somebody walks in some battle: it would be missing there.</summary>
    public bool RemovePath()
    {
        if (IsWalked(PathId) || Path is not { } path)
            return false;
        paths.Remove(path);
        (PathId, IsSaved) = (PathsHere.FirstOrDefault(), false);
        return true;
    }

    /// <param name="fields">What has been changed of the open road.</param>
    public void TouchPath(params string[] fields)
    {
        if (Path is { } path)
            paths.Touch(path, fields);
        IsSaved = false;
        if (!Wave.IsBetweenCamps)
            TakeAlong();
    }

    /// <param name="fields">What has been changed of the battle.</param>
    public void TouchWave(params string[] fields) => Touch(Wave, fields);

    /// <summary>
    /// Sends a round along another road. Entries and the lord leave the ends of roads on which nobody comes any more for its own.
    /// </summary>
    public void SendAlong(StoryChapterWaveRoundEntity round, int path)
    {
        round.PathId = path;
        if (FindPath(path) is not { PathPoints.Count: >= LeastPoints } road)
            return;
        var walked = Wave.Waves.Select(sent => EndsOf(FindPath(sent.PathId))).ToList();
        var left = paths.Rows.Select(row => EndsOf((MapPathEntity)row)).Where(ends => !walked.Contains(ends)).ToList();
        Move(Wave, EndsOf(road),
            wasFirst: at => left.Exists(ends => ends.First == at) && !walked.Exists(ends => ends.First == at),
            wasLast: at => left.Exists(ends => ends.Last == at) && !walked.Exists(ends => ends.Last == at));
    }

    /// <summary>Gives the battle's map, and with it every battle there, the next of the looks that maps have.</summary>
    public void ChangeTheme(int way)
    {
        if (Map is not { } map)
            return;
        var themes = ProjectTables.Packaged<GameConfigBattleMap>().Root.Select(row => row.Theme).Distinct().ToList();
        map.Theme = themes[(themes.IndexOf(map.Theme) + way + themes.Count) % themes.Count];
        maps.Touch(map, EditedRows.Maps.Fields);
        IsSaved = false;
    }

    public void TakeTables()
    {
        foreach (var table in battleTables.Prepend(paths).Prepend(maps))
            table.Reread();
        if (Wave.Table is { } own)
            Wave = new(own, own.Find(own.KeyOf(Wave.Row))!);
        Choose(Wave);
        IsSaved = false;
    }

    public void Save()
    {
        foreach (var path in paths.Rows.Where(paths.IsOwn))
            Check((MapPathEntity)path);
        foreach (var table in battleTables.Prepend(maps).Prepend(paths))
            table.Save();
    }

    private static EditedTable Table<T>(MessageDescriptor row, Func<T, IEnumerable<IMessage>> rows) where T : class, IMessage<T>, new() =>
        new(EditedRows.AllBattles.Single(edited => $"GameConfig{edited.Table}" == typeof(T).Name), row,
            () => rows(ProjectTables.Packaged<T>()));

    /// <summary>As long as nobody has drawn the roads between camps, the editor shows them in points of its own.</summary>
    private static IEnumerable<IMessage> ReadPaths()
    {
        return Enumerable.Range(1, PvpPathTools.Roads).Select(RoadOf).Concat(ProjectTables.Packaged<GameConfigMapPath>().Root);

        MapPathEntity RoadOf(int id) => new()
        {
            Id = id,
            PathPoints =
            {
                CampField.GetPath(id).Where((_, index) => index % PlacedPointEvery == 0)
                    .Select(at => new Coordinate { X = at.X, Y = at.Y, Z = at.Z }),
            },
        };
    }

    private static List<Vector3> StepsOf(MapPathEntity path) =>
        PvpPathTools.GetPath(GameUtil.GetVector3List(path.PathPoints), PvpField.Spacing);

    private static void Check(MapPathEntity path)
    {
        if (path.PathPoints.Count < LeastPoints)
            throw new InvalidDataException(LanguageTool.GetText("map_road_short", path.Id));
        if (path.SpecialPath.Any(jump => jump.Start < 0 || jump.Start >= jump.End || jump.End >= path.PathPoints.Count))
            throw new InvalidDataException(LanguageTool.GetText("map_jump_wrong", path.Id));
        if (path.Id <= PvpPathTools.Roads && !CampField.HasRoomOn(StepsOf(path)))
            throw new InvalidDataException(LanguageTool.GetText("map_camp_road_short", path.Id));
    }

    private static (Vector3 First, Vector3 Last) EndsOf(MapPathEntity? path) =>
        path is { PathPoints: [var first, .., var last] }
            ? (GameUtil.GetVector3(first).OnGround(), GameUtil.GetVector3(last).OnGround())
            : default;

    /// <summary>
    /// Entries and lords that stood at an end of the open road go along with it, in every battle whose strays walk there.
    /// </summary>
    private void TakeAlong()
    {
        var (before, now) = (ends, EndsOf(Path));
        if (before == now)
            return;
        ends = now;
        foreach (var battle in AllBattles.Where(battle => battle.Waves.Any(round => round.PathId == PathId)))
            Move(battle, now, at => at == before.First && at != now.First, at => at == before.Last && at != now.Last);
    }

    /// <summary>Brings entries that stood at a road's first point, and the lord from its last, to the ends of this one.</summary>
    private void Move(EditedBattle battle, (Vector3 First, Vector3 Last) now, Func<Vector3, bool> wasFirst, Func<Vector3, bool> wasLast)
    {
        foreach (var entry in battle.BirthTipsPosition.Where(entry => wasFirst(GameUtil.GetVector3(entry).OnGround())))
        {
            (entry.X, entry.Z) = (now.First.X, now.First.Z);
            Touch(battle, "birthTipsPosition");
        }
        if (battle.MainHeroBirthPos is [var x, _, var z] lord && wasLast(new(x, 0, z)))
        {
            (lord[0], lord[2]) = (now.Last.X, now.Last.Z);
            Touch(battle, "mainHeroBirthPos");
        }
    }

    private void Touch(EditedBattle battle, params string[] fields)
    {
        battle.Table?.Touch(battle.Row, fields);
        IsSaved = false;
    }

    private bool IsWalked(int path) => path <= PvpPathTools.Roads
        || AllBattles.Any(battle => battle.Waves.Any(round => round.PathId == path))
        || maps.Rows.Any(map => ((BattleMapEntity)map).PathIds.Contains(path));
}
