namespace Sixways.Game.Bosses;

// The others at the boss: what they deal, whose heroes can be borrowed, and who lends the most popular ones.
public sealed partial class WorldBossManager
{
    /// <summary>Blows that the screen has not shown yet.</summary>
    private readonly List<WorldBossHurtInfo> news = [];

    /// <summary>The moment up to which blows have been taken.</summary>
    private long heardUntil;

    public WorldBossHurtRank Ranking { get; private set; } = new();

    /// <summary>That of the boss who was here last, as far as its window shows it.</summary>
    public WorldBossHurtRank LastRanking { get; private set; } = new();

    /// <summary>Who offers a hero just now.</summary>
    public IReadOnlyList<LentHero> Helpers { get; private set; } = [];

    /// <summary>All lenders, the most popular first.</summary>
    public IReadOnlyList<LentHero> Lenders { get; private set; } = [];

    public int MyHelpRank { get; private set; }

    public void LoadRanks()
    {
        Ask(new(NetProtocol.WORLD_BOSS_HURT_RANK, reply => Take(Ranking, reply)));
        Ask(new(NetProtocol.WORLD_BOSS_GOOD_PERSON_RANK, reply =>
        {
            if (GameUtil.GetServerJsonToData(reply, NetCall.WORLD_BOSS_GOOD_PERSON) is { } told)
                (MyHelpRank, Lenders) = (told.GetInt("rank"), [.. told["rankInfo"].Select(LentHero.Of)]);
        }));
    }

    public void LoadLastRanking() => Ask(new(NetProtocol.WORLD_BOSS_LAST_HURT, reply => Take(LastRanking, reply))
    {
        ["page"] = 1,
        ["pageNum"] = Settings.worldBossLastHurt,
    });

    /// <summary>Asks what the others have dealt in the last seconds.</summary>
    public void LoadHurts() => Ask(new(NetProtocol.WORLD_BOSS_HURT_INFO, reply =>
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.WORLD_BOSS_HURT_INFO) is not { } told)
            return;
        // Two replies may tell of the same second.
        List<WorldBossHurtInfo> blows = [.. told["injuryInfo"].Select(WorldBossHurtInfo.Of)
            .Where(blow => !blow.IsMine && blow.injuryTime > heardUntil)];
        heardUntil = blows.Select(blow => blow.injuryTime).Append(heardUntil).Max();
        news.AddRange(blows);
        Ranking.Add(blows);
    })
    {
        ["recentTime"] = Settings.worldBossRecentDamageTime,
    });

    /// <summary>The blows that became due by now; each is given out once.</summary>
    public IReadOnlyList<WorldBossHurtInfo> TakeHurts(long dealtUntil)
    {
        var due = news.FindAll(blow => blow.injuryTime <= dealtUntil);
        news.RemoveAll(due.Contains);
        return due;
    }

    public void LoadHelpers() => Ask(new(NetProtocol.WORLD_BOSS_HELP_HERO_LIST, TakeHelpers));

    /// <summary>Asks for others, for a price or, after a fight, for nothing.</summary>
    public void LoadHelpers(bool isPaid) => new SocketIOCommand(NetProtocol.WORLD_BOSS_UPDATE_HELP_HERO, reply =>
    {
        Pointer.EndClick();
        TakeHelpers(reply);
    }) { ["isFree"] = isPaid ? 1 : 0 }.Send();

    public void Lend(int heroId, Action done) =>
        new SocketIOCommand(NetProtocol.WORLD_BOSS_HELP_HERO, _ => done()) { ["heroId"] = heroId }.Send();

    /// <summary>The player's own damage, told after a fight.</summary>
    internal void TakeMyHurt(JsonValue item)
    {
        if (item[NetStatus.DATA] is not { } told || told.IsNull())
            return;
        var blow = WorldBossHurtInfo.Of(told);
        news.Add(blow with { injuryTime = 0 });
        Ranking.Add([blow]);
    }

    private static void Take(WorldBossHurtRank ranking, JsonValue reply)
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.WORLD_BOSS_ALL_HURT) is { } told)
            ranking.Load(told, ServerClock.Now);
    }

    private void TakeHelpers(JsonValue reply)
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.WORLD_BOSS_HELP_HERO) is { } told)
            Helpers = [.. told.Select(LentHero.Of)];
    }

    private void ClearCrowd()
    {
        news.Clear();
        (Ranking, LastRanking, Helpers, Lenders, MyHelpRank, heardUntil) = (new(), new(), [], [], 0, 0);
    }
}
