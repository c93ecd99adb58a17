/*
 * Opens the bag, a hero's page and the smithy in turn, and hands each one's pair of buttons to Try
 * with the item they use up and the amount for one use. Try sets the bag to enough for one use,
 * for nine and for one again, and checks which buttons show and where they stand. It ends on the
 * main screen, from which the next page is opened.
 */
namespace Sixways.Game.Tests.Ui;

/// <summary>Beside a button that does a thing once stands one that does it many times, while the bag allows that.</summary>
public sealed class OneOrManyTests : IDisposable
{
    private const int Lunch = 60001, Hat = 20131;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void OfTwoButtonsThatWouldDoTheSameOneIsLeft()
    {
        game.Enter(false, "level 8", $"give {Lunch} 1");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Knapsack);
        Try("KnapsackController/useAllBtn", "KnapsackController/useBtn", Lunch, 1);

        var hero = HeroManager.Instance.GetHeroInfoList()[0];
        HeroDetailPanelCtrl.Create(hero);
        var lessons = HeroManager.Instance.GetHeroLevelCostByLevel(hero.level + 1)![0];
        // The price is the first cost of the hero's next level, so one portion of it pays for
        // exactly one upgrade.
        Try("HeroDetailPanel/upgradeBtn", "HeroDetailPanel/upgradeOneBtn", lessons.Type, lessons.Num);

        game.Console($"give {Hat} 1");
        var gear = EquipManager.Instance;
        var hat = gear.GetEquipInfoOfUUid(gear.GetEquipUuidOfEquipId(Hat, 0))!;
        SmithyPanelController.Visit(hat);
        Try("SmithyPanel/strengThen", "SmithyPanel/oneKeyStrengThen", KnapsackType.Coin, gear.GetCostForStrengthenEquip(hat));
    }

    /// <summary>Whoever goes on pressing where the lone button stood meets one of the two, not the gap between them.</summary>
    private void Try(string first, string second, int item, int forOnce)
    {
        const int Unsteady = 16;
        var lonePlace = 0f;
        // The round with one use has to come first, since it records the place of the lone button
        // that the round with nine compares against. The last round shows that the first button
        // goes away again.
        foreach (var times in (int[])[1, 9, 1])
        {
            game.Change(player =>
            {
                // Leaves exactly forOnce * times in the bag, whatever was there. With 1 in it and
                // nine uses of 1, it rises to 10 and falls to 9. Giving before spending keeps the
                // count from touching zero on the way.
                var before = player.Count(item);
                player.Give(item, forOnce * times);
                player.Spend(item, before);
            });
            game.Settle();
            Assert.Equal((times > 1, true), (Interface.Find(first)!.ActiveInTree, Interface.Find(second)!.ActiveInTree));
            if (times == 1)
                lonePlace = Interface.Find(second)!.Transform.Position.X;
            else
                Assert.Contains([first, second], name => Interface.Find(name)!.Get<Button>()!.Corners is var corners
                    && corners.Min(corner => corner.X) < lonePlace - Unsteady && corners.Max(corner => corner.X) > lonePlace + Unsteady);
        }
        game.CloseDownTo<MainCtrl>();
    }
}
