using static BaseEntity.Types;

namespace Sixways.Game.Tools;

/// <summary>A number that every thing of a kind has.</summary>
/// <param name="Key">The text key of its name.</param>
public sealed record MapField(string Key, Func<int, float> Get, Action<int, float> Set);

/// <summary>
/// The things of one kind on a page of the editor: points, bases, rounds of strays. Whoever has a place is marked on the map.
/// </summary>
/// <param name="Touch">Notes that something of them has changed.</param>
public sealed record MapItems(Action Touch, Func<int> Count, params MapField[] Fields)
{
    private const string X = "map_x", Z = "map_z", Turn = "map_turn";
    private const float Ground = 0, Shelf = 0.3f, FullTurn = 360;

    /// <summary>
    /// From a map's middle. No ground is larger, and a road to a place a thousand miles away has more steps than anybody can count.
    /// </summary>
    private const float Farthest = 50;

    /// <summary>What the board shows to the sides of a map's middle, and how far apart new things are laid there.</summary>
    private const float Edge = 12, Step = 1.5f;

    /// <summary>No battle can end before its last stray has come.</summary>
    private const int LongestWait = 3600, MostStrays = 500;

    /// <summary>Null where there are always as many.</summary>
    public Action? Add { get; init; }

    /// <inheritdoc cref="Add"/>
    public Action<int>? Remove { get; init; }

    /// <summary>The things are the points of one road.</summary>
    public bool IsRoad { get; init; }

    /// <summary>Above the ground, where its mark lies.</summary>
    public float Height { get; init; }

    public bool IsOnMap => Fields[0].Key == X;

    public static MapItems Points(MapEditorMgr maps) => new(
        () => maps.TouchPath("pathPoints"),
        () => maps.Path?.PathPoints.Count ?? 0,
        Place(i => maps.Path!.PathPoints[i]))
    {
        IsRoad = true,
        Add = () => maps.Path!.PathPoints.Add(NewPlace(maps.Path.PathPoints, Ground)),
        Remove = index => RemovePoint(maps, maps.Path!, index),
    };

    /// <summary>Points are counted from 1 here, and from 0 in the table.</summary>
    public static MapItems Jumps(MapEditorMgr maps) => new(
        () => maps.TouchPath("specialPath"),
        () => maps.Path?.SpecialPath.Count ?? 0,
        new("map_from", i => maps.Path!.SpecialPath[i].Start + 1, (i, at) => maps.Path!.SpecialPath[i].Start = (int)at - 1),
        new("map_to", i => maps.Path!.SpecialPath[i].End + 1, (i, at) => maps.Path!.SpecialPath[i].End = (int)at - 1))
    {
        // Between camps nobody jumps.
        Add = maps.Wave.IsBetweenCamps ? null : () => maps.Path!.SpecialPath.Add(new JumpPoints { Start = 1, End = 2 }),
        Remove = index => maps.Path!.SpecialPath.RemoveAt(index),
    };

    public static MapItems Towers(MapEditorMgr maps) => new(
        () => maps.TouchWave("tower"),
        () => maps.Wave.Tower.Count,
        Place(i => maps.Wave.Tower[i]))
    {
        Height = Milestone.Height,
        Add = If(maps, "tower", () => maps.Wave.Tower.Add(NewPlace(maps.Wave.Tower, Milestone.Height))),
        Remove = index => maps.Wave.Tower.RemoveAt(index),
    };

    public static MapItems Entries(MapEditorMgr maps) => new(
        () => maps.TouchWave("birthTipsPosition", "birthTipsDirction"),
        () => maps.Wave.BirthTipsDirction.Count,
        [
            .. Place(i => maps.Wave.BirthTipsPosition[i]),
            new(Turn, i => maps.Wave.BirthTipsDirction[i].Y, (i, turn) => maps.Wave.BirthTipsDirction[i].Y = turn),
        ])
    {
        Add = If(maps, "birthTipsDirction", () =>
        {
            maps.Wave.BirthTipsPosition.Add(NewPlace(maps.Wave.BirthTipsPosition, Ground));
            maps.Wave.BirthTipsDirction.Add(new Coordinate());
        }),
        Remove = index =>
        {
            maps.Wave.BirthTipsPosition.RemoveAt(index);
            maps.Wave.BirthTipsDirction.RemoveAt(index);
        },
    };

    public static MapItems Lord(MapEditorMgr maps) => new(
        () => maps.TouchWave("mainHeroBirthPos", "mainHeroBirthDir"),
        () => maps.Wave.Has("mainHeroBirthPos") ? 1 : 0,
        [
            .. Place(maps.Wave.MainHeroBirthPos, Ground),
            new(Turn, _ => maps.Wave.MainHeroBirthDir.ElementAtOrDefault(1), (_, turn) => Write(maps.Wave.MainHeroBirthDir, 0, turn, 0)),
        ]);

    /// <summary>Only some battles have an assisting tower.</summary>
    public static MapItems AssistTower(MapEditorMgr maps) => new(
        () => maps.TouchWave("assistTowerPosition"),
        () => maps.Wave.AssistTowerId == 0 ? 0 : 1,
        Place(maps.Wave.AssistTowerPosition, Shelf));

    public static MapItems Rounds(MapEditorMgr maps)
    {
        return new(
            () => maps.TouchWave("waves"),
            () => maps.Wave.Waves.Count,
            Number("map_round_at", round => round.ConditionParam,
                (round, value) => round.ConditionParam = Math.Clamp(value, 0, LongestWait)),
            Number("map_round_path", round => round.PathId, (round, value) => maps.SendAlong(round, (int)value)),
            Number("map_round_lane", round => round.PathType, (round, value) => round.PathType = (int)value),
            Number("map_round_stray", round => round.MonsterId, (round, value) => round.MonsterId = (int)value),
            Number("map_round_count", round => round.MonsterNum,
                (round, value) => round.MonsterNum = (int)Math.Clamp(value, 0, MostStrays)),
            Number("map_round_every", round => round.IntervalTime,
                (round, value) => round.IntervalTime = Math.Clamp(value, 0, LongestWait)),
            Number("map_round_health", round => round.HpRatio, (round, value) => round.HpRatio = value))
        {
            Add = If(maps, "waves", () => maps.Wave.Waves.Add(NewRound(maps))),
            Remove = index => maps.Wave.Waves.RemoveAt(index),
        };

        MapField Number(string key, Func<StoryChapterWaveRoundEntity, float> get, Action<StoryChapterWaveRoundEntity, float> set) =>
            new(key, i => get(maps.Wave.Waves[i]), (i, value) => set(maps.Wave.Waves[i], value));
    }

    public Vector3 PlaceOf(int index) => new(Fields[0].Get(index), Height, Fields[1].Get(index));

    public float? TurnOf(int index) => Fields is [_, _, { Key: Turn } turn, ..] ? turn.Get(index) : null;

    /// <summary>To the hundredth, as the fields show it.</summary>
    public void Move(int index, Vector3 to)
    {
        Fields[0].Set(index, MathF.Round(to.X, 2));
        Fields[1].Set(index, MathF.Round(to.Z, 2));
        Touch();
    }

    /// <summary>In degrees, from 0 to 360.</summary>
    public void TurnTo(int index, float turn)
    {
        Fields[2].Set(index, (turn + FullTurn) % FullTurn);
        Touch();
    }

    /// <summary>
    /// Jumps stay with the points between which they lead. Where one of these has gone, the next takes its place, if that still leads on.
    /// </summary>
    private static void RemovePoint(MapEditorMgr maps, MapPathEntity road, int index)
    {
        road.PathPoints.RemoveAt(index);
        if (road.SpecialPath.Count == 0)
            return;
        foreach (var jump in road.SpecialPath)
        {
            jump.Start -= jump.Start > index ? 1 : 0;
            jump.End = Math.Min(jump.End - (jump.End > index ? 1 : 0), road.PathPoints.Count - 1);
        }
        foreach (var lost in road.SpecialPath.Where(jump => jump.Start >= jump.End).ToList())
            road.SpecialPath.Remove(lost);
        maps.TouchPath("specialPath");
    }

    /// <summary>Not every table of battles has every thing.</summary>
    private static Action? If(MapEditorMgr maps, string field, Action add) => maps.Wave.Has(field) ? add : null;

    /// <summary>A step beside the last one, where its mark can be told from all others.</summary>
    private static Coordinate NewPlace(IList<Coordinate> others, float height) => others is [.., var last]
        ? new() { X = last.X + Step > Edge ? -Edge : last.X + Step, Y = height, Z = last.Z }
        : new() { X = -1, Y = height, Z = 1 };

    /// <summary>Strays of the same kind as the last, on the road that is open.</summary>
    private static StoryChapterWaveRoundEntity NewRound(MapEditorMgr maps) => new()
    {
        AppearCondition = (int)MapMonsterAppearType.TimeInterval,
        PathId = maps.PathId,
        MonsterId = maps.Wave.Waves.LastOrDefault()?.MonsterId ?? 0,
        MonsterNum = 5,
        IntervalTime = 1,
        PathType = (int)PathType.UpAndDown,
        HpRatio = 1,
    };

    private static MapField[] Place(Func<int, Coordinate> of) =>
        [new(X, i => of(i).X, (i, x) => of(i).X = OnMap(x)), new(Z, i => of(i).Z, (i, z) => of(i).Z = OnMap(z))];

    private static MapField[] Place(IList<float> numbers, float height) =>
    [
        new(X, _ => numbers.ElementAtOrDefault(0), (_, x) => Write(numbers, OnMap(x), height, numbers.ElementAtOrDefault(2))),
        new(Z, _ => numbers.ElementAtOrDefault(2), (_, z) => Write(numbers, numbers.ElementAtOrDefault(0), height, OnMap(z))),
    ];

    private static float OnMap(float place) => Math.Clamp(place, -Farthest, Farthest);

    private static void Write(IList<float> numbers, params ReadOnlySpan<float> values)
    {
        numbers.Clear();
        foreach (var value in values)
            numbers.Add(value);
    }
}
