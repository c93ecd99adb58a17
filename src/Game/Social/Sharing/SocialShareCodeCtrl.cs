/*
 * Fills the player's card once, when it starts: head, shown name and, in the label called
 * playerArena, the name of the current server.
 */
namespace Sixways.Game.Social;

/// <summary>Whose picture it is.</summary>
public sealed class SocialShareCodeCtrl : Widget
{
    private PlayerHeadCtrl playerHead = null!;
    private Label playerName = null!, playerArena = null!;

    protected override void OnStarted()
    {
        var me = PlayerInfo.Instance;
        playerHead.Init(me.Icon, me.HeadFrame, level: 0);
        (playerName.Text, playerArena.Text) = (me.ShownName, Label.Plain(SessionManager.GetInstance().GetCurrentServerName()));
    }
}
