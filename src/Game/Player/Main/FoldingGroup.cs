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
            DrawDot();
            arrow.Transform.LocalScale = new(1, value == HangsBelow ? 1 : -1, 1);
        }
    }

    private bool HangsBelow => tray.Transform.LocalPosition.Y < 0;

    /// <summary>Those of events that are over have left it.</summary>
    private IReadOnlyList<MenuButton> Members => [.. tray.Object.All<MenuButton>(hidden: true).Where(member => member.Object.Active)];

    /// <summary>A press anywhere else folds it again.</summary>
    protected override void OnFrame()
    {
        if (IsOpen && Pointer.Pressed && Interface.At(Pointer.Position)?.Above<FoldingGroup>() != this)
            IsOpen = false;
    }

    /// <summary>A tray of nothing but locks looks locked itself, and still unfolds.</summary>
    public void DrawLock() => button.Locked = Members is [_, ..] members && members.All(member => member.Locked);

    public void DrawDot() => button.Red = Members.Any(member => member.Red);

    private void OnToggle()
    {
        // The second half of a double click would fold it again, or unfold it.
        Pointer.EndClick();
        var opens = !IsOpen;
        // The trays stand close enough to cover each other.
        foreach (var group in Object.Above<MainCtrl>()!.Object.All<FoldingGroup>())
            group.IsOpen = opens && group == this;
        if (!opens)
            return;
        (tray.Alpha, tray.Transform.LocalScale) = (0, new(FoldedShare));
        Motion.Fade(tray.Object, 1, Seconds);
        Motion.Scale(tray.Object, Vector3.One, Seconds).Ease(Ease.OutBack);
    }
}
