/*
 * Checks when PlayerManager reports a wish or an emblem as red. xUnit makes a new instance of the
 * class for each case, so a TestGame is built before the case and disposed after it. Both tests
 * call Init first, then put in their data through the singletons, and only then ask the manager.
 */
namespace Sixways.Game.Tests.Player;

public sealed class WishTests : IDisposable
{
    private readonly TestGame game = new TestGame().WithoutLogin();

    /// <summary>
    /// Looks the instance up at each use rather than keeping it in a field, so a test works with
    /// whichever manager is current at that moment.
    /// </summary>
    private static PlayerManager Manager => PlayerManager.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The two limits are 500 and 900. With nothing told, wish 1 is current and red even at power
    /// 0. With status 0 the limit is inclusive: 499 is not red, 500 is. Status 1 on wish 1 moves on
    /// to wish 2, red again at power 0; status 1 on wish 2, the last entry, stays at 2 and is not
    /// red however great the power.
    /// </summary>
    [Theory]
    [InlineData("{}", 0, 1, true)]
    [InlineData("""{"id":1,"item":7,"status":0}""", 499, 1, false)]
    [InlineData("""{"id":1,"item":7,"status":0}""", 500, 1, true)]
    [InlineData("""{"id":1,"item":7,"status":1}""", 0, 2, true)]
    [InlineData("""{"id":2,"item":7,"status":1}""", 9999, 2, false)]
    public void AWishIsRedWhileItWaitsForAChoiceOrHasComeTrue(string told, int power, int wish, bool isRed)
    {
        // Two entries are the least that can show both a step to the next wish and a stop at the
        // end of the table.
        var wishes = new GameConfigDesire { Root = { new DesireEntity { Id = 1, Value = 500 }, new DesireEntity { Id = 2, Value = 900 } } };
        VeskDataManager.GetInstance().WriteData(nameof(GameConfigDesire), wishes, VeskDataManager.CONFIG_FILE_FORMAT);
        Manager.Init();
        PlayerInfo.Instance.battleSword = power;

        Manager.SetDesireInfo(JsonValue.Parse(told));

        Assert.Equal((wish, isRed), (Manager.GetDesireInfo().id, Manager.DesireRed()));
    }

    /// <summary>
    /// Three of emblem 65011 are enough for a better one and two are not, while even 99 of 65013
    /// make nothing red.
    /// </summary>
    [Theory]
    [InlineData(65011, 2, false)]
    [InlineData(65011, 3, true)]
    [InlineData(65013, 99, false)]
    public void EmblemsAreRedOnTheirOwnPageWhenTheyMakeABetterOne(int emblem, int count, bool isRed)
    {
        Manager.Init();
        KnapsackManager.Instance.AddBagInfo(emblem, count);

        // Leaving the type out must give the same answer as type 1, the type under which these
        // emblems count.
        Assert.Equal((isRed, isRed), (Manager.CanEmblem(PlayerManager.SYNTHESIS), Manager.CanEmblem(PlayerManager.SYNTHESIS, type: 1)));
        // Holds in all three cases: even three of 65011 must not redden type 2 or the CHANGE page.
        Assert.False(Manager.CanEmblem(PlayerManager.SYNTHESIS, type: 2) || Manager.CanEmblem(PlayerManager.CHANGE));
    }
}
