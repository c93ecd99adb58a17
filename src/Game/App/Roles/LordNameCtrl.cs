namespace Sixways.Game.App;

/// <summary>The first naming, which is free. It comes with a name that will do, so that one press is enough.</summary>
public sealed class LordNameCtrl : NameForm
{
    private const string GUI_PATH = "LordNamePanel";

    private Action named = null!, declined = null!;

    protected override bool IsRename => false;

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
        base.OnStarted();
        OnClickRandomName();
    }

    protected override void OnNamed(JsonValue reply) => EndThen(named);
}
