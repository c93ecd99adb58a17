/*
 * Plays a seeded random session in which a player grows heroes, artifacts, hallows, codes and
 * stars. Each moment first hands out random gifts through the console and awaits the replies, then
 * runs the growth actions one after another. An action reads from the client whether a step is on
 * offer and at what price, and sends the command through Buy, or presses the real button. Both
 * ways end in Pay, which compares the bag before and after. Broken promises are judged together by
 * AreKept at the end, and the draws here come from luck, which must be seeded before anything is
 * picked.
 */
using System.Globalization;
using static BaseEntity.Types;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Hero;

/// <summary>
/// A player who raises heroes and collections by chance. Whatever their screens offer the server does, at the price that was shown, and
/// whatever is closed, complete or too dear it refuses.
/// </summary>
public sealed class HonestGrowthTests : IDisposable
{
    private const int Moments = 25, GiftsAMoment = 6;

    /// <summary>
    /// Checked on every payment, even when the price does not name them, so a hidden charge in one
    /// of these shows up.
    /// </summary>
    private static readonly int[] Money = [KnapsackType.Diamond, KnapsackType.Coin, KnapsackType.HeroExp];

    private readonly TestGame game = new();
    private Random luck = new(0);
    private Promises promises = null!;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    private static HeroManager Heroes => HeroManager.Instance;

    private static ArtifactManager Artifacts => ArtifactManager.Instance;

    private static HallowsManager Hallows => HallowsManager.Instance;

    private static DaduruCodeMgr Codes => DaduruCodeMgr.Instance;

    private static StarAtlasMgr Sky => StarAtlasMgr.Instance;

    public static TheoryData<int> Players => Seeds.Usually(1, first: 2801);

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(Players))]
    public void WhatIsOfferedIsDoneAtThePriceShown(int seed)
    {
        // Must come before the next line: promises is given this same Random and would otherwise
        // keep the placeholder.
        luck = new(seed);
        promises = new(game, luck);
        // Odd seeds enter without the advanced start, so 2801 does. The upper bound of Next is
        // excluded, which gives levels 20 to 59.
        game.Enter(advanced: seed % 2 == 0, $"level {luck.Next(20, 60)}");
        for (var moment = 0; moment < Moments; moment++)
        {
            for (var gift = 0; gift < GiftsAMoment; gift++)
                Live();
            // The actions decide by what the client's managers hold, so the gifts have to arrive
            // before any offer or price is read.
            game.AwaitReplies();
            foreach (var act in (Action[])[RaiseFully, RaiseHero, Study, ForgeArtifact, PurifyHallow, LearnCode, LightStar])
                act();
        }
        promises.AreKept();
    }

    /// <summary>
    /// Draws 0 to 11, where 11 falls to the wait. Only the chosen arm is evaluated, so one gift
    /// costs only its own draws. The level rises by 0 to 3 and stops at 60: from 59, a draw of 3
    /// still gives 60. Amounts drawn from zero may give nothing at all.
    /// </summary>
    private void Live() => game.Console(luck.Next(12) switch
    {
        0 => $"level {Math.Min(60, PlayerInfo.Instance.Level + luck.Next(4))}",
        1 => $"give {KnapsackType.Coin} {luck.Next(90_000)}",
        2 => $"give {KnapsackType.HeroExp} {luck.Next(90_000)}",
        3 => $"give {luck.Next(70001, 70037)} {luck.Next(1, 8)}",
        4 => $"give {Pick(EquipManager.Instance.Growth.Pieces.Keys)} 1",
        5 => $"give {Pick(Artifacts.Growth.Artifacts.Keys)} 1",
        6 => $"give {luck.Next(64001, 64004)} {luck.Next(20)}",
        7 => $"give 10013 {luck.Next(40)}",
        8 => $"give {luck.Next(10073, 10075)} {luck.Next(300)}",
        9 => $"give {luck.Next(13001, 13004)} {luck.Next(8)}",
        10 => $"grade {Pick(Heroes.GetHeroInfo().Keys)} 6",
        _ => $"wait {luck.Next(90_000)}",
    });

    /// <summary>By the golden button, which buys many levels for one price.</summary>
    private void RaiseFully()
    {
        HeroDetailPanelCtrl.Create(Pick(Heroes.GetHeroInfo().Values));
        game.Settle();
        var button = Interface.Find("HeroDetailPanel/upgradeOneBtn")!.Get<PriceButton>()!;
        // Without the red mark nothing is pressed, so this action tests only what is offered. Both
        // prices on the button are read before the press, as they may change with it.
        if (button.Red)
            Pay(button.Text, [.. Shown(button.Coin, button.Price), .. Shown(button.Besides.Coin, button.Besides.Amount)], Press);
        // Runs whether or not the button was pressed, so that the next action starts from the main
        // screen.
        game.CloseDownTo<MainCtrl>();

        // Turns the button's text back into a number: "12,500" becomes 12500, and an empty text
        // means no cost.
        static IEnumerable<CostInfo> Shown(int coin, string? amount) =>
            string.IsNullOrEmpty(amount)
                ? []
                : [new() { Type = coin, Num = int.Parse(amount, NumberStyles.AllowThousands, CultureInfo.InvariantCulture) }];

        // Returns true every time, so Pay compares the bag after each press.
        bool Press()
        {
            game.Press("HeroDetailPanel/upgradeOneBtn");
            return true;
        }
    }

    private void RaiseHero()
    {
        var hero = Pick(Heroes.GetHeroInfo().Values);
        // The price is looked up under the level to be reached: a hero at level 7 asks for the
        // cost of level 8.
        Buy(hero.HeroUpgrade(), Heroes.GetHeroLevelCostByLevel(hero.level + 1), ON_HERO_UPGRADE, ("heroId", hero.heroId));
        // While steps remain, the hero pays debris for the next one. With all steps taken the star
        // command is tried instead, with an empty price, so the money must stay untouched.
        var isStep = hero.starStep < hero.maxStarStep;
        Buy(hero.isRedStar(), isStep ? [new() { Type = hero.config.DebrisId, Num = hero.GetStarConfig()!.CostDebrisCount }] : [],
            isStep ? ON_HERO_STEP_UPGRADE : ON_HERO_STAR_UPGRADE, ("heroId", hero.heroId));
        Buy(hero.IsStepFull, [], ON_HERO_UPGRADE_GRADE, ("heroId", hero.heroId));
    }

    private void Study()
    {
        var hero = Pick(Heroes.GetHeroInfo().Values);
        // The pattern also fails when no talent was found or the talent has no next row. A next
        // row that isn't exactly one level higher is skipped too.
        if (Pick(Enumerable.Range(0, 6).SelectMany(hero.GetTalents)) is { Next: { } next } talent && next.Level == talent.Level + 1)
            Buy(talent.IsRed, next.CostInfo, ON_HERO_UPGRADE_SKILL, ("heroId", hero.heroId), ("skillId", talent.SkillId));
    }

    private void ForgeArtifact()
    {
        // Pick gives null for an empty list, which is how a player without artifacts leaves here.
        if (Pick(Artifacts.GetArtifactList()) is not { } artifact)
            return;
        var (isOpen, price) = (IsOpen(WndType.Artifact), artifact.GetStrengthCost());
        // A false condition doesn't skip the command: it is passed on as not offered.
        Buy(isOpen && !artifact.IsMaxLevel && Artifacts.mStrengthPoint > 0 && Bag.IsCostEnough(price), price, ON_ARTIFACT_STRENGTH,
            ("uuid", artifact.uuId), ("luckyNum", 0), ("amuletId", 0));
        Buy(isOpen && artifact.IsArtifactStar(), artifact.NextStar?.CostInfo, ON_ARTIFACT_STAR, ("artifactId", artifact.uuId));
    }

    private void PurifyHallow()
    {
        var row = Pick(Hallows.GetHolyDeviceEntityDic().Values);
        var canRise = IsOpen(WndType.Pyx) && Hallows.CanUpgradePyx(row.Camp);
        // A camp without a hallow can only have its seal removed, so the level and purify commands
        // wait for a later visit.
        if (Hallows.GetHolyDeviceInfo(row.Camp) is not { } hallow)
        {
            Buy(canRise, [], HOLY_DEVICE_SEAL_REMOVE, ("camp", row.Camp));
            return;
        }
        Buy(canRise, [], HOLY_DEVICE_ADD_LEVEL, ("camp", row.Camp), ("level", hallow.Level + 1));
        var isFull = HallowGrowth.IsFull(row, hallow.GetAttrDic());
        Buy(!isFull && hallow.purifyCount < GlobalConfig.Instance.dailyPurifyCount && Bag.IsCostEnough(row.DailyPurifyCost),
            row.DailyPurifyCost,
            HOLY_DEVICE_NOR_TRANS, ("camp", row.Camp));
    }

    private void LearnCode()
    {
        var code = Pick(Codes.Growth.Codes.Values);
        var (rule, skill) = (Pick(code.Attrs), Pick(code.SkillIds));
        // Looks up the row one star above the present one: at star 2, the row of star 3. Past the
        // last star there is no row, the price is null and Buy takes it as empty.
        Buy(IsOpen(WndType.DaduruCode) && Codes.IsAttrRed(code.Id, rule),
            Codes.Growth.Rules.GetValueOrDefault((rule, Codes.StarOfRule(code.Id, rule) + 1))?.CostInfo,
            ON_ACTIVE_OR_UPGRADE_CODE_ATTR, ("daduruCodeId", code.Id), ("attrId", rule));
        Buy(IsOpen(WndType.DaduruCode) && Codes.IsSkillRed(code.Id, skill),
            Codes.Growth.Skills.GetValueOrDefault((skill, Codes.StarOfSkill(code.Id, skill) + 1))?.CostInfo,
            ON_ACTIVE_OR_UPGRADE_CODE_SKILL, ("daduruCodeId", code.Id), ("skillId", skill));
    }

    private void LightStar()
    {
        var star = Pick(Sky.Growth.Stars[Pick(Sky.Growth.Pages.Keys)].Values.Where(row => row.Type != 0));
        var (page, id) = (star.StarAtlasId, star.StarPositionId);
        var dark = Sky.Growth.Dark(page, id, Sky.GetLitStars(page) ?? []);
        // The price is the sum over all stars in dark, and oneKey is 1 only when that is more than
        // one star.
        Buy(IsOpen(WndType.StarAtlas) && Sky.CanLight(page, id),
            AtlasGrowth.CostOf(dark).Select(cost => new CostInfo { Type = cost.Key, Num = cost.Value }),
            ON_UNLOCK_STAR_POSITION, ("starAtlasId", page), ("positionId", id), ("oneKey", dark.Count > 1 ? 1 : 0));
    }

    private static bool IsOpen(WndType function) => GotoFucManager.Instance.IsLevelFull(function);

    /// <summary>
    /// An empty sequence gives the default value and uses up no draw, so callers whose list may be
    /// empty must check for null.
    /// </summary>
    private T Pick<T>(IEnumerable<T> some) => some.ToList() is { Count: > 0 } list ? list[luck.Next(list.Count)] : default!;

    /// <summary>
    /// Spreading the price into a list works it out before the command is sent, so a lazy query
    /// can't see the state afterwards.
    /// </summary>
    private void Buy(bool isOffered, IEnumerable<CostInfo>? price, int command, params (string Name, object Value)[] fields) =>
        Pay($"{command}", [.. price ?? []], () => promises.Try(isOffered, command, fields));

    /// <summary>Nothing else may be taken, least of all money.</summary>
    private void Pay(string what, List<CostInfo> price, Func<bool> act)
    {
        // Starts each kind of money at 0 and adds the price by type. A price of 500 coins thus
        // also demands that 0 diamonds and 0 hero experience are taken. Costs of the same type are
        // summed.
        var shown = Money.Select(coin => new CostInfo { Type = coin }).Concat(price)
            .AggregateBy(cost => cost.Type, 0, (sum, cost) => sum + cost.Num).ToList();
        // Counted before act runs and in the order of shown, since Zip pairs the two by position.
        var owned = shown.ConvertAll(cost => Bag.GetItemNum(cost.Key));
        if (!act())
            return;
        foreach (var ((item, amount), before) in shown.Zip(owned))
        {
            // Any difference counts, too little as well as too much. With 800 owned and 500 shown,
            // 300 must remain; 250 left means 550 was taken.
            if (before - Bag.GetItemNum(item) is var paid && paid != amount)
                promises.Break($"{what} was shown for {amount} of {item}, and took {paid}.");
        }
    }
}
