/*
 * Draws the star battlefield's window from StarBattlefieldMgr and sends the player's clicks back
 * to it. Opening or resuming the window asks the server for the state, and DrawState then reads
 * the manager's values afresh. The window keeps no game state of its own except the chapter it
 * last scrolled to. Paying for another rule and entering a battle both go through the manager.
 */
namespace Sixways.Game.Trials;

/// <summary>The star battlefield: the chapter to play as a constellation, today's rule, and the chests of the chapters passed.</summary>
public sealed class StarBattlefieldCtrl : UIRootComponent
{
    private const string GUI_PATH = "StarBattlefieldPanel";

    private UIEndlessList scrollver = null!;
    private StarRoad road = null!;
    private Label chapterLab = null!, leftLab = null!, contentLab = null!, notRefreshLab = null!;
    private Countdown refreshTime = null!;
    private PriceButton refreshBtn = null!;
    private Fact refreshesLeft = null!;
    private RewardRow rewardGrid = null!;
    private SceneObject rule = null!, bottomObj = null!, finished = null!;
    private Button battleBtn = null!;
    private int shownChapter;

    private static StarBattlefieldMgr Stars => StarBattlefieldMgr.Instance;

    [Function(WndType.StarBattlefield)]
    public static StarBattlefieldCtrl Create() => Create<StarBattlefieldCtrl>(GUI_PATH);

    public override void OnResume()
    {
        base.OnResume();
        Stars.Load();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Stars.Look();
        // When the countdown runs out the rule is outdated, so the state is asked for again.
        refreshTime.Ended += Stars.Load;
        Stars.Load();
    }

    protected override void DrawState()
    {
        scrollver.Show(Stars.Chapters, (StarBattlefieldItem item, StarChapterEntity row) => item.Init(row));
        var (chapter, waves) = (Stars.currChapterId, Stars.WavesOf(Stars.currChapterId));
        // The list scrolls only when the chapter has changed, so a redraw doesn't pull it away
        // from where the player has moved it. Chapter 3 stands at index 2.
        if (chapter != shownChapter)
            scrollver.RepositionNow(chapter - 1);
        shownChapter = chapter;
        var next = Stars.NextWave;
        chapterLab.Text = LanguageTool.GetText("chapter_name_format", chapter);
        leftLab.Text = next is null ? "" : LanguageTool.GetText("left_chapter_wave_format", Stars.LeftWaves(chapter));
        // With no battle left the chapter's last one lends its map, so the finished road stays in
        // view. Of 10 battles with 4 left, 6 are lit.
        if ((next ?? waves.LastOrDefault()) is { } wave)
            road.Show(RoadOf(wave), waves.Count - Stars.LeftWaves(chapter), waves.Count);
        // After the last battle no rule matters any more, and none may be paid for.
        (rule.Active, bottomObj.Active, finished.Active) = (next is not null, next is not null, chapter > 0 && next is null);
        rewardGrid.Show(next?.RewardInfo ?? []);
        contentLab.Text = Stars.GetUpTip();
        refreshTime.End = Stars.refreshTime;
        ShowRefresh(Stars.RefreshPrice);
    }

    /// <summary>
    /// Takes the first path of the map. An unknown map or one without paths gives no points, and
    /// StarRoad then draws nothing.
    /// </summary>
    private static List<Vector3> RoadOf(StarChapterWaveEntity wave) =>
        MonsterManager.Instance.GetBattleMap(wave.MapName) is { PathIds: [var path, ..] }
            ? MonsterManager.Instance.GetLane(path, PathType.Middle)
            : [];

    private void ShowRefresh(int? price)
    {
        (refreshBtn.Object.Active, notRefreshLab.Object.Active) = (price is not null, price is null);
        refreshesLeft.Value = $"{Stars.RefreshesLeft}";
        refreshBtn.Show(KnapsackType.Diamond, price ?? 0);
    }

    private void OnRefresh()
    {
        // The price is read again at the click, as it rises or falls with the refreshes already
        // used.
        if (KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Diamond, Stars.RefreshPrice ?? 0))
            refreshBtn.SendOnce(Stars.ChangeCondition);
    }

    private void OnBattle() => battleBtn.SendOnce(Stars.EnterBattle);
}
