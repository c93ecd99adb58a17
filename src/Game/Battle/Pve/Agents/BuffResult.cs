namespace Sixways.Game.Battle;

/// <summary>What a buff does to its bearer.</summary>
public sealed record BuffResult(BuffType type, string attackGpid)
{
    /// <summary>The damage or the cure.</summary>
    public float Value { get; init; }

    /// <summary>Whether the stop, the turning back or the shield begins or ends.</summary>
    public bool On { get; init; }

    public void Fire(string gpid) => WQMsgDispatcher.FireMsg(SceneEvent.ON_BUFF_FIRE, gpid, this);
}
