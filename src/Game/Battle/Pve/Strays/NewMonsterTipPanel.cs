namespace Sixways.Game.Battle;

/// <summary>Introduces a stray whom the player has never met. The fight begins when he has read it.</summary>
public sealed class NewMonsterTipPanel : UIComponent
{
    private MonsterItemInfoCtrl stray = null!;

    public static void Create(MonsterEntity row, Action then)
    {
        var panel = Create<NewMonsterTipPanel>(nameof(NewMonsterTipPanel));
        panel.stray.Init(row, BattleManager.Instance.Rules);
        panel.OrWhenClosed(then);
    }
}
