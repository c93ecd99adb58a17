namespace Sixways.Game.Hero;

/// <summary>The summoning altars: their prices and pools, and how the player stands with each.</summary>
public sealed class CallAltarManager : FeatureManager<CallAltarManager>
{
    private readonly Dictionary<int, CallAltarInfo> mCallAltarInfoDic = [];
    private readonly Dictionary<string, int> mCallExchangeInfoDic = [];

    private AltarRows? rows;

    /// <summary>A summoning scroll has come since the altar was last opened.</summary>
    public bool isNewReel { get; set; }

    /// <summary>A draw has no answer yet.</summary>
    public bool IsDrawing { get; private set; }

    private static KnapsackManager Bag => KnapsackManager.Instance;

    public override void Init()
    {
        Clear();
        rows = new(Tables.Source);
    }

    public override void Clear()
    {
        mCallAltarInfoDic.Clear();
        mCallExchangeInfoDic.Clear();
        (rows, isNewReel, IsDrawing) = (null, false, false);
    }

    /// <summary>Takes the altars that the data list, and the counts of exchanged fragments. All else stays.</summary>
    [Reads("drawRewardBaseInfo", "heroExchangeInfo")]
    public void InitCallAltarInfo(JsonValue json)
    {
        foreach (var altar in json["drawRewardBaseInfo"])
        {
            mCallAltarInfoDic[altar.GetInt("id")] =
                new(altar.GetLong("nextFreeTime"), altar.GetInt("usedFreeCount"), altar.GetInt("nextRareCount"));
            UpdateRed();
        }
        if (!json.HasKey("heroExchangeInfo"))
            return;
        if (!json["heroExchangeInfo"].IsObject())
        {
            WQDebug.LogError($"e;;;{json["heroExchangeInfo"]}");
            return;
        }
        mCallExchangeInfoDic.Clear();
        foreach (var (fragment, count) in json["heroExchangeInfo"].Members)
            mCallExchangeInfoDic[fragment] = count.GetInt();
    }

    /// <summary>The page of the altar's screen: 0 heroes, 1 gear, 2 artifacts.</summary>
    public static int PageOf(CallAltarType altar) => ((int)altar - 1) / 2;

    public AltarPool? GetPool(CallAltarType altar) => rows?.Pools.GetValueOrDefault((int)altar);

    public DrawInfoEntity? GetCallAltarConfigOfType(CallAltarType altar) => GetPool(altar)?.Altar;

    /// <summary>What so many draws cost: scrolls, if the bag holds enough of them, or else the altar's currency.</summary>
    public AltarPrice GetPrice(CallAltarType altar, DrawCountType count)
    {
        if (GetCallAltarConfigOfType(altar) is not { } row)
            return default;
        var (scrolls, currency) = count == DrawCountType.Once ? (row.OnceCostInfo, row.OnceCostNum) : (row.TenCostInfo, row.TenCostNum);
        return scrolls.FirstOrDefault() is { } scroll && Bag.IsItemEnough(scroll.Type, scroll.Num)
            ? new(scroll.Type, scroll.Num, true)
            : new(row.CostItem > 0 ? row.CostItem : KnapsackType.Coin, currency, false);
    }

    /// <summary>Free draws left; an altar whose state is not known has none.</summary>
    public int GetHaveCallFreeCount(CallAltarType altar) =>
        mCallAltarInfoDic.GetValueOrDefault((int)altar) is { } state ? GetMaxFreeCount(altar) - state.UsedFreeCount : 0;

    public int GetMaxFreeCount(CallAltarType altar) => GetCallAltarConfigOfType(altar)?.FreeCount ?? 0;

    /// <summary>The server's second of the next free draw; 0 when that has come.</summary>
    public long GetCallTimeSpan(CallAltarType altar) =>
        mCallAltarInfoDic.GetValueOrDefault((int)altar) is { } state && state.NextFreeTime > ServerClock.Now
            ? state.NextFreeTime
            : 0;

    public bool IsFreeNow(CallAltarType altar) => GetHaveCallFreeCount(altar) > 0 && GetCallTimeSpan(altar) == 0;

    /// <summary>The draws that are left until the sure rare one, this one counted.</summary>
    public int GetDiamondMustGetCount(CallAltarType altar) =>
        mCallAltarInfoDic.GetValueOrDefault((int)altar) is { } state && GetCallAltarConfigOfType(altar) is { } row
            ? row.MustRareCount - state.NextRareCount
            : 0;

    /// <summary>The heroes that an altar can give, the lowest quality first.</summary>
    public List<HeroEntity> GetCallAltarRewardHeroList(CallAltarType altar) =>
    [
        .. (GetPool(altar)?.Rewards ?? []).Where(reward => Bag.GetItemBagType(reward.Id) == (int)BagType.Hero)
            .Select(reward => HeroManager.Instance.GetHeroConfigById(reward.Id)).OfType<HeroEntity>().OrderBy(hero => hero.Quality),
    ];

    /// <summary>How many of these fragments have been exchanged for.</summary>
    public int GetExchangeCount(int fragment) => mCallExchangeInfoDic.GetValueOrDefault($"{fragment}");

    public void UpdateRed() => RedDots.Instance.Touch(WndType.SummonAltar);

    [Lights(WndType.SummonAltar, SceneEvent.ON_KNAPSACK_CHANGE)]
    public bool ShowRed() => ShowCallRed(needNewReel: true) || ShowRed(1) || ShowRed(2);

    /// <summary>Whether a page of the altar's screen has something to do.</summary>
    public bool ShowRed(int tab) => tab == 0 ? ShowCallRed(needNewReel: false) : HasFreeDraw(tab);

    /// <summary>Whether an altar of this page draws for nothing now.</summary>
    public bool HasFreeDraw(int tab) =>
        IsOpen(tab) && Enum.GetValues<CallAltarType>().Any(altar => PageOf(altar) == tab && IsFreeNow(altar));

    /// <summary>Draws at an altar. The results are the reply's notify item <see cref="NetCall.ON_CALL_ALTAR"/>.</summary>
    public void Draw(
        CallAltarType altar, DrawCountType count, FreeType free, UseItemType payment, Action<JsonValue> drawn)
    {
        var code = altar switch
        {
            CallAltarType.CoinCall or CallAltarType.DiamondCall => NetProtocol.ON_CALL_ALTAR,
            CallAltarType.CoinMake or CallAltarType.DiamondMake => NetProtocol.ON_MAKE_ALTAR,
            _ => NetProtocol.ON_ARITFACT_ALTAR,
        };
        IsDrawing = true;
        new SocketIOCommand(code, OnDrawn, _ => IsDrawing = false)
        {
            ["drawType"] = (int)altar,
            ["isFree"] = (int)free,
            ["count"] = (int)count,
            ["useItem"] = (int)payment,
        }.Send();

        void OnDrawn(JsonValue reply)
        {
            IsDrawing = false;
            drawn(reply);
        }
    }

    private static bool IsOpen(int tab) =>
        GotoFucManager.Instance.IsLevelFull(tab switch { 1 => WndType.EquipCall, 2 => WndType.ArtifactCall, _ => WndType.SummonAltar });

    private bool ShowCallRed(bool needNewReel) =>
        HasScrollFor(CallAltarType.CoinCall) || HasFreeDraw(0)
        || (HasScrollFor(CallAltarType.DiamondCall) && (isNewReel || !needNewReel));

    private bool HasScrollFor(CallAltarType altar) => GetPrice(altar, DrawCountType.Once).IsScroll;

    /// <summary>How the player stands with one altar.</summary>
    private sealed record CallAltarInfo(long NextFreeTime, int UsedFreeCount, int NextRareCount);
}
