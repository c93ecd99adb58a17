/*
 * Asks the player for a name and sends it to the server. Opening the panel fills in the rule on
 * length and shows either that the name is free or its price in diamonds. Pressing the sure button
 * checks the text, then the cost, and leaves the length to `SendChangeNameMsg`; the reply reaches
 * `OnNamed`, which ends the panel.
 */
namespace Sixways.Game.Player;

/// <summary>A new name, for a rename card or else for diamonds. A lord who has none yet gets his first one free.</summary>
public sealed class ChangeNamePanelCtrl : UIComponent
{
    private const string PREFAB_PATH = "ChangeNamePanel";

    private Field nameInput = null!;
    private Label ruleLab = null!;
    private Button sureBtn = null!;
    private SceneObject costPart = null!, freeGo = null!;
    private ResourceCtrl resGo = null!;

    private static bool IsFirst => PlayerInfo.Instance.Name == "";

    private static bool IsFree => IsFirst || KnapsackManager.Instance.IsItemEnough(KnapsackType.ChangNameCard, 1);

    private static int Price => GlobalConfig.Instance.changePlayerNameMoneyCost;

    public static void Create() => Create<ChangeNamePanelCtrl>(PREFAB_PATH);

    protected override void OnStarted()
    {
        var settings = GlobalConfig.Instance;
        nameInput.MostWidth = settings.playerNameMaxLength;
        nameInput.Input.Focused = true;
        ruleLab.Text = LanguageTool.GetText(
            IsFirst ? "login_name_rule" : "change_name_rule", settings.playerNameMinLength, settings.playerNameMaxLength);
        (freeGo.Active, costPart.Active) = (IsFree, !IsFree);
        resGo.SetTargetNum(KnapsackType.Diamond, Price);
    }

    private void OnClickRandomName() =>
        nameInput.Value = LanguageManager.GetInstance().GetRandomName(PlayerManager.Instance.GetMainHeroType());

    private void OnClickSure()
    {
        // Blank input is stopped first, so a lord whose name is still empty never hears that it is
        // the same. `IsFree` stands before the diamonds, so lacking them brings no tip when a card
        // or the first name covers the cost.
        if (string.IsNullOrWhiteSpace(nameInput.Value))
            WeakTipCtrl.CreateTip("change_name_input_default");
        else if (nameInput.Value.Trim() == PlayerInfo.Instance.Name)
            WeakTipCtrl.CreateTip("change_name_same");
        else if (IsFree || KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Diamond, Price))
            sureBtn.SendOnce(() => PlayerInfo.Instance.SendChangeNameMsg(nameInput.Value, OnNamed));
    }

    private void OnNamed(JsonValue reply) => EndThen(() => WeakTipCtrl.CreateTip("change_name_succed"));
}
