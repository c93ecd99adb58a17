/*
 * Feeds JSON to the player record in the two ways the server does, as a whole login document
 * through NetLoadInfo and as a push through PlayerInfoAdd, and reads the outcome back from the
 * managers. No login takes place: the constructor loads the config tables and then Ann's document,
 * so every test starts from her record. Expected results are written as short "name=value" lines,
 * which Expect checks against the Facts table. Tests that depend on time set ServerClock
 * themselves.
 */
namespace Sixways.Game.Tests.Player;

/// <summary>Documents and pushes in, the record out.</summary>
public sealed class RecordTests : IDisposable
{
    /// <summary>
    /// The numbers sit on edges that the tests use: 130 exp is just enough for level 4, as 129
    /// gives 3. Attribute 18 is there twice, with 5 and 8, and must read as 8, not as the sum 13.
    /// </summary>
    private const string Ann = """
        {"gpId":"ann","name":"Ann","exp":130,"vipScore":0,"battleSword":900,"nextResetTime":500,"autoRecoverProp":{"10010":77},
         "unlockIconFrames":[80001],"iconFrameTime":[{"iconFrame":80001,"expireTime":99}],"physicPowerRecord":[2],"buyCoinCount":1,
         "boughtIapInfo":["card"],"mallStoreInfo":[{"goodId":7,"boughtCount":3}],"bagInfo":[{"type":10000,"num":40}],
         "mainHeroInfo":{"id":2000,"exp":130,"battleProp":[{"attr":18,"value":5},{"attr":18,"value":8}]},
         "talentInfo":[{"id":118,"level":1},{"id":5,"level":2}],"redPointInfo":[{"pointType":25,"status":true}],
         "barTaskInfo":{"produceNextTaskTime":4,"taskList":[{"taskId":1,"finishTime":0}]}}
        """;

    /// <summary>
    /// Each entry is a function, so it reads the record at the moment of the check and not when the
    /// table is built. A value must not contain a space, since Expect splits on it.
    /// </summary>
    private static readonly Dictionary<string, Func<object?>> Facts = new()
    {
        ["name"] = () => Me.Name,
        ["level"] = () => Me.Level,
        ["vip"] = () => Me.VipLevel,
        ["power"] = () => $"{Me.preBattleSword}>{Me.battleSword}",
        ["reset"] = () => Me.GetNextResetTime(),
        ["recovery"] = () => Me.nextRecoverPpTime,
        ["frame"] = () => $"{Me.IsUnlockIconFrame(80001)}:{Me.LimitTime(80001)}",
        ["lunches"] = () => string.Join(',', Me.physicPowerTimeRecord),
        ["coinsBought"] = () => Me.buyCoinCount,
        ["firstCard"] = () => Me.isFirstRecharge("card"),
        ["mall"] = () => Me.GetStoreBuyedNum(7),
        ["diamonds"] = () => KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond),
        ["lord"] = () => $"{Manager.GetCurMainHeroConfig()?.Id}:{Manager.GetMainHeroSexType()}",
        ["lordLevel"] = () => Manager.GetMainHeroLevel(),
        ["keep"] = () => Manager.GetPlayerMainHeroInfo().GetValueByType(BaseEntity.Types.AttributeType.TowerHp),
        ["talents"] = () => $"{Manager.GetPlayerTalentLevelById(118)},{Manager.GetPlayerTalentLevelById(5)}",
        ["seen"] = () => $"{Manager.ShowRed(25)},{Manager.ShowRed(49)}",
        ["wish"] = () => Manager.GetDesireInfo().id,
        ["tavern"] = () => $"{Manager.GetBarTaskInfos().Count}@{Manager.produceNextTaskTime}",
    };

    private readonly TestGame game = new TestGame().WithoutLogin();

    public RecordTests()
    {
        // Runs the loading to its end by hand, so the tables are filled before the first document
        // is read against them.
        using var loading = GameModuleManager.Instance.LoadConfigs();
        while (loading.MoveNext())
        {
        }
        Me.NetLoadInfo(JsonValue.Parse(Ann));
    }

    private static PlayerInfo Me => PlayerInfo.Instance;

    private static PlayerManager Manager => PlayerManager.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The document is loaded on top of Ann's. The same gpId keeps the reset time, recovery, frames
    /// and lunches and empties the rest that is listed, while another gpId clears those too. Exp
    /// too large for an int ends at level 60. A frame's time reads -2 when the player does not have
    /// the frame.
    /// </summary>
    [Theory]
    [InlineData(Ann, "name=Ann level=4 vip=0 power=0>900 reset=500 recovery=77 frame=True:99 mall=3")]
    [InlineData(Ann, "diamonds=40 lord=2000:2 lordLevel=3 keep=8")]
    [InlineData("""{"gpId":"ann","exp":129}""", "level=3")]
    [InlineData("""{"gpId":"ann","exp":99999999999}""", "level=60")]
    // The same player again: some keys stay, the others are emptied.
    [InlineData("""{"gpId":"ann"}""", "level=1 name= reset=500 recovery=77 frame=True:99 lunches=2 coinsBought=0 firstCard=True mall=0")]
    // Another player inherits nothing.
    [InlineData("""{"gpId":"bob"}""", "reset=0 recovery=0 frame=False:-2 lunches= lord=:1 talents=0,0 seen=False,False tavern=0@0 wish=1")]
    public void TheLoginDataFillTheRecord(string document, string expected)
    {
        Me.NetLoadInfo(JsonValue.Parse(document));

        Expect(expected);
    }

    /// <summary>
    /// A missing key and a null both leave the old value. Talents and seen points are merged by id,
    /// so talent 5 rises to 3 while 118 stays at 1. An empty list clears lunches, purchases and
    /// frame times, yet an empty task list keeps the tavern's task. Exp and recovery are not taken
    /// from a push, and a new lord replaces the old one whole.
    /// </summary>
    [Theory]
    [InlineData("{}", "name=Ann power=0>900 frame=True:99 lunches=2 coinsBought=1 mall=3 diamonds=40 lord=2000:2 tavern=1@4")]
    [InlineData("""{"name":null,"battleSword":null,"mallStoreInfo":null,"mainHeroInfo":null}""", "name=Ann power=0>900 mall=3 lord=2000:2")]
    [InlineData("""{"exp":5000,"autoRecoverProp":{"10010":1}}""", "level=4 recovery=77")]
    [InlineData("""{"name":"A\\n","battleSword":950,"nextResetTime":900}""", @"name=A\n power=900>950 reset=900")]
    [InlineData("""{"physicPowerRecord":[],"boughtIapInfo":[],"iconFrameTime":[]}""", "lunches= firstCard=True frame=True:-1")]
    [InlineData("""{"talentInfo":[{"id":5,"level":3}],"redPointInfo":[{"pointType":49,"status":true}]}""", "talents=1,3 seen=True,True")]
    [InlineData("""{"barTaskInfo":{"produceNextTaskTime":9,"taskList":[]}}""", "tavern=1@9")]
    [InlineData("""{"bagInfo":[{"type":10000,"num":7}],"mainHeroInfo":{"id":1000}}""", "diamonds=7 lord=1000:1 lordLevel=1 keep=0")]
    public void AnUpdateChangesOnlyWhatItNames(string update, string expected)
    {
        Update(update);

        Expect(expected);
    }

    /// <summary>
    /// Two values are too large for an int. Each costs one logged error and its own section, while
    /// the exp before them and the lord after them are still read.
    /// </summary>
    [Fact]
    public void ASectionThatCannotBeReadStopsNoOther()
    {
        Me.NetLoadInfo(JsonValue.Parse("""
            {"gpId":"bob","exp":25,"buyCoinCount":99999999999,"bagInfo":[{"type":99999999999}],"mainHeroInfo":{"id":1000}}
            """));

        Expect("level=2 lord=1000:1");
        Assert.Collection(game.App.Errors, error => Assert.Contains("buyCoinCount", error), error => Assert.Contains("Bag", error));
        game.App.Errors.Clear();
    }

    [Fact]
    public void TheVipLevelIsToldAtEachLoginAndEachChangeAndABoughtGiftIsNotRed()
    {
        var told = new List<int>();
        var first = Manager.GetVipLevelGift(1)!;
        Me.VipLevelChangeDel += told.Add;

        // Ann's level is 0 before and after, and the listener is told all the same because this is
        // a login. The push one point below the first step then tells nothing.
        Me.NetLoadInfo(JsonValue.Parse(Ann));
        Update($$"""{"vipScore":{{first.Score - 1}},"bagInfo":[{"type":10000,"num":99999}]}""");
        Assert.False(Manager.VipLevelGiftBuy);
        Update($$"""{"vipScore":{{first.Score}}}""");
        Assert.True(Manager.VipLevelGiftBuy);
        // Recording gift 1 as bought puts the mark out, until the next level brings another gift.
        Update("""{"vipLevelRewardRecord":[1]}""");

        Assert.False(Manager.VipLevelGiftBuy);
        Update($$"""{"vipScore":{{Manager.GetVipLevelGift(2)!.Score}}}""");
        Assert.True(Manager.VipLevelGiftBuy);
        Assert.Equal([0, 1, 2], told);

        // As the shop does when the gifts are looked at.
        Manager.VipLevelGiftBuy = false;
        // This push touches neither the score nor the gifts, so it must not light the mark that
        // was just put out.
        Update("""{"dailyArenaBattleCount":1,"mainHeroInfo":{"id":1000}}""");
        Assert.False(Manager.VipLevelGiftBuy);
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 1, 0)]
    [InlineData(2, 0, 0)]
    [InlineData(6, 0, 1)]
    public void AReturnCountsOnTheSecondAndTheSeventhDay(int daysLater, int second, int seventh)
    {
        ServerClock.Zone = 0;
        // This is 01:00 on the later day. With daysLater 1 only 13 hours have passed since the
        // account was made at noon, yet it counts as the second day, so calendar days decide and
        // not spans of 24 hours.
        ServerClock.Sync(TestServer.Noon + daysLater * ServerCalendar.Day - 11 * ServerCalendar.Hour);

        Me.NetLoadInfo(new JsonValue { ["gpId"] = "bob", ["createdAt"] = TestServer.Noon });

        Assert.Equal((second, seventh), (SessionManager.GetInstance().GetD2Dot("bob"), SessionManager.GetInstance().GetD7Dot("bob")));
    }

    /// <summary>
    /// Step 1 is done in each case. Done yesterday, it gives way to step 2 whatever the status of
    /// that one; done today, it is still the one shown.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 2)]
    [InlineData(1, 1, 2)]
    [InlineData(0, 0, 1)]
    public void TheRechargeStepToShowIsOpenOrWasDoneToday(int firstDoneDaysAgo, int secondStatus, int shown)
    {
        ServerClock.Zone = 0;
        ServerClock.Sync(TestServer.Noon);
        var done = TestServer.Noon - firstDoneDaysAgo * ServerCalendar.Day;

        Update($$"""{"luxuryGiftInfo":[{"id":1,"time":{{done}},"status":1},{"id":2,"time":1,"status":{{secondStatus}}}]}""");

        Assert.Equal(shown, Manager.GetCurrentPayEvent(PlayerManager.FIRST_RECHARGE)?.id);
        // Both steps belong to the first recharge, so the other kind has nothing to show.
        Assert.Null(Manager.GetCurrentPayEvent(PlayerManager.ADD_RECHARGE));
    }

    [Fact]
    public void ATavernTaskIsRedWhileItsHeroesAreFreeAndWhenItIsDone()
    {
        const int Hero = 70018;
        // The task asks only for the camp of this one hero, so he alone decides whether it can be
        // manned.
        var row = new BarTaskEntity { Camps = { HeroManager.Instance.GetHeroConfigById(Hero)!.Camp } };
        ServerClock.Sync(1000);
        Me.NetLoadInfo(JsonValue.Parse($$"""{"gpId":"ann","heroInfo":[{"heroId":{{Hero}},"level":1}]}"""));
        Assert.True(Manager.CheckBarTaskRed(new(2, 0, []), row));

        // Sends the hero away on task 1 until 2000, which leaves nobody free for task 2.
        Update($$$"""{"barTaskInfo":{"taskList":[{"taskId":1,"finishTime":2000,"heroIdList":[{{{Hero}}}]}]}}""");

        // The clock stands at 1000. End 0 is not started and its hero is away, 2000 is still
        // running, and 1000 is done at this very moment, so only the last is red.
        Assert.Equal([false, false, true], new long[] { 0, 2000, 1000 }.Select(end => Manager.CheckBarTaskRed(new(2, end, []), row)));
    }

    /// <summary>
    /// Wraps the sections in "data", the shape in which PlayerInfoAdd takes a push.
    /// </summary>
    private static void Update(string data) => Me.PlayerInfoAdd(new JsonValue { ["data"] = JsonValue.Parse(data) });

    /// <summary>
    /// Takes the names out of the expected line, reads those facts and builds the same line again.
    /// "level=4 recovery=77" reads two facts, and whatever the line leaves out is not checked.
    /// </summary>
    private static void Expect(string expected) => Assert.Equal(
        expected, string.Join(' ', expected.Split(' ').Select(fact => fact.Split('=')[0]).Select(name => $"{name}={Facts[name]()}")));
}
