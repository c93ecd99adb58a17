/*
 * Lists the tavern's task commands; except for producing a new task, each one first gets a fixed
 * board from Hang, which replaces whatever board was there.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Tavern
{
    private const string Errand = "'taskId':105";

    /// <summary>
    /// The finish time passed to Hang decides the state of task 105: 0 leaves it not yet started,
    /// while player.Now makes it due at once, as completing it requires. The other tasks stay at 0.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(PRODUCE_NEXT_TASK, "") { Repeats = true },
        new(REFRESH_BAR_TASK, "") { Arrange = player => Hang(player, 0) },
        new(START_BAR_TASK, $"{Errand},'heroIds':[70018]") { Arrange = player => Hang(player, 0) },
        new(COMPLETE_BAR_TASK, Errand) { Arrange = player => Hang(player, player.Now) },
        new(GIVE_UP_BAR_TASK, Errand) { Arrange = player => Hang(player, 0) },
        new(DEL_AND_REFRESH_BAR_TASK, Errand) { Arrange = player => Hang(player, 0) },
    ];

    /// <summary>Leaves a board with room for one more, on which a hedge waits for its water.</summary>
    private static void Hang(LocalServer.Player player, long finishTime) => player[new("barTaskInfo", "{}")] = JsonValue.Parse(
        $$"""
        {"produceNextTaskTime":{{player.Now + 3600}},"taskList":[
          {"taskId":105,"finishTime":{{finishTime}},"heroIdList":[]},{"taskId":102,"finishTime":0,"heroIdList":[]},
          {"taskId":103,"finishTime":0,"heroIdList":[]},{"taskId":104,"finishTime":0,"heroIdList":[]}]}
        """);
}
