/*
 * Checks what the session keeps across a restart and a logout, how it merges server lists, when a
 * notice counts as new, and which channel name wins. A restart is imitated by disposing of the
 * session singleton and initialising a new one, so what survives must have been stored outside it.
 * Notices come from a scripted peer whose reply each step sets beforehand.
 */
namespace Sixways.Game.Tests.Net;

public class SessionTests : NetTest
{
    private static SessionManager Session => SessionManager.GetInstance();

    [Fact]
    public void LoggingOutForgetsAllButTheServer()
    {
        var routes = new List<LoginRoute>();
        GamePlatform.GetInstance().LoginStarted += routes.Add;
        Session.Init();
        Session.SetLoginId("uid");
        Session.SetThirdId("guest");
        Session.SetUserAccount(JsonValue.Parse("""{"loginAccounts":[{"accountType":105,"account":"guest"}]}"""));
        Session.SetMusicOn(false);
        Session.SetConfigVersion(22);
        Session.SetD2Dot("p1", 1);
        Session.SetCurrentServer(new AreaServerInfo(new() { ["areaId"] = 12 }));
        Restart();
        // This first restart proves that the login was stored, without which the checks after
        // logging out would show nothing.
        Assert.True(GamePlatform.GetInstance().IsLogined() && Session.HasLoginAccount("guest", SdkType.QuickGame));

        Session.SetCurrentServer(new AreaServerInfo(new() { ["areaId"] = 12 }));
        GamePlatform.GetInstance().Logout();
        Restart();
        Assert.Equal([LoginRoute.OwnAccount], routes);
        Assert.Equal((false, false, 0), (Session.HasLoginId(), Session.HasThirdId(), Session.GetLoginAccountNumber()));
        // Logging out puts settings back to their defaults: music was switched off and the version
        // set to 22 above.
        Assert.Equal((true, true, 0), (Session.IsMusicOn(), Session.IsSoundOn(), Session.GetConfigVersion()));
        Assert.Equal((0, 12), (Session.GetD2Dot("p1"), Session.GetLastAreaId()));
    }

    [Fact]
    public void TheDefaultServerIsTheFirstListedThatIsNotForReview()
    {
        Session.InitServersInfo(JsonValue.Parse("""
            {"totalPageCount":5,"lastLoginAreaList":[{"areaId":9,"isAudit":1},{"areaId":3}],
             "areaList":[{"areaId":1,"host":"h","status":5},{"areaId":3,"areaName":"Later","status":2}]}
            """));
        // Servers of the last login come first and a repeated one keeps its place: 9 and 3, then
        // 1. Server 9 is passed over as under review, so 3 is the default, with its name and
        // status filled in from the second list.
        Assert.Equal([9, 3, 1], Session.GetServers().Keys);
        Assert.Equal([5], Session.GetPageServers().Keys);
        Assert.Equal(("Later", true), (Session.GetFirstServer()!.Name, Session.GetFirstServer()!.IsMaintain));
        Assert.Equal("status_maintain", Session.GetServer(1)!.GetStatusIcon());
    }

    [Fact]
    public void ANoticeIsNewOnceForEachRevisionAndStaysWithItsServer()
    {
        var notices = "";
        PlatformMetaData.Instance.slbPort = Kept(new Peer(call =>
        {
            call.Read();
            call.Say($$"""{"sc":0,"notices":[{{notices}}]}""");
        })).Port;
        Session.Init();
        Assert.Equal("Hi\nthere: new", Shown(1, """{"type":1,"content":"Hi\nthere","flag":4},{"type":1,"flag":5}"""));
        Restart();
        // The flag marks the revision, not the text: flag 4 was shown before the restart, so the
        // changed wording still counts as seen, while flag 5 below is new.
        Assert.Equal("Hi: seen", Shown(1, """{"type":1,"content":"Hi","flag":4}"""));
        Assert.Equal("Hi: new", Shown(1, """{"type":1,"content":"Hi","flag":5}"""));
        Assert.Equal("Hi: new", Shown(1, ""));
        Assert.Null(Shown(2, ""));

        string? Shown(int areaId, string given)
        {
            string? shown = null;
            // The peer builds its reply from this variable, so it must be set before the request
            // goes out.
            notices = given;
            Session.LoadNotice(areaId, () => shown = Describe(Session.GetNotice()[1]));
            // Waiting for the mask to go, not for the callback, lets the case without a notice end
            // with null.
            Until(() => !IsMasked);
            return shown;
        }
    }

    [Theory]
    [InlineData("server", "sdk", true, "server")]
    [InlineData("", "sdk", true, "sdk")]
    [InlineData("", "sdk", false, "kolvar")]
    [InlineData("", "", true, "kolvar")]
    public void TheChannelIsTheServersThenThePlatformsThenTheBuilds(string server, string sdk, bool isSpecial, string channel)
    {
        PlatformMetaData.Instance.buildConfig.isSpecialChannel = isSpecial;
        GamePlatform.GetInstance().ServerChannel = server;
        // The platform's channel counts only in a build marked special; otherwise the build's own
        // name is used, as the third row shows.
        GamePlatform.GetInstance().SetChannel(sdk);
        Assert.Equal(channel, GamePlatform.GetInstance().GetChannelName());
    }

    private static string Describe(SessionManager.NoticeNode notice) => $"{notice.Content}: {(notice.IsNew ? "new" : "seen")}";

    private static void Restart()
    {
        Singleton<SessionManager>.Dispose();
        Session.Init();
    }
}
