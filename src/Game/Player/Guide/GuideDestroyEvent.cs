namespace Sixways.Game.Player;

/// <summary>Tells the tutorial that the object it watches has gone.</summary>
public sealed class GuideDestroyEvent : Component
{
    protected override void OnDestroyed() => WQMsgDispatcher.FireMsg(SceneEvent.GUIDE_CONDITION_COMPLETE);
}
