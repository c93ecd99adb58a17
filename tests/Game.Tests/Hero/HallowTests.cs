/*
 * Drives one hallow, that of camp 3, through the cave window: a purification makes an offer, and
 * the offer changes the hallow only when it is saved. Enter fixes the stock of holy water and
 * opens the window on the right tab, and Wake must follow before anything can be purified. Some
 * tests then play against time or luck, with quick clicks, late answers and seeds, while others
 * write the server's record directly to reach a state that play would reach slowly. Hallow and
 * Hero look up the client's present data each time they are read.
 */
using Sixways.LocalServer;
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Hero;

/// <summary>A hallow in the player's hands: woken, purified by luck, and never made worse against their will.</summary>
public sealed class HallowTests : IDisposable
{
    private const int Camp = 3, Joss = 70018;
    private const string Cave = "HallowsPanel";

    private readonly TestGame game = new();

    /// <summary>
    /// Null until the hallow is woken, so this may be read only after Wake.
    /// </summary>
    private static HolyDeviceInfo Hallow => HeroManager.Instance.GetHolyDeviceInfo(Camp)!;

    private static HeroInfo Hero => HeroManager.Instance.GetHeroInfoById(Joss)!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void AHallowIsWokenPurifiedAndRaised()
    {
        Enter(water: 120);
        Assert.Null(HeroManager.Instance.GetHolyDeviceInfo(Camp));
        Wake();
        // Taken after waking, so the rise that follows comes from the purification alone.
        var (power, health) = (Hero.battleSword, Hero.GetAttrValue(AttributeType.MaxHp));
        game.Press($"{Cave}/normalTransBtn");
        Assert.True(Hallow.BattleSword > 0 && Hero.battleSword > power && Hero.GetAttrValue(AttributeType.MaxHp) > health);

        game.Press($"{Cave}/batchClearBtn");
        game.Press("HallowsBatchPanel/maxBtn");
        game.Press("HallowsBatchPanel/batchBtn");
        var before = Hallow.BattleSword;
        // The batch has left an unsaved offer, so closing the window asks first. Closing down to
        // the window drops the question and keeps the offer for the save button.
        game.Press("HallowsPanel/WndPanel/close");
        Assert.NotNull(UIManager.Find<ConfirmDlg>());
        game.CloseDownTo<HallowsController>();
        game.Press($"{Cave}/saveBtn");
        Assert.True(Hallow.BattleSword > 3 * before && Hallow.success > 10);
        // Of 120 water 100 is spent, so the largest batch is 100 even when there is more.
        Assert.Equal(20, KnapsackManager.Instance.GetItemNum(KnapsackType.HolyWater));

        game.CloseDownTo<HallowsController>();
        game.Press($"{Cave}/levelBtn");
        Assert.Equal(2, Hallow.Level);
        Assert.Contains("Lv.1", game.Player.Texts("HallowsLevelPanel"));
        var first = HeroManager.Instance.GetHolyDeviceEntityByCamp(Camp)!.DailyPurifyProp[0].Attr;
        // The bonus is the hallow's own value times the ratio in the row for level 2. A value of
        // 50 and a ratio of 0.1 would add 5.
        var bonus = Hallow.GetAttrVal(first) * HallowsManager.Instance.GetHolyDeviceLevelEntity(Camp, 2)!.AddPropRatio;
        Assert.Equal(AttributeFact.Of(first, bonus, point: 2).Value, game.Player.Text("HallowsLevelPanel/rows/1/next"));
        game.CloseDownTo<HallowsController>();
        Assert.Contains($"+{bonus:N1}", game.Player.Text($"{Cave}/grid/0/value"));
        // The server's counter 41 has to follow the level.
        Assert.Equal(Hallow.Level, game.Server.Running.Read(player => Counters.Of(player, 41)));
    }

    [Fact]
    public void ManyPurificationsBeginWithOneAndCanGoBackToIt()
    {
        Enter(water: 40);
        Wake();
        game.Press($"{Cave}/batchClearBtn");
        var count = UIManager.Find<HallowsBatchCtrl>()!.Object.All<Stepper>().Single();
        Assert.Equal(1, count.Value);
        game.Press("HallowsBatchPanel/maxBtn");
        // Here the stock sets the upper end: 40 water allows 40 purifications.
        Assert.Equal(40, count.Value);
        game.Press("HallowsBatchPanel/minBtn");
        game.Press("HallowsBatchPanel/batchBtn");
        // After going back to the least number, one purification is paid for, and 39 water
        // remains.
        Assert.Equal(39, KnapsackManager.Instance.GetItemNum(KnapsackType.HolyWater));
    }

    /// <summary>The second press falls on the veil below what the first has opened.</summary>
    [Fact]
    public void ADoubleClickLeavesOpenWhatItHasOpened()
    {
        Enter(water: 40);
        DoubleClick("summonBtn");
        Assert.NotNull(UIManager.Find<HallowSealCtrl>());
        game.CloseDownTo<HallowsController>();
        DoubleClick("batchClearBtn");
        Assert.NotNull(UIManager.Find<HallowsBatchCtrl>());
        // A single click at the same place, once things have settled, does close the panel. The
        // quick second click is the one to be ignored.
        game.Player.Click(game.Player.PointOf($"{Cave}/batchClearBtn"));
        game.Settle();
        Assert.Null(UIManager.Find<HallowsBatchCtrl>());

        void DoubleClick(string button)
        {
            var place = game.Player.PointOf($"{Cave}/{button}");
            game.Player.Click(place);
            game.AwaitReplies();
            // A fifth of a second between the clicks, enough for the panel to open and short
            // enough for a double click.
            game.App.Step(10, .02f);
            game.Player.Click(place);
            game.Settle();
        }
    }

    [Fact]
    public void AnOfferThatIsLeftChangesNothing()
    {
        Enter(water: 40);
        Wake();
        game.Press($"{Cave}/normalTransBtn");
        // A copy, because comparing the live dictionary with itself would prove nothing.
        var had = Hallow.GetAttrDic().ToDictionary();
        for (var time = 0; time < 10; time++)
        {
            game.CloseDownTo<HallowsController>();
            game.Press($"{Cave}/supreTransBtn");
            game.Press($"{Cave}/unSaveBtn");
            // The question does not come with each offer, so it is answered only when it is there.
            if (UIManager.Find<ConfirmDlg>() != null)
                game.Press("ConfirmDlgTwo/confirmBtn");
        }
        Assert.Equal(had, Hallow.GetAttrDic());
    }

    /// <summary>The buttons that pay for the next one stand on both sides of the place.</summary>
    [Fact]
    public void ADoubleClickOnAnOfferThatIsLeftPaysForNoOther()
    {
        Enter(water: 40);
        Wake();
        game.Server.Faults.AnswerWith(NetProtocol.HOLY_DEVICE_SUPER_TRANS, JsonValue.Object());
        game.Press($"{Cave}/supreTransBtn");
        var place = game.Player.PointOf($"{Cave}/unSaveBtn") + new Vector2(40, 0);
        game.Player.Click(place);
        // A tenth of a second later the second click falls on the same point, where another button
        // may now stand.
        game.App.Step(5, .02f);
        game.Player.Click(place);
        game.AwaitReplies();
        // One request has been heard, that of the first press. A second would mean that the double
        // click had paid again.
        Assert.Single(game.Server.Faults.Heard(NetProtocol.HOLY_DEVICE_SUPER_TRANS));
    }

    [Fact]
    public void AnOfferStaysWithItsHallowHoweverLateItComes()
    {
        Enter(water: 40);
        Wake();
        // Holds the reply back until the returned action is called, so the player can click
        // elsewhere in the meantime.
        var answer = game.Server.Faults.AnswerLate(NetProtocol.HOLY_DEVICE_SUPER_TRANS);
        game.Player.Click($"{Cave}/supreTransBtn");
        game.Settle();
        game.Player.Click($"{Cave}/tab{Camp + 1}");
        game.Player.Click($"{Cave}/WndPanel/close");
        // The answer arrives after clicks on another tab and on close. Saving must still give the
        // offer to camp 3.
        answer();
        game.AwaitReplies();
        game.Press($"{Cave}/saveBtn");
        Assert.NotEmpty(Hallow.GetAttrDic());
    }

    /// <summary>The power of the one before still counts up as the player turns to the next.</summary>
    [Fact]
    public void AHallowThatSleepsShowsNoPower()
    {
        Enter(water: 40);
        Wake();
        game.Player.Click($"{Cave}/normalTransBtn");
        game.AwaitReplies();
        game.Player.Click($"{Cave}/tab{Camp + 1}");
        game.Settle();
        game.Settle();
        // The woken hallow does have power, so the zero below belongs to the sleeping one and is
        // not left over from a purification that failed.
        Assert.True(Hallow.BattleSword > 0);
        Assert.Equal("0", Interface.Find($"{Cave}/total")!.Get<Fact>()!.Value);
    }

    [Fact]
    public void PurifyingFillsAHallowAndThenCostsNothingMore()
    {
        Enter(water: 40);
        Wake();
        var (growth, row, values) =
            (new HallowGrowth(Tables.Source), HeroManager.Instance.GetHolyDeviceEntityByCamp(Camp)!, Hallow.GetAttrDic().ToDictionary());
        // Runs the growth rule on a copy of the values without the server. Each round has its own
        // fixed seed, so a failure can be repeated, and 3,000 rounds are the bound for a hallow
        // that would never fill.
        for (var time = 0; time < 3000 && !HallowGrowth.IsFull(row, values); time++)
        {
            var changes = growth.Purify(Camp, values, isDeep: false, new Random(time));
            // Each purification must raise at least one attribute and change all of them by whole
            // numbers; the others may fall.
            Assert.True(changes.Values.Any(change => change > 0) && changes.Values.All(change => change == MathF.Floor(change)));
            foreach (var (attribute, change) in changes)
                values[attribute] = values.GetValueOrDefault(attribute) + change;
        }
        Assert.True(HallowGrowth.IsFull(row, values));
        // Puts the full values into the server's record, so that window and server both judge the
        // same hallow.
        game.Change(player => player[Hallows.Records].Find("camp", Camp)!["extraBattleProp"] = JsonValue.Array(
            values.Select(entry => new JsonValue { ["attr"] = (int)entry.Key, ["value"] = entry.Value })));
        game.Settle();
        Assert.True(game.Player.Sees(LanguageTool.GetText("hallow_full")));
        var refused = game.Ask(NetProtocol.HOLY_DEVICE_SUPER_TRANS, new() { ["camp"] = Camp }).GetInt(NetStatus.SC);
        // The refusal comes before payment: all 40 water is still there.
        Assert.Equal((Refused.AtHighestLevel, 40), (refused, KnapsackManager.Instance.GetItemNum(KnapsackType.HolyWater)));
    }

    [Fact]
    public void NoWaterIsSpentOnAnAttributeThatIsFull()
    {
        // One below full, so a single success is enough to fill the attribute.
        const int almost = 239;
        Enter(water: 100);
        Wake();
        game.Change(player => player[Hallows.Records].Find("camp", Camp)!["extraBattleProp"] =
            JsonValue.Array(new JsonValue { ["attr"] = (int)AttributeType.Attack, ["value"] = almost }));
        var row = HeroManager.Instance.GetHolyDeviceEntityByCamp(Camp)!;
        // The first toggle stands for no single attribute, so the attributes begin at 1 and the
        // index found is moved up by one.
        var attack = 1 + row.DailyPurifyProp.ToList().FindIndex(entry => entry.Attr == AttributeType.Attack);
        game.Press($"{Cave}/batchClearBtn");
        game.Press($"HallowsBatchPanel/toggleItemList/{attack}");
        game.Press("HallowsBatchPanel/maxBtn");
        // Fixes the luck of the batch that follows.
        game.Console("seed 1");
        game.Press("HallowsBatchPanel/batchBtn");
        game.Press($"{Cave}/saveBtn");
        var water = KnapsackManager.Instance.GetItemNum(KnapsackType.HolyWater);
        // The attribute goes from 239 to 240 with one success, and the batch stops there.
        Assert.Equal((almost + 1, 1), (Hallow.GetAttrVal(AttributeType.Attack), Hallow.success));
        // At least one water was needed, and at least one must be left from the batch of 100.
        Assert.InRange(water, 1, 99);

        game.CloseDownTo<HallowsController>();
        game.Press($"{Cave}/batchClearBtn");
        Assert.True(UIManager.Find<HallowsBatchCtrl>()!.Object.All<SubTabs>().Single()[attack].Locked);
        // Asks the server directly, past the locked tab, and it has to refuse without taking
        // water.
        var refused = game.Ask(
            NetProtocol.HOLY_DEVICE_BATCH_CLEAR, new() { ["camp"] = Camp, ["targetProp"] = (int)AttributeType.Attack, ["count"] = 1 });
        Assert.Equal((Refused.AtHighestLevel, water),
            (refused.GetInt(NetStatus.SC), KnapsackManager.Instance.GetItemNum(KnapsackType.HolyWater)));
    }

    [Fact]
    public void PurifyingForCoinsCallsUntilTheDaysCountIsUsedUp()
    {
        Enter(water: 0);
        Wake();
        var row = HeroManager.Instance.GetHolyDeviceEntityByCamp(Camp)!;
        var button = Interface.Find($"{Cave}/normalTransBtn")!.Get<PriceButton>()!;
        game.Press($"{Cave}/normalTransBtn");
        // Without water one purification has been made, and another is possible today: the button
        // is marked red and is not grey.
        Assert.Equal((true, true, false), (HeroManager.Instance.CanBaptizePyx(row), button.Red, button.Grey));

        // Sets today's count to its limit in the record, which saves making all those
        // purifications.
        game.Change(player =>
            player[Hallows.Records].Find("camp", Camp)!["purifyCount"] = GlobalConfig.Instance.dailyPurifyCount);
        game.Settle();
        Assert.Equal((false, false, true), (HeroManager.Instance.CanBaptizePyx(row), button.Red, button.Grey));
    }

    /// <summary>
    /// Needs the window open on a hallow that still sleeps. The seal that appears is closed again,
    /// so the window is on top for the next press.
    /// </summary>
    private void Wake()
    {
        game.Press($"{Cave}/summonBtn");
        Assert.NotNull(UIManager.Find<HallowSealCtrl>());
        game.CloseDownTo<HallowsController>();
    }

    /// <summary>
    /// Gives heroes 70001 to 70036, then spends the water above the wanted amount: a stock of 150
    /// with 40 wanted would lose 110. The window is opened last, so it starts from the final stock.
    /// </summary>
    private void Enter(int water)
    {
        game.Enter(true, [.. Enumerable.Range(70001, 36).Select(hero => $"give {hero} 1")]);
        game.Change(player => player.Spend(KnapsackType.HolyWater, player.Count(KnapsackType.HolyWater) - water));
        HallowsController.Create();
        game.Press($"{Cave}/tab{Camp}");
    }
}
