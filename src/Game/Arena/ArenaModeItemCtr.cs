namespace Sixways.Game.Arena;

/// <summary>An opponent on a dais.</summary>
public sealed class ArenaModeItemCtr : Component
{
    private Label playerName = null!, level = null!, battleCombatValue = null!;
    private Badge rankValue = null!, call = null!;
    private Button challengeBtn = null!;
    private PlayerFigure figure = null!;
    private ArenaEnemyData? data_;

    /// <param name="ownPower">The player's, to compare.</param>
    /// <param name="isAdvised">The player does best to challenge this one.</param>
    public void Refresh(ArenaEnemyData data, long ownPower, bool isAdvised)
    {
        challengeBtn.Kind = isAdvised ? ButtonKind.Main : ButtonKind.Plain;
        data_ = data;
        (playerName.Text, level.Text) = (Label.Plain(data.PlayerName), ArenaRankData.LevelText(data.Level));
        battleCombatValue.Text = $"{data.BattleSword:N0}";
        var odds = data.OddsFor(ownPower);
        battleCombatValue.Colour = odds.Colour;
        call.Hue = odds == Odds.Poor ? Hue.Ruby : Hue.Azure;
        call.Text = odds == Odds.Poor ? LanguageTool.GetText("arena_dare") : "";
        rankValue.Text = LanguageTool.GetText(LanguageConstant.RANK_FORMAT, $"{data.Rank:N0}");
        figure.Show(data.Icon);
    }

    private void OnChallenge() => ArenaController.Challenge(data_!.GpId);

    private void OnShowData() => PlayerInfoPanelController.CreateByGpId(data_!.GpId, data_.BattleSword, data_.Team);
}
