namespace Sixways.Game.App;

/// <summary>What the panels of own accounts share: an address and a password that are checked, sent, and perhaps refused.</summary>
public abstract class AccountForm : UIComponent
{
    private Field accountInput = null!, passwordInput = null!;
    private Button sendBtn = null!;

    protected string Account { get => accountInput.Value.Trim(); set => accountInput.Value = value; }

    protected string Password => passwordInput.Value;

    /// <summary>The key of what is wrong with the input; null when it can be sent.</summary>
    protected virtual string? Complaint =>
        Account == "" ? "dialog_input_email_need_notify"
        : Password == "" ? "dialog_input_password_need_notify"
        : !WQUtility.IsOnlyChar(Password) ? "dialog_sign_up_fail_19_notify"
        : null;

    /// <summary>Where the player has to type next.</summary>
    protected virtual Field Wanting => Account == "" ? accountInput : passwordInput;

    protected abstract int Code { get; }

    protected virtual void AddFields(SocketPinponCommand command) { }

    protected abstract void OnAccepted(string account, JsonValue reply);

    protected override void OnStarted() => Wanting.Input.Focused = true;

    protected void OnSend()
    {
        if (Complaint is { } complaint)
        {
            WeakTipCtrl.CreateTip(complaint);
            Wanting.Input.Focused = true;
            return;
        }
        var account = Account;
        var command = new SocketPinponCommand(this, Code, reply => OnAccepted(account, reply), OnRefused)
        {
            IsAddGID = false,
            ["account"] = JsonValue.Text(account),
            ["password"] = JsonValue.Text(Password),
            ["accountType"] = SdkType.Kolvar,
        };
        AddFields(command);
        sendBtn.SendOnce(command.SendToLoginServer);
    }

    private static void OnRefused(JsonValue reply)
    {
        var status = reply.GetInt(NetStatus.SC);
        if (status is >= Refused.NoSuchAccount and <= Refused.HasAccount)
            WeakTipCtrl.Refuse(status);
    }
}
