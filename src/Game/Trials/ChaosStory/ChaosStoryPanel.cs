/*
 * Shows the battles of one chapter at one difficulty and lets the player fight, sweep, buy fights
 * and open boxes. Difficulty, chapter and current battle are not stored but worked out from the
 * two rows of tabs and the chosen battle whenever they are read. Create fills the tabs through
 * Choose; later a tab, an island or the return from a battle ends in Select, which keeps the
 * choice and marks the page stale, so that DrawState shows it. ChaosStoryManager supplies the
 * rules and counts and carries out the orders.
 */
namespace Sixways.Game.Trials;

/// <summary>The chaotic realm: a road of islands for each chapter, and what the chosen battle costs and brings.</summary>
public sealed class ChaosStoryPanel : UIRootComponent
{
    private const string GUI_PATH = "ChaosStoryPanel";

    // Where the road crosses the islands of each picture.
    private static readonly Dictionary<string, Vector2[]> Islands = new()
    {
        ["chaos_map_1"] = [new(180, 500), new(400, 300), new(640, 480), new(870, 270), new(1090, 450)],
        ["chaos_map_2"] = [new(180, 290), new(400, 500), new(640, 300), new(880, 500), new(1100, 300)],
        ["chaos_map_3"] = [new(170, 460), new(390, 270), new(640, 330), new(880, 500), new(1100, 290)],
    };

    private readonly List<ChaosStoryWaveItem> waveItems = [];
    private Scenery mapIcon = null!;
    private SubTabs levelTabs = null!, chapterTabs = null!;
    private Label waveName = null!;
    private RewardRow rewardGrid = null!;
    private RewardBoxCtrl rewardBox = null!;
    private Fact fightCountVal = null!;
    private PriceButton sweepBtn = null!, fightBtn = null!;
    private Button addFightCountBtn = null!;
    /// <summary>
    /// Null means that nothing is chosen, and CurWave falls back to the chapter's next battle. It
    /// has to be cleared when the chapter changes, or it would still point into the old one.
    /// </summary>
    private ChaoticRealmWaveEntity? chosen;
    /// <summary>
    /// Set by the callback handed to StartChaosBattle, so that a return from anything else leaves
    /// the player's choice alone.
    /// </summary>
    private bool hasSetOut;

    private static ChaosStoryManager Chaos => ChaosStoryManager.Instance;

    private int Difficulty => levelTabs.Index + 1;

    private IReadOnlyList<ChaoticRealmEntity> Chapters => Chaos.GetChaosConfigs(Difficulty);

    private ChaoticRealmEntity Chapter => Chapters[chapterTabs.Index];

    /// <summary>What the player has chosen stays until it is fought; else it is the next battle to be won.</summary>
    private ChaoticRealmWaveEntity CurWave => chosen ?? Chaos.NextWave(Chapter.ChapterId);

    /// <param name="values">The difficulty; without one it is the first.</param>
    [Function(WndType.ChaosStory)]
    public static void Create(IReadOnlyList<int> values) => Create<ChaosStoryPanel>(GUI_PATH).Choose(values);

    /// <summary>Whoever comes back from a battle finds the first one that is still to be won, as at his first look.</summary>
    public override void OnResume()
    {
        base.OnResume();
        // During a battle the mark is kept, so that a resume in the middle of it doesn't use up
        // the reset that is due afterwards.
        if (!hasSetOut || BattleManager.Instance.IsUnderWay)
            return;
        hasSetOut = false;
        ShowNextChapter();
        Select(null);
    }

    protected override void DrawState()
    {
        // A difficulty is as open as its first chapter. Places count from 0 and difficulties from
        // 1, so the tab at place 0 asks for difficulty 1.
        foreach (var (place, tab) in levelTabs.Tabs.Index())
            tab.Locked = !Chaos.IsOpen(Chaos.GetChaosConfigs(place + 1)[0]);
        foreach (var (tab, chapter) in chapterTabs.Tabs.Zip(Chapters))
            tab.Locked = !Chaos.IsOpen(chapter);
        mapIcon.Picture = Chapter.Icon;
        // Zip ends with the shortest of the three lists, so surplus items or battles are passed
        // over silently, while a picture without an entry in Islands throws.
        foreach (var ((item, wave), island) in waveItems.Zip(Chaos.GetChaosWaveConfigs(Chapter.ChapterId)).Zip(Islands[Chapter.Icon]))
        {
            // Islands are measured from the top left with y downwards, positions from the middle
            // with y upwards. On a screen of 1280 by 720, (180, 500) would become (-460, -140).
            item.Transform.LocalPosition = new(island.X - Screen.Width / 2f, Screen.Height / 2f - island.Y, 0);
            item.Init(wave, wave == CurWave, Select);
        }
        ShowWave();
    }

    private static string Name(int chapter) => LanguageTool.GetText($"chaos_chapter_{chapter}");

    /// <summary>A battle of the chapter is still to be won.</summary>
    private static bool IsToBeWon(ChaoticRealmEntity chapter) =>
        Chaos.IsOpen(chapter) && Chaos.StarsOf(Chaos.NextWave(chapter.ChapterId)) == 0;

    private static long Owned(int item) => KnapsackManager.Instance.GetItemNum(item);

    private void Choose(IReadOnlyList<int> values)
    {
        foreach (var difficulty in StoryKey.Difficulties)
            levelTabs.Add(StoryNames.Difficulty(difficulty));
        // An empty list gives 0, which the clamp brings into the range of difficulties. This comes
        // before the chapter tabs, because Chapters reads the index set here.
        levelTabs.Index = Math.Clamp(values.FirstOrDefault(), StoryKey.Normal, StoryKey.Hardest) - 1;
        // These tabs are made once and serve the other difficulties too, so Chapter relies on each
        // difficulty having a chapter for every tab.
        foreach (var place in Enumerable.Range(0, Chapters.Count))
            chapterTabs.Add(Name(place + 1));
        ShowNextChapter();
    }

    private void OnClosedLevel(int index) => TellWhyClosed(Chaos.GetChaosConfigs(index + 1)[0]);

    private void OnClosedChapter(int index) => TellWhyClosed(Chapters[index]);

    private static void TellWhyClosed(ChaoticRealmEntity chapter)
    {
        // An id holds difficulty and chapter in one number: the quotient is the difficulty, the
        // remainder the chapter. With 10 for the constant, 23 would be chapter 3 of difficulty 2.
        // Without such an id it is an earlier chapter that has to be passed.
        if (chapter.UnlockDifficultyId is > 0 and var below)
            WeakTipCtrl.CreateTip(
                "chaos_chapter_unlock_dialog", Name(below % ChaosStoryManager.ChaptersPerDifficulty),
                StoryNames.Difficulty(below / ChaosStoryManager.ChaptersPerDifficulty));
        else
            StoryMapChooseItem.TellToPass(StoryKey.LevelOf(chapter.UnlockChapterId));
    }

    private void OnLevelTab(int index)
    {
        ShowNextChapter();
        Select(null);
    }

    private void OnChapterTab(int index) => Select(null);

    /// <summary>The first open chapter in which a battle is still to be won, or the last open one.</summary>
    private void ShowNextChapter()
    {
        var open = Chapters.Index().Where(row => Chaos.IsOpen(row.Item)).ToList();
        // Only the place is used, so with no open chapter the empty default row still gives 0, the
        // first tab.
        chapterTabs.Index = open.FirstOrDefault(row => IsToBeWon(row.Item), open.LastOrDefault()).Index;
    }

    private void Select(ChaoticRealmWaveEntity? wave)
    {
        chosen = wave;
        Stale();
    }

    private void ShowWave()
    {
        var (left, isOpen) = (Chaos.GetChaosStoryFightCount(CurWave), Chaos.IsOpen(CurWave));
        waveName.Text = LanguageTool.GetText("chaos_battle_name", CurWave.ParentId % ChaosStoryManager.ChaptersPerDifficulty, CurWave.Id);
        rewardGrid.Show(CurWave.RewardInfo3);
        rewardBox.SetBoxState(Chaos.IsBoxTaken(CurWave), Chaos.HasBox(CurWave));
        fightCountVal.Value = $"{left}/{CurWave.FightCount}";
        // Grey for either of two reasons, a full count or no purchase left; OnClickAddFightCount
        // tests them again in the same order to tell the player which one it is.
        addFightCountBtn.Grey = left >= CurWave.FightCount || Chaos.GetChaosStoryBuyCount(CurWave) < 1;
        fightBtn.Show(CurWave.CostInfo, 1, Owned);
        sweepBtn.Show(CurWave.CostInfo, 1, Owned);
        (fightBtn.Grey, sweepBtn.Grey) = (left < 1 || !isOpen, left < 1 || Chaos.StarsOf(CurWave) == 0);
    }

    private void OnClickBox()
    {
        // Without a box to take, the same click only previews the first rewards and sends nothing.
        if (Chaos.HasBox(CurWave))
            rewardBox.SendOnce(() => Chaos.TakeBox(CurWave));
        else
            ShowRewardCtrl.Create([.. CurWave.FirstRewardInfo], LanguageTool.GetText("box_show"));
    }

    private void OnClickAddFightCount()
    {
        if (Chaos.GetChaosStoryFightCount(CurWave) >= CurWave.FightCount)
        {
            WeakTipCtrl.CreateTip("chaos_add_fight_count_max_limit");
            return;
        }
        if (Chaos.GetChaosStoryBuyCount(CurWave) < 1)
        {
            WeakTipCtrl.Refuse(Refused.NoMoreChaosBattles);
            return;
        }
        var price = GlobalConfig.Instance.chaoticBuyCountCost[0];
        // Nothing is bought until the player confirms, and CurWave is read at that moment, not
        // when the dialog opens.
        CostConfirmDlg.Create(
            price.Type, price.Num, () => Chaos.BuyFight(CurWave), null, LanguageTool.GetText("notice"),
            LanguageTool.GetText("sure_to_spend_diamond_to_buy_one_battle_format", price.Num));
    }

    private void OnClickSweep()
    {
        if (Chaos.StarsOf(CurWave) > 0)
            Chaos.Sweep(CurWave);
        else
            WeakTipCtrl.CreateTip("chaos_sweep_after_victory");
    }

    private void OnClickFightBattle()
    {
        if (Chaos.IsOpen(CurWave))
            Chaos.StartChaosBattle(CurWave, () => hasSetOut = true);
        else
            WeakTipCtrl.CreateTip("chaos_battle_unlock_dialog", waveName.Text, StoryNames.Difficulty(Difficulty - 1));
    }
}
