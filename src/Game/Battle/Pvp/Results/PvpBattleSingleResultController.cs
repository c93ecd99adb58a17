namespace Sixways.Game.Battle;

/// <summary>The end of the player's own fight: the winner in the light, or the ways to grow stronger.</summary>
public sealed class PvpBattleSingleResultController : Component
{
    private SceneObject winObj = null!, loseObj = null!;
    private HeroView winner = null!;
    private WaysToGrow ways = null!;

    protected override void OnCreated() => ways.Chosen += function => UIManager.Find<PvpBattleResultController>()?.LeaveFor(function);

    public void Init(bool isWin)
    {
        (winObj.Active, loseObj.Active) = (isWin, !isWin);
        var (battle, camp) = (PvpBattleLogManager.Instance.Battle!, PvpBattleLogManager.Instance.OwnCamp);
        if (!isWin)
            return;
        // In a stranger's battle that is not the player.
        winner.ShowLord(battle.Info.GetCampMainHeroInfo(camp, 0)?.ModelId ?? 0);
        winner.Rejoice();
    }
}
