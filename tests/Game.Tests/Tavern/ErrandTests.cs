/*
 * Plays the tavern board with protocol commands that a bot sends to a test server, and checks the
 * status codes, the rewards and the list that remains. The constructor gives each test a server
 * and a grown player of its own, so moved clocks and changed boards do not leak from one test to
 * another. Expected values come from the shipped errand table, and time passes through the
 * console's wait. Where a test needs particular errands, Hang writes them straight into the
 * player's data.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Tavern;

/// <summary>The tavern's board on the server: what hangs there, who may go, and what they bring home.</summary>
public sealed class ErrandTests : IDisposable
{
    private const int PandoraFragment = 10059;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public ErrandTests()
    {
        bot = server.NewPlayer();
        bot.Console("grow 20");
    }

    private static IEnumerable<BarTaskEntity> Rows => PackagedTables.Shipped.Load<GameConfigBarTask>().Root;

    /// <summary>
    /// Reloads the bot on each read, so an assertion after a command sees what the server holds at
    /// that moment.
    /// </summary>
    private JsonValue Board => bot.Reload()["barTaskInfo"];

    private List<int> Errands => [.. Board["taskList"].Select(errand => errand.GetInt("taskId"))];

    public void Dispose() => server.Dispose();

    [Fact]
    public void AnErrandTakesItsTimeAndPaysOnce()
    {
        var row = Rows.First(row => row.Id == Errands[0]);
        var heroes = Heroes(row);
        // Taken before the start, because the rewards are checked as a difference from these two
        // values.
        var (exp, fragments) = (LordExp(), bot.Count(PandoraFragment));
        Assert.Equal(0, Send(NetProtocol.START_BAR_TASK, row.Id, heroes));
        // Once the heroes are on their way, the errand can be neither given up nor swapped for
        // another, and both tries get the same refusal.
        Assert.Equal(Refused.ErrandFinished, Send(NetProtocol.GIVE_UP_BAR_TASK, row.Id));
        Assert.Equal(Refused.ErrandFinished, Send(NetProtocol.DEL_AND_REFRESH_BAR_TASK, row.Id));

        // CostTime counts minutes. For an errand of 15 the bot waits 899 seconds and is refused,
        // and the one second more below makes the claim succeed.
        bot.Console($"wait {row.CostTime * Days.Minute - 1}");
        Assert.NotEqual(0, Send(NetProtocol.COMPLETE_BAR_TASK, row.Id));
        bot.Console("wait 1");
        Assert.Equal(0, Send(NetProtocol.COMPLETE_BAR_TASK, row.Id));

        Assert.Equal((exp + row.RewardExp, fragments + row.BoxDebrisCount), (LordExp(), bot.Count(PandoraFragment)));
        Assert.DoesNotContain(row.Id, Errands);
        // The claim has taken the errand off the board, so a second one finds nothing to pay for.
        Assert.Equal(Refused.ErrandGone, Send(NetProtocol.COMPLETE_BAR_TASK, row.Id));

        long LordExp() => bot.Reload()["mainHeroInfo"].GetLong("exp");
    }

    [Fact]
    public void OnlyFreeHeroesOfTheRightCampsCanGo()
    {
        Hang(101, 102);
        var geese = Rows.First(row => row.Id == 101);
        Assert.NotEqual(0, Send(NetProtocol.START_BAR_TASK, 101, []));
        Assert.NotEqual(0, Send(NetProtocol.START_BAR_TASK, 101, Heroes(Rows.First(row => row.Camps[0] != geese.Camps[0]))));
        Assert.Equal(0, Send(NetProtocol.START_BAR_TASK, 101, Heroes(geese)));
        // The same heroes are still away on 101, and a second errand does not get them.
        Assert.NotEqual(0, Send(NetProtocol.START_BAR_TASK, 102, Heroes(geese)));
    }

    /// <summary>Whoever is away for a night finds no more than the board can hold, and then waits four hours for the next.</summary>
    [Fact]
    public void NewErrandsComeWhileThereIsRoom()
    {
        Assert.Equal(5, Errands.Distinct().Count());
        Assert.All(Errands, id => Assert.Equal(1, Rows.First(row => row.Id == id).Star));
        // With five errands the board is full, so no time is set for the next one.
        Assert.Equal(0, Board.GetLong("produceNextTaskTime"));

        Errands.Take(3).ToList().ForEach(id => Send(NetProtocol.GIVE_UP_BAR_TASK, id));
        // Giving up three leaves two and starts the four hours. After 3 hours there are still 2,
        // after 4 there are 3, after 12 there are 5, and after 24 still 5.
        foreach (var (hours, errands) in new[] { (3, 2), (1, 3), (8, 5), (12, 5) })
        {
            bot.Console($"wait {hours * Days.Hour}");
            Assert.Equal(errands, Errands.Count);
        }
        // The hours spent with a full board do not count: the four hours begin with this errand's
        // leaving, so three hours later there are still four.
        Send(NetProtocol.GIVE_UP_BAR_TASK, Errands[0]);
        bot.Console($"wait {3 * Days.Hour}");
        Assert.Equal(4, Errands.Count);
    }

    [Fact]
    public void BoughtErrandsAreBetterAndDearer()
    {
        bot.Console("give 10000 1000");
        var (allowed, spent) =
            (server.Running.Read(player => player.Tables.Lookup<PlayerLevels>().Privilege(player.VipLevel, 8), bot.PlayerId), 0L);
        // With no purchase allowed the loop would check nothing and the test would still pass.
        Assert.True(allowed > 0);
        for (var bought = 1; bought <= allowed; bought++)
        {
            // Leaves one errand on the board before each purchase, so there is room and the bought
            // one stands at index 1.
            Hang(101);
            var diamonds = bot.Count(KnapsackType.Diamond);
            Assert.Equal(0, bot.Send(NetProtocol.REFRESH_BAR_TASK).GetInt("sc"));
            // Here spent still holds the price of the purchase before, 0 at first. A price may
            // stay the same or rise, but not fall.
            Assert.True(diamonds - bot.Count(KnapsackType.Diamond) >= spent);
            spent = diamonds - bot.Count(KnapsackType.Diamond);
            Assert.InRange(Rows.First(row => row.Id == Errands[1]).Star, 2, 6);
        }
        // There is room on the board again, but the loop has used up the allowed purchases, so one
        // more is refused.
        Hang(101);
        Assert.NotEqual(0, bot.Send(NetProtocol.REFRESH_BAR_TASK).GetInt("sc"));
    }

    /// <summary>
    /// Replaces the whole board. The next errand is a day off, so none joins these during a test,
    /// and a finishTime of 0 with no heroes means that an errand has not been started.
    /// </summary>
    private void Hang(params int[] errands) => server.Running.Change(player => player[new("barTaskInfo", "{}")] = new JsonValue
    {
        ["produceNextTaskTime"] = player.Now + Days.Day,
        ["taskList"] = JsonValue.Array(
            errands.Select(id => new JsonValue { ["taskId"] = id, ["finishTime"] = 0, ["heroIdList"] = JsonValue.Array() })),
    }, bot.PlayerId);

    /// <summary>
    /// Takes for each camp of the row, in the row's order, the first hero the player owns from it.
    /// First throws if the player has nobody of that camp.
    /// </summary>
    private int[] Heroes(BarTaskEntity row) => server.Running.Read(player => row.Camps
        .Select(camp => player[Roster.Heroes].Select(hero => hero.GetInt("heroId"))
            .First(hero => player.Tables.Lookup<HeroGrowth>().Heroes[hero].Camp == camp))
        .ToArray(), bot.PlayerId);

    /// <summary>
    /// Returns the status code, where 0 is success. Null leaves heroIds out of the message, while
    /// an empty array is sent as it is, which is how a start with nobody is tried.
    /// </summary>
    private int Send(int command, int errand, int[]? heroes = null)
    {
        var fields = new JsonValue { ["taskId"] = errand };
        if (heroes != null)
            fields["heroIds"] = JsonValue.Array(heroes);
        return bot.Send(command, fields).GetInt("sc");
    }
}
