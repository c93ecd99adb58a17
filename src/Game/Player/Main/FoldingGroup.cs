namespace Sixways.Game.Player;

/// <summary>A button that unfolds a tray of further buttons, above or below itself. It is red when one of them is.</summary>
public sealed class FoldingGroup : Component
{
    private const float Seconds = 0.15f, FoldedShare = 0.8f;

    private MenuButton button = null!;
    private Widget tray = null!;
    private Sprite arrow = null!;

    public Widget Tray => tray;

    public bool IsOpen
    {
        get => tray.Object.Active;
        set
        {
            tray.Object.Active = value;
            arrow.Transform.LocalScale = new(1, value == HangsBelow ? 1 : -1, 1);
        }
    }

    private bool HangsBelow => tray.Transform.LocalPosition.Y < 0;

    private IReadOnlyList<FunctionButton> Members => tray.Object.All<FunctionButton>(hidden: true);

    /// <summary>A tray of nothing but locks looks locked itself, and still unfolds.</summary>
    public void DrawLock() => button.Locked = Members is [_, ..] members && members.All(member => member.IsLocked);

    public void DrawDot() => button.Red = tray.Object.All<MenuButton>(hidden: true).Any(member => member.Red);

    private void OnToggle()
    {
        var opens = !IsOpen;
        // The trays stand close enough to cover each other.
        foreach (var group in Object.Parent!.All<FoldingGroup>())
            group.IsOpen = opens && group == this;
        if (!opens)
            return;
        (tray.Alpha, tray.Transform.LocalScale) = (0, new(FoldedShare));
        Motion.Fade(tray.Object, 1, Seconds);
        Motion.Scale(tray.Object, Vector3.One, Seconds).Ease(Ease.OutBack);
    }
}
