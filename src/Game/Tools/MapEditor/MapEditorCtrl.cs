/*
 * Runs the editor's panel: it chooses a battle, opens pages of its items and passes edits on to
 * MapEditorMgr, which holds the data. Choosing a battle or theme goes through ShowBattle, which
 * repaints the map and reopens the current page; OpenPage makes the page's MapItems, and Redraw
 * brings labels, marks and rows up to date. Edits end in OnEdited, which redraws at once and
 * paints the map later. Drags on the board come back through its Moved event. Saving, packaging,
 * undoing and leaving are left to Workshop.
 */
namespace Sixways.Game.Tools;

/// <summary>The map editor: chooses a battle of any mode, and edits its roads, bases, entries, strays and lord on its map.</summary>
public sealed class MapEditorCtrl : UIComponent
{
    private const string GUI_PATH = "MapEditorPanel";
    /// <summary>
    /// Must match the place of Rounds in Pages: index 6 there, plus 1 for the first page.
    /// </summary>
    private const int RoundsPage = 7;

    private static readonly Box MapWindow = new(16, 156, 880, 495);

    /// <summary>The pages after the first, which chooses the battle.</summary>
    private static readonly Func<MapEditorMgr, MapItems>[] Pages =
        [MapItems.Points, MapItems.Jumps, MapItems.Towers, MapItems.Entries, MapItems.Lord, MapItems.AssistTower, MapItems.Rounds];

    private MapEditorMgr maps = null!;
    private MapBoard board = null!;
    private MapItems items = null!;
    private SubTabs tabs = null!;
    private SceneObject battlePart = null!, storyPart = null!, themePart = null!, itemsPart = null!, roadPart = null!, drawPart = null!;
    private Stepper difficulty = null!, chapter = null!, level = null!;
    private UIEndlessList battleGrid = null!, itemGrid = null!, roundGrid = null!;
    private Label[] headings = [];
    private Label modeLab = null!, aboutModeLab = null!, themeLab = null!, roadLab = null!, battleLab = null!, savedLab = null!,
        emptyLab = null!, aboutLab = null!;
    private Button addBtn = null!, saveBtn = null!, packageBtn = null!;
    /// <summary>
    /// Index into the battle tables: 0 is the story, and the number after the last table stands for
    /// the roads between camps.
    /// </summary>
    private int mode;

    private int LevelKey => StoryKey.OfLevel(chapter.Value, difficulty.Value, level.Value);

    /// <summary>
    /// The cast holds because mode 0 is the table of story waves. A level appears once for each of
    /// its waves.
    /// </summary>
    private IEnumerable<int> StoryLevels => maps.BattlesOf(0).Select(battle => ((StoryChapterWaveEntity)battle.Row).ParentId);

    /// <summary>Of the story, which has hundreds, those of one level.</summary>
    private IEnumerable<EditedBattle> Choice =>
        maps.BattlesOf(mode).Where(battle => battle.Row is not StoryChapterWaveEntity wave || wave.ParentId == LevelKey);

    /// <summary>Needs the tables. A damaged file of the editor's is explained, and nothing opens over it.</summary>
    public static void Open()
    {
        // Made before the panel: its constructor throws when a saved file cannot be used, and then
        // no screen has been created.
        var maps = new MapEditorMgr();
        var screen = Create<MapEditorCtrl>(GUI_PATH);
        (screen.maps, screen.board) = (maps, MapBoard.Create(maps, MapWindow));
        // Without this, rows and labels would keep the old numbers while a mark is dragged.
        screen.board.Moved += screen.Redraw;
        Workshop.Guard(screen, maps);
        screen.ShowBattle();
    }

    public override bool GoBack()
    {
        OnEnterGame();
        return true;
    }

    protected override void OnFrame()
    {
        // Read anew in every frame, so code that changes the data need not update the label.
        savedLab.Text = Workshop.StateOf(maps);
        if (Keys.Pressed(Key.S))
            OnSave();
        if (Keys.Pressed(Key.P))
            OnEffectPreview();
        if (Keys.Pressed(Key.N) && items.Add is not null)
            OnAdd();
    }

    private void ShowBattle()
    {
        // Ends a running preview first, since its strays belong to the battle or look shown
        // before.
        MapEditorMonsterMgr.End();
        board.Paint();
        OpenPage(tabs.Index);
    }

    private void OpenPage(int page)
    {
        // The first page marks the bases: they tell battles of one map apart.
        items = (page == 0 ? MapItems.Towers : Pages[page - 1])(maps);
        (battlePart.Active, itemsPart.Active) = (page == 0, page > 0);
        // Points and jumps, the two pages that work on the open road.
        roadPart.Active = page is 1 or 2;
        (itemGrid.Object.Active, roundGrid.Object.Active) = (page != RoundsPage, page == RoundsPage);
        // Pages 3 to 6 have an explanation; an empty text clears the one left by another page.
        aboutLab.Text = page is > 2 and < RoundsPage ? LanguageTool.GetText($"map_about_{page}") : "";
        // There can be more headings than the page has fields, and the surplus ones are emptied.
        foreach (var (number, heading) in headings.Index())
            heading.Text = page != RoundsPage && number < items.Fields.Length ? LanguageTool.GetText(items.Fields[number].Key) : "";
        Redraw();
    }

    /// <summary>
    /// Rebuilds the display from maps and items without changing either, so it can be called after
    /// any edit, drag or switch.
    /// </summary>
    private void Redraw()
    {
        battleLab.Text = LanguageTool.GetText("map_battle", maps.Wave.Title, PlaceOf(maps.Wave));
        modeLab.Text = LanguageTool.GetText($"map_mode_{mode}");
        storyPart.Active = mode == 0;
        aboutModeLab.Text = mode == 0 ? "" : LanguageTool.GetText($"map_about_mode_{mode}");
        (themePart.Active, themeLab.Text) = (maps.HasOwnTheme, maps.Theme);
        // Between camps there are always the same three.
        drawPart.Active = !maps.Wave.IsBetweenCamps;
        roadLab.Text = LanguageTool.GetText("map_road", maps.PathId);
        addBtn.Object.Active = items.Add is not null;
        emptyLab.Object.Active = items.Count() == 0;
        // Jumps are told by the numbers of their road's points.
        board.Show(roadPart.Active ? MapItems.Points(maps) : items);
        battleGrid.Show([.. Choice], (Card card, EditedBattle battle) => ShowChoice(card, battle));
        // Rounds have a grid of their own; OpenPage has hidden the other. Rows get the index of
        // their item, and no remove callback where the page cannot remove.
        var rows = tabs.Index == RoundsPage ? roundGrid : itemGrid;
        rows.Show([.. Enumerable.Range(0, items.Count())], (MapSetItem row, int index) =>
            row.Init(items, index, OnEdited, items.Remove is null ? null : OnRemove));
    }

    private static string PlaceOf(EditedBattle battle) =>
        battle.IsBetweenCamps ? LanguageTool.GetText("map_camp_field") : battle.MapName;

    private void ShowChoice(Card card, EditedBattle battle)
    {
        // BattlesOf makes new EditedBattle objects on each call, so the rows behind them are
        // compared. Between camps even the row is new each time, but there is just one choice,
        // which is therefore the chosen one.
        card.Chosen = battle.IsBetweenCamps || battle.Row == maps.Wave.Row;
        card.Object.Find("nameLab")!.Get<Label>()!.Text = battle.Title;
        card.Object.Find("mapLab")!.Get<Label>()!.Text = PlaceOf(battle);
        card.SetClick(() => OnBattle(battle));
    }

    /// <summary>On one difficulty a road has a level more, which no map shows.</summary>
    private void OnLevel(int number)
    {
        // Dividing by 100 drops the level's number: 1101 and 1102 both give 11 and count together.
        // At least one level must match, because Max throws on an empty sequence.
        level.Most = StoryLevels.Where(key => key / 100 == LevelKey / 100).Max(StoryKey.Number);
        OpenFirst();
    }

    private void OnNextMode(int way)
    {
        // Adding ModeCount keeps a step back from going below 0: with eleven modes, -1 from mode 0
        // gives 10, the roads between camps.
        mode = (mode + way + maps.ModeCount) % maps.ModeCount;
        OpenFirst();
    }

    private void OpenFirst()
    {
        battleGrid.ToStart();
        // Relies on the mode, or the chosen story level, having at least one battle, as First
        // throws otherwise.
        OnBattle(Choice.First());
    }

    private void OnNextTheme(int way)
    {
        maps.ChangeTheme(way);
        ShowBattle();
    }

    private void OnBattle(EditedBattle battle)
    {
        // Choose also picks the open road, so it must come before ShowBattle, which draws both.
        maps.Choose(battle);
        ShowBattle();
    }

    private void OnEdited()
    {
        // Painting is put off so that several quick edits cost one repaint, while rows and marks
        // change at once.
        board.PaintSoon();
        Redraw();
    }

    private void OnAdd()
    {
        // Add is not null here: the button is hidden without it, and OnFrame checks before it
        // takes the key.
        items.Add!();
        items.Touch();
        OnEdited();
    }

    private void OnRemove(int index)
    {
        // Rows receive this callback only when Remove exists, so it is not checked again.
        items.Remove!(index);
        items.Touch();
        OnEdited();
    }

    private void OnNextRoad(int way)
    {
        var here = maps.PathsHere.ToList();
        if (here.Count == 0)
            return;
        // Steps around the list in both directions: with roads 4, 7 and 9 and 4 open, -1 gives (0
        // - 1 + 3) % 3 = 2, road 9. The check for an empty list above prevents a division by zero.
        maps.PathId = here[(here.IndexOf(maps.PathId) + way + here.Count) % here.Count];
        Redraw();
    }

    private void OnNewRoad()
    {
        maps.AddPath();
        // AddPath has already made the new road the open one, so PathId is its number.
        WeakTipCtrl.CreateTip("map_new_road_tip", maps.PathId);
        OnEdited();
    }

    private void OnDeleteRoad()
    {
        // RemovePath refuses a road that a battle or a map uses and changes nothing then, so only
        // the tip is needed. After a removal it has opened another road, which OnEdited shows.
        if (maps.RemovePath())
            OnEdited();
        else
            WeakTipCtrl.CreateTip("map_road_walked");
    }

    private void OnEffectPreview() => MapEditorMonsterMgr.ShowResult(maps);

    private void OnTakeTables() => Workshop.Undo(maps, ShowBattle);

    private void OnSave() => Workshop.Save(saveBtn, maps);

    private void OnPackage() => Workshop.Package(packageBtn, maps);

    private void OnEnterGame() => Workshop.Leave(maps);
}
