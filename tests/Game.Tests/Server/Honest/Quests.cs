/*
 * Lists task, achievement and guide commands whose setup text brings the progress that the reward
 * asks for; the task box also needs the daily reward claimed before it.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Quests
{
    private static readonly HonestCommand[] Commands =
    [
        new(GET_MAIN_LINE_TASK_REWARD, "'mainlineId':1", "pass 1 1"),
        new(GET_DAILY_TASK_REWARD, "'taskId':4", "level 10;count 9 3"),
        new(TASK_BOX_REWARD, "'id':201", "level 10;count 9 3") { After = [GET_DAILY_TASK_REWARD] },
        new(ACHIEVE_GET_TASK_REWARD, "'id':10101", "level 20"),
        new(ACHIEVE_GET_BOX_REWARD, "'id':101", "level 20;give 10018 60"),
        new(GUIDE_END, "'guideId':10,'guideStep':3,'guideIsEnd':1") { Repeats = true, Free = ["guideStep", "guideIsEnd"] },
    ];
}
