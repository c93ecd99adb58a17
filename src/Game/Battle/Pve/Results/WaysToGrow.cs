namespace Sixways.Game.Battle;

/// <summary>The four ways to grow stronger that every defeat offers. Each battle is left in its own way.</summary>
public sealed class WaysToGrow : Component
{
    /// <summary>The player wants to go there.</summary>
    public event Action<WndType>? Chosen;

    private void OnRecruitFriend() => Go(WndType.SummonAltar);

    private void OnIntensifyEquip() => Go(WndType.Smithy);

    private void OnIntensifyTalent() => Go(WndType.Suzerain);

    private void OnRolePromote() => Go(WndType.HeroList);

    /// <summary>A way that is still closed says why, and the result stays.</summary>
    private void Go(WndType function)
    {
        if (GotoFucManager.Instance.IsLevelFull(function, tip: true))
            Chosen.Call(function);
    }
}
