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
        Try("HeroDetailPanel/upgradeBtn", "HeroDetailPanel/upgradeOneBtn", lessons.Type, lessons.Num);

        game.Console($"give {Hat} 1");
        var gear = EquipManager.Instance;
        var hat = gear.GetEquipInfoOfUUid(gear.GetEquipUuidOfEquipId(Hat, 0))!;
        SmithyPanelController.Visit(hat);
        Try("SmithyPanel/strengThen", "SmithyPanel/oneKeyStrengThen", KnapsackType.Coin, gear.GetCostForStrengthenEquip(hat));
    }

    private void Try(string first, string second, int item, int forOnce)
    {
        foreach (var times in (int[])[1, 9, 1])
        {
            game.Change(player =>
            {
                var before = player.Count(item);
                player.Give(item, forOnce * times);
                player.Spend(item, before);
            });
            game.Settle();
            Assert.Equal((times > 1, true), (Interface.Find(first)!.ActiveInTree, Interface.Find(second)!.ActiveInTree));
        }
        game.CloseDownTo<MainCtrl>();
    }
}
