namespace Sixways.Game.Tests.Player;

/// <summary>Red calls for what is free or lapses today. Something that could be raised, tried or bought is nearly always there.</summary>
public sealed class PaleDotTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(WndType.Mirror)]
    [InlineData(WndType.TrialStory)]
    [InlineData(WndType.Mine)]
    [InlineData(WndType.HeroList)]
    [InlineData(WndType.BlackMark)]
    public void APageOfWhatCanWaitHasOnlyPaleDots(WndType page)
    {
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        GotoFucManager.Instance.GotoFunctionOfId(page);
        game.AwaitReplies();
        game.Settle();
        game.App.Step(5, .1f);
        var dots = UIManager.GetInstance().PeakUIComponent()!.Object.All<RedDot>().Where(dot => dot.Object.ActiveInTree).ToList();
        Assert.NotEmpty(dots);
        Assert.All(dots, dot => Assert.Contains(dot.Object.Child("dot")!.Get<Sprite>()!.SpriteName, new[] { "pale_dot", "faint_dot" }));
    }
}
