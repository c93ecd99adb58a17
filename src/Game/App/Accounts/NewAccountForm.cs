namespace Sixways.Game.App;

/// <summary>A form that makes an own account, and so asks for the password twice.</summary>
public abstract class NewAccountForm : AccountForm
{
    private Field repeatInput = null!;

    protected string Repeated => repeatInput.Value;

    protected override string? Complaint =>
        Account == "" || Password == "" ? base.Complaint
        : Repeated == "" ? "dialog_input_password_need_notify"
        : Repeated != Password ? "dialog_input_repassword_fail_notify"
        : base.Complaint;

    protected override Field Wanting => Account != "" && Password != "" && Repeated != Password ? repeatInput : base.Wanting;
}
