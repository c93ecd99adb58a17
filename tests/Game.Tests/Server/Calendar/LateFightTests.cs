/*
 * Opens fights on one day and ends them on the next, to see that the new day's counters do not pay
 * for them. The broad test plays the commands that Named picks, each on a server of its own, and
 * hands the ending to EndTomorrow. That method turns the day, compares snapshots from before and
 * after the ending, and leaves its findings in two fields which the test judges after the loop.
 * The other tests cover a reload in mid-fight and a score handed in just after a week has ended.
 */
using System.Reflection;
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Server.Calendar;

/// <summary>Midnight comes in the middle of a fight.</summary>
public sealed class LateFightTests
{
    /// <summary>
    /// Found by reflection over static fields, so a section added to the server that way is watched
    /// without a change here.
    /// </summary>
    private static readonly Section[] Sections =
    [
        .. typeof(GameServer).Assembly.GetTypes()
            .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(field => field.FieldType == typeof(Section)).Select(field => (Section)field.GetValue(null)!),
    ];

    private readonly List<string> faults = [];
    private int fights;

    /// <summary>All modes: whatever command begins a fight between camps, and whatever ends one for a tower.</summary>
    [Fact]
    public void AFightOfYesterdayTakesNothingFromToday()
    {
        foreach (var (name, command) in Named())
        {
            using var server = new TestServer();
            var bot = HonestCommands.NewPlayer(server);
            command.LeadUp(server, bot);
            // A fight already open after the lead-up means that this command is tried as its
            // ending. Otherwise the command may begin one: its reply then lists a battle with an
            // id, and FightOut ends that a day later. A command that does neither is passed over.
            if (IsFighting(server, bot))
                EndTomorrow(server, bot, name, () => bot.Send(command.Code, command.Json));
            else if (bot.Send(command.Code, command.Json) is var reply
                && reply.Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Any(battle => battle.HasKey("id")))
                EndTomorrow(server, bot, name, () => { bot.FightOut(reply); return JsonValue.Object(); });
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        // If no fight were recognised, the list of faults would be empty as well, so at least 16
        // must really have ended.
        Assert.True(fights > 15, $"{fights}");
    }

    /// <summary>The game was closed in the middle of a fight, and opened again at once.</summary>
    [Fact]
    public void WhoComesBackFindsTheFightDecided()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        bot.Console("grow 60");
        var coins = bot.Count(KnapsackType.Coin);
        var fight = bot.Do(NetProtocol.ON_BATTLE_TIME_TEMPLE);
        bot.Reload();

        // Wave and coins have moved before the report is sent. The same 2 after the late report
        // shows that it was not counted again.
        Assert.Equal(2, bot.Data["timeTempleInfo"]["trialInfo"].Max(house => house.GetInt("currWave")));
        Assert.True(bot.Count(KnapsackType.Coin) > coins);
        Assert.True(bot.FightOut(fight), "A report that was still on its way is told the same.");
        Assert.Equal(2, bot.Reload()["timeTempleInfo"]["trialInfo"].Max(house => house.GetInt("currWave")));
    }

    [Fact]
    public void ABoutThatSundaysMidnightOvertakesCountsForItsWeekAndPaidMinutesStay()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        var (load, activate) =
            (HonestCommands.ByCode[NetProtocol.HERO_TRIAL_LOAD_RANK], HonestCommands.ByCode[NetProtocol.HERO_TRIAL_ACTIVATION_HERO]);
        bot.Console("grow 60");
        // In Unix seconds this is ten short of a multiple of 86400, the end of a Sunday in UTC.
        // The wait of 20 below carries the open fight into Monday.
        bot.Console("clock 1768175990");
        bot.Do(load.Code, load.Json);
        var heroes = server.Running.Read(
            player => player[Roster.Heroes].Take(2).Select(hero => hero.GetInt("heroId")).ToList(), bot.PlayerId);
        heroes.ForEach(hero => bot.Do(activate.Code, new() { ["heroId"] = hero }));
        bot.Do(NetProtocol.HERO_TRIAL_ON_BATTLE, new() { ["teamInfo"] = JsonValue.Array(heroes.Take(1)) });
        bot.Console("wait 20");

        var ended = bot.Do(NetProtocol.HERO_TRIAL_SUBMIT_BATTLE_RESULT, new() { ["score"] = 90 });
        Assert.Equal(90, ended.Notified(NetCall.HERO_TRIAL_UPDATE_RANK_INFO).Single().GetInt("myGroupScore"));
        var after = bot.Do(load.Code, load.Json).Notified(NetCall.HERO_TRIAL_LOAD_RANK_INFO).Single();
        // The 90 belonged to the week that ended, so the group score is back at 0 while the season
        // keeps it.
        Assert.Equal((0, 90), (after.GetInt("myGroupScore"), after.GetInt("mySeasonScore")));
        var left = bot.Reload()["trialHeroInfo"];
        // Both heroes were activated but only the first was in the team, so only the second still
        // has restTime.
        Assert.Equal((0, 0), (left[$"{heroes[0]}"].GetInt("restTime"), left[$"{heroes[1]}"].GetInt("count")));
        Assert.True(left[$"{heroes[1]}"].GetInt("restTime") > 0);
    }

    /// <summary>
    /// The join drops codes without a row in HonestCommands. A command that builds on earlier ones
    /// qualifies by its After, whatever its name.
    /// </summary>
    private static IEnumerable<(string Name, HonestCommand Command)> Named() =>
        from code in typeof(NetProtocol).GetFields()
        where code.FieldType == typeof(int)
        join command in HonestCommands.ByCode.Values on (int)code.GetValue(null)! equals command.Code
        where command.After.Length > 0 || code.Name.Contains("BATTLE") || code.Name.Contains("FIGHT") || code.Name.Contains("CHALLENGE")
        select (code.Name, command);

    private void EndTomorrow(TestServer server, Bot bot, string name, Func<JsonValue> end)
    {
        bot.Console("mock1Day");
        // Taken once the day has turned, so that the daily reset itself is not mistaken for
        // something the fight took.
        var before = Today(server, bot);
        if (end().GetInt("sc") != StatusCode.Success)
            faults.Add($"{name} is refused.");
        // The fight is still open, so this command was no ending and does not count.
        if (IsFighting(server, bot))
            return;
        fights++;
        // Whole strings are compared, so any change in a section's JSON reports that section with
        // its new content.
        faults.AddRange(Today(server, bot).Except(before).Select(changed => $"{name} takes from the new day: {changed}"));
    }

    /// <summary>
    /// The "or" belongs to the pattern, so the length is asked of both keys: an empty section is no
    /// fight.
    /// </summary>
    private static bool IsFighting(TestServer server, Bot bot) => server.Running.Read(
        player => Sections.Any(section => section.Key is "towerBattle" or "campBattle" && player[section].GetLength() > 0), bot.PlayerId);

    private static List<string> Today(TestServer server, Bot bot) => server.Running.Read(
        player => Sections.Where(section => section.Daily)
            .Select(section => $"{section.Key} {player[section].ToJson()}")
            .Append($"world boss {player[WorldBossFights.State].GetInt("count")}").ToList(),
        bot.PlayerId);
}
