/*
 * Draws one page of stars at a time, with its lines, its points and the button that resets it. A
 * tab picks the page, and DrawState reads its lit stars from StarAtlasMgr, which gives null for a
 * closed page. Stars and lines are copies of two hidden templates, kept in lists and used again
 * for the next page. Lines have to be placed before the stars, because the words beside large
 * stars avoid them. A reset goes from OnReset through a confirmation to the manager.
 */
namespace Sixways.Game.Hero;

/// <summary>The night sky over each land. The player lights its stars one after the other, and they help every hero.</summary>
public sealed class StarAtlasCtrl : UIRootComponent, IShowsGrowth
{
    private const string GUI_PATH = "StarAtlasPanel";
    private const int LineWidth = 6;

    private readonly List<StarAtlasBollItem> stars = [];
    private readonly List<Sprite> lines = [];
    private Scenery bgTexture = null!;
    private TabRail tabGrid = null!;
    private SceneObject atlasParent = null!, lineParent = null!;
    private StarAtlasBollItem bollItem = null!;
    private Tip pointsTip = null!;
    private Sprite lineSpr = null!;
    private Fact totalRatingLab = null!, leftRatingLab = null!, curRatingLab = null!;
    private Label curRatingContentLab = null!;
    private Button resetBtn = null!;

    /// <summary>Below the stars, beside the buttons.</summary>
    public Vector2 GrowthPlace => new(-170, -312);

    private static StarAtlasMgr Atlas => StarAtlasMgr.Instance;

    /// <summary>
    /// A tab index below 0 counts as the first page. Tabs stand in the order of Growth.Pages, in
    /// which OnCreated adds them.
    /// </summary>
    private StarAtlasEntity Page => Atlas.Growth.Pages.GetAt(Math.Max(0, tabGrid.Index)).Value;

    [Function(WndType.StarAtlas)]
    public static StarAtlasCtrl Create()
    {
        var screen = Create<StarAtlasCtrl>(GUI_PATH);
        screen.OnTab(0);
        return screen;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        bollItem.Object.Active = lineSpr.Object.Active = false;
        foreach (var row in Atlas.Growth.Pages.Values)
            tabGrid.Add(LanguageTool.GetText(row.Desc)).Picture = $"xt_tab_{row.Id}";
        // Repeated so that the countdown moves on and the button wakes when the wait ends, without
        // a redraw of the page.
        Repeat(1, 1, DrawReset);
    }

    protected override void DrawState()
    {
        foreach (var (place, row) in Atlas.Growth.Pages.Values.Index())
            (tabGrid[place].Locked, tabGrid[place].Red) = (Atlas.GetLitStars(row.Id) == null, Atlas.IsStarAtlasRedById(row.Id));
        var (page, lit) = (Page.Id, Atlas.GetLitStars(Page.Id));
        List<StarPositionEntity> rows = [.. Atlas.Growth.Stars[page].Values];
        // New copies are needed only when a page has more stars than those drawn before it; the
        // loop below hides the ones left over.
        while (stars.Count < rows.Count)
            stars.Add(bollItem.Object.Copy(atlasParent).Get<StarAtlasBollItem>()!);
        DrawLines(rows, lit ?? []);
        // The tip's box is moved from its own origin to that of the stars, as StarWords compares
        // boxes counted from one middle.
        var points = pointsTip.LocalRect.Moved((pointsTip.Transform.LocalPosition - atlasParent.Transform.LocalPosition).AsVector2());
        // Hidden lines keep the size and place of an earlier drawing, so they are left out. Init
        // adds the box of a star's words to this object, which keeps later words off earlier ones.
        var words = new StarWords(
            [points, .. rows.Select(StarAtlasBollItem.BoxOf), .. lines.Where(line => line.Object.Active).Select(BoxOf)]);
        foreach (var (place, star) in stars.Index())
        {
            star.Object.Active = place < rows.Count;
            if (place >= rows.Count)
                continue;
            var id = rows[place].StarPositionId;
            star.Init(rows[place], lit?.Contains(id) == true, Atlas.CanLight(page, id), words);
        }
        DrawPoints(lit);
        DrawReset();
    }

    private void OnTab(int tab)
    {
        bgTexture.Picture = $"star_atlas_{Page.Id}";
        Stale();
    }

    /// <summary>What it will give, and how many points open it, can be seen before.</summary>
    private void OnClosedPage(int tab) => tabGrid.Open(tab);

    /// <summary>Lines run straight, or along a row and then along a column. They shine once both of their ends do.</summary>
    private void DrawLines(IEnumerable<StarPositionEntity> rows, IReadOnlyCollection<int> lit)
    {
        var used = 0;
        foreach (var from in rows)
        {
            foreach (var to in from.NextPositions.Select(next => Atlas.Growth.GetStarPositionEntity(from.StarAtlasId, next))
                .OfType<StarPositionEntity>())
            {
                var shines = lit.Contains(from.StarPositionId) && lit.Contains(to.StarPositionId);
                // From (0, 0) to (100, 60) the first line is 106 wide around (50, 0), the second
                // 66 high around (100, 30). The added width closes the corner, and equal
                // coordinates leave out the line that would have no length.
                if (from.X != to.X)
                    Line(ref used, new((from.X + to.X) / 2f, from.Y), new(Math.Abs(from.X - to.X) + LineWidth, LineWidth), shines);
                if (from.Y != to.Y)
                    Line(ref used, new(to.X, (from.Y + to.Y) / 2f), new(LineWidth, Math.Abs(from.Y - to.Y) + LineWidth), shines);
            }
        }
        foreach (var line in lines.Skip(used))
            line.Object.Active = false;
    }

    /// <summary>
    /// Takes the next line of the list, or copies a new one. The count runs on over the whole page,
    /// so that DrawLines can hide the rest.
    /// </summary>
    private void Line(ref int used, Vector2 middle, Vector2 size, bool shines)
    {
        if (used == lines.Count)
            lines.Add(lineSpr.Object.Copy(lineParent).Get<Sprite>()!);
        var line = lines[used++];
        line.Object.Active = true;
        line.Size = size;
        line.Transform.LocalPosition = new(middle, 0);
        line.Colour = shines ? Palette.Honey : Palette.Dusk.WithAlpha(.8f);
    }

    private static Box BoxOf(Sprite line) => Box.Around(line.Transform.LocalPosition.AsVector2(), line.Size);

    /// <summary>
    /// A closed page shows the points that lie in stars, without those in the bag, against the
    /// number that opens it. An open one shows the points in its own lit stars.
    /// </summary>
    private void DrawPoints(IReadOnlyList<int>? lit)
    {
        totalRatingLab.Value = $"{Atlas.TotalPoints:N0}";
        leftRatingLab.Value = $"{KnapsackManager.Instance.GetItemNum(KnapsackType.StarRating):N0}";
        (curRatingLab.Text, curRatingLab.Value) = lit == null
            ? (WidgetUtility.GetTextWithColor(Palette.Good, LanguageTool.GetText(
                "lock_need_input_num_format", $"{Atlas.starPositionCost:N0}", $"{Page.CostInfo:N0}")), "")
            : (LanguageTool.GetText("cur_input_star_atlas"), $"{Atlas.Growth.PointsIn(Page.Id, lit):N0}");
        curRatingContentLab.Object.Active = lit != null;
    }

    private void DrawReset()
    {
        var left = Atlas.resetAtlasCdTime - ServerClock.Now;
        // One lit star isn't enough for a reset, just as in OnReset; a closed page has no list and
        // fails the pattern too.
        resetBtn.Grey = left > 0 || Atlas.GetLitStars(Page.Id) is not { Count: > 1 };
        resetBtn.Text = left > 0
            ? LanguageTool.GetText("after_time_reset_format", TimeUtility.Countdown(left))
            : LanguageTool.GetText("reset_txt");
    }

    private void OnBonuses() => StarAtlasInfoCtrl.Create(Page.Id);

    private void OnShop() => GotoFucManager.Instance.GotoFunctionOfId(WndType.BlackMark, StoreTabId.StarStore);

    private void OnReset()
    {
        if (Atlas.resetAtlasCdTime > ServerClock.Now)
            return;
        if (Atlas.GetLitStars(Page.Id) is not { } lit)
            WeakTipCtrl.CreateTip("cur_star_atlas_not_active");
        else if (lit.Count < 2)
            WeakTipCtrl.CreateTip("not_active_any_position_txt");
        else
            ConfirmDlg.CreateTwo(
                OnResetAgreed, null, LanguageTool.GetText("notice"),
                LanguageTool.GetText("cur_star_atlas_reset_content_format",
                    TimeUtility.GetTimeText(GlobalConfig.Instance.resetStarAtlasCdTime)));
    }

    private void OnResetAgreed() => resetBtn.SendOnce(() => Atlas.Reset(Page.Id));
}
