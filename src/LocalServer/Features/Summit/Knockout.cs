using System.Security.Cryptography;
using System.Text;

namespace Sixways.LocalServer;

/// <summary>
/// The knockout's matches, one every five minutes of an evening. They are really fought and kept to be seen again, but for those of the
/// first evenings between lords whom nobody watches: there strength and luck decide.
/// </summary>
public static class Knockout
{
    private const string Replays = "summit";

    private const int TrialFights = 16;

    /// <summary>From this step on everybody wants to see how it went.</summary>
    private const PeakGameState FirstOfNote = PeakGameState.OutGame4To2;

    internal static void Draw(Turn turn)
    {
        var best = ScoreBoard.First(turn, Bracket.Size * Bracket.Names.Length).Select(lord => lord.Id).ToList();
        foreach (var (number, bracket) in Bracket.All(turn).Index())
        {
            bracket.Draw(best[(number * Bracket.Size)..((number + 1) * Bracket.Size)]);
            LetLordsBan(bracket);
        }
    }

    internal static void Pair(Turn turn, PeakGameState step)
    {
        foreach (var bracket in Bracket.All(turn))
        {
            bracket.Pair(step);
            LetLordsBan(bracket);
        }
    }

    internal static bool HasMatches(Turn turn, PeakGameState step) => NextMatch(turn, step) != null;

    /// <summary>False when all matches of the step are over.</summary>
    internal static bool FightNext(Turn turn, PeakGameState step)
    {
        if (NextMatch(turn, step) is not var (bracket, match))
            return false;
        var hasBets = match["bets"].GetLength() > 0;
        if (!hasBets && step < FirstOfNote && !turn.Online.Any() && StrengthOf(turn, match, "attack") is { } attack
            && StrengthOf(turn, match, "defend") is { } defend)
        {
            match["isWin"] = turn.Random.NextDouble() < attack.ChanceAgainst(defend) ? 1 : 0;
            return true;
        }
        var document = DocumentOf(bracket, match);
        var chance = hasBets ? ChanceOf(turn, match, document) : 0;
        match["isWin"] = CampBattles.Compute(turn.Tables, document).IsAttackWin ? 1 : 0;
        match["logId"] = SummitSeason.NextFight(turn);
        turn.Open(Replays).Set(KeyOf(bracket, match), FightLog.Pack(document));
        if (hasBets)
            SummitBets.Settle(bracket, match, match.GetInt("isWin") == 1 ? chance : 1 - chance);
        return true;
    }

    /// <summary>Null for a player.</summary>
    private static Strength? StrengthOf(Turn turn, JsonValue match, string side) =>
        Opponents.PlaceOf(match.GetString(side)) is > 0 and var place ? Strength.Of(turn, "arena", place) : null;

    /// <summary>Shows a match that is over, if there is one of this number.</summary>
    internal static bool Replay(Player player, string id)
    {
        foreach (var bracket in Bracket.All(player.Turn))
        {
            if (bracket.Matches.FirstOrDefault(match => IsKept(match) && match.GetString("logId") == id) is not { } match)
                continue;
            CampBattles.Replay(player, DocumentOf(bracket, match));
            return true;
        }
        return false;
    }

    /// <summary>Both sides as they have fought, or would fight now.</summary>
    /// <param name="showsOdds">For whoever has bet.</param>
    internal static (JsonValue Attack, JsonValue Defend) Sides(Bracket bracket, JsonValue match, bool showsOdds = false)
    {
        var (attack, defend) = TeamsOf(bracket, match);
        var attackWins = showsOdds ? ChanceOf(bracket.Turn, match, DocumentOf(bracket, match)) : 0;
        return (Side("attack", attack, attackWins), Side("defend", defend, 1 - attackWins));

        JsonValue Side(string side, List<JsonValue> teams, double chance)
        {
            var id = match.GetString(side);
            var (ids, heroes) = SummitTeams.Describe(teams);
            var line = bracket.Lords[id].DeepCopy().Add("areaId", Lobby.AreaId);
            (line["teamInfo"], line["heroInfo"], line["battleSword"]) = (ids, heroes, PowerOf(match, teams, side));
            line["banHeroId"] = BanBy(match, id);
            if (showsOdds)
                (line["supportRate"], line["betRate"]) = ((int)Math.Round(chance * 10000), SummitBets.RateAt(chance));
            return line;
        }
    }

    /// <summary>
    /// How likely the attacker wins. Power says little about who beats whom, so they try it, each time in the same way: the same teams have
    /// the same odds. It counts as it stands when they fight, so nobody can look weak until the bets are made. What came out is kept with
    /// the match until one of the teams changes.
    /// </summary>
    private static double ChanceOf(Turn turn, JsonValue match, JsonValue document)
    {
        var teams = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(document["attack"].ToJson() + document["defend"].ToJson())));
        if (match["odds"].GetString("teams") != teams)
            match["odds"] = new JsonValue { ["teams"] = teams, ["attack"] = TryOut(turn, document) };
        return match["odds"].GetDouble("attack");
    }

    private static double TryOut(Turn turn, JsonValue document)
    {
        var trial = document.DeepCopy();
        var victories = Enumerable.Range(1, TrialFights).Count(seed =>
        {
            trial["battleSeed"] = seed;
            return CampBattles.Compute(turn.Tables, trial).IsAttackWin;
        });
        return (victories + 1.0) / (TrialFights + 2);
    }

    /// <summary>What a side's teams are worth without the hero whom the other side has banned.</summary>
    private static long PowerOf(JsonValue match, List<JsonValue> teams, string side)
    {
        var banned = BannedFor(match, side);
        return SummitTeams.PowerOf(teams.Select(team => CampTeams.Without(team.DeepCopy(), banned)));
    }

    private static (List<JsonValue> Attack, List<JsonValue> Defend) TeamsOf(Bracket bracket, JsonValue match)
    {
        if (!IsKept(match))
            return (SummitTeams.Of(bracket.Turn, match.GetString("attack")), SummitTeams.Of(bracket.Turn, match.GetString("defend")));
        var document = DocumentOf(bracket, match);
        return ([.. document["attack"]["playerList"]], [.. document["defend"]["playerList"]]);
    }

    /// <summary>The match as it was fought, or would be now.</summary>
    private static JsonValue DocumentOf(Bracket bracket, JsonValue match) => IsKept(match)
        ? FightLog.Unpack(bracket.Turn.Open(Replays).Get(KeyOf(bracket, match))!.GetString())
        : CampBattles.Document(bracket.Turn, PvpPlayId.OutGame, Fighters(bracket.Turn, match, "attack"),
            Fighters(bracket.Turn, match, "defend"));

    /// <summary>Whether it can be seen again. What strength and luck have decided was never fought.</summary>
    private static bool IsKept(JsonValue match) => match.GetLong("logId") > 0;

    private static string KeyOf(Bracket bracket, JsonValue match) => $"{bracket.Name}{match.GetInt("teamId")}";

    private static (Bracket Bracket, JsonValue Match)? NextMatch(Turn turn, PeakGameState step) => Bracket.All(turn)
        .SelectMany(bracket => bracket.MatchesOf(step).Select(match => ((Bracket Bracket, JsonValue Match)?)(bracket, match)))
        .FirstOrDefault(entry => entry!.Value.Match.GetInt("isWin") < 0);

    /// <summary>Some of the lords who are to meet a player ban the strongest hero.</summary>
    private static void LetLordsBan(Bracket bracket)
    {
        foreach (var player in Profile.Named(bracket.Turn))
        {
            if (bracket.NextOf(player.Id) is not { } match || bracket.Turn.Random.Next(2) == 0)
                continue;
            var strongest = SummitTeams.Of(bracket.Turn, player.Id).SelectMany(team => team["teamHeros"])
                .MaxBy(hero => hero.GetLong("battleSword"));
            var lord = match.GetString(match.GetString("attack") == player.Id ? "defend" : "attack");
            if (strongest != null && Opponents.PlaceOf(lord) > 0)
                match.EnsureObject("bans")[lord] = strongest["heroId"];
        }
    }

    private static int BanBy(JsonValue match, string id) => match["bans"].GetInt(id);

    private static int BannedFor(JsonValue match, string side) => BanBy(match, match.GetString(side == "attack" ? "defend" : "attack"));

    private static List<JsonValue> Fighters(Turn turn, JsonValue match, string side) =>
        [.. SummitTeams.Of(turn, match.GetString(side), banned: BannedFor(match, side)).Where(team => team["teamHeros"].GetLength() > 0)];

    [Command(NetProtocol.GET_OUTGAME_MY_GROUP)]
    private static void TellGroup(Player player, Arguments args)
    {
        player.RequireOpen(WndType.OutGame);
        player.Tell(NetCall.GET_OUT_GAME_MY_GROUP, new JsonValue { ["groupName"] = Bracket.Of(player)?.Name ?? "" });
    }

    [Command(NetProtocol.GET_OUT_GAME_MATCH_LIST)]
    private static void TellBracket(Player player, Arguments args)
    {
        player.RequireOpen(WndType.OutGame);
        var bracket = Bracket.Find(player.Turn, args);
        var groups = bracket.Matches.GroupBy(match => match.GetInt("group")).OrderBy(group => group.Key).Select(group => JsonValue.Array(
            group.GroupBy(match => match.GetInt("step")).Select(step => new JsonValue
            {
                ["step"] = step.Key,
                ["groupInfo"] = JsonValue.Array(step.Select(Line)),
            }))).ToList();
        const int ofTheFirstSteps = 4;
        player.Tell(NetCall.GET_OUT_GAME_INFO, new JsonValue
        {
            ["groupBattleInfo"] = JsonValue.Array(groups.Take(ofTheFirstSteps).Select(steps => new JsonValue { ["teamInfo"] = steps })),
            ["championInfo"] = groups.ElementAtOrDefault(ofTheFirstSteps) ?? JsonValue.Array(),
            ["myTeamId"] = bracket.PresentOf(player.Id)?.GetInt("teamId") ?? 0,
        });

        JsonValue Line(JsonValue match) => new()
        {
            ["teamId"] = match["teamId"], ["logId"] = match["logId"], ["isWin"] = match["isWin"],
            ["attack"] = Head(match.GetString("attack")), ["defend"] = Head(match.GetString("defend")),
        };

        JsonValue Head(string id) => new JsonValue { ["gpId"] = id, ["areaId"] = Lobby.AreaId }
            .Add("name", bracket.Lords[id]["name"]).Add("icon", bracket.Lords[id]["icon"]);
    }

    [Command(NetProtocol.GET_OUT_GAME_MATCH_TEAM_INFO)]
    private static void TellMatch(Player player, Arguments args)
    {
        player.RequireOpen(WndType.OutGame);
        var bracket = Bracket.Find(player.Turn, args);
        var match = bracket.Match(args.Int("teamId"));
        var bet = SummitBets.Of(match, player);
        var (attack, defend) = Sides(bracket, match, showsOdds: bet.GetLength() > 0);
        player.Tell(NetCall.GET_OUT_GAME_MATCH_INFO, new JsonValue
        {
            ["attack"] = attack, ["defend"] = defend, ["myBetInfo"] = bet,
        });
    }

    /// <summary>One of the opponent's heroes stays away from the player's next match; 0 lets everybody come.</summary>
    [Command(NetProtocol.PEAK_GAME_OUT_ARENA_BAN_HERO)]
    private static void Ban(Player player, Arguments args)
    {
        player.RequireOpen(WndType.OutGame);
        var (hero, period) = (args.Int("heroId"), player.Settings.summitBanHeroInvalidTimeRange);
        Refusal.If(hero != 0 && !player.Tables.Lookup<HeroGrowth>().Heroes.ContainsKey(hero), Refused.BadArguments);
        Refusal.If(player.Turn.Calendar.IsWithin(period), Refused.NotOpen);
        var match = Bracket.Of(player)?.NextOf(player.Id) ?? throw new Refusal(Refused.BadArguments);
        match.EnsureObject("bans")[player.Id] = hero;
    }

    /// <summary>During the matches nobody moves a hero any more.</summary>
    [Hears]
    private static void Guard(Player player, SavingLineUp line)
    {
        if (line.Play == PvpPlayId.PeakGame && Bracket.Of(player)?.NextOf(player.Id) != null)
            Refusal.Unless(player.Turn.Calendar.IsWithin(player.Settings.summitEmbattleTimeRange), Refused.NotOpen);
    }
}
