namespace Sixways.LocalServer;

/// <summary>As the client numbers it.</summary>
public enum WildBossState { Live, Rob, Gone }

/// <summary>
/// One wild boss with all who have fought it. It lives until somebody fells it or it runs away; the fallen one's members rob each other for
/// a while, and then share the chests.
/// </summary>
public sealed class WildBoss(Turn turn, JsonValue record)
{
    /// <summary>What a whole boss is worth in points.</summary>
    private const int Points = 10_000;

    private const int RobTime = Days.Hour, LinesKept = 50, FirstStandingLevel = 10, LevelsDown = 5;

    /// <summary>
    /// Whoever has fought a standing boss is bound to it until it falls. One that has stood for longer than this was too strong.
    /// </summary>
    private const int LongestStand = Days.Day / 2;

    /// <summary>How many fights should fell a called boss: enough for its caller to rest and come again.</summary>
    private const int FightsToFell = 15;

    /// <summary>A robber takes one of so many points.</summary>
    private const int RobbedPart = 8;

    private const int Fought = 1, Robbed = 2;

    /// <summary>It has run away, and stands in the list for a while yet.</summary>
    private const int Remembered = 10 * Days.Minute;

    public JsonValue Record => record;

    public string Id => record.GetString("id");

    public WildBossEntity Row => turn.Tables.Lookup<BossRows>().Wild[record.GetInt("configId")];

    public bool IsStanding => Row.IsStable > 0;

    public WildBossState State => (WildBossState)record.GetInt("isDead");

    public int Level => record.GetInt("level");

    public long Hp => record.GetLong("hp");

    public long FullHp => record.GetLong("maxHp");

    public long Deadline => record.GetLong("deadline");

    /// <summary>Who has fought it, by id: "score", the "best" damage, the number of "fights", and when the "last" one was.</summary>
    public JsonValue Members => record["members"];

    /// <summary>The members by their points.</summary>
    public List<Player> Ranking =>
        [.. Members.GetKeys().Select(turn.Find).OfType<Player>().OrderByDescending(member => Members[member.Id].GetLong("score"))];

    private static JsonValue All(Turn turn) => turn.Shared("wildBosses");

    public static List<WildBoss> List(Turn turn) => [.. All(turn).EnsureArray("list").Select(record => new WildBoss(turn, record))];

    public static WildBoss? Find(Turn turn, string id) => List(turn).Find(boss => boss.Id == id);

    /// <summary>Lets a boss of this kind come. The first goes by who may fight it, and each next one by how the last fared.</summary>
    public static WildBoss Come(Turn turn, int kind, Player? summoner)
    {
        var all = All(turn);
        all["count"] = all.GetInt("count") + 1;
        var boss = new WildBoss(turn, new() { ["id"] = $"w{all.GetInt("count")}", ["configId"] = kind });
        boss.Rise();
        all.EnsureArray("list").Add(boss.Record);
        if (summoner == null)
            return boss;
        (boss.Record["summoner"], boss.Record["summonerId"]) = (JsonValue.Text(Profile.NameOf(summoner)), summoner.Id);
        // The others call one every hour or so: it is found in the list.
        foreach (var player in turn.Online.Where(player => !summoner.IsOfTheCast && WildBosses.IsOpenFor(player)))
            player.TellOnline(NetCall.ON_SYNC_MESSAGE, JsonValue.Array(boss.Banner()));
        return boss;
    }

    /// <summary>Whoever lands the last blow has killed it; nobody can take more than there is.</summary>
    /// <returns>The points that it has brought.</returns>
    public long Strike(Player fighter, long damage)
    {
        if (State != WildBossState.Live)
            return 0;
        var taken = Math.Min(damage, Hp);
        var points = taken * Points / FullHp;
        var member = Members.EnsureObject(fighter.Id);
        (member["score"], member["best"]) = (member.GetLong("score") + points, Math.Max(member.GetLong("best"), taken));
        (member["fights"], member["last"]) = (member.GetInt("fights") + 1, turn.Now);
        record["hp"] = Hp - taken;
        Note(Fought, fighter, null, points);
        foreach (var other in turn.Online.Where(other => other != fighter && WildBosses.IsOpenFor(other)))
            other.TellOnline(NetCall.ON_WILD_BOSS_UPDATE_INFO, Loss(taken));
        if (Hp == 0)
            Fall(fighter);
        return points;
    }

    /// <summary>Names the boss, for whoever hears of it may be looking at another one.</summary>
    internal JsonValue Loss(long taken) => new() { ["bossId"] = Id, ["reduceHp"] = taken };

    public void Rob(Player robber, Player victim)
    {
        var (from, to) = (Members[victim.Id], Members[robber.Id]);
        var points = Math.Min(from.GetLong("score"), from.GetLong("score") / RobbedPart + 1);
        (from["score"], to["score"]) = (from.GetLong("score") - points, to.GetLong("score") + points);
        Note(Robbed, robber, victim, points);
    }

    /// <summary>The present state is over.</summary>
    public void Pass()
    {
        switch (State)
        {
            case WildBossState.Live:
                SetNextLevel(Math.Max(1, Level - LevelsDown));
                Change(WildBossState.Gone, Deadline + Remembered);
                Release();
                break;
            case WildBossState.Rob:
                Settle();
                break;
            case WildBossState.Gone when IsStanding:
                Rise();
                TellChange();
                break;
            case WildBossState.Gone:
                Leave();
                break;
        }
    }

    /// <summary>
    /// The lines since a moment, the newest first. Those of the moment itself come again, for another may have joined them.
    /// </summary>
    public IEnumerable<JsonValue> LogSince(long moment, Func<JsonValue, bool> isWanted) =>
        record["log"].Where(line => line.GetLong("time") >= moment && isWanted(line)).Reverse();

    private JsonValue Banner() => new()
    {
        ["type"] = 24,
        ["content"] = new JsonValue { ["type"] = 1, ["bossId"] = Row.Id, ["endTime"] = Deadline },
    };

    private void Rise()
    {
        var next = All(turn).EnsureObject("levels").GetInt($"{Row.Id}");
        (record["isDead"], record["level"]) = ((int)WildBossState.Live, next > 0 ? next : FirstLevel());
        record["hp"] = record["maxHp"] = BossHealth.At(turn.Tables.Settings, Row.BossHp, Level);
        record["roseAt"] = turn.Now;
        SetDeadline(IsStanding ? 0 : turn.Now + Row.AliveTime);
        (record["members"], record["log"]) = (JsonValue.Object(), JsonValue.Array());
        (record["killer"], record["killTime"]) = ("", 0);
    }

    private void Fall(Player killer)
    {
        (record["killer"], record["killTime"]) = (JsonValue.Text(Profile.NameOf(killer)), turn.Now);
        SetNextLevel(IsStanding ? LevelAfterStanding() : LevelForTheSameFighters());
        Change(WildBossState.Rob, turn.Now + RobTime);
    }

    /// <summary>A called one is made for the middle one of those who may fight it.</summary>
    private int FirstLevel() => !IsStanding && turn.Cast.Where(WildBosses.IsOpenFor).ToList() is { Count: > 0 and var count } fighters
        ? LevelFor(BossDamage.Of(fighters[count / 2], Row.CrowdRatio))
        : FirstStandingLevel;

    private int LevelAfterStanding() => turn.Now - record.GetLong("roseAt", turn.Now) > LongestStand ? Math.Max(1, Level - 1) : Level + 1;

    /// <summary>The level at which those who have felled it would have needed the usual number of fights.</summary>
    private int LevelForTheSameFighters() =>
        Math.Max(Level - LevelsDown, LevelFor((double)FullHp / Members.Members.Sum(member => member.Value.GetInt("fights"))));

    /// <param name="damage">What one fight does to it.</param>
    private int LevelFor(double damage) => BossHealth.LevelWith(turn.Tables.Settings, Row.BossHp, damage * FightsToFell);

    /// <summary>Everybody gets as many chests as the rank is worth, and may fight another boss.</summary>
    private void Settle()
    {
        foreach (var (place, member) in Ranking.Index())
        {
            if (!member.IsOfTheCast)
                WildBossChests.Give(member, Row, place + 1, Members.GetLength());
        }
        Release();
        if (IsStanding)
            Change(WildBossState.Gone, turn.Now + Row.AliveTime);
        else
            Leave();
    }

    private void Leave() => All(turn)["list"].RemoveAll(other => other.GetString("id") == Id);

    private void Release()
    {
        foreach (var member in Ranking.Where(member => !member.IsOfTheCast))
            WildBosses.Release(member, Id);
    }

    private void Change(WildBossState state, long until)
    {
        record["isDead"] = (int)state;
        SetDeadline(until);
        TellChange();
    }

    private void SetDeadline(long second)
    {
        record["deadline"] = second;
        if (second > 0)
            turn.Wake(WildBossLife.KeepTimes, second);
    }

    private void TellChange()
    {
        foreach (var player in turn.Online.Where(WildBosses.IsOpenFor))
            player.TellOnline(NetCall.ON_SYNC_MESSAGE,
                JsonValue.Array(new JsonValue { ["type"] = 25, ["id"] = Id, ["isDead"] = (int)State }));
    }

    private void SetNextLevel(int level) => All(turn).EnsureObject("levels")[$"{Row.Id}"] = level;

    private void Note(int type, Player actor, Player? target, long points)
    {
        var log = record["log"];
        record["lines"] = record.GetInt("lines") + 1;
        log.Add(new JsonValue
        {
            ["id"] = $"{Id}-{record.GetInt("lines")}",
            ["type"] = type,
            ["msg"] = new JsonValue
            {
                ["battleGpId"] = actor.Id,
                ["battleName"] = JsonValue.Text(Profile.NameOf(actor)),
                ["targetGpId"] = target?.Id ?? "",
                ["targetName"] = JsonValue.Text(target == null ? "" : Profile.NameOf(target)),
            },
            ["time"] = turn.Now,
            ["deltaScore"] = points,
        });
        if (log.GetLength() > LinesKept)
            log.RemoveAt(0);
    }
}
