/*
 * Tests how a client gets in: as a guest, through an account with a password, by creating a role,
 * and from a second device. Each test talks to a real TestServer through bots, and restarts it
 * where something has to outlast the process. xUnit builds a new instance of the class for each
 * test, so tests share no server or players. Two statuses recur: MustLogInAgain for an identity
 * that the server does not accept, and LoggedInElsewhere for a real player addressed from the
 * wrong device.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Server;

public sealed class LoginTests : IDisposable
{
    /// <summary>
    /// The quote inside has to be escaped in JSON, so the password also tests that it travels
    /// unharmed.
    /// </summary>
    private const string Password = "hunter2\"x";

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void AGuestFindsTheServerCreatesARoleAndIsKnownNextTime()
    {
        var bot = server.Connect();
        var list = bot.Ask(NetProtocol.ON_GET_SERVERS);
        Assert.Equal(("127.0.0.1", server.Port), (list["areaList"][0].GetString("host"), list["areaList"][0].GetInt("port")));
        // The request carried no loginId and nobody has logged in yet, so there is no last area to
        // name. The same list has one entry at the end of the test.
        Assert.Empty(list["lastLoginAreaList"]);

        var first = bot.EnterAsGuest().Data;
        Assert.Equal(Roster.FirstHero, Assert.Single(first["heroInfo"]).GetInt("heroId"));
        Assert.True(first["heroInfo"][0].GetInt("battleSword") > 0);
        Assert.True(first["mainHeroInfo"]["battleProp"].Find("attr", 18).GetFloat("value") > 0, "A lord without health is dead.");
        // The clock starts at noon, so the next reset is the midnight twelve hours later.
        Assert.Equal(TestServer.Noon + 12 * 3600, first.GetLong("nextResetTime"));
        Assert.NotEmpty(first["talentInfo"]);
        Assert.NotEmpty(first["heroInfo"][0]["skillMap"].Members);
        Assert.False(first.HasKey("device"));

        // After the restart the same default device must lead to the same role, with data equal to
        // the first, which proves that the role was stored and not made anew.
        server.Restart();
        var again = server.NewPlayer();
        Assert.Equal(first, again.Data);
        // The comparison includes the order: 50005 has to come before 50001.
        Assert.Equal([50005, 50001], again.Do(NetProtocol.GET_USER_INFO)["notifyList"].Select(item => item.GetInt("resCmd")));
        Assert.Single(again.Ask(NetProtocol.ON_GET_SERVERS, new() { ["loginId"] = again.LoginId })["lastLoginAreaList"]);
        Assert.Empty(again.Ask(NetProtocol.ON_GET_NOTICE)["notices"]);
    }

    /// <summary>An older game may have reckoned otherwise: what the login reads off a power is as if it had always been today's.</summary>
    [Fact]
    public void TheLoginReckonsWithThePowerOfToday()
    {
        var bot = server.NewPlayer();
        bot.Console("level 50");
        bot.Console("grow 50");
        bot.Reload();
        // Only the second reload is kept, so the expected data, like the data compared with it,
        // comes from a login that follows another one.
        var today = bot.Reload();
        server.Running.Change(
            player =>
            {
                // Spoils the stored powers and turns their order round: 3000 and 9000 would become
                // 30000 and 10000. A login that trusted them would pick the wrong heroes or sums.
                // A power of 0 would throw here.
                foreach (var record in player[Roster.Heroes].Append(player[LocalServer.Lord.Record]))
                    record["battleSword"] = 90_000_000 / record.GetInt("battleSword");
            },
            bot.PlayerId);
        // Compares the two as text, so that a failure shows the place where they first differ.
        Assert.Equal($"{today}", $"{bot.Reload()}");
    }

    [Fact]
    public void ARoleIsCreatedOnceAndOnlyWithALordOfTheTable()
    {
        var bot = server.Connect();
        var loginId = bot.Ask(NetProtocol.ON_THIRD_LOGIN, new() { ["account"] = "a", ["accountType"] = 105 })["uid"];
        JsonValue Create(int lord) =>
            bot.Send(NetProtocol.CREATE_USER_INFO, new() { ["loginId"] = loginId, ["areaId"] = 1, ["heroId"] = lord });

        // A lord outside the table is refused, and the login on the next line shows that the
        // refusal left no role behind.
        Assert.Equal(Refused.BadArguments, Create(7).GetInt("sc"));
        Assert.Equal(0, bot.Ask(NetProtocol.ON_LOGIN, new() { ["loginId"] = loginId, ["areaId"] = 1 }).GetInt("exist"));
        // Arguments are evaluated from left to right, so lord 2000 creates the role. The second
        // call asks for lord 1000 and must get the data of the existing role.
        Assert.Equal(Create(2000).Notified(50001), Create(1000).Notified(50001));
    }

    [Fact]
    public void AnOwnAccountOpensWithItsPasswordAlone()
    {
        var bot = server.Connect();
        var opId = Guid.NewGuid().ToString("N");
        // The operation id marks this sign-up. Sent again with the same id after the restart, it
        // must yield the same uid, whereas a sign-up without that id is refused below as
        // AccountTaken.
        var uid = bot.Ask(NetProtocol.ON_KOLVAR_EMAIL_SIGN_UP, Account("Nell@Inn.example", Password), opId).GetString("uid");
        server.Restart();

        Assert.Equal(uid, bot.Ask(NetProtocol.ON_KOLVAR_EMAIL_SIGN_UP, Account("Nell@Inn.example", Password), opId).GetString("uid"));
        // The address was signed up with capitals and is found in small letters.
        Assert.Equal(uid, bot.Ask(NetProtocol.ON_KOLVAR_EMAIL_LOGIN, Account("nell@inn.example", Password)).GetString("uid"));
        (int Command, JsonValue Fields, int Status)[] refusals =
        [
            (461, Account("bram@inn.example", Password), Refused.NoSuchAccount),
            (461, Account("nell@inn.example", "hunter3"), Refused.WrongPassword),
            (460, Account("nell@inn.example", "another"), Refused.AccountTaken),
            (460, Account("no address", Password), Refused.BadEmail),
            (460, Account("bram@inn.example", "short"), Refused.BadPassword),
            (460, Account("bram@inn.example", Password).Add("password2", "different"), Refused.PasswordsDiffer),
            (462, Account("bram@inn.example", Password).Add("uid", uid), Refused.HasAccount),
            (462, Account("bram@inn.example", Password).Add("uid", "made-up"), Refused.NoSuchAccount),
            (450, Account("nell@inn.example", ""), StatusCode.MustLogInAgain),
            (451, Account("nell@inn.example", "").Add("uid", uid), Refused.BadArguments),
        ];
        // The tuple holds the command too, so that a failure tells which row it was. The last part
        // demands that a refusal carries no uid.
        foreach (var (command, fields, status) in refusals)
        {
            var reply = bot.Ask(command, fields);
            Assert.Equal((command, status, false), (command, reply.GetInt("sc"), reply.HasKey("uid")));
        }

        // The server is stopped before its folder is read, so that it is not writing to the files
        // meanwhile.
        server.Running.Dispose();
        // Looks only for the part before the quote, which reads the same whether or not the rest
        // was escaped. The log is searched along with the files.
        Assert.DoesNotContain("hunter2", string.Concat(Directory.GetFiles(server.Folder).Select(File.ReadAllText).Concat(server.Log)));
    }

    [Fact]
    public void AGuestWhoBindsAnAccountGoesOnElsewhereAndTheOldDeviceIsOut()
    {
        var old = server.NewPlayer();
        // Ties the guest's own login id to the new account; the login from the other device then
        // returns an id that leads to the same role.
        Assert.Equal(0, old.Ask(462, Account("bram@inn.example", Password).Add("uid", old.LoginId)).GetInt("sc"));
        var other = server.Connect("other device");
        other.LoginId = other.Ask(461, Account("bram@inn.example", Password)).GetString("uid");

        other.Ask(NetProtocol.ON_LOGIN, new() { ["loginId"] = other.LoginId, ["areaId"] = 1 });
        // Changes the player after the other device has logged in. A push sent to the old
        // connection would show up in old.Pushes, which must stay empty.
        server.Running.Console("give 10000 1");
        Assert.Equal(StatusCode.LoggedInElsewhere, old.Send(NetProtocol.HEART).GetInt("sc"));
        Assert.Empty(old.Pushes);
        Assert.Equal(old.PlayerId, other.Enter().PlayerId);
    }

    [Fact]
    public void APlayerIdAloneOpensNothing()
    {
        var owner = server.NewPlayer();
        var thief = server.Connect("thief");
        // None of these ids belongs to a player here. Some look like names of the server's own
        // records or like a path, and they must get the same answer as the empty id.
        foreach (var id in (string[])["", "p0", "accounts", "server", "cast0001", "p/../accounts"])
        {
            thief.PlayerId = id;
            Assert.Equal(StatusCode.MustLogInAgain, thief.Send(NetProtocol.GET_USER_INFO).GetInt("sc"));
        }
        // With an id that does exist the status differs, but the data stays closed to this device.
        thief.PlayerId = owner.PlayerId;
        Assert.Equal(StatusCode.LoggedInElsewhere, thief.Send(NetProtocol.GET_USER_INFO).GetInt("sc"));
        // A player id must not work in place of a login id either.
        Assert.Equal(StatusCode.MustLogInAgain, thief.Ask(20001, new() { ["loginId"] = owner.PlayerId, ["areaId"] = 1 }).GetInt("sc"));
    }

    [Fact]
    public void TheConsoleIsClosedUnlessTheServerOpensIt()
    {
        // This test needs a server of its own, since the one in the field has its console open.
        using var closed = new TestServer(options => options with { AllowConsole = false });
        Assert.Equal(Refused.NotOpen, closed.NewPlayer().Send(20000, new() { ["module"] = "give 10000 5" }).GetInt("sc"));
    }

    [Fact]
    public void AnAdvancedStartHasSomethingForEveryScreen()
    {
        using var advanced = new TestServer(options => options with { StartAdvanced = true });
        var data = advanced.NewPlayer().Data;

        Assert.Equal(45, advanced.Running.Read(player => player.Level));
        Assert.InRange(data["heroInfo"].GetLength(), 20, 35);
        // The key is passed as the message, so a failure names the list that is too short.
        Assert.All((string[])["equipInfo", "bagInfo", "chapterInfo"], key => Assert.True(data[key].GetLength() > 20, key));
    }

    [Fact]
    public void ARoleThatIsBornGrownIsToldNothingBeforeItsOwnData()
    {
        using var advanced = new TestServer(options => options with { StartAdvanced = true });
        // Connects without entering, so that the test itself sends CREATE_USER_INFO and sees the
        // notices in that very reply.
        var bot = advanced.Connect();
        var loginId = bot.Ask(NetProtocol.ON_THIRD_LOGIN, new() { ["account"] = "a", ["accountType"] = 105 })["uid"];

        var reply = bot.Send(NetProtocol.CREATE_USER_INFO, new() { ["loginId"] = loginId, ["areaId"] = 1, ["heroId"] = 1000 });

        // The whole list is compared: a notice about the goods or levels of the advanced start,
        // before or after these two, would fail.
        Assert.Equal([50005, 50001], reply["notifyList"].Select(item => item.GetInt("resCmd")));
    }

    /// <summary>
    /// Writes the password into both fields, so a plain call passes the check that they agree. The
    /// test of differing passwords sets password2 afterwards.
    /// </summary>
    private static JsonValue Account(string name, string password) => new()
    {
        ["account"] = name,
        ["password"] = JsonValue.Text(password),
        ["password2"] = JsonValue.Text(password),
        ["accountType"] = 1000,
    };
}
