/*
 * Creating this window stops battle time and End lets it go on, so an override or a new way out of
 * the menu must still pass through End.
 */
namespace Sixways.Game.Battle;

/// <summary>The pause menu. Battle time stands still for as long as it is open.</summary>
public sealed class SettingWnd : UIComponent
{
    private const int VictoryHp = 100;

    /// <summary>In the cloister, cards lie at the foot of the screen.</summary>
    private const float AboveCards = -221;

    private SceneObject resetBtn = null!, monseterBtn = null!, forDevelopers = null!;
    private Grid buttons = null!;

    private static BattleManager Battle => BattleManager.Instance;

    public static SettingWnd Create() => Create<SettingWnd>(nameof(SettingWnd));

    public override void End()
    {
        Battle.GoOn();
        base.End();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Battle.StopTime();
        (resetBtn.Active, monseterBtn.Active) = (Battle.plan.Again is not null, !Battle.Rules.IsHeroTrial);
        // The developers' buttons need both the console's permission and an ordinary instance
        // battle; in other battle types they stay hidden.
        forDevelopers.Active = DeveloperConsole.IsAllowed && Battle.battleType == BattleType.PveInstance;
        // Comes after the switches above, so that the buttons are arranged once it is settled
        // which of them show.
        buttons.Arrange();
        if (Battle.Rules.IsEndless)
            buttons.Transform.LocalPosition = new(0, AboveCards, 0);
    }

    private void OnResetGame() => resetBtn.SendOnce(Battle.OnResetGame);

    private void OnQuitBattleGame() => Battle.OnQuitGame();

    private void OnMonseter() => MonsterInfoCtrl.Create(Battle.plan);

    private void OnDefeated() => EndBattle(remainHp: 0);

    private void OnVictory() => EndBattle(VictoryHp);

    private void EndBattle(int remainHp)
    {
        // Time runs again before the outcome is decided: 0 health left for a defeat, 100 for a
        // victory.
        End();
        Battle.agentManager.DecideWith(remainHp);
    }
}
