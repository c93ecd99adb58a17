/*
 * Works out places and pages of the ranking boards anew on each request, from values read off the
 * players, with no stored standings. A board is a pair of a type and a function that scores one
 * player; CountedOn finds that function, Everybody chooses who competes, and BestFirst orders
 * them. Of and PageOfTheBoard share all three, so a player's own rank agrees with the numbered
 * rows. The arena's ladder, the score arena and the guilds take their order from elsewhere and are
 * only laid out or passed on here. The three commands read the arguments and tell the player the
 * result.
 */
namespace Sixways.LocalServer;

/// <summary>Where players stand among all others, the sixty and the real ones.</summary>
public static class Ranks
{
    /// <summary>
    /// Also the last place of the arena's ladder that is shown: PageOfTheLadder stops at it, while
    /// PageOfTheBoard has no such end of its own.
    /// </summary>
    private const int RowsToSee = 50;

    /// <summary>
    /// The order of every board. Of equal scores a player's stands before the cast's, and one player's before the other's, for only one
    /// of them is first.
    /// </summary>
    internal static readonly IComparer<(Player Player, long Score)> BestFirst = Comparer<(Player Player, long Score)>.Create((one, other) =>
        one.Score != other.Score ? other.Score.CompareTo(one.Score)
        : one.Player.IsOfTheCast != other.Player.IsOfTheCast ? one.Player.IsOfTheCast.CompareTo(other.Player.IsOfTheCast)
        : string.CompareOrdinal(one.Player.Id, other.Player.Id));

    /// <summary>What a board counts; each in its order on the player's own page.</summary>
    private static readonly (int Type, Func<Player, long> Value)[] boards =
    [
        (RankType.BattleSwordRank, player => player[Profile.Power].GetLong()),
        (RankType.LevelRank, player => player.Count(KnapsackType.PlayerExp)),
        (RankType.SingleHeroBattleSword, player => player[Roster.Heroes].Max(hero => hero.GetLong("battleSword"))),
        (RankType.StoryStarRank, StoryStarsOf),
        (RankType.MainHero, player => player[Lord.Record].GetLong("battleSword")),
    ];

    /// <summary>Boards of one mode, which the page leaves out.</summary>
    private static readonly (int Type, Func<Player, long> Value)[] boardsOfModes =
    [
        (RankType.TeamArenaRank, TeamArena.ScoreOf),
        (RankType.Reincarnation, LostCloister.BestWaveOf),
        (RankType.ReincarnationHigh, LostCloister.BestWaveOf),
        (RankType.TowerOfIllusionsRank, player => MagicTower.ResultOf(player).Value),
        (RankType.MirrorRank, MirrorTrial.ScoreOf),
        (RankType.CampTrial, CampTrials.WavesPassed),
    ];

    /// <summary>From 1; 0 for a player who has nothing to count.</summary>
    /// <param name="isRace">Only those count who take part in the 7-Day Rank of this board.</param>
    public static int Of(Player player, int type, bool isRace = false)
    {
        // Places on the ladder are held, so no scoring function exists for them and this must come
        // before the lookup below.
        if (type == RankType.ArenaRank)
            return Ladder.RankOf(player);
        // The type has to be on one of the two lists; PageOfTheBoard makes sure of that before it
        // calls this.
        var value = CountedOn(type)!;
        // A score of 0 has no place, just as the page drops such rows. The player may be among the
        // others, since comparing equal to oneself adds nothing: with 900 and 700 from players of
        // smaller id and 700 of one's own, the place is 1 + 2 = 3.
        return value(player) == 0
            ? 0
            : PlaceAmong(Everybody(player, type, isRace).Select(other => (other, value(other))), player, value(player));
    }

    /// <summary>From 1, whether or not the player is one of them.</summary>
    internal static int PlaceAmong(IEnumerable<(Player Player, long Score)> others, Player player, long score) =>
        1 + others.Count(other => BestFirst.Compare(other, (player, score)) < 0);

    /// <summary>The first lines of a 7-Day Rank, as this player sees them.</summary>
    public static IEnumerable<JsonValue> RowsOfRace(Player player, int type, int count) =>
        Page(player, type, 0, count, isRace: true)["rankInfo"];

    /// <summary>Null for a board that doesn't count anything.</summary>
    public static Func<Player, long>? CountedOn(int type) => boards.Concat(boardsOfModes).FirstOrDefault(board => board.Type == type).Value;

    private static long StoryStarsOf(Player player) => player.IsOfTheCast
        ? Cast.Reached(player, "roadStars")
        : Growth.Stars(player);

    /// <summary>
    /// On the team arena's board players count once they have fought, but whoever asks is let
    /// through regardless. A race narrows only the cast, to its rivals; real players stay in.
    /// </summary>
    private static IEnumerable<Player> Everybody(Player player, int type, bool isRace) =>
        Profile.Named(player.Turn).Where(other => type != RankType.TeamArenaRank || other == player || TeamArena.HasFought(other))
            .Concat(player.Turn.Cast.Where(other => !isRace || SevenDayRanks.IsRival(other, type)));

    [Command(NetProtocol.GET_COMMON_RANK_INFO)]
    private static void TellPage(Player player, Arguments args)
    {
        var (type, rows) = (args.Int("rankType"), args.Count("pageNum", RowsToSee));
        // Pages count from 1, the offset from 0: page 3 of 20 rows starts at 40. The ladder then
        // has Clamp(50 - 40, 0, 20) = 10 rows left to show.
        var first = (args.Count("page", RowsToSee) - 1) * rows;
        player.Tell(NetCall.RANK_, Page(player, type, first, rows, args.Has("race")));
    }

    /// <summary>
    /// The first two boards ignore isRace. An unknown type falls through to PageOfTheBoard, which
    /// refuses it.
    /// </summary>
    private static JsonValue Page(Player player, int type, int first, int rows, bool isRace) => type switch
    {
        RankType.ArenaRank => PageOfTheLadder(player, first, rows),
        RankType.ScoreArenaRank => ScoreBoard.Page(player, first, rows),
        _ => PageOfTheBoard(player, type, first, rows, isRace),
    };

    private static JsonValue PageOfTheBoard(Player player, int type, int first, int rows, bool isRace)
    {
        // An unlisted type gives null here, because FirstOrDefault returns an empty pair. The
        // refusal has to come before Of, which takes the function for granted.
        var value = CountedOn(type) ?? throw new Refusal(Refused.BadArguments);
        var all = Everybody(player, type, isRace).Select(other => (Player: other, Score: value(other))).Where(entry => entry.Score > 0)
            .Order(BestFirst).ToList();
        // Rows are numbered before Skip, so the rank is the place on the whole board and not on
        // the page.
        var page = new JsonValue
        {
            ["myRank"] = Of(player, type, isRace),
            ["myScore"] = value(player),
            ["rankInfo"] = JsonValue.Array(all.Index().Skip(first).Take(rows).Select(entry => Line(type, entry.Item.Player)
                .Add("rank", entry.Index + 1)
                .Add("value", entry.Item.Score))),
        };
        if (type == RankType.ReincarnationHigh)
            page["currWave"] = LostCloister.WaveOf(player);
        return page;
    }

    private static JsonValue Line(int type, Player player)
    {
        var line = PlayerCards.Summary(player).Add("praiseCount", Praises.Of(player.Turn, type, player.Id));
        if (type == RankType.SingleHeroBattleSword)
        {
            // Picks by the same field that scores this board, so the hero shown is the one whose
            // value was ranked. Change both together.
            var best = player[Roster.Heroes].MaxBy(hero => hero.GetLong("battleSword"))!;
            line["heroInfo"] = PlayerCards.Known(best).Add("equipInfo", Roster.GearOf(player, best));
        }
        else if (type == RankType.LevelRank)
        {
            line["teamHeros"] = PlayerCards.StrongestOf(player);
        }
        else if (type == RankType.ReincarnationHigh)
        {
            line["currWave"] = LostCloister.WaveOf(player);
        }
        else if (type == RankType.TeamArenaRank)
        {
            line["teamHeros"] = JsonValue.Array(Formations.Teams(player, PvpPlayId.TeamArena3V3)[0].Values
                .Select(hero => PlayerCards.Known(Roster.Owned(player, hero))));
        }
        return line;
    }

    /// <summary>The arena's places are held, not counted.</summary>
    private static JsonValue PageOfTheLadder(Player player, int first, int rows) => new()
    {
        ["myRank"] = Ladder.RankOf(player),
        ["myScore"] = CampTeams.Of(player, PvpPlayId.Arena, defends: true)[0]["battleSword"],
        ["rankInfo"] = JsonValue.Array(Enumerable.Range(first + 1, Math.Clamp(RowsToSee - first, 0, rows)).Select(rank =>
        {
            // Kept in a variable because the row's own battleSword and gpId supply the value and
            // the key for its praises.
            var line = Arena.Line(player.Turn, rank);
            return line.Add("value", line["battleSword"])
                .Add("praiseCount", Praises.Of(player.Turn, RankType.ArenaRank, line.GetString("gpId")));
        })),
    };

    [Command(NetProtocol.SOCIETY_RANK)]
    private static void TellGuilds(Player player, Arguments args)
    {
        var rows = args.Count("pageNum", RowsToSee);
        var first = (args.Count("page", RowsToSee) - 1) * rows;
        var (all, own) = (GuildDocument.ByRank(player.Turn), Guild.Of(player));
        // Without a guild FindIndex gives -1, so the rank becomes 0, as does the level. Here the
        // index starts after Skip, hence first is added: the top row of page 2 with 20 rows is 20
        // + 0 + 1 = 21.
        player.Tell(NetCall.SOCIETY_RANK, new JsonValue
        {
            ["mySocietyRank"] = new JsonValue { ["rank"] = all.FindIndex(guild => guild.Id == own?.Id) + 1, ["level"] = own?.Level ?? 0 },
            ["rankInfo"] = JsonValue.Array(all.Skip(first).Take(rows).Select((guild, place) => GuildDocument.Line(guild, player)
                .Add("rank", first + place + 1)
                .Add("praiseCount", Praises.Of(player.Turn, RankType.SocietyRank, guild.Id)))),
        });
    }

    [Command(NetProtocol.GET_MYSELF_RANK_INFO)]
    private static void TellOwn(Player player, Arguments args)
    {
        // Made a list once, as each board below goes through it again.
        var others = Profile.Named(player.Turn).Concat(player.Turn.Cast).Where(other => other != player).ToList();
        // Answers in the order of boards. It calls PlaceAmong directly and not Of, so a score of 0
        // still gets a place, behind all who have more, where Of would say 0.
        player.Tell(NetCall.ON_MYSELF_RANK_INFOS, JsonValue.Array(boards.Select(board => new JsonValue
        {
            ["type"] = board.Type,
            ["rank"] = PlaceAmong(others.Select(other => (other, board.Value(other))), player, board.Value(player)),
        })));
    }
}
