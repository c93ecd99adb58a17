namespace Sixways.Game.Battle;

/// <summary>The anger that a fallen stray gives to a hero.</summary>
public sealed record AngerGift(string attackGpId, float anger)
{
    public void Fire() => WQMsgDispatcher.FireMsg(SceneEvent.ON_ADD_ANGER, this);
}
