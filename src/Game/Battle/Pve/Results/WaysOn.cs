namespace Sixways.Game.Battle;

/// <summary>The buttons below the result of a battle, whatever it was.</summary>
internal static class WaysOn
{
    private static readonly Vector2 GoldenSize = new(188, 72), PlainSize = new(198, 64);

    /// <summary>
    /// The row ends with the golden button, which always has the same place and size: a hand that has learned it goes on. What comes and
    /// goes stands beside it.
    /// </summary>
    public static void EndWith(this Grid row, Button golden)
    {
        foreach (var button in row.Object.Children.Select(static child => child.Get<Button>()!))
        {
            button.Size = button == golden ? GoldenSize : PlainSize;
            button.Kind = button == golden ? ButtonKind.Main : button.Kind == ButtonKind.Main ? ButtonKind.Plain : button.Kind;
        }
        golden.Transform.Index = row.Object.Children.Count - 1;
        row.Arrange();
    }
}
