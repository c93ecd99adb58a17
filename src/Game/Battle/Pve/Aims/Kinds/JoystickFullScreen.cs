namespace Sixways.Game.Battle;

/// <summary>The whole field: there is nothing to aim, only to see who is hit.</summary>
public sealed class JoystickFullScreen : JoystickBase
{
    protected override void InitSomething() => WQMsgDispatcher.FireMsg(SceneEvent.ON_FULLSCREEN_ATTACK_SHOW, true);

    protected override Vector3 Aim(Vector3 pointed, Agents? agent) => default;

    protected override List<string> SelectRangeEnemys() => [.. Candidates.Select(agent => agent.gpid)];

    protected override void OnCleared() => WQMsgDispatcher.FireMsg(SceneEvent.ON_FULLSCREEN_ATTACK_SHOW, false);
}
