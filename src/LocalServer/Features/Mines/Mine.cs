namespace Sixways.LocalServer;

/// <summary>One mine during one command. Whoever digs in it is stored as its shift; an empty mine has none.</summary>
public sealed class Mine
{
    private const int NormalArea = 1, SuperArea = 2;

    private readonly Turn turn;

    private Mine(Turn turn, MineMapEntity map, int index)
    {
        (this.turn, Area, Page, Index) = (turn, map.Area, map.Page, index);
        Row = turn.Tables.Load<GameConfigMine>().Root.First(row => row.Id == map.Map[index]);
    }

    public int Area { get; }

    public int Page { get; }

    public int Index { get; }

    public MineEntity Row { get; }

    public string Name => turn.Tables.Lookup<Texts>()[Row.Name];

    /// <summary>
    /// "profileInfo" of whoever digs here, "occupyStartTime", "occupyEndTime", "upgradeProgress", "boxId" of the chests that are gone, and
    /// for players "members": the most of their guild who have dug on the page at a time.
    /// </summary>
    public JsonValue Shift => Shifts(turn).Get(Key);

    public bool IsHeld => !Shift.IsNull();

    public string Holder => Shift["profileInfo"].GetString("gpId");

    public long End => Shift.GetLong("occupyEndTime");

    private string Key => $"{Area}_{Page}_{Index}";

    public static IReadOnlyList<Mine> All(Turn turn) =>
    [
        .. from map in turn.Tables.Load<GameConfigMineMap>().Root
           from index in Enumerable.Range(0, map.Map.Count)
           select new Mine(turn, map, index),
    ];

    public static List<Mine> Held(Turn turn) => [.. All(turn).Where(mine => mine.IsHeld)];

    public static List<Mine> HeldBy(Turn turn, string holder) => Held(turn).FindAll(mine => mine.Holder == holder);

    public static List<Mine> HeldOn(Turn turn, int area, int page) => Held(turn).FindAll(mine => (mine.Area, mine.Page) == (area, page));

    /// <summary>The mine that a command names.</summary>
    public static Mine Of(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Mine);
        var (area, page) = (args.Int("area", NormalArea, SuperArea), args.Count("page"));
        var map = player.Tables.Load<GameConfigMineMap>().Root.FirstOrDefault(map => map.Area == area && map.Page == page)
            ?? throw new Refusal(Refused.BadArguments);
        return new(player.Turn, map, args.Int("index", 0, map.Map.Count - 1));
    }

    /// <summary>As the client reads it. Players may have changed their line-up since they came.</summary>
    public JsonValue Describe()
    {
        var mine = IsHeld ? Shift.DeepCopy() : new JsonValue { ["occupyStartTime"] = 0, ["occupyEndTime"] = 0, ["upgradeProgress"] = 0 };
        if (turn.Find(Holder) is { IsOfTheCast: false })
            mine["profileInfo"] = MineLife.CardOf(turn, Holder);
        return mine.Add("area", Area).Add("page", Page).Add("index", Index);
    }

    /// <param name="start">The server second at which the shift began.</param>
    public void Begin(JsonValue profile, long start, int upgrades = 0)
    {
        Shifts(turn)[Key] = new JsonValue
        {
            ["profileInfo"] = profile,
            ["occupyStartTime"] = start,
            ["occupyEndTime"] = start + MineRows.Steps * turn.Tables.Settings.mineStepTime,
            ["upgradeProgress"] = upgrades,
            ["boxId"] = JsonValue.Array(),
        };
        Mines.CountMembers(turn, Area, Page);
        turn.Wake(Mines.EndShifts, End);
    }

    public void Clear() => Shifts(turn).Remove(Key);

    /// <summary>The chests that have come up by this moment, as far as the mine was upgraded, and that nobody has opened.</summary>
    public List<MineBox> Chests(long moment) => !IsHeld ? [] : [.. Row.Boxs.Where(box =>
        box.IsWithin(Shift.GetInt("upgradeProgress")) && !Shift["boxId"].Contains(box.Id)
        && box.IsDue(Shift.GetLong("occupyStartTime"), turn.Tables.Settings.mineStepTime, moment))];

    private static JsonValue Shifts(Turn turn) => turn.Shared("mines");
}
