/*
 * Works out places on the boards anew for each request and stores no ranking. A board pairs a type
 * with a function that scores a player, and the players compared are the named ones together with
 * the turn's Cast. A player's own place is one more than the number of players with a strictly
 * higher score, so a tie does not push him down. TellPage sends a page of one board, TellOwn the
 * player's places on the boards of his own page, and Of a single place to its caller.
 */
namespace Sixways.LocalServer;

/// <summary>Where players stand among all others, the sixty and the real ones.</summary>
public static class Ranks
{
    /// <summary>What a board counts; each in its order on the player's own page.</summary>
    private static readonly (int Type, Func<Player, long> Value)[] boards =
    [
        (RankType.BattleSwordRank, player => player[Profile.Power].GetLong()),
        (RankType.LevelRank, player => player.Count(ItemId.PlayerExp)),
        (RankType.SingleHeroBattleSword, player => player[Roster.Heroes].Max(hero => hero.GetLong("battleSword"))),
        (RankType.StoryStarRank, player => player[StoryProgress.Levels].Sum(level => level["waves"].Sum(wave => wave.GetLong("star")))),
        (RankType.MainHero, player => player[Lord.Record].GetLong("battleSword")),
    ];

    /// <summary>Boards of one mode, which its own screen shows.</summary>
    private static readonly (int Type, Func<Player, long> Value)[] boardsOfModes =
    [
        (RankType.TeamArenaRank, TeamArena.ScoreOf),
        (RankType.TowerOfIllusionsRank, MagicTower.HighestStorey),
        (RankType.MirrorRank, MirrorTrial.ScoreOf),
        (RankType.CampTrial, CampTrials.WavesPassed),
    ];

    /// <summary>From 1.</summary>
    public static int Of(Player player, int type)
    {
        // The type must be one of the listed boards, as First throws on any other; TellPage
        // refuses the command instead.
        var value = boards.Concat(boardsOfModes).First(board => board.Type == type).Value;
        // The player may be among those counted, since his score is never higher than itself.
        return 1 + Everybody(player).Count(other => value(other) > value(player));
    }

    private static IEnumerable<Player> Everybody(Player player) => Profile.Named(player.Turn).Concat(player.Turn.Cast);

    [Command(NetProtocol.GET_COMMON_RANK_INFO)]
    private static void TellPage(Player player, Arguments args)
    {
        const int rowsToSee = 50;
        var (type, page, rows) = (args.Int("rankType"), args.Count("page", rowsToSee), args.Count("pageNum", rowsToSee));
        var board = boards.Concat(boardsOfModes).FirstOrDefault(board => board.Type == type);
        // The boards are tuples, so a type that is not found gives a default tuple, not null. Its
        // empty Value is what shows the miss.
        Refusal.If(board.Value == null, Status.BadArguments);
        // Each player is scored once here, and the list serves both the page and the player's own
        // place. The sort is stable, so equal scores keep the order of Everybody.
        var all = Everybody(player).Select(other => (Player: other, Value: board.Value(other)))
            .OrderByDescending(entry => entry.Value).ToList();
        // Index is taken before the page is cut, so ranks run on across pages. Page 2 with 20 rows
        // skips 20 entries and shows ranks 21 to 40.
        var shown = all.Index().Skip((page - 1) * rows).Take(rows);
        player.Tell(NetCall.RANK_, new JsonValue
        {
            ["myRank"] = 1 + all.Count(entry => entry.Value > board.Value(player)),
            ["myScore"] = board.Value(player),
            ["rankInfo"] = JsonValue.Array(shown.Select(entry => Profile.Summary(entry.Item.Player)
                .Add("rank", entry.Index + 1)
                .Add("value", entry.Item.Value)
                .Add("societyName", Guild.Of(entry.Item.Player)?.Name ?? ""))),
        });
    }

    [Command(NetProtocol.GET_MYSELF_RANK_INFO)]
    private static void TellOwn(Player player, Arguments args)
    {
        // Made into a list because it is gone through once for every board.
        var others = Profile.Named(player.Turn).Concat(player.Turn.Cast).Where(other => other != player).ToList();
        player.Tell(NetCall.ON_MYSELF_RANK_INFOS, JsonValue.Array(boards.Select(board => new JsonValue
        {
            ["type"] = board.Type,
            ["rank"] = 1 + others.Count(other => board.Value(other) > board.Value(player)),
        })));
    }
}
