namespace Sixways.Game.Battle;

/// <summary>The end of the player's own fight: the winner in the light, or the ways to grow stronger.</summary>
public sealed class PvpBattleSingleResultController : Component
{
    private SceneObject winObj = null!, loseObj = null!;
    private HeroView winner = null!;
    private PvpResultDeed striker = null!, wall = null!;
    private Grid ways = null!;
    private PictureCard rolePromoteBtn = null!, intensifyEquipBtn = null!, intensifyTalentBtn = null!, recruitFriendBtn = null!;

    public void Init(bool isWin)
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
        Show(rolePromoteBtn, WndType.HeroList);
        Show(intensifyEquipBtn, WndType.Smithy);
        Show(intensifyTalentBtn, WndType.Suzerain);
        Show(recruitFriendBtn, WndType.SummonAltar);
        ways.Arrange();
    }

    private void ShowDeeds(List<PvpDeeds> own)
    {
        striker.Show(LanguageTool.GetText("camp_best_striker"), own.FirstOrDefault(), own.FirstOrDefault()?.Dealt ?? 0);
        var toughest = own.MaxBy(deeds => deeds.Taken);
        wall.Show(LanguageTool.GetText("camp_best_wall"), toughest, toughest?.Taken ?? 0);
    }

    private static void Show(PictureCard card, WndType function)
    {
        var navigation = GotoFucManager.Instance;
        card.Object.Active = navigation.IsAvailable((int)function);
        card.Lock = navigation.IsLevelFull(function)
            ? ""
            : LanguageTool.GetText(LanguageConstant.LEVEL_FORMAT, navigation.GetFunctionConfigOfId((int)function)?.OpenLevel);
    }

    /// <summary>A way that is still closed says why, and the result stays.</summary>
    private void OnGrow(int function)
    {
        if (GotoFucManager.Instance.IsLevelFull((WndType)function, tip: true))
            UIManager.Find<PvpBattleResultController>()?.LeaveFor((WndType)function);
    }
}
