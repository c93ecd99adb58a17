namespace Sixways.Game.Ui;

/// <summary>How screens come and go. It leads the eye only: a screen stands, and takes touches, from its first frame.</summary>
internal static class ScreenMotion
{
    private const float EnterSeconds = .18f, LeaveSeconds = .12f, TurnSeconds = .1f;

    /// <summary>A dialog rises towards the player; into a place one takes a step.</summary>
    private const float DialogFrom = .93f, PlaceFrom = 1.04f;

    public static void Enter(UIComponent screen)
    {
        Dissolve.Begin(EnterSeconds);
        var panel = screen.GetPanel();
        Motion.Number(screen.Object, screen.isWithMask ? DialogFrom : PlaceFrom, 1, EnterSeconds, zoom => panel.Zoom = zoom)
            .Ease(Ease.OutCubic);
    }

    public static void Leave() => Dissolve.Begin(LeaveSeconds);

    /// <summary>Another page of the same screen.</summary>
    public static void Turn() => Dissolve.Begin(TurnSeconds);
}
