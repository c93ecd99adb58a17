namespace Sixways.Game.Net;

/// <summary>A status code that opens the notice dialog, and what its two buttons do.</summary>
public sealed record NetStatusItemHandler(int Status, Action? Confirm = null, Action? Close = null);

/// <summary>A table of the status codes that open a dialog. Each kind of connection has its own; they begin alike.</summary>
public sealed class NetStatusHandler
{
    private readonly Dictionary<int, NetStatusItemHandler> handlers = [];

    // Several commands in flight often meet the same refusal; the player is told once.
    private readonly Dictionary<int, ConfirmDlg> dialogs = [];

    public NetStatusHandler()
    {
        AddItemHandler(new(StatusCode.UnknownError));
        AddItemHandler(new(Refused.BadArguments));
        AddItemHandler(new(StatusCode.BadSignature));
        AddItemHandler(new(StatusCode.LoggedInElsewhere, OnLoginOther, OnLoginOther));
        AddItemHandler(new(StatusCode.MustLogInAgain, Logout, Logout));
    }

    public static void Logout() => SVSceneManager.GetInstance().Logout();

    public void AddItemHandler(NetStatusItemHandler item) => handlers[item.Status] = item;

    /// <summary>Opens the code's dialog; false when the table has none for it.</summary>
    public bool Response(int status)
    {
        if (!handlers.TryGetValue(status, out var item))
            return false;
        if (dialogs.GetValueOrDefault(status).Alive())
            return true;
        dialogs[status] = BasicWidgetFactory.Instance.CreateConfirmDlg(item.Confirm, item.Close, ErrorStatus.GetText(status));
        if (item.Close != null && PlayerInfo.Instance.GpId != "")
            RoutineHost.DispatchService(Insist(status, dialogs[status]));
        return true;
    }

    // A dialog that ends the session comes again when it is swept away or buried: the player would stay in a dead game.
    private IEnumerator<Wait> Insist(int status, ConfirmDlg dialog)
    {
        yield return Wait.Until(() => (!dialog.Alive() || dialog.IsBuried) && !SVSceneManager.GetInstance().IsLoadingScene());
        if (dialog.IsBuried)
            dialog.CloseImmediately();
        if (!dialog.IsClosed && PlayerInfo.Instance.GpId != "")
            Response(status);
    }

    private static void OnLoginOther()
    {
        Logout();
        if (GamePlatform.GetInstance().IsFarsel())
            MobileSDK.Logout();
    }
}
