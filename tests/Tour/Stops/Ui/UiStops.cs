/*
 * Pictures the interface pieces that many screens share: long lists, price and reward dialogs,
 * item tips, growth screens, help and notices. Each stop enters its own game and creates the
 * pieces directly, mostly with made-up values, so that a picture depends little on the account.
 * Show does the common part: it pictures a finished screen, ends it and steps on, leaving room for
 * the next. Stops that want a movement instead step the app by hand and take the picture with
 * settle: false.
 */
using static BaseEntity.Types;

namespace Sixways.Tour;

internal static class UiStops
{
    private const int Diamonds = KnapsackType.Diamond, Coins = KnapsackType.Coin, Whetstone = 14002, Scroll = 10012, LargeLunch = 60002;

    /// <summary>
    /// The first hero in table order that the account owns, looked up anew on each read. First
    /// throws if no hero is owned, so a stop must call Enter before using it.
    /// </summary>
    private static HeroInfo AnyHero => HeroManager.Instance.GetHeroInfoById(HeroIds.First(HeroManager.Instance.IsOwnHero))!;

    private static IEnumerable<int> HeroIds => Tables.Load<GameConfigHero>().Root.Select(row => row.Id);

    [Stop]
    private static void LongList(TestGame game)
    {
        game.Enter(advanced: true);
        // The gallery template lies beside the test program, so its folder has to be added before
        // Load can find it.
        Resources.AddFolder(Path.Combine(AppContext.BaseDirectory, "Gallery"));
        var page = Resources.Load<Template>("GalleryList")!.Create(Interface.EnsureRoot());
        var (list, heads) = (page.Below<UIEndlessList>()!, HeroIds.ToList());
        list.Show([.. Enumerable.Range(0, 5000)], (Card row, int number) =>
        {
            // The remainders keep the values in range however long the list is. Number 4320 gets
            // 80001 and 64 here, the name Lord 4321, and one reward, since 4320 % 3 is 0.
            row.Object.Below<PlayerHeadCtrl>()!.Init(heads[number % heads.Count], 80000 + number % 7, 1 + number % 99);
            // The name carries a colour tag through Label.Plain, so the picture shows how markup
            // inside a player's name comes out.
            row.Object.Child("name")!.Get<Label>()!.Text = Label.Plain($"[ff0000]Lord {number + 1}");
            row.Object.Below<RewardRow>()!.Show(Rewards(Diamonds, Coins, Whetstone).Take(1 + number % 3));
        });
        FillSmallPieces(page);
        // Five steps of .05 stop the rows on their way in, before Settle brings them to rest.
        game.App.Step(5, .05f);
        game.Picture("ui-list-flying-in", settle: false);
        game.Settle();
        // The jump has to come first, because the wheel is then turned over a row near its target.
        list.RepositionNow(4321);
        game.Player.Wheel("rows/4320", -1);
        game.Picture("ui-list");
        game.Player.Click("lockedFrame");
        game.Picture("ui-frame-detail");
    }

    [Stop]
    private static void Costs(TestGame game)
    {
        game.Enter(advanced: true);
        Show(game, "cost", CostConfirmDlg.Create(Diamonds, 50, null, null, "Reset", "Reset today's fights?", "2 resets left"));
        Show(game, "cost-box", CostConfirmDlg.Create(Scroll, 9999, true, null, null, null, "", null, "Don't ask again"));
        Show(game, "cost-lines", CostConfirmDlg_1.Create("Sign In", Diamonds, 20, "Spend", "to make up for Tuesday?", "Once a day", null));
        Show(game, "buy-item", BuyTipCtrl.Create(Whetstone, new() { Type = Coins, Num = 1200 }, null, left: 20, each: 5));
        Show(game, "buy-count", ComBuyCountController.Create(Diamonds, [10, 20, 50], 5, null, 1));
        // This dialog gets its texts from RefreshUI after it is created, so it cannot be passed
        // straight to Show like the others.
        var number = ConfirmNumDlg.CreateNumPanel(12, null, null);
        number.RefreshUI("Speed Up", "How many hourglasses?", "Each saves ten minutes.", "Cancel", "Use");
        Show(game, "number", number);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.BuyCoin);
        game.Picture("ui-buy-coins");
        // Confirms the purchase after the picture, so the request and its reply are exercised as
        // well.
        game.Player.Click("BuyCoinDlg/confirmBtn");
        game.AwaitReplies();
    }

    [Stop]
    private static void RewardPopups(TestGame game)
    {
        game.Enter(advanced: true);
        // Coins appear twice to show how the tip treats a repeated item.
        Show(game, "rewards", RewardTip.Create(Rewards(Coins, Diamonds, Coins, Whetstone))!);
        // A second tip is opened only for its movements: 14 steps catch the rewards arriving, and
        // 22 steps after BackEnd catch them leaving.
        RewardTip.Create(Rewards(Coins, Diamonds, Whetstone));
        game.App.Step(14);
        game.Picture("ui-rewards-leap", settle: false);
        game.Settle();
        UIManager.Find<RewardTip>()!.BackEnd();
        game.App.Step(22);
        game.Picture("ui-rewards-fly", settle: false);
        Show(game, "rewards-many", RewardTip.Create(Rewards(Coins, Diamonds, Whetstone, Scroll, 10010, 10011, 10013, 14003))!);
        Show(game, "preview", ShowRewardCtrl.Create(Rewards(Coins, Scroll), "Star Box", "Earn 12 stars to open it.", "You have 9."));
        var storey = ShowRewardCtrl_1.Create(Rewards(Coins, Whetstone), Rewards(Diamonds), "Storey 5", "Each time", "", "", 2, null);
        Show(game, "preview-first", storey);
    }

    /// <summary>The frames between two screens, which only a drawn game has.</summary>
    [Stop]
    private static void ScreensComeAndGo(TestGame game)
    {
        game.Enter(advanced: true);
        game.Settle();
        // The town settles first, so that its own arrival is not in the pictures. Drawing is then
        // switched on for the steps between pictures and switched back at the end.
        game.App.DrawsOnlyCaptures = false;
        game.App.Step(2);
        game.Player.Click("MainMenuPanel/settingsBtn");
        game.App.Step(2);
        game.Picture("ui-dialog-enters", settle: false);
        game.Settle();
        // The top component is the settings dialog just opened; ending it starts the movement that
        // the next picture catches after four steps.
        UIManager.GetInstance().PeakUIComponent()!.End();
        game.App.Step(4);
        game.Picture("ui-dialog-leaves", settle: false);
        game.Settle();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Knapsack);
        game.App.Step(3);
        game.Picture("ui-place-enters", settle: false);
        game.App.DrawsOnlyCaptures = true;
    }

    [Stop]
    private static void ItemTips(TestGame game)
    {
        game.Enter(advanced: true);
        var fragment = Tables.Load<GameConfigItem>().Root.First(row => row.Type == (int)BagType.HeroFragment).Id;
        var preview = ShowRewardCtrl.Create(Rewards(fragment, Whetstone), "Star Box");
        game.Settle();
        game.Player.Click("rewards/0/icon");
        // A single step of .08 catches the tip in mid-turn; Show pictures the same tip again at
        // rest.
        game.App.Step(1, .08f);
        game.Picture("ui-tip-flipping", settle: false);
        Show(game, "tip", UIManager.Find<ItemTipCtrl>()!);
        var icon = preview.Object.Find("rewards/1")!.Below<KnapsackItemCtr>()!;
        // The second icon is changed from answering a click to answering a press. The picture must
        // fall between Press and Release, while the button is held.
        icon.SetClickShowDes(false);
        icon.SetClickStatus(false, press: true);
        game.Player.Press("rewards/1/icon");
        game.Picture("ui-tip-floating");
        game.Player.Release();
        // The preview stays open until here because both tips are opened from its icons.
        preview.End();
        Show(game, "where", GetPathTips.Create(Coins));
        Show(game, "where-fragment", GetPathTips.Create(fragment, 30));
        Show(game, "where-event", GetPathTips.Create(LargeLunch));
        Show(game, "where-nowhere", GetPathTips.Create(KnapsackType.BuildersBag));
        Show(game, "where-small", GetPathItemTipesCtr.Create([1, 2]));
    }

    [Stop]
    private static void Growth(TestGame game)
    {
        game.Enter(advanced: true);
        var now = AnyHero;
        // The copy is made before the grade command and keeps the old values. The growth screens
        // show a difference only as long as now is the object that the game updates.
        var before = new HeroInfo(now);
        game.Console($"grade {now.heroId} {now.grade + 1}");
        // No level is gained here; a further copy, five levels lower, plays the earlier state.
        GrowShowTipsCtr.CreateByHero(new HeroInfo(before) { level = now.level - 5 }, now);
        game.Picture("ui-growth-level");
        GrowShowTipsCtr.CreateBySkillUnlock(Tables.Load<GameConfigGrade>().Root.First(row => row.UnlockSkillId > 0).UnlockSkillId);
        game.Picture("ui-growth-skill");
        Show(game, "growth-grade", GrowShowController.CreateByHero(before, now, GrowShowType.gradeUpLevel));
        // The earlier copy loses a star to stage a star growth. This must follow the grade
        // picture, which uses the same copy.
        before.starLevel--;
        Show(game, "growth-star", GrowShowController.CreateByHero(before, now, GrowShowType.starUpLevel));
        var piece = new EquipInfo(new() { ["equipId"] = Tables.Load<GameConfigEquip>().Root[^1].Id, ["level"] = 20, ["star"] = 1 });
        // The snapshot keeps the piece as it was. The attributes are calculated again after the
        // star is raised, or the new side would still show the old numbers.
        var plain = piece.Snapshot();
        piece.starLv++;
        piece.CalculateAttr();
        Show(game, "growth-gear", GrowShowController.CreateByEquip(plain, piece));
        Show(game, "attributes", AttributeCtrl.Create("Attributes", now.GetHeroAttr()));
    }

    [Stop]
    private static void Help(TestGame game)
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Smithy);
        game.Settle();
        game.Player.Click("SmithyPanel/WndPanel/help");
        game.Picture("ui-help");
    }

    [Stop]
    private static void Notices(TestGame game)
    {
        game.Enter();
        Show(game, "explain", ExplainShowCtrl.Create(1));
        Show(game, "explain-stars", ExplainShowCtrl.Create(4));
        // The running message is neither pictured nor ended by itself; the links dialog follows
        // directly.
        MessageTopTipsCtr.Create(new(MessageTopInfo.WildBoss, eventId: 1));
        Show(game, "links", ConfirmUrlDlg.CreateTwo(null, null, "Welcome", LanguageTool.GetText("privacy_policy_content7")));
    }

    /// <summary>
    /// Fills the gallery pieces outside the list. It needs an entered game, since AnyHero reads the
    /// account's heroes, and each Find with ! expects the template to hold a child of that name.
    /// </summary>
    private static void FillSmallPieces(SceneObject page)
    {
        var frames = Tables.Load<GameConfigIconFrame>().Root;
        // Places 0, 1 and 2 take table rows 0, 3 and 6, so the frames differ clearly and the table
        // must reach three times the last place.
        foreach (var (place, item) in page.All<PlayerHeadFrameItem>().Index())
            item.Init(frames[place * 3], null);
        // The position serves as the box's state, so one picture covers several states; boxes 0 to
        // 2 read 60, 40 and 20.
        foreach (var (state, box) in page.All<BoxItemController>().Index())
            box.Init(state, state, $"{60 - state * 20}");
        // The fourth value grows with the position, 0, 12, 24, and only the second line gets the
        // status.
        foreach (var (place, line) in page.All<PropertyCtr>().Index())
        {
            line.SetData(AttributeType.Attack, 120, 0, 12 * place, 0);
            line.SetStatus(place == 1);
        }
        page.Below<PlayerIconCtr>()!.RefreshHeroInfo(AnyHero);
        page.Find("robot")!.Get<PlayerHeadCtrl>()!.Init(AnyHero.heroId, 80002, 45);
        page.Find("robot")!.Get<PlayerHeadCtrl>()!.SetRobot(true);
        page.Below<AttributeRows>()!.Show(AnyHero.GetHeroAttr().Take(4));
        page.Below<PriceUnit>()!.Init("Cost", Whetstone, 5, true);
        page.Below<ECItemCtrl>()!.SetData(Tables.Load<GameConfigEmblem>().Root[0], null);
        // Mixes a colour tag, a bracketed word that is no number, and the marks [1] to [20] in one
        // text, to show how the label tells them apart.
        page.Below<UIMixLabel>()!.Text =
            "Paid [FFD36B]dearly[-] [sic] " + string.Concat(Enumerable.Range(1, 20).Select(face => $"[{face}]"));
        WeakGuidePoint.Create(page.Find("pointed")!, page.Find("pointed")).SetArrow(WeakGuidePoint.Glow);
    }

    /// <summary>
    /// Coins get 12500 and other items 30, so a large and a small amount stand side by side.
    /// Repeated items stay separate entries in the given order.
    /// </summary>
    private static List<RewardInfo> Rewards(params int[] items) =>
        [.. items.Select(item => new RewardInfo { Type = item, Num = item == Coins ? 12500 : 30 })];

    /// <summary>
    /// Takes over the screen: it is ended here, so callers must not use it afterwards. The two
    /// steps let it go before the next one is created.
    /// </summary>
    private static void Show(TestGame game, string name, UIComponent screen)
    {
        game.Picture($"ui-{name}");
        screen.End();
        game.App.Step(2);
    }
}
