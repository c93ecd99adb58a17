/*
 * Jumps to the function of each GameConfigFunction row with values that name no place, and checks
 * after every jump that the app logged no error.
 */
namespace Sixways.Game.Tests.Ui;

public sealed class JumpTests : IDisposable
{
    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public void Dispose() => game.Dispose();

    /// <summary>Values come out of tables, where a place may have gone since.</summary>
    [Theory]
    [InlineData(-3)]
    [InlineData(4711)]
    [InlineData(4711, 4711, 4711, 4711)]
    public void AJumpToAPlaceThatIsNotThereBreaksNoScreen(params int[] values)
    {
        foreach (var function in Tables.Load<GameConfigFunction>().Root)
        {
            GotoFucManager.Instance.GotoFunctionOfId(function.Id, values);
            game.AwaitReplies();
            game.Settle();
            Assert.True(game.App.Errors.Count == 0, $"{function.Id}: {string.Join('\n', game.App.Errors)}");
            // Goes back to the main screen, so the next function starts from there and not on top
            // of this one.
            game.CloseDownTo<MainCtrl>();
        }
    }
}
