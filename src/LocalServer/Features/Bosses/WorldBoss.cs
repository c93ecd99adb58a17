namespace Sixways.LocalServer;

/// <summary>
/// The one boss whom everybody fights. It is another one every day, and rises a level whenever it falls. Looking at it lets happen
/// whatever the crowd has done since the last look.
/// </summary>
public sealed class WorldBoss
{
    /// <summary>So many levels below the last one of the day before.</summary>
    private const int Rested = 15;

    /// <summary>The most that one fight can take: so many bosses of the present level.</summary>
    private const int MostAtOnce = 4;

    /// <summary>So many seconds back one can ask for blows.</summary>
    internal const int MostRecent = Days.Minute;

    private readonly Turn turn;

    private WorldBoss(Turn turn) => (this.turn, Hours) = (turn, new(turn));

    /// <summary>The weekday on which it comes.</summary>
    public int Id => Record.GetInt("id");

    public int Level => Record.GetInt("level");

    /// <summary>Never more than his row gives him today, as with <see cref="GuildBoss.Hp"/>.</summary>
    public long Hp => Math.Min(Record.GetLong("hp"), FullHp);

    public long FullHp => FullHpAt(Level);

    /// <summary>Nobody takes more in one fight.</summary>
    public long MostDamage => MostAtOnce * FullHp;

    public string Name => turn.Tables.Lookup<Texts>()[RowAt(1)!.Name];

    public WorldBossHours Hours { get; }

    /// <summary>The boss of today, though perhaps between its hours; not that of yesterday.</summary>
    internal bool IsTodays => Day == turn.Today;

    internal int FightsOfTheCrowd => IsTodays ? Crowd.FightsUntil(turn.Now) : 0;

    private JsonValue Record => turn.Shared("worldBoss");

    /// <summary>The number of the day on which it came last.</summary>
    private int Day => turn.Dates.ReadDay(Record.GetLong("day", -1));

    private WorldBossCrowd Crowd => field ??= WorldBossCrowd.Of(turn, turn.Today);

    /// <summary>What players have taken off it today, by their id.</summary>
    private JsonValue Damage => Record["damage"];

    /// <summary>What players have done to it in the last minute: "gpId", "damage" and "at".</summary>
    private JsonValue PlayersBlows => Record.EnsureArray("blows");

    public static WorldBoss Of(Turn turn)
    {
        var boss = new WorldBoss(turn);
        boss.CatchUp();
        return boss;
    }

    /// <summary>Whether a player has fought it today.</summary>
    internal static bool HasMetPlayers(Turn turn) => new WorldBoss(turn) is { IsTodays: true } boss && boss.Damage.GetLength() > 0;

    /// <summary>The damage counts for the player as long as the day is not reckoned up.</summary>
    /// <returns>The levels that this has felled. The last one falls again and again.</returns>
    public List<int> Strike(Player player, long damage)
    {
        if (!IsTodays || turn.Now >= Hours.Close)
            return [];
        Damage[player.Id] = Damage.GetLong(player.Id) + damage;
        PlayersBlows.RemoveAll(blow => blow.GetLong("at") <= turn.Now - MostRecent);
        PlayersBlows.Add(new JsonValue { ["gpId"] = player.Id, ["damage"] = damage, ["at"] = turn.Now });
        return Take(damage, () => RedEnvelopes.Leave(turn, (Profile.NameOf(player), player[Profile.Icon].GetInt()), Name, turn.Now));
    }

    public IEnumerable<RewardInfo> RewardsFor(IEnumerable<int> felled) => felled.SelectMany(level => RowAt(level)?.KillRewardInfo ?? []);

    /// <summary>Everybody who has fought today, the hardest first. Before the boss comes it is that of the last time.</summary>
    public List<(string Id, string Name, long Damage)> Ranking()
    {
        var crowd = WorldBossCrowd.Of(turn, IsTodays && !Hours.HaveBegun ? Day - 1 : Day);
        var dealt = new long[crowd.Fighters.Count];
        foreach (var blow in crowd.Between(0, turn.Now))
            dealt[blow.Fighter] += blow.Damage;
        return
        [
            .. crowd.Fighters.Zip(dealt, (fighter, damage) => (fighter.Id, fighter.Name, damage))
                .Concat(Damage.Members.Select(player => (player.Key, Profile.NameOf(turn.Find(player.Key)!), player.Value.GetLong())))
                .Where(fighter => fighter.Item3 > 0)
                .OrderByDescending(fighter => fighter.Item3),
        ];
    }

    /// <summary>Everybody's blows of the last seconds, at most <see cref="MostRecent"/>.</summary>
    internal IEnumerable<(string Id, string Name, long Damage, long At)> Recent(int seconds) => IsTodays
        ? Crowd.Between(turn.Now - seconds, turn.Now)
            .Select(blow => (Crowd.Fighters[blow.Fighter].Id, Crowd.Fighters[blow.Fighter].Name, blow.Damage, blow.At))
            .Concat(PlayersBlows.Where(blow => blow.GetLong("at") > turn.Now - seconds && blow.GetLong("at") <= turn.Now).Select(blow =>
                (blow.GetString("gpId"), Profile.NameOf(turn.Find(blow.GetString("gpId"))!), blow.GetLong("damage"), blow.GetLong("at"))))
        : [];

    private void CatchUp()
    {
        if (!Record.HasKey("level") || (Hours.HaveBegun && !IsTodays))
            Come();
        if (!IsTodays)
            return;
        foreach (var blow in Crowd.Between(Record.GetLong("seen"), turn.Now).ToList())
        {
            Take(blow.Damage, () => RedEnvelopes.LeaveByCrowd(turn, Face(Crowd.Fighters[blow.Fighter]), Name, blow.At));
            Record["seen"] = blow.At;
        }
    }

    private void Come()
    {
        // Where nobody has watched it for a while, the crowd has kept it as high as they are strong.
        var last = Day >= 0 && Day == turn.Today - 1 ? Level : LevelOfTheCrowd() + Rested;
        Record["id"] = turn.Calendar.Weekday;
        (Record["day"], Record["seen"]) = (turn.Today, turn.Calendar.Today);
        Record["level"] = Math.Max(1, last - Rested);
        (Record["hp"], Record["damage"]) = (FullHp, JsonValue.Object());
    }

    /// <summary>Where a new server begins: the crowd fells as many levels from there as the boss loses over night.</summary>
    private int LevelOfTheCrowd()
    {
        Record["id"] = turn.Calendar.Weekday;
        var strength = Crowd.Blows.Sum(blow => blow.Damage);
        return Enumerable.Range(1, LastLevel).TakeWhile(level => Rested * FullHpAt(level + Rested / 2) < strength).LastOrDefault(1);
    }

    /// <returns>The levels that have fallen.</returns>
    /// <param name="fell">Told of each.</param>
    private List<int> Take(long damage, Action fell)
    {
        var felled = new List<int>();
        Record["hp"] = Hp - damage;
        while (Hp <= 0)
        {
            fell();
            felled.Add(Level);
            Record["level"] = Math.Min(Level + 1, LastLevel);
            Record["hp"] = Hp + FullHp;
        }
        return felled;
    }

    private (string Name, int Icon) Face(BossFighter fighter) =>
        (fighter.Name, turn.Find(fighter.Id)?[Profile.Icon].GetInt() ?? Opponents.OnLadder(turn, fighter.Rank).GetInt("icon"));

    private int LastLevel => turn.Tables.Lookup<BossRows>().World.Keys.Max(key => key.Level);

    private long FullHpAt(int level) => BossHealth.At(turn.Tables.Settings, RowAt(1)!.BossHp, level);

    private WorldBossEntity? RowAt(int level) => turn.Tables.Lookup<BossRows>().World.GetValueOrDefault((Id, level));
}
