namespace Sixways.Game.Battle;

/// <summary>Introduces a stray before the fight in which it first comes.</summary>
public sealed class NewMonsterTipPanel : UIComponent
{
    private MonsterItemInfoCtrl stray = null!;
    private Action? callBack;

    public static void Create(MonsterEntity row, Action closed)
    {
        var panel = Create<NewMonsterTipPanel>(nameof(NewMonsterTipPanel));
        panel.stray.Init(row);
        panel.callBack = closed;
    }

    public override void End()
    {
        var closed = IsClosed ? null : callBack;
        base.End();
        closed.Call();
    }
}
