/*
 * Walks a fresh account from sign-up through story levels by touching objects found by their scene
 * paths, and reports sights through Looks and stars through Results. SignUp comes first, since it
 * starts the game; Play expects the map, the chooser or an open battle, so SetOut goes before it
 * when the player stands in town. PlayLevel runs a level's waves through Fight, which plays a lost
 * battle once more. Where the game has guides the walk yields to them, and Rest finds the way back
 * to the story after a level.
 */
namespace Sixways.Game.Tests.Support;

/// <summary>A new player, who knows only what the screens show and does everything by touch: follows red dots, reads every popup.</summary>
public sealed class Newcomer(TestGame game)
{
    private const string Town = "MainMenuPanel", Map = "StoryMapPanel", Chooser = "StoryWaveChoosePanel";
    private const string Roster = "HeroListPanel", Window = "HeroDetailPanel", Bag = "KnapsackController", Hud = BattleDriver.Hud;
    private const float Patience = 30;

    /// <summary>What may come up by itself on the road.</summary>
    private static readonly Type[] Popups =
    [
        typeof(PlayerLevelUpController), typeof(NewHeroPanelCtrl), typeof(UnFullstarPanel), typeof(RewardTip), typeof(GrowShowController),
        typeof(PrivilegeGiftCtrl),
    ];

    /// <summary>
    /// Where Read touches to dismiss a popup that it doesn't close by a button.
    /// </summary>
    private static readonly Vector2 Beside = new(8, 360);

    private readonly BattleDriver battle = new(game);

    public GuideFollower Guides { get; } = new(game);

    /// <summary>Called at everything that the player stops to look at, with a name for it.</summary>
    public Action<string>? Looks { get; set; }

    /// <summary>The stars of every battle, in order. Whoever loses one tries it once more.</summary>
    public List<(int Battle, int Stars)> Results { get; } = [];

    private static StoryManager Story => StoryManager.Instance;

    public void SignUp()
    {
        // Set before the game starts, so the driver has the guide follower by the first battle,
        // which a guide may open by itself.
        battle.EachFrame = Guides.Follow;
        game.Start();
        Click("KolvarLoginPanel/signUpBtn");
        game.Player.Type("KolvarSignUpPanel/accountInput", "nell@inn.example");
        game.Player.Type("KolvarSignUpPanel/passwordInput", "signpost");
        game.Player.Type("KolvarSignUpPanel/repeatInput", "signpost");
        Click("KolvarSignUpPanel/sendBtn");
        game.Player.Click("EnterGamePanel/startBtn");
        game.App.Until(() => UIManager.Find<GameCreateCtrl>() != null, Patience);
        game.Settle();
        Click("GameCreatePanel/2000");
        Click("GameCreatePanel/startBtn");
        game.AwaitScene();
        game.Settle();
        Look("town");
        // Without guides the player stays in town. With them the first guide is followed until a
        // battle window exists, and PlayLevel then skips the map.
        if (!game.HasGuides)
            return;
        Guides.Follow();
        game.App.Until(() => FightWnd.Instance is not null, Patience);
        game.AwaitScene();
    }

    /// <summary>To the map, and after a reward to the next level on it.</summary>
    public void SetOut() => Click($"{Town}/demonMonsterBtn", "map");

    public void GoHome()
    {
        Click($"{Map}/close");
        game.AwaitScene();
        ReadPopups<MainCtrl>();
        Look("town");
    }

    /// <summary>Opens the rations and rune bags that the boxes have given.</summary>
    public void OpenPackages()
    {
        Click($"{Town}/KnapsackBtn", "bag");
        // The list is searched anew after each use, since using a package changes it. The loop
        // ends when no package icon is active, so a touch has to use something up.
        while (Shown<KnapsackItemCtr>($"{Bag}/list").Find(IsPackage) is { } package)
        {
            Click(package.Object);
            // A stack goes at once where that button shows; otherwise one is used and the loop
            // comes back for the rest.
            Click(Interface.Find($"{Bag}/useAllBtn") is { ActiveInTree: true } all ? all : Interface.Find($"{Bag}/useBtn")!);
            ReadPopups<KnapsackController>();
        }
        Click($"{Bag}/close");
    }

    /// <summary>The altar's first call is free, as its red dot says.</summary>
    public void CallForFree()
    {
        Click($"{Town}/summonAltarBtn", "altar");
        game.Player.Click("heroAltar/freeBtn");
        game.AwaitReplies();
        game.WatchDraw();
        Click("sureBtn");
        Click("CallAltarPanel/close");
    }

    public void VisitSmithy()
    {
        Click($"{Town}/smithyBtn", "smithy");
        Click("SmithyPanel/oneKeyStrengThen", "smithy-after");
        Click("SmithyPanel/close");
    }

    /// <summary>From the map through all battles of these levels of the first road, to their boxes and back to the map.</summary>
    public void Play(params int[] numbers) => Array.ForEach(numbers, PlayLevel);

    private void PlayLevel(int number)
    {
        var level = StoryKey.OfLevel(1, StoryKey.Normal, number);
        // The first guide leads into the first battle by itself.
        if (FightWnd.Instance is null)
        {
            // A guide may have led to the chests of the level before, and the last of them leads on.
            if (battle.Top is StoryWaveChooseController)
                OpenChests();
            else
                Click($"{Map}/1_{number}/plate", "chooser");
            battle.Enter();
        }
        // With waves 1, 2 and 3 the calls are Fight, Next, Fight, Next, Fight, and then Leave: the
        // first battle is already open, and the last has none to go on to.
        foreach (var wave in Story.Rows.WavesOf(level))
        {
            if (wave.Id > 1)
                battle.Next();
            Fight(wave.Key);
        }
        battle.Leave();
        game.AwaitScene();
        game.Settle();
        if (game.HasGuides)
        {
            // Rest ends on the map, on the chooser or in a battle, and the next level can begin
            // from any of them.
            Rest();
            return;
        }
        ReadPopups();
        Look("chooser-after");
        OpenChests();
        Click($"{Chooser}/close");
        game.App.Step(30, 0.1f);
        Look("map-after");
    }

    private void OpenChests()
    {
        // Looks again for a red chest after each one. The chooser may be gone once the last is
        // opened, which ends the loop as well.
        while (Interface.Find(Chooser)?.All<RewardBoxCtrl>().FirstOrDefault(box => box.Red) is { } box)
        {
            Click(box.Object);
            ReadPopups();
        }
    }

    /// <summary>Between two levels: listens, takes what the main quest pays, and opens the chests that shine.</summary>
    private void Rest()
    {
        // Closing a screen or taking a reward can wake another guide, so each pass listens afresh.
        // It ends in town with no guide running and no finished main quest; while a guide still
        // runs there, no branch applies and the next pass follows it.
        while (true)
        {
            ReadPopups();
            Guides.Follow();
            game.Settle();
            if (battle.Top is StoryWaveChooseController)
                OpenChests();
            if (battle.Top is not MainCtrl)
            {
                battle.Top?.End();
                game.Settle();
                game.AwaitScene();
            }
            else if (!GuideManager.Instance.IsGuiding() && TaskManager.Instance.IsMainQuestDone())
                Click($"{Town}/mainLine", "quest");
            else if (!GuideManager.Instance.IsGuiding())
                break;
        }
        Look("town-rested");
        SetOut();
        Guides.Follow();
        // A lesson may have led somewhere else.
        if (battle.Top is not (StoryMapController or StoryWaveChooseController or FightWnd))
            Rest();
    }

    private static List<T> Shown<T>(string path) where T : Component =>
        [.. Interface.Find(path)!.All<T>().Where(part => part.ActiveAndEnabled)];

    /// <summary>
    /// An item without a row in the table counts as no package.
    /// </summary>
    private static bool IsPackage(KnapsackItemCtr icon) =>
        KnapsackManager.Instance.Rows.Items.GetValueOrDefault(icon.itemType)?.Type == (int)BagType.Package;

    private static bool IsRed(string path) => Interface.Find(path) is { ActiveInTree: true } button && button.Get<Pressable>()!.Red;

    private void Fight(int key)
    {
        if (Fight(key, knowsTheBoss: false) > 0)
            return;
        // The second try needs the line-up again. After a lesson no Enter follows, so the button
        // on the defeat panel has to lead there.
        if (BattleManager.Instance.plan.IsLesson)
            battle.GoBy($"{BattleDriver.Result}/loseWnd/quitGameBtn");
        else
        {
            battle.Leave();
            ReadPopups();
            battle.Enter(key);
        }
        Assert.True(Fight(key, knowsTheBoss: true) > 0, $"Battle {key} is lost twice.");
    }

    /// <returns>The stars; 0 for a defeat.</returns>
    private int Fight(int key, bool knowsTheBoss)
    {
        Guides.Follow();
        game.CloseDownTo<FightWnd>();
        Look("line-up");
        battle.Fill();
        if (Interface.Find($"{Hud}/heroInfoBtn") is { ActiveInTree: true } && Calling.Any())
            RaiseHeroes();
        Look("ready");
        // Seeded by the battle right before it starts, so earlier draws don't sway it, and a
        // second try has the same seed as the first.
        Chance.Seed = key;
        battle.Start();
        // A battle that ends before anybody can cast must stop the wait too.
        battle.RunUntil(() => battle.Caster is not null || !battle.State.gameStart);
        game.App.Step(6, 0.05f);
        Look("fight");
        // Popups are left open here, so that ReadPopups can show them to Looks once the result is
        // revealed.
        var stars = (knowsTheBoss ? battle.FightForTheBoss() : battle.Fight(byHand: true)).Finish(closePopups: false);
        battle.RunUntil(() => UIManager.Find<BattleEndWnd>()!.IsRevealed);
        ReadPopups<BattleEndWnd>();
        Look("result");
        // A defeat isn't noted: a battle lost and then won with two stars gives one entry, with 2.
        if (stars > 0)
            Results.Add((key, stars));
        return stars;
    }

    /// <summary>A careful player looks after everybody who is to fight.</summary>
    private IEnumerable<HeroInfo> Calling =>
        battle.LineUp.Select(HeroManager.Instance.GetHeroInfoById).OfType<HeroInfo>().Where(hero => hero.IsRed());

    private void RaiseHeroes()
    {
        Click($"{Hud}/heroInfoBtn", "roster");
        // Calling is evaluated lazily, so a hero's red mark is asked when his turn comes, after
        // those before him have spent their goods.
        foreach (var hero in Calling)
        {
            Click($"{Roster}/{hero.heroId}", "hero");
            ClickIfRed("upgradeOneBtn");
            // The mark is read after the upgrade above, and that of the next page after this one,
            // so each reflects what was just spent.
            OnPage(HeroPages.Equipment, hero.isRedEquip(), "wearBtn", "strengthenBtn");
            OnPage(HeroPages.Grade, hero.IsRedGrade(), "oneKeyInlayBtn", "breachBtn");
            Click($"{Window}/close");
        }
        Click($"{Roster}/close");
    }

    private void OnPage(int page, bool hasSomethingToDo, params string[] buttons)
    {
        if (!hasSomethingToDo)
            return;
        Click($"{Window}/tabs/{page}", $"page-{page}");
        // Order matters: a button's dot is checked after the touch before it, so gear just put on
        // can light the next one.
        foreach (var button in buttons)
            ClickIfRed(button);
    }

    private void ClickIfRed(string button)
    {
        if (!IsRed($"{Window}/{button}"))
            return;
        Click($"{Window}/{button}", button);
        // After a breakthrough the hero cheers first.
        game.App.Step(20, .1f);
        game.AwaitReplies();
        ReadPopups<HeroDetailPanelCtrl>();
    }

    /// <summary>
    /// Strict: whatever lies above TScreen has to be a known popup, or the test fails.
    /// </summary>
    private void ReadPopups<TScreen>() where TScreen : UIComponent
    {
        game.Settle();
        while (battle.Top is { } popup and not TScreen)
        {
            Assert.Contains(popup.GetType(), Popups);
            Read(popup);
        }
    }

    /// <summary>
    /// Lenient: stops at the first screen that isn't a known popup, for places where a guide or
    /// chest may have led elsewhere.
    /// </summary>
    private void ReadPopups()
    {
        game.Settle();
        while (battle.Top is { } popup && Popups.Contains(popup.GetType()))
            Read(popup);
    }

    private void Read(UIComponent popup)
    {
        game.App.Step(20, 0.1f);
        Look(popup.GetType().Name);
        Guides.Follow();
        if (popup is UnFullstarPanel or PrivilegeGiftCtrl)
            game.Player.Click($"{popup.Object.Name}/close");
        else
            game.Player.Click(Beside);
        game.Settle();
        Guides.Follow();
        game.Settle();
        // A popup that stays on top would keep the callers' loops going forever.
        Assert.NotSame(popup, battle.Top);
    }

    private void Click(string path, string? sight = null)
    {
        Click(Interface.Find(path) ?? throw new InvalidOperationException($"There is no '{path}' on {battle.Top}."));
        if (sight != null)
            Look(sight);
    }

    private void Click(SceneObject target)
    {
        // Waits for the server's replies and then for the screen, so the next step sees the result
        // of this touch.
        game.Player.Click(target);
        game.AwaitReplies();
        game.Settle();
    }

    private void Look(string sight) => Looks?.Invoke(sight);
}
