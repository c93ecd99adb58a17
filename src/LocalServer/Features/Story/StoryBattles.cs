namespace Sixways.LocalServer;

/// <summary>A story wave has been won in battle or swept.</summary>
public sealed record StoryWaveWon(StoryChapterWaveEntity Wave);

/// <summary>The last battle of a road has been won for the first time.</summary>
public sealed record RoadWon(StoryChapterEntity LastLevel);

/// <summary>The battles of the story: line-up, start, end, and the sweeps that stand in for them.</summary>
public static class StoryBattles
{
    // A guest drops onto this base, which the player's heroes leave free.
    private const int GuestBase = 4;

    // One line-up goes along the whole road: hero ids by base, 0 for an empty one.
    private static readonly Section LineUp = new("storyLineUp", "[]") { Notify = Notify.Private };

    // Levels that bar the same lands share one of their own as soon as it is changed there, so that whoever stands in for a barred hero
    // doesn't take the place on the road.
    private static readonly Section BarredLineUps = new("storyBarredLineUps", "{}") { Notify = Notify.Private };

    private static readonly Tally Won = new(9), StraysSentHome = new(10), Swept = new(36);

    [Command(NetProtocol.ON_LOAD_EMBATTLE_INFO)]
    private static void Enter(Player player, Arguments args)
    {
        var wave = StoryProgress.OpenWaveOf(player, args);
        StoryFightCounts.Require(player, wave, 1);
        StoryProgress.Open(player, wave.ParentId);
        player.Tell(NetCall.ON_LOAD_EMBATTLE_INFO, JsonValue.Array(LineUpFor(player, wave)));
    }

    [Command(NetProtocol.ON_UPDATE_EMBATTLE_INFO)]
    private static void SaveLineUp(Player player, Arguments args)
    {
        var (wave, team) = (StoryProgress.OpenWaveOf(player, args), args.Ints("team"));
        var heroes = team.Where(hero => hero != 0).ToList();
        Refusal.If(team.Count > wave.Tower.Count || heroes.Distinct().Count() < heroes.Count, Refused.BadArguments);
        Refusal.Unless(heroes.All(hero => MayFight(player, wave, hero)), Refused.NotOwned);
        // Those whom this battle has no place for keep theirs for the next one.
        var (saved, shown) = (SavedFor(player, wave), LineUpFor(player, wave).ToList());
        var kept = saved.Select((hero, place) =>
            heroes.Contains(hero.GetInt()) || (place < team.Count && shown[place] != 0) ? 0 : hero.GetInt()).ToList();
        var lineUp = JsonValue.Array(
            team.Select((hero, place) => hero != 0 ? hero : kept.ElementAtOrDefault(place)).Concat(kept.Skip(team.Count)));
        if (BarOf(player, wave) is { Count: > 0 } bar)
            player[BarredLineUps][NameOf(bar)] = lineUp;
        else
            player[LineUp] = lineUp;
    }

    /// <summary>The entry is paid here, whatever the outcome.</summary>
    [Command(NetProtocol.ON_STORY_FIGHT)]
    private static void Start(Player player, Arguments args)
    {
        var wave = StoryProgress.OpenWaveOf(player, args);
        StoryFightCounts.Require(player, wave, 1);
        if (StoryProgress.Standing(player).Costs(wave))
            player.Spend(wave.CostInfo);
        TowerBattles.Begin(player, NameOf(wave), LineUpFor(player, wave));
    }

    [Command(NetProtocol.ON_SERVER_BATTLE_CHECK)]
    private static void End(Player player, Arguments args)
    {
        if (args.Has("console"))
        {
            WinWithoutFight(player, args);
            return;
        }
        var wave = StoryProgress.OpenWaveOf(player, args);
        TowerBattles.End(player, args, NameOf(wave));
        var stars = TowerBattles.StarsFor(player, args.Real("remainHp"));
        var best = StoryProgress.Standing(player).Stars(wave.ParentId, wave.Id);
        var rewards = JsonValue.Array();
        if (stars > 0)
        {
            // The day's fights may have been swept away since the start.
            StoryFightCounts.Use(player, wave, 1);
            StoryProgress.Win(player, wave, stars);
            rewards = Settle(player, wave, 1, best == 0 ? wave.FirstRewardInfo : []);
            player.Count(StraysSentHome, wave.Waves.Sum(round => round.MonsterNum));
            if (best == 0 && StoryProgress.Rows(player).IsEndOfRoad(wave))
                player.Raise(new RoadWon(StoryProgress.Rows(player).Levels[wave.ParentId]));
        }
        // The client expects the level's record even when nothing in it has changed.
        if (stars <= best)
            player.Tell(NetCall.ON_BATTLE_END_UPDATE_CHAPTER_INFO, StoryProgress.Open(player, wave.ParentId));
        player.Tell(NetCall.ON_BATTLE_END_REWARD, new JsonValue { ["star"] = stars, ["rewardInfo"] = rewards });
    }

    private static void WinWithoutFight(Player player, Arguments args)
    {
        DeveloperConsole.Require(player);
        var key = StoryKey.OfWave(args.Int("parentId"), args.Int("id"));
        StoryProgress.Win(player, StoryProgress.Rows(player).Waves.GetValueOrDefault(key)
            ?? throw new Refusal(Refused.BadArguments), StoryTables.MostStars);
    }

    [Command(NetProtocol.ON_STORY_SWEEP)]
    private static void Sweep(Player player, Arguments args)
    {
        var (wave, times) = (StoryProgress.OpenWaveOf(player, args), args.Count("sweepCount"));
        Refusal.If(StoryProgress.Standing(player).Stars(wave.ParentId, wave.Id) < StoryTables.MostStars, Refused.NeedsAllStars);
        StoryFightCounts.Use(player, wave, times);
        player.Spend(wave.CostInfo, times);
        player.Tell(NetCall.ON_SWEEP_REWARD, Settle(player, wave, times, []));
        player.Count(Swept, times);
    }

    /// <summary>Gives what victories earn; the list names each item once.</summary>
    private static JsonValue Settle(Player player, StoryChapterWaveEntity wave, int times, IEnumerable<RewardInfo> first)
    {
        var drops = StoryProgress.Rows(player).Drops.GetValueOrDefault(wave.RewardDropId)?.DropInfo ?? [];
        var found = Enumerable.Range(0, times).SelectMany(_ => player.Random.DrawEach(drops));
        var paid = Enumerable.Repeat(wave.RewardInfo, times).SelectMany(pay => pay);
        var all = first.Concat(found).Concat(paid).Heaped();
        var rewards = GuildStudies.Raise(player, societyTechnologyProp.accateCoin, all);
        player.Give(rewards);
        player.Raise(new StoryWaveWon(wave));
        player.Count(Won, times);
        return Json.Items(rewards);
    }

    private static string NameOf(StoryChapterWaveEntity wave) => $"story {wave.Key}";

    private static string NameOf(IEnumerable<int> bar) => string.Join(' ', bar);

    /// <summary>The lands whose heroes stay home.</summary>
    private static IList<int> BarOf(Player player, StoryChapterWaveEntity wave) =>
        StoryProgress.Rows(player).Levels[wave.ParentId].RequireCamps;

    private static JsonValue SavedFor(Player player, StoryChapterWaveEntity wave) =>
        player[BarredLineUps][NameOf(BarOf(player, wave))] is var own && own.IsNull() ? player[LineUp] : own;

    private static IEnumerable<int> LineUpFor(Player player, StoryChapterWaveEntity wave)
    {
        var saved = SavedFor(player, wave);
        return Enumerable.Range(0, wave.Tower.Count)
            .Select(place => (wave.Key, place) is (StoryTables.WaveWithGuest, GuestBase)
                ? 0
                : saved.ElementAtOrDefault(place)?.GetInt() ?? 0)
            .Select(hero => MayFight(player, wave, hero) ? hero : 0);
    }

    private static bool MayFight(Player player, StoryChapterWaveEntity wave, int hero) => Roster.Find(player, hero) != null
        && !BarOf(player, wave).Contains(player.Tables.Lookup<HeroGrowth>().Heroes[hero].Camp);
}
