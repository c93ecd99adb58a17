/*
 * Shows one arena opponent with a model chosen by the icon. Refresh has to run before either click
 * handler, since both read the data it keeps, and it may run again for another opponent.
 */
namespace Sixways.Game.Modes;

/// <summary>An opponent on a dais.</summary>
public sealed class ArenaModeItemCtr : Component
{
    private const float ModelScale = 104;

    private Label playerName = null!, battleCombatValue = null!;
    private Badge rankValue = null!;
    private SceneObject modelPos = null!;
    private SceneObject? model;
    private ArenaEnemyData? data_;
    private int modelId;

    public void Refresh(ArenaEnemyData data)
    {
        data_ = data;
        playerName.Text = Label.Plain(data.PlayerName);
        battleCombatValue.Text = $"{data.BattleSword:N0}";
        rankValue.Text = LanguageTool.GetText(LanguageConstant.RANK_FORMAT, $"{data.Rank:N0}");
        ShowModel(PlayerManager.Instance.GetModelIdFromIcon(data.Icon));
    }

    private void ShowModel(int wanted)
    {
        // The same model is kept across refreshes. The field starts at 0, so a first wanted id of
        // 0 creates nothing.
        if (wanted == modelId)
            return;
        // Without this the former model would stay beside the new one.
        model?.Destroy();
        (modelId, model) = (wanted, ViewManager.Instance.CreateUIModel(wanted, modelPos, ModelScale, pathName: "HeroView"));
    }

    private void OnChallenge() => ArenaController.Challenge(data_!.GpId, data_.Team);

    private void OnShowData() => PlayerInfoPanelController.CreateByGpId(data_!.GpId, isArena: true);
}
