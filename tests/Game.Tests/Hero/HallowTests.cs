using static BaseEntity.Types;

namespace Sixways.Game.Tests.Hero;

/// <summary>A hallow in the player's hands: woken, purified by luck, and never made worse against their will.</summary>
public sealed class HallowTests : IDisposable
{
    private const int Camp = 3, Joss = 70018;
    private const string Cave = "HallowsPanel";

    private readonly TestGame game = new();

    private static HolyDeviceInfo Hallow => HeroManager.Instance.GetHolyDeviceInfo(Camp)!;

    private static HeroInfo Hero => HeroManager.Instance.GetHeroInfoById(Joss)!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void AHallowIsWokenPurifiedAndRaised()
    {
        Enter(water: 120);
        Assert.Null(HeroManager.Instance.GetHolyDeviceInfo(Camp));
        game.Press($"{Cave}/summonBtn");
        var (power, health) = (Hero.battleSword, Hero.GetAttrValue(AttributeType.MaxHp));
        game.Press($"{Cave}/normalTransBtn");
        Assert.True(Hallow.BattleSword > 0 && Hero.battleSword > power && Hero.GetAttrValue(AttributeType.MaxHp) > health);

        game.Press($"{Cave}/batchClearBtn");
        game.Press("HallowsBatchPanel/maxBtn");
        game.Press("HallowsBatchPanel/batchBtn");
        var before = Hallow.BattleSword;
        game.Press("HallowsPanel/WndPanel/close");
        Assert.NotNull(UIManager.Find<ConfirmDlg>());
        game.CloseDownTo<HallowsController>();
        game.Press($"{Cave}/saveBtn");
        Assert.True(Hallow.BattleSword > 3 * before && Hallow.success > 10);
        Assert.Equal(20, KnapsackManager.Instance.GetItemNum(KnapsackType.HolyWater));

        game.CloseDownTo<HallowsController>();
        var bonus = Hallow.Level;
        game.Press($"{Cave}/levelBtn");
        Assert.Equal(bonus + 1, Hallow.Level);
        Assert.Equal(Hallow.Level, game.Server.Running.Read(player => LocalServer.Counters.Of(player, 41)));
    }

    [Fact]
    public void AnOfferThatIsLeftChangesNothing()
    {
        Enter(water: 40);
        game.Press($"{Cave}/summonBtn");
        game.Press($"{Cave}/normalTransBtn");
        var had = Hallow.GetAttrDic().ToDictionary();
        for (var time = 0; time < 10; time++)
        {
            game.CloseDownTo<HallowsController>();
            game.Press($"{Cave}/supreTransBtn");
            game.Press($"{Cave}/unSaveBtn");
            if (UIManager.Find<ConfirmDlg>() != null)
                game.Press("ConfirmDlgTwo/confirmBtn");
        }
        Assert.Equal(had, Hallow.GetAttrDic());
    }

    private void Enter(int water)
    {
        game.Enter(true, [.. Enumerable.Range(70001, 36).Select(hero => $"give {hero} 1")]);
        game.Change(player => player.Spend(KnapsackType.HolyWater, player.Count(KnapsackType.HolyWater) - water));
        HallowsController.Create();
        game.Press($"{Cave}/tab{Camp}");
    }
}
