/*
 * Lets the guild's name be changed against a price. OnCreated fills in the present name, the rule
 * and the cost; OnSure tests what was typed and sends it; OnNamed closes the dialog when the
 * server has answered. The length test and its wording are SocietyCreateWnd's, so a founder and a
 * renamer are held to the same limits.
 */
namespace Sixways.Game.Guild;

/// <summary>A new name for the guild, which costs as much as a new guild.</summary>
public sealed class ChangeSocietyNameCtrl : UIComponent
{
    private Field nameInput = null!;
    private Label ruleLab = null!;
    private Button sureBtn = null!;
    private ResourceCtrl price = null!;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    public static void Create() => Create<ChangeSocietyNameCtrl>("ChangeSocietyNamePanel");

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(SceneEvent.ON_SOCIETY_DEL, _ => End());
        nameInput.MostWidth = Settings.societyNameLengthLimit;
        nameInput.Value = SocietyManager.Instance.Info?.Name ?? "";
        ruleLab.Text = SocietyCreateWnd.NameRule();
        if (Settings.societyCreateCost.FirstOrDefault() is { } cost)
            price.SetTargetNum(cost.Type, cost.Num);
    }

    private void OnSure()
    {
        var name = TypedText.AsName(nameInput.Value);
        // HasFittingName shows its own tip on failure, so nothing more is said here. As it stands
        // first, a name of the wrong length never gets as far as the cost.
        if (!SocietyCreateWnd.HasFittingName(name) || !KnapsackManager.Instance.IsItemEnoughWithTip(Settings.societyCreateCost))
            return;
        if (name == SocietyManager.Instance.Info?.Name)
            WeakTipCtrl.CreateTip(LanguageConstant.SOCIETY_SAME_NAME);
        else
            sureBtn.SendOnce(() =>
                new SocketIOCommand(this, NetProtocol.CHANGE_SOCIETY_NAME, OnNamed) { ["name"] = JsonValue.Text(name) }.Send());
    }

    private void OnNamed(JsonValue reply) => EndThen(() => WeakTipCtrl.CreateTip(LanguageConstant.CHANGE_NAME_SUCCESS));
}
