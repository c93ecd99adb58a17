namespace Sixways.Game.Battle;

/// <summary>The buttons below the result of a battle, whatever it was.</summary>
internal static class WaysOn
{
    private static readonly Vector2 LastSize = new(188, 72), PlainSize = new(198, 64);

    /// <summary>
    /// The row ends with the way on, which always has the same place and size: a hand that has learned it goes on. What comes and goes
    /// stands beside it.
    /// </summary>
    /// <param name="golden">What the player should do first, if that is something else.</param>
    public static void EndWith(this Grid row, Button wayOn, Button? golden = null)
    {
        golden ??= wayOn;
        foreach (var button in row.Object.Children.Select(static child => child.Get<Button>()!))
        {
            button.Size = button == wayOn ? LastSize : PlainSize;
            button.Kind = button == golden ? ButtonKind.Main : button.Kind == ButtonKind.Main ? ButtonKind.Plain : button.Kind;
        }
        wayOn.Transform.Index = row.Object.Children.Count - 1;
        row.Arrange();
    }
}
