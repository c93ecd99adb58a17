namespace Sixways.Game.App;

/// <summary>The account as the platform reported it in this run, and the record of the own account. No password is kept.</summary>
public sealed class VeskAccountManager
{
    public const string DATA_FILE = "VeskAccount";

    private VeskAccountEntity record = new();

    public string ThirdId { get; private set; } = "";

    public string UserName { get; private set; } = "";

    public int AccountType { get; private set; }

    public string ImageURL { get; set; } = "";

    public bool HasKolvarAccount => record.Email != "";

    private static SessionManager Session => SessionManager.GetInstance();

    public static VeskAccountManager GetInstance() => Singleton<VeskAccountManager>.Instance;

    public void Init()
    {
        record = VeskDataManager.GetInstance().LoadExteralData(DATA_FILE, VeskAccountEntity.Parser, VeskDataManager.DATA_LOG_FORMAT)
            ?? new();
        record.Password = "";
    }

    public void Save() => VeskDataManager.GetInstance().WriteData(DATA_FILE, record, VeskDataManager.DATA_LOG_FORMAT);

    public void Login() => GamePlatform.GetInstance().Login();

    public bool IsLogined() => GamePlatform.GetInstance().IsLogined();

    public string GetEmail() => record.Email;

    public bool GetUserAgreement() => record.UserAgreement;

    public void SetUserAgreement(bool isAccepted) => record.UserAgreement = isAccepted;

    /// <summary>Takes the platform's report of a login.</summary>
    public void PostLogin(string thirdId, string userName, int sdkType)
    {
        (ThirdId, UserName, AccountType) = (thirdId, userName, sdkType);
        if (string.IsNullOrWhiteSpace(thirdId))
            return;
        GamePlatform.GetInstance().SetLoginState(true);
        TellSession();
    }

    /// <summary>Plays as this installation's guest, who is the same one every time.</summary>
    public void UseGuest()
    {
        var id = "quick_" + ApplicationManager.GetInstance().GetUniqueId();
        Session.SetThirdId(id);
        Session.SetAccountType(SdkType.QuickGame);
        Session.SetAccountName(id);
        Session.Save();
    }

    /// <summary>Takes the reply to a login or a sign-up.</summary>
    public void UseOwnAccount(string email, JsonValue reply)
    {
        Session.SetLoginId(reply.GetString("uid"));
        Session.SetThirdId(reply.GetString("uid"));
        Session.SetUserAccount(reply);
        KeepOwnAccount(email);
    }

    /// <summary>From now on the login id that is held belongs to this own account.</summary>
    public void KeepOwnAccount(string email)
    {
        record.Email = email;
        Session.SetAccountType(SdkType.Kolvar);
        Session.SetAccountName(email);
        Session.Save();
        Save();
    }

    /// <summary>Links the platform's account to the login id.</summary>
    public void BindAccount() =>
        new SocketPinponCommand(NetProtocol.ON_THIRD_ACCOUNT_BINDING, OnBound)
        {
            IsAddGID = false,
            BlockType = BlockType.NoBlock,
            ["uid"] = Session.GetLoginId(),
            ["account"] = JsonValue.Text(ThirdId),
            ["accountType"] = AccountType,
        }.SendToLoginServer();

    private void OnBound(JsonValue reply)
    {
        TellSession();
        Session.Save();
    }

    private void TellSession()
    {
        Session.SetThirdId(ThirdId);
        Session.SetAccountType(AccountType);
    }
}
