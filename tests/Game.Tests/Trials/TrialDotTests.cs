/*
 * Asks TrialLandManager.ShowRed for single doors before and after the player has done something
 * about them. Two doors are red until they have been entered, and the cloister turns red again for
 * its rewards; two others stay dark even when a box can be opened. Enter goes through the hub as a
 * player does and ends on the main screen, so that it can be called again.
 */
namespace Sixways.Game.Tests.Trials;

/// <summary>What the red dots on the doors of the trials tell of.</summary>
public sealed class TrialDotTests : IDisposable
{
    private readonly TestGame game = new();

    private static TrialLandManager Trials => TrialLandManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void TwoDoorsAreRedUntilThePlayerHasGoneIn()
    {
        game.Enter(advanced: true);
        Assert.All([WndType.LostCloister, WndType.TrialStory], static door => Assert.True(IsRed(door)));
        Enter(page: 0, door: 1);
        Enter(page: 2, door: 10);
        Assert.All([WndType.LostCloister, WndType.TrialStory], static door => Assert.False(IsRed(door)));

        // The cloister goes on with the rewards of first victories.
        game.Console("cloister 17");
        // The manager loads anew and its reply is awaited, so that the dot is judged by the state
        // after the console's command.
        LostCloisterManager.Instance.LoadInfo();
        game.AwaitReplies();
        Assert.True(IsRed(WndType.LostCloister));
        // The door's dot also lights the one that leads to the hub.
        Assert.True(RedDots.Instance.IsLit(WndType.TrialLand));
    }

    /// <summary>What they have to give is seen inside.</summary>
    [Fact]
    public void TwoDoorsNeverCall()
    {
        game.Enter(advanced: true);
        // Without the whole price in the bag the box couldn't be opened, and a dark door would
        // prove nothing.
        foreach (var price in RandomCheckpointManager.Instance.GetCurRandomBox()!.CostInfo)
            game.Console($"give {price.Type} {price.Num}");
        game.AwaitReplies();
        Assert.True(RandomCheckpointManager.Instance.CanOpenBox());
        Assert.All([WndType.RandomCheckpoint, WndType.TimeTemple], static door => Assert.False(IsRed(door)));
    }

    private static bool IsRed(WndType door) => Trials.ShowRed((int)door);

    /// <summary>
    /// The page counts from 0 but its object's name from 1, so page 2 is found under page3.
    /// </summary>
    private void Enter(int page, int door)
    {
        var hub = TrialLandController.Create();
        game.Settle();
        hub.SetPage(page);
        game.App.Step(20, 0.1f);
        game.Press($"TrialLandPanel/page{page + 1}/{door}/card");
        game.AwaitReplies();
        game.CloseDownTo<MainCtrl>();
    }
}
