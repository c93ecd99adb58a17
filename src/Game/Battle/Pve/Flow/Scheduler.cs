namespace Sixways.Game.Battle;

/// <summary>Drives the battle, frame by frame, for as long as its scene stands.</summary>
public sealed class Scheduler : Component
{
    protected override void OnFrame()
    {
        try
        {
            BattleManager.Instance.OnUpdate(Clock.Step);
        }
        catch (Exception fault)
        {
            BattleManager.Instance.Abandon(fault);
        }
    }

    protected override void OnLateFrame()
    {
        HarmWndManager.Instance.CreateHarm();
        ShowGoldManager.Instance.CreatGold();
    }
}
