/*
 * Runs the real client without a screen against its server and steps its clock by hand. One test
 * follows a battle from the console's command to the town, the other saves a team and waits for
 * the answer. Both read the same log manager, which holds the result before anything is shown.
 */
namespace Sixways.Game.Tests.Camp;

/// <summary>The client's road through a battle between camps: computed, reported, shown, and left with its result.</summary>
public sealed class CampClientTests : IDisposable
{
    private const float Tick = 0.2f;

    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public void Dispose() => game.Dispose();

    [Fact]
    public void ABattleIsReportedBeforeItIsShownAndLeadsBackToTown()
    {
        game.Console("camp 10110101 300");
        game.AwaitScene();
        game.AwaitReplies();

        var (log, scheduler) = (PvpBattleLogManager.Instance, PvpScheduler.Instance!);
        Assert.Equal(log.Battle!.IsWonBy(PlayerInfo.Instance.GpId, ""), log.IsWin);
        Assert.True(log.GetPlayerDamage(PlayerInfo.Instance.GpId) > 0);
        var ticks = log.Battle.RoundQueue.Count;
        // Each round takes one tick to show. Two ticks before the last the show must still be
        // running, or it would have skipped rounds.
        game.App.Step(ticks - 2, Tick);
        Assert.True(scheduler.Alive());

        game.App.Until(() => !scheduler.Alive());
        game.AwaitScene();
        Assert.Equal(SVSceneManager.SCENE_MAIN_SCENE, SVSceneManager.GetInstance().GetCurrentScene().GetName());
    }

    [Fact]
    public void SavedTeamsComeFromTheServerAlone()
    {
        var (log, heard) = (PvpBattleLogManager.Instance, 0);
        log.AddTeamDel(() => heard++);
        Assert.Equal(9, log.GetTeamInfoByType(2).Count);

        log.OnSaveTeamInfo(2, JsonValue.Array([0, Roster()]));
        // The saved team is looked at only after the answer, which must also call the listener
        // exactly once.
        game.AwaitReplies();

        Assert.Equal([0, Roster()], log.GetTeamInfoByType(2));
        Assert.Equal(1, heard);

        static int Roster() => HeroManager.Instance.GetHeroInfoList()[0].heroId;
    }
}
