/*
 * Lists the commands of the story, from setting up a team and fighting a wave to sweeping it and
 * collecting chapter rewards.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Story
{
    private const string Wave = "'parentId':1101,'id':1", Passed = "pass 1 1";

    /// <summary>
    /// A battle check needs the team and then the fight, in that order. Sweeps and chapter rewards
    /// start from a passed wave instead, and the wave reward and the reset come after a sweep.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(ON_LOAD_EMBATTLE_INFO, Wave) { Repeats = true },
        new(ON_UPDATE_EMBATTLE_INFO, $"{Wave},'team':[70018]") { Repeats = true, Free = ["team"] },
        new(ON_STORY_FIGHT, Wave) { After = [ON_UPDATE_EMBATTLE_INFO], Repeats = true },
        new(ON_SERVER_BATTLE_CHECK, $"{Wave},'remainHp':50") { After = [ON_UPDATE_EMBATTLE_INFO, ON_STORY_FIGHT], Free = ["remainHp"] },
        new(ON_STORY_SWEEP, $"{Wave},'sweepCount':10", Passed),
        new(ON_GET_CHAPTER_WAVE_REWARD, Wave, Passed) { After = [ON_STORY_SWEEP] },
        new(ON_RESET_FIGHT_COUNT, Wave, Passed) { After = [ON_STORY_SWEEP] },
        new(ON_GET_CHAPTER_RE, "'parentId':1101,'rewardNo':1", Passed),
        new(ON_GET_CHAPTER_REWARD, "'parentId':1101", Passed),
    ];
}
