namespace Sixways.Game.App;

/// <summary>Where an account login takes place.</summary>
public enum LoginRoute
{
    OwnAccount,
    Sdk,
    TencentChooser,
    MirkChooser,
}

/// <summary>What the game asks of its platform: the build's channel, the way to log in, prices, links.</summary>
public sealed class GamePlatform
{
    private readonly Dictionary<string, string> shopLocalizedPrice = [];
    private string tempChannel = "";

    /// <summary>A login begins; the login scene shows what belongs to the route.</summary>
    public event Action<LoginRoute>? LoginStarted;

    public enum Store
    {
        third = 0,
        ios = 1,
        play = 2,
        weixin = 3,
    }

    public bool IsInitSDK { get; set; } = true;

    public bool IsExitBox { get; set; } = true;

    public bool IsShowLogoutBtn { get; set; }

    /// <summary>The advertising identifier that the platform reports.</summary>
    public string Idfa { get; set; } = "";

    /// <summary>The channel that the version check names.</summary>
    public string ServerChannel { get; set; } = "";

    /// <summary>The advertising callback's address that the version check names.</summary>
    public string IosAdUrl { get; set; } = "";

    private static PlatformMetaData Settings => PlatformMetaData.Instance;

    private static SessionManager Session => SessionManager.GetInstance();

    public static GamePlatform GetInstance() => Singleton<GamePlatform>.Instance;

    public void Init()
    {
        MobileSDK.Init();
        if (Settings.isThirdSDK)
            MobileSDK.InitSDK(Settings.SdkType);
    }

    /// <summary>The server's channel, else the platform's where the build accepts one, else the build's own.</summary>
    public string GetChannelName()
    {
        if (ServerChannel.Length > 0)
            return ServerChannel;
        return Settings.buildConfig.isSpecialChannel && tempChannel.Length > 0 ? tempChannel : Settings.buildConfig.channelName;
    }

    public void SetChannel(string channel) => tempChannel = channel;

    public PlatformType GetPlatformType() => Settings.platformType;

    public bool IsKolvar() => GetPlatformType() == PlatformType.Kolvar;

    public bool IsFarsel() => GetPlatformType() == PlatformType.Farsel;

    public bool IsFarselYQ() => GetPlatformType() == PlatformType.FarselYQ;

    public bool IsYYB() => GetPlatformType() == PlatformType.Yyb;

    public bool IsGlimbrook() => GetPlatformType() == PlatformType.Glimbrook;

    public bool IsGuoneiQuick() => GetPlatformType() == PlatformType.GuoNei;

    public bool IsFarselBT() => GetPlatformType() == PlatformType.FarselBT;

    public void Login()
    {
        var route = GetPlatformType() switch
        {
            _ when !Settings.isThirdSDK => LoginRoute.OwnAccount,
            PlatformType.Yyb => LoginRoute.TencentChooser,
            PlatformType.Mirk when !Session.HasLoginId() => LoginRoute.MirkChooser,
            _ => LoginRoute.Sdk,
        };
        LoginStarted.Call(route);
        if (route == LoginRoute.Sdk)
            MobileSDK.Login();
    }

    public bool IsLogined() => Settings.isThirdSDK ? MobileSDK.IsLogined() : Session.HasThirdId();

    /// <summary>Forgets the account; a build with its own accounts then asks for another.</summary>
    public void Logout()
    {
        Session.ClearSession();
        Session.Save();
        if (Settings.isThirdSDK)
            MobileSDK.Logout();
        else
            Login();
    }

    public void SetLoginState(bool isLogin) => MobileSDK.SetLoginState(isLogin);

    public int GetAccountType() => Session.GetAccountType();

    public void RateApp() => MobileSDK.RateApp();

    public void GoToURL(string url) => MobileSDK.GoURL(url);

    public void SavePhoto(string path) => MobileSDK.SavePhoto(path);

    public void ConfirmExit(int isExit) => MobileSDK.ConfirmExit(isExit);

    public void Exit() => MobileSDK.Exit();

    public string GetPushToken() => MobileSDK.GetPushToken();

    public bool IsSupportLogout() => MobileSDK.IsSupportLogout();

    public void Stat(int sdkType, string content) => MobileSDK.Stat(sdkType, content);

    /// <summary>Hands an order that the login server has placed to the platform's store.</summary>
    /// <param name="payType">What <see cref="MirkPayCenterPanel"/> reported, on the channel that asks.</param>
    public void Pay(JsonValue order, ShopItemConfig product, int payType = 0)
    {
        var request = order.DeepCopy();
        var role = StatManager.GetInstance().CreateRoleData().Members.Where(member => member.Key != "acountId");
        foreach (var (key, value) in role)
            request[key] = value;
        request["itemId"] = product.IapId;
        request["itemName"] = JsonValue.Text(product.Name);
        request["price"] = product.Price;
        request["type"] = product.Type;
        request["money"] = product.Money;
        request["payType"] = payType;
        request["roleCTime"] = ServerClock.Now;
        MobileSDK.UniPay(request.ToJson());
    }

    /// <summary>Tells the platform that a purchase was delivered.</summary>
    public void PayConfirm(string orderNo, string itemId, double price, string extra)
    {
        if (IsGuoneiQuick())
            IOSADWebRequest.CallBackAdPayConfirm(IOSAdType.PayConfirm, price);
        MobileSDK.PayConfirm(orderNo, itemId, price, extra);
    }

    public void RestartGame() => MobileSDK.InvokeSDKMethod(SdkType.SystemRestartGame, "");

    public void LoginGameCenter() => MobileSDK.InvokeSDKMethod(SdkType.GameCenter, "");

    public string GetStoreId() => nameof(Store.play);

    public string GetDevice() => GetStoreId();

    public int GetStoreValue() => (int)Store.play;

    /// <summary>The price in the channel's currency, shown unless the store has given its own text.</summary>
    public string GetDefaultPrice(string price) => WQUtility.Format(
        GroupedNumbers.Instance, IsGlimbrook() ? GlobalConfig.Instance.priceUnitNormal : GlobalConfig.Instance.priceUnitChina, price) ?? "";

    public string GetDefaultPrice(float price) => GetDefaultPrice($"{price}");

    /// <summary>The price of so many bought diamonds.</summary>
    public string GetPriceOfDiamonds(float diamonds) => GetDefaultPrice(GameUtil.GetDiamonToMoney(diamonds));

    public void AddShopLocalizedPrice(string productId, string price) => shopLocalizedPrice[productId] = price;

    public IReadOnlyDictionary<string, string> GetShopLocalizedPrice() => shopLocalizedPrice;

    /// <summary>The store's price text; empty when it has given none.</summary>
    public string GetLocalizedPrice(string productId) => shopLocalizedPrice.GetValueOrDefault(productId, "");
}
