/*
 * Keeps logins in one document, each with a player id and a list of names, and answers requests to
 * sign up, log in and bind further names. Requests with a password have two steps: a method marked
 * Prepares reads what it needs and returns a function that does the slow hashing, and the Request
 * method then finds the result in turn.Prepared. Methods that let somebody in end in Grant, which
 * writes the login id and its names into the reply.
 */
using System.Net.Mail;
using System.Security.Cryptography;

namespace Sixways.LocalServer;

/// <summary>
/// The login server's accounts. A name of some account type leads to a login id, which only its owner is told, and the login id to
/// the player id, which others may see.
/// </summary>
internal static class Accounts
{
    public const string DocumentName = "accounts";
    public const string PlayerIdPrefix = "p";
    public const int Guest = 105, OwnAccount = 1000;

    private const int LongestName = 254;
    private const int ShortestPassword = 6;
    private const int LongestPassword = 16;
    /// <summary>
    /// Stored with each new password and read back at login, so another number here leaves older
    /// passwords valid.
    /// </summary>
    private const int HashRounds = 210_000;

    /// <summary>The player id of a login id; null when no account has that login id.</summary>
    public static string? PlayerIdOf(Turn turn, string loginId) => All(turn)[loginId] is var account && account.IsObject()
        ? account.GetString("gpId")
        : null;

    /// <summary>The types of the accounts that lead to a player.</summary>
    public static List<int> TypesOf(Player player) =>
    [
        .. All(player.Turn).Members.Select(login => login.Value).Where(account => account.GetString("gpId") == player.Id)
            .SelectMany(account => account["names"]).Select(entry => entry.GetInt("accountType")),
    ];

    /// <summary>
    /// A platform name that is not known yet gets a new login and player at once, so this request
    /// also serves as sign-up.
    /// </summary>
    [Request(NetProtocol.ON_THIRD_LOGIN)]
    private static void Exchange(Turn turn, Arguments args)
    {
        var (name, type) = (Name(args), args.Int("accountType"));
        if (type == OwnAccount)
        {
            // An own account comes here with the login id that its password has earned. Its name alone opens nothing.
            Refusal.If(PlayerIdOf(turn, name) == null, StatusCode.MustLogInAgain);
            Grant(turn, name);
        }
        else
            Grant(turn, Find(turn, type, name)?.LoginId ?? Link(turn, Create(turn), Entry(type, name)));
    }

    /// <summary>
    /// Binding a name again to the login that already has it changes nothing and is no error; a
    /// name that leads to another login is refused.
    /// </summary>
    [Request(NetProtocol.ON_THIRD_ACCOUNT_BINDING)]
    private static void BindPlatformAccount(Turn turn, Arguments args)
    {
        var (loginId, name, type) = (KnownLoginId(turn, args), Name(args), args.Int("accountType"));
        // Own accounts need a password entry with salt and hash, which only NewOwnAccount makes.
        Refusal.If(type == OwnAccount, Refused.BadArguments);
        if (Find(turn, type, name) is { } bound)
            Refusal.If(bound.LoginId != loginId, Refused.AccountTaken);
        else
            Link(turn, loginId, Entry(type, name));
    }

    [Request(NetProtocol.ON_KOLVAR_EMAIL_SIGN_UP)]
    private static void SignUp(Turn turn, Arguments args)
    {
        Refusal.If(args.Text("password") != args.Text("password2"), Refused.PasswordsDiffer);
        Grant(turn, Link(turn, Create(turn), NewOwnAccount(turn, args)));
    }

    /// <summary>
    /// Salt and rounds come from the stored entry, as only the same ones give the same hash. They
    /// are read before the function is returned, so it needs nothing from the turn.
    /// </summary>
    [Prepares(NetProtocol.ON_KOLVAR_EMAIL_LOGIN)]
    private static Func<object> HashAgain(Turn turn, Arguments args)
    {
        var (_, entry) = Find(turn, OwnAccount, Email(args)) ?? throw new Refusal(Refused.NoSuchAccount);
        var (password, salt, rounds) = (args.Text("password"), entry.GetString("salt"), entry.GetInt("rounds"));
        return () => Hash(password, salt, rounds);
    }

    [Request(NetProtocol.ON_KOLVAR_EMAIL_LOGIN)]
    private static void LogIn(Turn turn, Arguments args)
    {
        var (loginId, entry) = Find(turn, OwnAccount, Email(args)) ?? throw new Refusal(Refused.NoSuchAccount);
        // A missing result, or one that is not a byte array, counts as a wrong password too.
        Refusal.Unless(turn.Prepared is byte[] hash && Matches(hash, entry), Refused.WrongPassword);
        Grant(turn, loginId);
    }

    [Request(NetProtocol.ON_KOLVAR_EMAIL_BINDING)]
    private static void BindOwnAccount(Turn turn, Arguments args)
    {
        var loginId = KnownLoginId(turn, args);
        // A login holds at most one own account, though it may have several platform names.
        Refusal.If(All(turn)[loginId]["names"].Find("accountType", OwnAccount) != null, Refused.HasAccount);
        Grant(turn, Link(turn, loginId, NewOwnAccount(turn, args)));
    }

    /// <summary>
    /// Creates the table of logins on first use, so callers can index it straight away.
    /// </summary>
    private static JsonValue All(Turn turn)
    {
        var document = turn.Open(DocumentName);
        return document.Get("logins") ?? document.Set("logins", JsonValue.Object());
    }

    /// <summary>
    /// Type and name must both match, so the same text under types 105 and 1000 means two accounts.
    /// Case counts here; Email lowers it beforehand.
    /// </summary>
    private static (string LoginId, JsonValue Entry)? Find(Turn turn, int type, string name)
    {
        foreach (var (loginId, account) in All(turn).Members)
        {
            var found = account["names"].FirstOrDefault(entry => entry.GetInt("accountType") == type && entry["account"].GetText() == name);
            if (found != null)
                return (loginId, found);
        }
        return null;
    }

    /// <summary>
    /// The login has no names yet; the caller must link one, or Find cannot reach it.
    /// </summary>
    private static string Create(Turn turn)
    {
        var loginId = RandomNumberGenerator.GetHexString(32, lowercase: true);
        var playerId = PlayerIdPrefix + RandomNumberGenerator.GetHexString(16, lowercase: true);
        All(turn)[loginId] = new JsonValue { ["gpId"] = playerId, ["names"] = JsonValue.Array() };
        return loginId;
    }

    private static string Link(Turn turn, string loginId, JsonValue entry)
    {
        All(turn)[loginId]["names"].Add(entry);
        return loginId;
    }

    private static void Grant(Turn turn, string loginId)
    {
        turn.Reply["uid"] = loginId;
        // Entries are rebuilt from type and name alone, which keeps salt, rounds and hash out of
        // the reply.
        turn.Reply["loginAccounts"] =
            JsonValue.Array(All(turn)[loginId]["names"].Select(entry => Entry(entry.GetInt("accountType"), entry["account"].GetText())));
    }

    [Prepares(NetProtocol.ON_KOLVAR_EMAIL_SIGN_UP)]
    [Prepares(NetProtocol.ON_KOLVAR_EMAIL_BINDING)]
    private static Func<object> HashFirst(Turn turn, Arguments args)
    {
        // Checked outside the returned function, so a password of the wrong length is refused
        // before any hashing.
        var password = FittingPassword(args);
        return () =>
        {
            // 32 hex digits, which Hash turns into 16 bytes.
            var salt = RandomNumberGenerator.GetHexString(32);
            return new HashedPassword(salt, Hash(password, salt, HashRounds));
        };
    }

    /// <summary>
    /// Needs the HashedPassword that HashFirst has prepared, and writes HashRounds beside it, so
    /// both must use the same constant.
    /// </summary>
    private static JsonValue NewOwnAccount(Turn turn, Arguments args)
    {
        var email = Email(args);
        // TryCreate also accepts a display name in front of the address; comparing the parsed
        // address with the whole text refuses that.
        Refusal.Unless(email.Length <= LongestName && MailAddress.TryCreate(email, out var address) && address.Address == email,
            Refused.BadEmail);
        FittingPassword(args);
        Refusal.If(Find(turn, OwnAccount, email) != null, Refused.AccountTaken);
        var password = (HashedPassword)turn.Prepared!;
        return Entry(OwnAccount, email)
            .Add("salt", password.Salt)
            .Add("rounds", HashRounds)
            .Add("hash", Convert.ToHexString(password.Hash));
    }

    private static string FittingPassword(Arguments args) =>
        args.Text("password") is { Length: >= ShortestPassword and <= LongestPassword } password ? password
            : throw new Refusal(Refused.BadPassword);

    private static JsonValue Entry(int type, string name) => new() { ["accountType"] = type, ["account"] = JsonValue.Text(name) };

    /// <summary>
    /// The result has 32 bytes, stored as 64 hex digits. Another length would make every stored
    /// hash fail to match.
    /// </summary>
    private static byte[] Hash(string password, string salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, Convert.FromHexString(salt), rounds, HashAlgorithmName.SHA512, outputLength: 32);

    private static bool Matches(byte[] hash, JsonValue entry) =>
        CryptographicOperations.FixedTimeEquals(hash, Convert.FromHexString(entry.GetString("hash")));

    /// <summary>
    /// Sign-up, binding and login all come through here, so spaces around the address and capitals
    /// make no difference.
    /// </summary>
    private static string Email(Arguments args) => args.Text("account").Trim().ToLowerInvariant();

    /// <summary>
    /// Unlike Email, this leaves the text as it came, with its case and spaces.
    /// </summary>
    private static string Name(Arguments args) =>
        args.Text("account") is { Length: > 0 and <= LongestName } name ? name : throw new Refusal(Refused.BadArguments);

    /// <summary>
    /// Refuses a login id without an account, so callers may index its names directly.
    /// </summary>
    private static string KnownLoginId(Turn turn, Arguments args) =>
        args.Text("uid") is var loginId && PlayerIdOf(turn, loginId) != null ? loginId : throw new Refusal(Refused.NoSuchAccount);

    private sealed record HashedPassword(string Salt, byte[] Hash);
}
