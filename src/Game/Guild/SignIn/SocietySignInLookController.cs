/*
 * Create opens the window and at once asks the server for the sign-in statistics. The list is
 * filled only when the reply reaches SuccessFun, which parses the members, sorts them and gives
 * each to a row.
 */
namespace Sixways.Game.Guild;

/// <summary>How often each member has signed in, today's first.</summary>
public sealed class SocietySignInLookController : UIComponent
{
    private const string GUI_PATH = "SocietySignInLook";

    private UIEndlessList list = null!;

    public static SocietySignInLookController Create()
    {
        var window = Create<SocietySignInLookController>(GUI_PATH);
        new SocketIOCommand(window, NetProtocol.ON_SOCIETY_SIGN_IN_STATISTICS, window.SuccessFun).Send();
        return window;
    }

    private void SuccessFun(JsonValue reply)
    {
        var members = reply[NetStatus.NOTIFY_LIST].FirstOrDefault()?[NetStatus.DATA].Select(SocietySignInLookInfo.Of) ?? [];
        // Tuples compare from left to right, so 9 sign-ins in all beat 5 only where today's status
        // is equal.
        var sorted = members.OrderByDescending(member => (member.signInStatus, member.totalCount, member.Jewel, member.Gold, member.Free));
        list.Show([.. sorted], (SocietySignInLookItem row, SocietySignInLookInfo member) => row.SetInfo(member));
    }
}
