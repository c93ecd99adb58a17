namespace Sixways.LocalServer;

/// <summary>Everybody lends one hero to the others, and may take one of theirs into a fight.</summary>
public static class WorldBossHelpers
{
    private const int Offered = 6, SomewhatWeaker = 6, MuchStronger = 18, Favourites = 6;

    /// <summary>Who offers help just now, who came along last, and whether others may be asked for nothing.</summary>
    private static readonly Section Help = new("worldBossHelp", "{}") { Notify = Notify.Private };

    /// <summary>How often players' heroes have been taken along today: by players, and by the crowd since they were first lent.</summary>
    private static readonly Section Lent = new("worldBossLent", "{}") { Notify = Notify.Private, Daily = true };

    /// <summary>The hero as the battle needs it, or null when nobody was asked.</summary>
    internal static JsonValue? Borrow(Player player, string lender)
    {
        Refusal.Unless(lender == "" || player[Help]["offered"].Contains(lender), Refused.BadArguments);
        player[Help]["with"] = lender;
        return Borrowed(player);
    }

    /// <summary>The hero who comes along into the next fight.</summary>
    internal static JsonValue? Borrowed(Player player)
    {
        if (player[Help].GetString("with") is not { Length: > 0 } lender)
            return null;
        return player.Turn.Find(lender) is { } other && HeroOf(other) is { } hero
            ? hero.DeepCopy().Add("gpId", lender)
            : throw new Refusal(Refused.HelperGone);
    }

    /// <summary>The lender is told nothing, but rises in the ranking. After a fight others may be asked for nothing.</summary>
    internal static void Thank(Player player, string lender)
    {
        if (lender != "" && lender == player[Help].GetString("with") && player.Turn.Find(lender) is { IsOfTheCast: false } other)
            other[Lent]["taken"] = other[Lent].GetInt("taken") + 1;
        player[Help]["mayAskAgain"] = 1;
    }

    [Command(NetProtocol.WORLD_BOSS_HELP_HERO)]
    private static void Lend(Player player, Arguments args)
    {
        var boss = WorldBossFights.Enter(player);
        if (HeroOf(player) == null)
            player[Lent]["since"] = boss.FightsOfTheCrowd;
        player[WorldBossFights.State]["heroId"] = Roster.Owned(player, args.Int("heroId"))["heroId"];
    }

    [Command(NetProtocol.WORLD_BOSS_HELP_HERO_LIST)]
    private static void TellOffered(Player player, Arguments args)
    {
        WorldBossFights.Enter(player);
        if (player[Help]["offered"].GetLength() <= 0)
            Draw(player);
        Tell(player);
    }

    /// <summary>After a fight others come by themselves; who asks for them pays.</summary>
    [Command(NetProtocol.WORLD_BOSS_UPDATE_HELP_HERO)]
    private static void Renew(Player player, Arguments args)
    {
        WorldBossFights.Enter(player);
        if (args.Int("isFree", 0, 1) == 1 || player[Help].GetInt("mayAskAgain") == 0)
            player.Spend(player.Settings.worldBossAssistRefreshCost);
        player[Help]["mayAskAgain"] = 0;
        Draw(player);
        Tell(player);
    }

    [Command(NetProtocol.WORLD_BOSS_GOOD_PERSON_RANK)]
    private static void TellRanking(Player player, Arguments args)
    {
        WorldBossFights.Enter(player);
        var ranking = Ranking(player.Turn);
        player.Tell(NetCall.WORLD_BOSS_GOOD_PERSON, new()
        {
            ["rank"] = ranking.FindIndex(lender => lender.Player == player) + 1,
            ["rankInfo"] = JsonValue.Array(ranking.Select((lender, place) =>
                Line(lender.Player).Add("assistCount", lender.Taken).Add("rank", place + 1))),
        });
    }

    /// <summary>Whether a player lends a hero.</summary>
    internal static bool HavePlayers(Turn turn) => Profile.Named(turn).Any(player => HeroOf(player) != null);

    /// <summary>All lenders whose heroes were taken along today. The crowd prefers strong ones, but not by much.</summary>
    internal static List<(Player Player, int Taken)> Ranking(Turn turn)
    {
        var fights = WorldBoss.Of(turn).FightsOfTheCrowd;
        var lenders = turn.Cast.Concat(Profile.Named(turn)).Where(lender => HeroOf(lender) != null).ToList();
        var whole = lenders.Sum(Charm);
        return
        [
            .. lenders.Select(lender => (lender, TakenByTheCrowd(lender) + lender[Lent].GetInt("taken")))
                .Where(lender => lender.Item2 > 0)
                .OrderByDescending(lender => lender.Item2).ThenByDescending(lender => HeroOf(lender.lender).GetLong("battleSword")),
        ];

        int TakenByTheCrowd(Player lender) => (int)(Math.Max(0, fights - lender[Lent].GetInt("since")) * Charm(lender) / whole);
        static double Charm(Player lender) => Math.Sqrt(HeroOf(lender).GetLong("battleSword"));
    }

    /// <summary>The hero that somebody lends; the cast lend one of their best, not all the same.</summary>
    private static JsonValue? HeroOf(Player player) => player.IsOfTheCast
        ? player[Roster.Heroes].OrderByDescending(hero => hero.GetLong("battleSword")).Take(Favourites).ToList() is [_, ..] best
            ? best[People.Find(player.Id)!.Place % best.Count]
            : null
        : Roster.Find(player, player[WorldBossFights.State].GetInt("heroId"));

    private static void Draw(Player player)
    {
        var cast = player.Turn.Cast;
        var place = cast.Count(other => other[Profile.Power].GetLong() < player[Profile.Power].GetLong());
        var near = cast.Take(place + MuchStronger).TakeLast(SomewhatWeaker + MuchStronger)
            .Concat(Profile.Named(player.Turn).Where(other => other != player && HeroOf(other) != null)).ToArray();
        player.Random.Shuffle(near);
        var different = near.DistinctBy(other => HeroOf(other)?.GetInt("heroId"));
        player[Help]["offered"] = JsonValue.Array(different.Union(near).Take(Offered).Select(other => other.Id));
    }

    private static void Tell(Player player) => player.Tell(NetCall.WORLD_BOSS_HELP_HERO, JsonValue.Array(
        player[Help]["offered"].Select(id => player.Turn.Find(id.GetString())).OfType<Player>()
            .Where(other => HeroOf(other) != null).Select(Line)));

    private static JsonValue Line(Player lender)
    {
        var hero = HeroOf(lender)!;
        return PlayerCards.Known(hero)
            .Add("gpId", lender.Id)
            .Add("ownerName", JsonValue.Text(Profile.NameOf(lender)))
            .Add("battleSword", hero["battleSword"]);
    }
}
