/*
 * Shows the first week's goals by day and by page, with the score track and the hero that it leads
 * to. Create builds the day tabs once; DrawState then redraws tabs, rows and chests from
 * WeekGoalManager, which holds the progress. The screen itself keeps little more than the two
 * chosen tabs, and Day and Types are worked out from them at each read. Clicks change a tab or
 * send a message, and ShowRows asks for the redraw. The static methods at the end open the screen
 * and offer its icon while the week lasts.
 */
namespace Sixways.Game.Welfare;

/// <summary>The goals of a player's first week: a topic a day, and growth points that open chests. The last one holds a hero.</summary>
public sealed class SevenAchievePanelCtrl : UIComponent, IEnds
{
    private const int FigureScale = 158;

    private TabRail days = null!;
    private SubTabs types = null!;
    private ScoreTrack boxes = null!;
    private Label titleLab = null!, heroTitle = null!;
    private Sprite heroQuality = null!;
    private UIEndlessList list = null!;
    private SceneObject heroPos = null!;

    public long EndTime => PlayerInfo.Instance.GetSevenAchieveEndTime();

    private static WeekGoalManager Manager => WeekGoalManager.Instance;

    private static int Hero => GlobalConfig.Instance.achieveWeekSendHero[0];

    /// <summary>
    /// Tabs count from 0 and days from 1, so the first tab is day 1.
    /// </summary>
    private int Day => days.Index + 1;

    /// <summary>The pages of the chosen day.</summary>
    private int[] Types => [.. Manager.GetAchieveWeekDayDicByDay(Day).Keys];

    public static SevenAchievePanelCtrl Create()
    {
        var screen = Create<SevenAchievePanelCtrl>("SevenAchievePanel");
        var settings = GlobalConfig.Instance;
        // The tab names and icons in GlobalConfig are read by the same index, so both need an
        // entry for each day that the goal table has.
        for (var day = 0; day < Manager.GetSevenAchieveTodays(); day++)
            screen.days.Add($"{day + 1}. {LanguageTool.GetText(settings.achieveWeekTabName[day])}",
                $"item_{settings.achieveWeekTabIcons[day]}");
        screen.titleLab.Text = $"{LanguageTool.GetText("seven_achieve_title_7")}[FFB700]{LanguageTool.GetText("seven_achieve_title_5")}[-]";
        screen.heroTitle.Text = LanguageTool.GetText("seven_achieve_title_8", GameUtil.GetItemNameById(Hero));
        screen.heroQuality.SpriteName = GameUtil.GetHeroQuality(Hero);
        // Without a row for the hero there is no model, but the title and the quality above stay.
        if (ShownRows.Hero(Hero) is { } hero)
            ViewManager.Instance.CreateUIModel(hero.ModelId, screen.heroPos, FigureScale, pathName: "HeroView");
        screen.RedrawOn(screen.Stale, SceneEvent.NEW_DAY_UPDATE);
        return screen;
    }

    protected override void DrawState()
    {
        // Places count from 0, so CurAchieveWeekDay is the place of tomorrow: on day 3, places 0
        // to 2 are open, place 3 is quiet, and those from 4 on are locked.
        foreach (var (place, tab) in days.Tabs.Index())
        {
            // The next day can be looked at, the others not yet.
            (tab.Quiet, tab.Locked) = (place == Manager.CurAchieveWeekDay, place > Manager.CurAchieveWeekDay);
            tab.Red = Manager.GetSevenAchieveDayRedByDay(place + 1);
        }
        DrawTypes();
        // An index past the last page gives type 0, and a type that the day lacks gives an empty
        // list instead of an error.
        var rows = Manager.GetAchieveWeekDayTypeConfigs(Day, Types.ElementAtOrDefault(types.Index));
        list.Show(rows, (SAContentItemCtrl item, AchieveWeekEntity row) => item.Show(row));
        boxes.Show(Manager.achieveWeekScore, [.. Manager.GetAchieveWeekBoxList().Select(AsChest)], Manager.IsWeekBoxTaken);
    }

    private void DrawTypes()
    {
        var shown = Types;
        // Tabs are added but not removed. After a day with four pages, one with three hides the
        // fourth tab, and the loop below skips it before it would read past the end of shown.
        while (types.Tabs.Count < shown.Length)
            types.Add("");
        foreach (var (place, tab) in types.Tabs.Index())
        {
            types.Show(place, place < shown.Length);
            if (place >= shown.Length)
                continue;
            tab.Text = LanguageTool.GetText(Manager.GetAchieveWeekDayDicByDay(Day)[shown[place]][0].TypeDes);
            tab.Red = Manager.GetSevenAchieveTypeRedByType(Day, shown[place]);
        }
    }

    /// <summary>The track draws the chests of all quests alike.</summary>
    private static TaskScoreBoxEntity AsChest(AchieveWeekBoxEntity box) =>
        new() { Id = box.Id, TargetScore = box.Target, RewardInfo = { box.RewardInfo } };

    [Function(WndType.SevenAchieve)]
    private static JumpResult Open()
    {
        if (IsOn([], tip: true))
            Create();
        return JumpResult.Made;
    }

    [FunctionCheck(WndType.SevenAchieve)]
    private static bool IsOn(IReadOnlyList<int> values, bool tip) =>
        WeakTipCtrl.Unless(Manager.GetSevenAchieveEndTimeSpan() > 0, LanguageConstant.ACTIVITY_END, tip);

    [ShowsIcon(1)]
    private static EventIcon? ShowIcon() =>
        !GotoFucManager.Instance.IsLevelFull(WndType.SevenAchieve) || Manager.GetSevenAchieveEndTimeSpan() <= 0 ? null
            : new("menu_item_39", LanguageTool.GetText("function_name_39"), () => Create())
            {
                IsRed = RedDots.Instance.IsLit(WndType.SevenAchieve),
                EndTime = PlayerInfo.Instance.GetSevenAchieveEndTime(),
            };

    private void OnDay(int day)
    {
        // The days may differ in their number of pages, so an index kept from the last day might
        // not exist on this one.
        types.Index = 0;
        ShowRows();
    }

    private void OnLockedDay(int place) => WeakTipCtrl.CreateTip("opens_on_day", place + 1);

    private void OnType(int place)
    {
        // Marked before the redraw, so that the light of the goods page is already out when the
        // tabs are drawn. SetSeen ignores other pages and days still to come.
        Manager.SetSeen(Day, Types[place]);
        ShowRows();
    }

    private void ShowRows()
    {
        list.ToStart();
        Stale();
    }

    private void OnBox(int box) => boxes.SendOnce(() => WeekGoalManager.SendSevenAchieveBoxMsg(box));

    /// <summary>Whatever was reached comes by letter, so nothing is left to do here.</summary>
    private void OnEnded()
    {
        WeakTipCtrl.CreateTip(LanguageConstant.ACTIVITY_END);
        End();
    }
}
