namespace Sixways.Game.Player;

/// <summary>The mark by which a screen that builds itself over several frames tells the tutorial that it is complete.</summary>
public sealed class GuidePause : Component
{
    private bool isDone;

    public bool IsDone
    {
        get => isDone;
        set
        {
            if (value && !isDone)
                WQMsgDispatcher.FireMsg(SceneEvent.UI_INIT_COMPLETE);
            isDone = value;
        }
    }

    public static void SetReady(SceneObject screen, bool ready) => screen.GetOrAdd<GuidePause>().IsDone = ready;

    /// <summary>A screen without the mark is ready.</summary>
    public static bool IsUIReady(SceneObject? screen) => screen?.Get<GuidePause>() is not { isDone: false };

    /// <summary>Ready, without a message.</summary>
    public void SetDone() => isDone = true;
}
