namespace Sixways.Game.Battle;

/// <summary>The whole field: there is nothing to aim, only to see who is hit.</summary>
public sealed class JoystickFullScreen : JoystickBase
{
    protected override bool IsPulled => false;

    protected override float FarthestBlow => float.PositiveInfinity;

    protected override void InitSomething() => WQMsgDispatcher.FireMsg(SceneEvent.ON_FULLSCREEN_ATTACK_SHOW, true);

    protected override Vector3 Aim(Vector3 pointed, Agents? agent) => default;

    protected override bool Strikes(Vector3 place) => true;

    protected override void OnCleared() => WQMsgDispatcher.FireMsg(SceneEvent.ON_FULLSCREEN_ATTACK_SHOW, false);
}
