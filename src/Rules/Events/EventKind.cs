namespace Sixways.Rules;

/// <summary>
/// What an event of the calendar is: both ends go by it. Swaps, recharge days and counting events can have any number; see
/// <see cref="EventKinds.Numbers"/> for the others.
/// </summary>
public enum EventKind
{
    /// <summary>An event that this version's calendar does not have.</summary>
    Unknown,

    // Always there, in the welfare window.
    LevelGifts, GrowthFund, SharedGifts, OnlineGifts, LoginGifts, ArenaGifts,
    VipGift, GiftCode, FirstDay, SignIn, Cards, WarToken,

    /// <summary>Things for other things, each so many times. The rows are those of exchanges.tsv.</summary>
    Swap,

    /// <summary>A gift for each day on which the player has bought enough. "steps" names the table with the days.</summary>
    PaidDays,

    /// <summary>A gift for each payment that is large enough.</summary>
    SinglePayments,

    /// <summary>A hero comes to the altar in place of others of the same quality; the second kind has a page at the altar, too.</summary>
    HeroCalls, HeroStays,

    /// <summary>Everybody prays at one place, and chests open for all.</summary>
    Prayers,
    BigWheel, LuckyCards, LuckyRoll,

    /// <summary>They add up what is bought, spent or drawn; what is reached pays.</summary>
    Payments, Spending, Draws,

    /// <summary>They rank all players by what they buy or spend, and pay the places by letter.</summary>
    PaymentRanks, SpendingRanks,
    WeekendPacks, SpecialPacks, GreatSale, Hunt, Race,
}

public static class EventKinds
{
    extension(EventKind kind)
    {
        /// <summary>Its steps stand in the table of permanent events, and everybody who is of its level takes part.</summary>
        public bool IsPermanent => kind is EventKind.LevelGifts or EventKind.GrowthFund or EventKind.SharedGifts
            or EventKind.OnlineGifts or EventKind.LoginGifts;

        /// <summary>They give nothing before the growth fund has been bought.</summary>
        public bool NeedsFund => kind is EventKind.GrowthFund or EventKind.SharedGifts;

        /// <summary>Its steps are days, which stay in their order.</summary>
        public bool GoesByDays => kind is EventKind.LoginGifts or EventKind.PaidDays;

        /// <summary>Each of these has rules of its own, and a state that is told alone.</summary>
        public bool IsFestival => kind is EventKind.Swap or EventKind.PaidDays or EventKind.SinglePayments or EventKind.HeroCalls
            or EventKind.HeroStays or EventKind.Prayers or EventKind.BigWheel or EventKind.LuckyCards or EventKind.LuckyRoll;

        /// <summary>These are told all at once, and stay for a day after their end.</summary>
        public bool IsCounting => kind is EventKind.Payments or EventKind.Spending or EventKind.Draws || kind.IsRanking;

        /// <summary>These pay by the place among all players, and by letter.</summary>
        public bool IsRanking => kind is EventKind.PaymentRanks or EventKind.SpendingRanks;

        /// <summary>The numbers that messages, screens and pictures know it by; null for a kind whose events may have any.</summary>
        public IReadOnlyList<int>? Numbers => kind switch
        {
            EventKind.Swap or EventKind.PaidDays or EventKind.SinglePayments => null,
            _ when kind.IsCounting => null,
            EventKind.LevelGifts => [LongTimeActivityEventId.LevelGift],
            EventKind.GrowthFund => [LongTimeActivityEventId.GrowthFun],
            EventKind.SharedGifts => [LongTimeActivityEventId.AllPlayerGift],
            EventKind.OnlineGifts => [LongTimeActivityEventId.OnlineReward],
            EventKind.LoginGifts => [LongTimeActivityEventId.LoginTotalGift],
            EventKind.ArenaGifts => [LongTimeActivityEventId.arenaDailyBattleReward],
            EventKind.VipGift => [WelfareEvent.VipGift],
            EventKind.GiftCode => [WelfareEvent.GiftCode],
            EventKind.FirstDay => [WelfareEvent.FirstDay],
            EventKind.SignIn => [WelfareEvent.MonthlySignIn],
            EventKind.Cards => [WelfareEvent.Cards],
            EventKind.WarToken => [WelfareEvent.WarTokens + 1, WelfareEvent.WarTokens + 2, WelfareEvent.WarTokens + 3],
            EventKind.HeroCalls => [OperateEvenType.CallActivity],
            EventKind.HeroStays => [OperateEvenType.NewHeroActivity],
            EventKind.Prayers => [OperateEvenType.PrayActivity, OperateEvenType.PrayActivity2, OperateEvenType.PrayActivity3],
            EventKind.BigWheel => [OperateEvenType.DiamondTurntable],
            EventKind.LuckyCards => [OperateEvenType.HappyLottery],
            EventKind.LuckyRoll => [OperateEvenType.LuckyRollActivity],
            EventKind.WeekendPacks => [OperateEvenType.PromotionGift],
            EventKind.GreatSale => [OperateEvenType.ElevenMall],
            EventKind.SpecialPacks => [66000],
            EventKind.Hunt => [(int)WndType.HuntTreasure, (int)WndType.HuntTreasure2],
            EventKind.Race => [701, 702, 703, 704, 705, 707, 715],
            _ => [],
        };
    }

    /// <summary>What a player must have bought or spent to stand on the board of a ranking event.</summary>
    public static int LeastScore(this GameSettings settings, EventKind kind) => kind switch
    {
        EventKind.PaymentRanks => settings.operateEventRankMinScore_2001,
        EventKind.SpendingRanks => settings.operateEventRankMinScore_2002,
        _ => 1,
    };
}
