/*
 * Fills one opponent's entry from the data passed to Refresh and keeps that data, so that
 * OnChallenge and OnShowData act on the player now displayed. Both need Refresh to have run first,
 * because data_ is null until then.
 */
namespace Sixways.Game.Arena;

/// <summary>An opponent on a dais.</summary>
public sealed class ArenaModeItemCtr : Component
{
    private Label playerName = null!, level = null!, battleCombatValue = null!;
    private Badge rankValue = null!;
    private PlayerFigure figure = null!;
    private ArenaEnemyData? data_;

    public void Refresh(ArenaEnemyData data)
    {
        data_ = data;
        (playerName.Text, level.Text) = (Label.Plain(data.PlayerName), ArenaRankData.LevelText(data.Level));
        battleCombatValue.Text = $"{data.BattleSword:N0}";
        rankValue.Text = LanguageTool.GetText(LanguageConstant.RANK_FORMAT, $"{data.Rank:N0}");
        figure.Show(data.Icon);
    }

    private void OnChallenge() => ArenaController.Challenge(data_!.GpId);

    private void OnShowData() => PlayerInfoPanelController.CreateByGpId(data_!.GpId, data_.BattleSword, data_.Team);
}
