namespace Sixways.Game.Ui;

/// <summary>
/// Lies over a page that comes by itself, and goes after a moment: until then a press was meant for what the player saw before.
/// </summary>
public sealed class FirstMoment : Component
{
    private const float Seconds = 0.4f;
    private const string Glass = "MaskLayer";

    private static bool isUnasked;

    /// <summary>Nobody has pressed anything for what this opens: each such screen gets its first moment.</summary>
    public static void Unasked(Action open)
    {
        var before = isUnasked;
        isUnasked = true;
        open.Call();
        isUnasked = before;
    }

    /// <summary>To be called when a screen has its depth.</summary>
    internal static void LayOver(UIComponent screen)
    {
        if (!(isUnasked || NetReceiveManager.IsTelling) || screen.isBasePanel)
            return;
        var glass = Resources.Load<Template>(Glass)!.Create(screen.Object);
        glass.Get<Panel>()!.Depth = screen.GetDepth() + UIManager.DepthStep - 1;
        glass.Below<Veil>()!.Alpha = 0;
        glass.Add<FirstMoment>();
    }

    protected override void OnStarted() => After(Seconds, Object.Destroy, TimeKind.Real);
}
