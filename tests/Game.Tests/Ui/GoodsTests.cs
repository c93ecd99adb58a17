/*
 * Tries out the small parts that show goods: the score track, the gift card, item and hero icons,
 * and the countdown. Most are built alone on a sheet from a line of template, given a state and
 * then clicked, pointed at or left to run. The tests check what the part reports through its event
 * and which window it opens by itself.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Ui;

public sealed class GoodsTests : IDisposable
{
    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public void Dispose() => game.Dispose();

    [Fact]
    public void ATrackFillsFromChestToChestAndNamesTheOneThatIsClicked()
    {
        var track = TestTemplate.Sheet("""<ScoreTrack name="track" box="100,100,600,110"/>""").Below<ScoreTrack>()!;
        var opened = 0;
        track.Opened += id => opened = id;

        track.Show(40, [Chest(7, 10), Chest(8, 30), Chest(9, 70), Chest(10, 100)], id => id == 7);
        game.Settle();

        // Each of the four chests ends a quarter of the bar, whatever its score. 40 is past 10 and
        // 30 and a quarter of the way from 30 to 70, so the bar stands at (2 + .25) / 4 = .5625.
        Assert.Equal(.5625f, track.Object.Child("bar")!.Get<Progress>()!.Value);
        game.Player.Click("Sheet/track/chest1");
        Assert.Equal(8, opened);
        // Chest 7 is already opened, so the click reports nothing and the last id stays 8.
        game.Player.Click("Sheet/track/chest0");
        Assert.Equal(8, opened);
        // 100 points are not reached yet, so this chest shows its content instead of reporting
        // itself.
        game.Player.Click("Sheet/track/chest3");
        Assert.IsType<ShowRewardCtrl>(UIManager.GetInstance().PeakUIComponent()).End();
        Assert.Equal(8, opened);

        game.Settle();
        // With this set, an opened chest shows its content too, still without raising Opened.
        track.ShowsOpened = true;
        game.Player.Click("Sheet/track/chest0");
        Assert.IsType<ShowRewardCtrl>(UIManager.GetInstance().PeakUIComponent());
        Assert.Equal(8, opened);

        static TaskScoreBoxEntity Chest(int id, int score) => new() { Id = id, TargetScore = score };
    }

    [Fact]
    public void AGiftIsTakenOnceItIsReadyAndExplainsItselfBefore()
    {
        var gift = TestTemplate.Sheet("""<GiftCard name="gift" box="100,100,120,140"/>""").Below<GiftCard>()!;
        var taken = 0;
        gift.Take += () => taken++;

        gift.Show(new RewardInfo { Type = KnapsackType.Diamond, Num = 60 }, GiftState.ToCome);
        game.Player.Click("Sheet/gift");
        game.Settle();
        // A gift to come opens the item's tip and leaves the count at 0.
        Assert.Equal((0, GameUtil.GetItemNameById(KnapsackType.Diamond)), (taken, game.Player.Text("ItemTipPanel/name")));
        UIManager.GetInstance().PeakUIComponent()!.End();
        game.Settle();

        gift.Show(new RewardInfo { Type = KnapsackType.Diamond, Num = 60 }, GiftState.Ready);
        game.Player.Click("Sheet/gift");
        Assert.Equal(1, taken);
    }

    [Fact]
    public void ANameComesToAPointerThatRests()
    {
        const int joss = 70016;
        var sheet = TestTemplate.Sheet("""<panel/>""");
        RestOn(KnapsackItemCtr.Create(sheet, KnapsackType.Diamond, 3));
        Assert.True(game.Player.Sees(GameUtil.GetItemNameById(KnapsackType.Diamond)));

        var hero = HeroItemCtrl.Create(sheet);
        hero.Init(joss);
        hero.SetBackFun(_ => { });
        // Moved aside so that it doesn't lie on the first icon.
        hero.Transform.LocalPosition = new(-300, 0, 0);
        RestOn(hero);
        Assert.True(game.Player.Sees(GameUtil.GetHeroName(joss)));

        void RestOn(Widget icon)
        {
            // Positions count from the middle of the screen and the pointer's from its corner,
            // hence the half size.
            var place = icon.Transform.Position.AsVector2() + Screen.Size / 2;
            // The pointer comes from elsewhere, so that it really moves onto the icon.
            game.Player.MoveTo(place + new Vector2(200, 0));
            game.Player.MoveTo(place);
            game.App.Step(10, .1f);
        }
    }

    [Fact]
    public void ACountdownEndsByItself()
    {
        var countdown = TestTemplate.Sheet("""<Countdown box="100,100,300,30"/>""").Below<Countdown>()!;
        var ended = false;
        countdown.Ended += () => ended = true;

        countdown.End = GameManager.Instance.GetCurrentTime() + 2;
        Assert.Equal("00:00:02", countdown.Value);
        game.App.Until(() => ended);
        Assert.Equal("", countdown.Value);

        countdown.End = GameManager.Instance.GetCurrentTime() + 2;
        // Zero clears the text at once, without waiting for the time set just before.
        countdown.End = 0;
        Assert.Equal("", countdown.Value);
    }
}
