using Sixways.LocalServer;

namespace Sixways.Balance;

/// <summary>Lets a player live among the others from day to day, and tells what is won and where it leads on every board.</summary>
internal sealed class LifeReport(TestGame game, IReadOnlyList<DayPlayer> ages)
{
    private const int ArenaFights = 5, SummitFights = 70, UsualDays = 60, Week = 7, WarTries = 12;

    private static readonly Dictionary<string, double> paces = new() { ["halfhour"] = .6, ["keen"] = 1, ["payer"] = 2 };

    private static readonly (string Name, int Type)[] boards =
        [("power", RankType.BattleSwordRank), ("level", RankType.LevelRank), ("hero", RankType.SingleHeroBattleSword), ("lord", RankType.MainHero)];

    public static int Run(string[] words)
    {
        var days = words.Select(word => int.TryParse(word, out var number) ? number : 0).Append(0).Max();
        foreach (var who in paces.Keys.Where(who => !words.Intersect(paces.Keys).Any() || words.Contains(who)))
        {
            using var game = new TestGame().Enter();
            Console.WriteLine($"{who}: place among the others by {string.Join(", ", boards.Select(board => board.Name))}");
            new LifeReport(game, [.. DayPlayer.Load("tests/Balance/players.tsv").Where(player => player.Who == who)])
                .Live(days > 0 ? days : UsualDays, paces[who]);
        }
        return 0;
    }

    /// <param name="pace">How fast the player gains experience, against a keen one.</param>
    private void Live(int days, double pace)
    {
        for (var day = 1; day <= days; day++)
        {
            if (day > 1)
                game.Console($"day {day}");
            ages.FirstOrDefault(age => age.Day == day)?.Take(game);
            game.Change(player => player.Give(KnapsackType.PlayerExp, Math.Max(0, Age.At(day * pace)["experience"] - player.Count(KnapsackType.PlayerExp))));
            var (won, isBold) = (0, true);
            for (var fight = 0; fight < ArenaFights; fight++)
                won += (isBold = FightInTheArena(isBold)) ? 1 : 0;
            game.Change(player => Console.WriteLine($"day {day,3} level {player.Level,2} team {CampTeams.Of(player, PvpPlayId.Arena)[0].GetLong("battleSword"),7}  "
                + $"arena {won} of {ArenaFights}, rank {Ladder.RankOf(player),5}  {string.Join("", boards.Select(board => $"{Ranks.Of(player, board.Type),4}"))}"));
            if (day % Week != 0)
                continue;
            game.Change(PlayTheSummit);
            game.Change(FightForTheGuild);
        }
    }

    /// <summary>Against the highest of those offered who shows no more power, or after a defeat the weakest.</summary>
    private bool FightInTheArena(bool isBold)
    {
        var offered = game.Ask(NetProtocol.ON_GET_ARENA_DATA, new() { ["isGuide"] = 0, ["lastLogTime"] = 0 }).Notified(NetCall.ON_ARENA_DATA).Single()["ranks"];
        var (isWon, place) = (false, 0);
        game.Change(player =>
        {
            player[Formations.Saved].RemoveAll(saved => saved.GetInt("playId") == PvpPlayId.Arena);
            var team = CampTeams.Of(player, PvpPlayId.Arena)[0];
            var lord = offered.Where(lord => isBold && lord.GetLong("battleSword") <= team.GetLong("battleSword")).MinBy(lord => lord.GetInt("rank"))
                ?? offered.MinBy(lord => lord.GetLong("battleSword"))!;
            isWon = IsWon(player, PvpPlayId.Arena, [team], [Ladder.FindTeam(player.Turn, lord.GetString("gpId"))!]);
            place = isWon && lord.GetInt("rank") < Ladder.RankOf(player) ? lord.GetInt("rank") : 0;
        });
        if (place > 0)
            game.Console($"arena {place}");
        return isWon;
    }

    /// <summary>A week of score matches, each against the middle one of the three who are offered.</summary>
    private static void PlayTheSummit(LocalServer.Player player)
    {
        var (score, won) = (ScoreBoard.StartScore, 0);
        for (var fight = 0; fight < SummitFights; fight++)
        {
            var place = ScoreMatch.MeetingPlace(player, score);
            var rival = SummitTeams.Of(player.Turn, Opponents.IdAt(1 + place * player.Random.Next(85, 115) / 100));
            var isWon = IsWon(player, PvpPlayId.PeakGame, SummitTeams.Of(player.Turn, player.Id), rival);
            (score, won) = isWon ? (score + ScoreMatch.VictoryPoints, won + 1) : (score - ScoreMatch.DefeatPoints, won);
        }
        Console.Write($"        summit {won} of {SummitFights}, place {ScoreBoard.PlaceWorth(score)};");
    }

    /// <summary>How often a captain with two mates takes a point of each level, from its own watch and from a guild.</summary>
    private static void FightForTheGuild(LocalServer.Player player)
    {
        var (turn, guild) = (player.Turn, Guild.All(player.Turn).First());
        var team = turn.Cast.Where(mate => Guild.Of(mate)?.Id == guild.Id).TakeLast(2).Prepend(player).ToList();
        foreach (var row in new GuildWar(turn).Rows.DistinctBy(row => row.Level))
        {
            var won = new[] { WarGuards.Watch(turn, row), WarGuards.For(turn, guild, row) }.Select(guards => Enumerable.Range(0, WarTries).Count(_ =>
                IsWon(player, PvpPlayId.SocietyWar, team.Select(member => WarGuards.TeamOf(member)), WarGuards.Teams(turn, row, guards))));
            Console.Write($"  points of level {row.Level}: {string.Join(" and ", won)} of {WarTries}");
        }
        Console.WriteLine();
    }

    private static bool IsWon(LocalServer.Player player, int play, IEnumerable<JsonValue> own, IEnumerable<JsonValue> others) =>
        CampBattles.Compute(player.Tables, CampBattles.Document(player.Turn, play, own, others)).IsAttackWin;
}
