using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Trials
{
    private const string Alone = "'type':1,'level':1", Grown = "level 60";

    private static readonly HonestCommand[] Commands =
    [
        new(TRIAL_STORY_BATTLE_INFO, Alone, Grown) { Repeats = true },
        new(TRIAL_STORY_EMBATTLE, $"{Alone},'team':[70018]", Grown) { Repeats = true, Free = ["team"] },
        new(TRIAL_STORY_FIGHT, Alone, Grown) { After = [TRIAL_STORY_EMBATTLE], Repeats = true },
        new(TRIAL_STORY_SUBMIT, $"{Alone},'remainHp':50,'dogShit':500", Grown)
        {
            After = [TRIAL_STORY_EMBATTLE, TRIAL_STORY_FIGHT],
            Free = ["remainHp", "dogShit"],
        },
        new(TRIAL_STORY_SWEEP, Alone, Grown) { Arrange = WinAllStars, Repeats = true },
    ];

    private static void WinAllStars(LocalServer.Player player) => player[new Section("trialStoryStar", "[]")].Add(
        new JsonValue { ["type"] = 1, ["level"] = 1, ["star"] = 3 });
}
