namespace Sixways.Game.Player;

/// <summary>What the dialogs that name the lord share: a field with its rule, a die for those without an idea, and the sending.</summary>
public abstract class NameForm : UIComponent
{
    protected Field nameInput = null!;

    private Label ruleLab = null!;
    private Button sureBtn = null!;

    protected abstract bool IsRename { get; }

    /// <summary>False when the name cannot be paid for; the player has been told by then.</summary>
    protected virtual bool CheckPrice() => true;

    protected abstract void OnNamed(JsonValue reply);

    protected override void OnStarted()
    {
        var settings = GlobalConfig.Instance;
        nameInput.Limit = settings.playerNameMaxLength;
        ruleLab.Text = LanguageTool.GetText(
            IsRename ? "change_name_rule" : "login_name_rule", settings.playerNameMinLength, settings.playerNameMaxLength);
    }

    protected void OnClickRandomName() =>
        nameInput.Value = LanguageManager.GetInstance().GetRandomName(PlayerManager.Instance.GetMainHeroType());

    protected void OnClickSure()
    {
        if (string.IsNullOrWhiteSpace(nameInput.Value))
            WeakTipCtrl.CreateTip("change_name_input_default");
        else if (nameInput.Value.Trim() == PlayerInfo.Instance.Name)
            WeakTipCtrl.CreateTip("change_name_same");
        else if (CheckPrice())
            sureBtn.SendOnce(() => PlayerInfo.Instance.SendChangeNameMsg(nameInput.Value, OnNamed, IsRename));
    }
}
