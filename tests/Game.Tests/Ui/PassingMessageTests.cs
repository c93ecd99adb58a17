/*
 * Checks the messages that pass over a page: the toast of WeakTipCtrl and the cloud of goods from
 * Received. The first test walks through the pages, shows both on each, and lets Covered look for
 * text or buttons under them; a message that covers something must leave when the pointer comes to
 * it. The others deal with repeated refusals, with great moments that hold goods back until they
 * end, with a logout in the meantime, and with a battle, where a toast must stay put. Time moves
 * only through explicit steps of a sixtieth of a second.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Ui;

/// <summary>What passes over a page hides nothing that is read or pressed there, or goes once somebody wants it.</summary>
public sealed class PassingMessageTests : IDisposable
{
    private const string Text = "A sweep leads up to floor 4. Up to there you have three stars, or cannot lose.";
    private const float Frame = 1 / 60f;
    /// <summary>
    /// At a sixtieth of a second a frame, these are .6 and about .33 seconds.
    /// </summary>
    private const int FramesToSettle = 36, FramesToLeave = 20;

    /// <summary>Pages that are full leave no place for a strip, which then gives way to the pointer.</summary>
    private const float MostFullPages = 0.05f;

    /// <summary>
    /// The pointer rests here, at the very edge, so that it doesn't drive a message away before its
    /// place is judged.
    /// </summary>
    private static readonly Vector2 Aside = new(Screen.Width / 2, 2);

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void OnEveryPageMessagesStandWhereNothingIsOrGiveWay()
    {
        game.Enter();
        Regular.OfMonth.Come(game);
        var (stubborn, full, count) = (new List<string>(), new List<string>(), 0);
        foreach (var (function, _) in game.Pages())
        {
            Check($"{function}: goods", () => Received.Show(Goods()), "GoodsCloud", "GoodsCloud/ground");
            Check($"{function}: toast", static () => WeakTipCtrl.Create(Text), "WeakTipPanel", "WeakTipPanel/band");
        }
        Assert.True(stubborn.Count == 0, string.Join('\n', stubborn));
        // Messages are counted, not pages, and a page can bring two. Of 100 messages at most 4 may
        // cover something. The comparison is strict, so the test also fails if no message was
        // shown at all.
        Assert.True(full.Count < count * MostFullPages, $"{count}: {string.Join('\n', full)}");

        void Check(string name, Action show, string message, string ground)
        {
            game.Player.MoveTo(Aside);
            show();
            game.App.Step(FramesToSettle, Frame);
            // A page on which the message doesn't appear counts neither for nor against.
            if (Interface.Find(message) is not { } shown)
                return;
            count++;
            // The box is taken while the message stands still, because the pointer is sent to its
            // middle further down.
            var box = Legibility.BoxOf(Interface.Find(ground)!.Get<Widget>()!);
            if (Covered(shown, Interface.Find(ground)!.Get<Widget>()!) is { } covered)
            {
                full.Add($"{name} {covered}");
                game.Player.MoveTo(Interface.ToScreen(box.Centre));
                game.App.Step(FramesToLeave, Frame);
                if (shown.Alive())
                    stubborn.Add($"{name} {covered}");
            }
            // The message must be gone before the next check, which looks it up by the same name
            // and would otherwise find the old one.
            game.App.Until(() => !shown.Alive(), within: 8);
        }
    }

    /// <summary>The press sends the first answer away.</summary>
    [Fact]
    public void WhoeverIsRefusedAgainOnAFullPageIsToldAgain()
    {
        game.Enter();
        var button = TestTemplate.Sheet(TestTemplate.FullOfWords + """<Button name="refused" box="0,0,200,88"/>""").Below<Button>()!;
        button.SetClick(static () => WeakTipCtrl.Create(Text));
        // From the second press on, the same click drives the old toast away and asks for a new
        // one. That new one must not be lost because the old is still there.
        for (var press = 0; press < 3; press++)
        {
            game.Player.Click("Sheet/refused");
            game.App.Step(FramesToSettle, Frame);
            Assert.NotNull(Interface.Find("WeakTipPanel"));
        }
    }

    [Fact]
    public void NothingPassesOverAGreatMoment()
    {
        game.Enter();
        Received.Show(Goods());
        var toast = WeakTipCtrl.Create(Text)!;
        game.App.Step(2, Frame);
        var hero = HeroManager.Instance.GetHeroInfoList()[0];
        var moment = GrowShowController.CreateByHero(hero, hero, GrowShowType.gradeUpLevel);
        game.App.Step(FramesToLeave, Frame);
        // Both were on show when the great moment opened, and both must have left within its first
        // 20 frames.
        Assert.Equal((false, null), (toast.Alive(), Interface.Find("GoodsCloud")));

        Received.Show(Goods());
        game.App.Step(FramesToLeave, Frame);
        Assert.Null(Interface.Find("GoodsCloud"));
        // A dialog on top of the great moment doesn't end it: the goods go on waiting until the
        // moment itself is closed.
        var dialog = UnFullstarPanel.Create(2);
        game.App.Step(FramesToLeave, Frame);
        Assert.Null(Interface.Find("GoodsCloud"));
        dialog.CloseImmediately();
        moment.CloseImmediately();
        game.App.Step(FramesToLeave, Frame);
        Assert.NotNull(Interface.Find("GoodsCloud"));
    }

    [Fact]
    public void WhatWaitsForAGreatMomentToEndIsNotShownToWhoeverLogsInNext()
    {
        game.Enter();
        var hero = HeroManager.Instance.GetHeroInfoList()[0];
        GrowShowController.CreateByHero(hero, hero, GrowShowType.gradeUpLevel);
        Received.Show(Goods());
        game.App.Step(FramesToLeave, Frame);
        SVSceneManager.GetInstance().Logout();
        game.AwaitScene();
        // The same wait is enough in the test above for held goods to appear, so finding none here
        // means that the logout dropped them.
        game.App.Step(FramesToLeave, Frame);
        Assert.Null(Interface.Find("GoodsCloud"));
    }

    /// <summary>Numbers and bars come and go all over a fight, and nobody reads them to the end.</summary>
    [Fact]
    public void WhatPassesOverTheFieldMovesNoMessageNorEndsIt()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110101).Fill().Start();
        var toast = WeakTipCtrl.Create(Text)!;
        game.App.Step();
        var band = toast.Object.Below<ToastBand>()!.Transform;
        var place = band.Position;
        // The number is put exactly where the toast's band stands, the case in which the band
        // would have to move if it minded.
        var number = SceneObject.Create("number", battle.State.HpParent).Add<Label>();
        (number.Text, number.Transform.Position) = ("12,345", place);
        game.App.Step(2, Frame);
        game.Player.Click(Aside);
        game.App.Step(FramesToLeave, Frame);
        Assert.True(toast.Alive());
        Assert.Equal(place, band.Position);
    }

    private static IEnumerable<RewardInfo> Goods() => Tables.Load<GameConfigItem>().Root
        .Where(row => row.Type == (int)BagType.RuneFragment).Take(7).Select(row => new RewardInfo { Type = row.Id, Num = 1 });

    /// <summary>A text or a button of the top screen below it; null for none.</summary>
    private static string? Covered(SceneObject message, Widget ground)
    {
        const int Step = 24;
        // Only texts whose path lies under the top screen count. The slash at the end keeps out a
        // screen whose name merely begins the same way.
        var screen = $"({UIManager.GetInstance().PeakUIComponent()!.Object.Path}/";
        if (Legibility.TextsBelow(ground, message).FirstOrDefault(text => text.Contains(screen, StringComparison.Ordinal)) is { } text)
            return text;
        var box = Legibility.BoxOf(ground).Grown(new(-8));
        // Probes a grid of points 24 apart in the slightly shrunken box, so a touch at the rim
        // doesn't count. A button smaller than a step can slip between two points. Only the object
        // hit is asked for a Button, not its parents.
        for (var x = box.Left; x <= box.Right; x += Step)
        {
            for (var y = box.Bottom; y <= box.Top; y += Step)
            {
                if (Interface.At(Interface.ToScreen(new(x, y))) is { } pressed && pressed.Get<Button>() is not null)
                    return pressed.Path;
            }
        }
        return null;
    }
}
