namespace Sixways.Game.App;

/// <summary>The first naming, which is free. It comes with a name that will do, so that one press is enough.</summary>
public sealed class LordNameCtrl : UIComponent
{
    private const string GUI_PATH = "LordNamePanel";

    private Field nameInput = null!;
    private Label ruleLab = null!;
    private Button sureBtn = null!;
    private Action named = null!, declined = null!;

    /// <summary>Closing it without a name closes the screens under it too.</summary>
    public static LordNameCtrl Create(Action named, Action declined)
    {
        var dialog = Create<LordNameCtrl>(GUI_PATH);
        (dialog.named, dialog.declined) = (named, declined);
        return dialog;
    }

    public override void BackEnd()
    {
        UIManager.GetInstance().CloseAllUI(isExceptBasePanel: false, isIncludeActive: true);
        declined();
    }

    protected override void OnStarted()
    {
        var settings = GlobalConfig.Instance;
        nameInput.Limit = settings.playerNameMaxLength;
        ruleLab.Text = LanguageTool.GetText("login_name_rule", settings.playerNameMinLength, settings.playerNameMaxLength);
        OnClickRandomName();
    }

    private void OnClickRandomName() =>
        nameInput.Value = LanguageManager.GetInstance().GetRandomName(PlayerManager.Instance.GetMainHeroType());

    private void OnClickSure()
    {
        if (string.IsNullOrWhiteSpace(nameInput.Value))
            WeakTipCtrl.CreateTip("change_name_input_default");
        else
            sureBtn.SendOnce(() => PlayerInfo.Instance.SendChangeNameMsg(nameInput.Value, OnNamed, isChangeName: false));
    }

    private void OnNamed(JsonValue reply) => EndThen(named);
}
