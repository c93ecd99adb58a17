namespace Sixways.Game.Battle;

/// <summary>The end of the player's own fight: the winner in the light, or the ways to grow stronger.</summary>
public sealed class PvpBattleSingleResultController : Component
{
    private const int Room = 788, Gap = 12;

    private SceneObject winObj = null!, loseObj = null!;
    private HeroView winner = null!;
    private PvpResultDeed striker = null!, wall = null!;
    private Label counsel = null!;
    private Button lineUpBtn = null!;
    private WaysToGrow ways = null!;

    protected override void OnCreated() => ways.Chosen += function => UIManager.Find<PvpBattleResultController>()?.LeaveFor(function);

    /// <param name="advice">What would help next time.</param>
    public void Init(bool isWin, string advice)
    {
        (winObj.Active, loseObj.Active) = (isWin, !isWin);
        var (battle, camp) = (PvpBattleLogManager.Instance.Battle!, PvpBattleLogManager.Instance.OwnCamp);
        if (isWin)
        {
            // In a stranger's battle that is not the player.
            winner.ShowLord(battle.Info.GetCampMainHeroInfo(camp, 0)?.ModelId ?? 0);
            winner.Rejoice();
            ShowDeeds(PvpDeeds.Of(battle, camp));
            return;
        }
        counsel.Text = advice;
        lineUpBtn.Object.Active = advice != "" && PvpCounsel.BetterPlace(battle, camp) is not null;
        var room = lineUpBtn.Object.Active ? lineUpBtn.Width + Gap : 0;
        counsel.Width = Room - room;
        counsel.Transform.LocalPosition = counsel.Transform.LocalPosition with { X = -room / 2f };
        ways.Init(PvpBattleLogManager.Instance.OwnHeroes, isStruck: true);
    }

    private void OnLineUp() => UIManager.Find<PvpBattleResultController>()?.LeaveForLineUp();

    private void ShowDeeds(List<PvpDeeds> own)
    {
        striker.Show(LanguageTool.GetText("camp_best_striker"), own.FirstOrDefault(), own.FirstOrDefault()?.Dealt ?? 0);
        var toughest = own.MaxBy(deeds => deeds.Taken);
        wall.Show(LanguageTool.GetText("camp_best_wall"), toughest, toughest?.Taken ?? 0);
    }
}
