/*
 * Fills one row of the server list from an AreaServerInfo, marks it when it is the session's
 * current server, and hands that server to the given callback on a click.
 */
namespace Sixways.Game.App;

/// <summary>One server of the list, with the sign of its state.</summary>
public sealed class SelectServerListItemCtrl : Widget
{
    private Card card = null!;
    private Sprite statusSp = null!;
    private Label nameLab = null!, statusLab = null!;

    public void Init(AreaServerInfo server, Action<AreaServerInfo> callback)
    {
        nameLab.Text = Label.Plain(server.Name);
        statusLab.Text = server.GetStatusText();
        statusSp.SpriteName = server.GetStatusIcon();
        card.Chosen = server.Id == SessionManager.GetInstance().GetCurrentServerId();
        card.SetClick(() => callback(server));
    }
}
