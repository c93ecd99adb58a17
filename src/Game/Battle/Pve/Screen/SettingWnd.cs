namespace Sixways.Game.Battle;

/// <summary>The pause menu. Battle time stands still for as long as it is open.</summary>
public sealed class SettingWnd : UIComponent
{
    private SceneObject resetBtn = null!, monseterBtn = null!;
    private Grid buttons = null!;

    private static BattleManager Battle => BattleManager.Instance;

    public static SettingWnd Create() => Create<SettingWnd>(nameof(SettingWnd));

    public override void End()
    {
        Clock.Scale = Battle.GetBattleTimeScale();
        base.End();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Battle.StopTime();
        (resetBtn.Active, monseterBtn.Active) = (Battle.plan.Again is not null, !Battle.Rules.IsHeroTrial);
        buttons.Arrange();
    }

    private void OnResetGame() => resetBtn.SendOnce(Battle.OnResetGame);

    private void OnQuitBattleGame() => Battle.OnQuitGame();

    private void OnMonseter() => MonsterInfoCtrl.Create(Battle.plan);
}
