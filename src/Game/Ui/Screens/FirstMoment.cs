namespace Sixways.Game.Ui;

/// <summary>
/// Lies over a page that comes by itself, and goes after a moment: until then a press was meant for what the player saw before. A hand that
/// has gone to a button of the page by the first glance means it, and needn't wait any longer.
/// </summary>
public sealed class FirstMoment : Component
{
    public const float Seconds = 0.7f;

    private const float Glance = 0.35f;

    /// <summary>After a fight: for how long the hand must rest, and how long that is waited for.</summary>
    private const float Rest = 0.8f, LongestWait = 2;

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

    /// <summary>To be called when a screen has its depth. A template may bring a moment of its own.</summary>
    internal static void LayOver(UIComponent screen)
    {
        if (!(isUnasked || NetReceiveManager.IsTelling) || screen.isBasePanel || screen.Object.Below<FirstMoment>() is not null)
            return;
        var glass = Resources.Load<Template>(Glass)!.Create(screen.Object);
        glass.Get<Panel>()!.Depth = screen.GetDepth() + UIManager.DepthStep - 1;
        glass.Below<Veil>()!.Alpha = 0;
        glass.Add<FirstMoment>();
    }

    /// <summary>Whoever goes on pressing at the end of a fight still means the field. Nobody is kept for long.</summary>
    public static Wait ForHandToRest(float rest = Rest, float longestWait = LongestWait)
    {
        var latest = Clock.Real + longestWait;
        return Wait.Until(() => Clock.Real >= latest || (!Pointer.Held && Clock.Real - Pointer.LastRelease.Time >= rest));
    }

    /// <summary>A key, too, was meant for what the player saw before.</summary>
    public static bool IsOf(UIComponent? screen) => screen?.Object.Below<FirstMoment>() is not null;

    /// <summary>Whether the screen has opened by itself, however long ago.</summary>
    public static bool HasBegun(UIComponent screen) => screen.Object.All<FirstMoment>(hidden: true).Count > 0;

    /// <summary>The latest click fell where the screen had its moment. What lies below it there was not meant.</summary>
    internal static bool WasUnderHand(UIComponent screen) => screen.Object.All<FirstMoment>(hidden: true)
        .SelectMany(moment => moment.Object.All<HitBox>(hidden: true))
        .Any(box => box.Covers(Interface.ToWorld(Pointer.LastRelease.Place)));

    protected override void OnStarted()
    {
        Pointer.EndHabit();
        Run(GoAway());
    }

    private IEnumerator<Wait> GoAway()
    {
        var (end, wasOnButton) = (Clock.Real + Seconds, IsHandOnButton());
        // Where skills are cast one presses fast, here and there.
        var isInFight = SVSceneManager.GetInstance().GetCurrentScene().GetSceneType() == SVSceneType.PveBattleScene;
        yield return Wait.RealSeconds(Glance);
        yield return Wait.Until(() =>
            Clock.Real >= end || (!isInFight && !wasOnButton && !Pointer.Held && Pointer.Moved == default && IsHandOnButton()));
        if (isInFight)
            yield return ForHandToRest();
        Object.Active = false;
    }

    /// <summary>Whether the pointer lies on something of the page that can be pressed.</summary>
    private bool IsHandOnButton() => Interface.At(Pointer.Position, except: Object) is { } under && under.Get<PressLook>() is not null
        && under.IsWithin(Object.Above<UIComponent>()!.Object);
}
