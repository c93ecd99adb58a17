namespace Sixways.Game.Tests.Trials;

/// <summary>A dot on a door of the trials says "go there". That one could fight behind it today is only written on it.</summary>
public sealed class TrialDotTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AfterAMonthFewDoorsCallAndTheOthersSayWhatIsLeftToday()
    {
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        var lit = TrialLandManager.Instance.GetTrialLandList().Where(row => TrialLandManager.Instance.ShowRed(row.FunctionId)).ToList();
        var hub = TrialLandController.Create();
        game.Settle();
        var doors = hub.Object.All<PictureCard>(hidden: true).ToList();
        var calling = doors.Where(door => door.Red).ToList();
        Assert.InRange(calling.Count(door => door.Urge != Urge.Prize), 1, TrialOffers.MostChances);
        Assert.True(calling.Count < lit.Count, $"{calling.Count} of {lit.Count} call.");
        Assert.Contains(doors, door => !door.Red && door.Chances.EndsWith("left"));
    }

    /// <summary>However many have something, no prize is kept quiet.</summary>
    [Fact]
    public void EachPrizeCalls()
    {
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        List<int> all = [.. TrialLandManager.Instance.GetTrialLandList().Select(row => row.FunctionId)];
        var calling = TrialOffers.Calling(all, new HashSet<int>());
        Assert.Empty(all.Where(function => TrialOffers.HasPrize((WndType)function)).Except(calling));
        Assert.Equal(all.Count(function => TrialOffers.HasPrize((WndType)function)) + TrialOffers.MostChances, calling.Count);

        // Where one is done, no other begins to call.
        var seen = calling.Where(function => !TrialOffers.HasPrize((WndType)function)).ToHashSet();
        var done = seen.First(function => function != (int)WndType.WorldBoss);
        all.Remove(done);
        Assert.Equal(calling.Except([done]).Order(), TrialOffers.Calling(all, seen).Order());
    }

    [Fact]
    public void WhatHasCalledTodayGoesOnCallingAfterTheNextLogin()
    {
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        var trials = TrialLandManager.Instance;
        var quiet = trials.GetTrialLandList().Select(row => row.FunctionId).Where(trials.ShowRed).Except(trials.Calling()).First();
        trials.Remember([quiet]);
        game.Reopen().Enter();
        Assert.Contains(quiet, trials.Calling());
    }
}
