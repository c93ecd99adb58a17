/*
 * Sends the tower battle's and rankings' test requests to the server, or changes the running
 * BattleManager directly. Requests without values go through OnNet and those with named numbers
 * through Run, which answers with a tip once the reply comes. Hero level and endless wave never
 * leave the client here: they are written into BattleManager, from which OnStarted fills the same
 * two fields when the panel opens.
 */
namespace Sixways.Game.Tools;

/// <summary>Switches of the tower battle, days that pass at once, and the ends of rankings.</summary>
public sealed partial class CheatCtrl
{
    private Field heroExperimentInput = null!, endlessLvInput = null!, timeTempleLvInput = null!, betStateInput = null!;
    private SceneObject angerTip = null!;

    private static BattleManager Battle => BattleManager.Instance;

    private void OnSocietyBoss() => SocietyManager.Instance.OnSocietyBossBattle();

    private void OnRandomCheckpoint() => RandomCheckpointPanel.Create();

    private void OnFuncTest() => StarAtlasCtrl.Create();

    private void OnSimulation() => OnNet("mock1Day");

    private void OnLost() => OnNet("endlessCloisterReward");

    private void OnRefreshConfig() => OnNet("refreshConfig");

    private void OnScoreArenaResult() => OnNet("resetScoreMatch");

    private void OnSevenDay() => OnNet("settleServerRank");

    private void OnClearWildBossId() => OnNet("resetWildBoss");

    private void OnFullCodeBtn() => Run("fullDaduruCode");

    private void OnAllHero() => Run("heroMax");

    /// <summary>
    /// Group and season ranking share one module; resetSeason 0 stands for the group, 1 for the
    /// season.
    /// </summary>
    private void OnHeroTrialGroupRank() => Run("resetHeroTrial", ("resetSeason", 0));

    private void OnHeroTrialSeasonRank() => Run("resetHeroTrial", ("resetSeason", 1));

    private void OnAddSociety() => new SocketIOCommand(NetProtocol.CONSOLE_ADD_SOCIETY_ASSETS, TellDone).Send();

    private void OnLogout() => SVSceneManager.GetInstance().Logout();

    private void OnUseAnger()
    {
        Battle.pveUseAnger = !Battle.pveUseAnger;
        // The flag lives in BattleManager, so the tip keeps its old state until DrawState copies
        // the new one.
        DrawState();
    }

    private void OnExperimentsHeroLv()
    {
        if (!Read(heroExperimentInput, out var level))
            return;
        Battle.experimentLv = level;
        WeakTipCtrl.CreateTip("cheat_done");
    }

    private void OnEndlessLv()
    {
        if (!Read(endlessLvInput, out var wave))
            return;
        Battle.endlessLv = wave;
        WeakTipCtrl.CreateTip("cheat_done");
    }

    /// <summary>Time goes on to the bets of a step of the summit's season or, with no step named, to the end of the present one.</summary>
    private void OnPeakGame()
    {
        // Text that is no number leaves bets at 0, which selects the end of the present state
        // instead of a refusal.
        _ = int.TryParse(betStateInput.Value, out var bets);
        // With 3 typed, processStatus is -1 and betStatus 3; with an empty field, processStatus is
        // the current gameState and betStatus 0.
        var ending = bets > 0 ? -1 : (int)PeakGameManager.Instance.gameState;
        Run("summitBattle", ("processStatus", ending), ("betStatus", bets));
    }

    private void OnTimeTempleLv()
    {
        if (Read(timeTempleLvInput, out var wave))
            Run("setTimeWave", ("waveId", wave));
    }
}
