/*
 * Shows a ranking board per tab, with the chosen player drawn beside the list. Create sets the tab
 * and calls Show, which drops the old choice, asks for the board's page if it is not loaded, and
 * marks the screen stale. DrawState then draws everything from Page, selectedRow and the tab
 * index. A tab change, a click on a row and the answer to a load all end in Stale as well, so
 * drawing has one path.
 */
namespace Sixways.Game.Arena;

/// <summary>The rankings, a tab for each. Whoever is chosen in the list stands on the steps.</summary>
public sealed class RankPanelCtrl : GuildSeekerScreen
{
    private const string PATH = "RankPanel";
    private const int SignGap = 4, UpperLine = 14;

    private readonly List<RankBoard> boards = RankBoard.Shown();
    private readonly Dictionary<int, RankPages> pages = [];
    private TabRail tabs = null!;
    private UIEndlessList list = null!;
    private Label rankName = null!, rankName_ = null!;
    private Fact curRank = null!;
    private Fact[] reached = [];
    private SceneObject standing = null!, selected = null!, details = null!, noneObj = null!;
    private PlayerFigure figure = null!;
    private Label selectedName = null!, selectedNote = null!, selectedSword = null!;
    private Badge selectedLevel = null!;
    private Sprite powerSign = null!, reachedSign = null!;
    private Button praiseBtn = null!;
    private KnapsackItemCtr[] gear = [];
    private PlayerIconCtr[] team = [];
    private ArenaRankData? selectedRow;

    private static RankManager Ranks => RankManager.Instance;

    private RankBoard Board => boards[tabs.Index];

    /// <summary>
    /// A page is made on the first visit to its board and kept by board type, so coming back to a
    /// tab finds the rows that were already loaded.
    /// </summary>
    public RankPages Page => pages.TryGetValue(Board.Type, out var page) ? page : pages[Board.Type] = new(Board);

    public static RankPanelCtrl Create(int rankType)
    {
        var screen = Create<RankPanelCtrl>(PATH);
        // FindIndex gives -1 for a type that is not among the shown boards; Max turns that into 0,
        // the first tab.
        screen.tabs.Index = Math.Max(0, screen.boards.FindIndex(board => board.Type == rankType));
        screen.Show();
        return screen;
    }

    [Function(WndType.Rank)]
    private static void Open(IReadOnlyList<int> values) => Create(values.Count > 0 ? values[0] : RankType.SingleHeroBattleSword);

    protected override void OnCreated()
    {
        base.OnCreated();
        // Tabs are added in the order of the boards, because Board uses the tab's index to look up
        // its entry in that list.
        foreach (var board in boards)
            tabs.Add(LanguageTool.GetText($"rank_title_{board.Type}"), $"rank_{board.Type}");
    }

    protected override void DrawState()
    {
        foreach (var (number, board) in boards.Index())
            tabs[number].Red = Ranks.GetPraiseRed(board.Type);
        var rows = Page.Rows;
        // While a request is under way an empty list does not yet mean an empty board, so the note
        // waits for the answer.
        noneObj.Active = rows.Count == 0 && !Page.IsAsking;
        // Has to come before the list is shown, since Bind compares each player with selectedRow
        // to light the row. With no rows it stays null, and a later redraw tries again.
        selectedRow ??= rows.FirstOrDefault();
        list.Show(rows, (RankRow row, ArenaRankData player) => Bind(row, player));
        (rankName.Text, rankName_.Text) = (LanguageTool.GetText(Board.Columns.First), LanguageTool.GetText(Board.Columns.Second));
        DrawStanding();
        DrawSelected();
    }

    private void Show()
    {
        // The old choice belongs to the board that was left; null lets DrawState take the first
        // row of the new one.
        selectedRow = null;
        if (!Page.IsLoaded)
            Page.Load(Stale);
        list.ToStart();
        // Draws at once with what the page holds; a load started above draws again when it
        // answers.
        Stale();
    }

    /// <summary>
    /// Binding the last loaded row calls Page.Load again: with 50 rows, it is the 50th that does
    /// so.
    /// </summary>
    private void Bind(RankRow row, ArenaRankData player)
    {
        Fill(row, player);
        row.Chosen = player == selectedRow;
        row.SetClick(() => Select(player));
        // The list may still show the rows of the page that has just been left.
        if (player == Page.Rows.LastOrDefault())
            Page.Load(Stale);
    }

    private void Fill(RankRow row, ArenaRankData player)
    {
        (row.Rank, row.Text, row.Note) = (player.Rank, Label.Plain(player.PLayerName), Board.Note(player));
        (row.Value, row.Coin, row.Level) = (Board.Text(player), Board.Coin(player), player.HeadLevel);
        (row.Head, row.Frame, row.FreesHead) = (player.Head, GameUtil.GetHeroIconFrame(player.Frame), player.Badge != null);
        // A player without a society badge gets the first one on a hidden object, so the icon is
        // never handed null.
        var badge = row.Object.Child("badge")!.Get<SocietyIconCtrl>()!;
        (badge.Object.Active, badge.Badge) = (player.Badge != null, player.Badge ?? SocietyBadge.First);
    }

    private void DrawStanding()
    {
        standing.Active = Page.IsLoaded;
        var rank = Page.Mine.Rank;
        curRank.Text = LanguageTool.GetText(Board.Type == RankType.SocietyRank ? "my_society_rank" : "my_rank_lab");
        // Places run from 1 to LastPlace, both included: with a LastPlace of 100, rank 100 is
        // shown as a number, while 0 and 101 read as no rank.
        curRank.Value = rank < 1 || rank > Board.LastPlace ? LanguageTool.GetText("none_rank") : $"{rank}";
        reachedSign.SpriteName = Board.Sign(Page.Mine);
        var told = Board.Reached(Page.Mine);
        // The board decides how many facts it tells; lines beyond that number are hidden, so
        // nothing of another tab stays visible.
        foreach (var (place, fact) in reached.Index())
        {
            fact.Object.Active = place < told.Length;
            if (place < told.Length)
                (fact.Text, fact.Value) = (LanguageTool.GetText(told[place].Key), told[place].Value);
        }
        // With two or more facts the first line moves up to 14 to make room below; with one or
        // none it sits at 0. The other coordinates are kept.
        foreach (var first in (Fact[])[curRank, reached[0]])
            first.Transform.LocalPosition = first.Transform.LocalPosition with { Y = told.Length > 1 ? UpperLine : 0 };
    }

    private void DrawSelected()
    {
        selected.Active = selectedRow != null;
        if (selectedRow is not { } row)
            return;
        // Of a guild only the lord is shown.
        details.Active = Board.Type != RankType.SocietyRank;
        // Set where the row ranks a single hero. Then the hero gives the name, level and figure,
        // row.Value gives the power, and the player moves to the note; otherwise all of these are
        // the player's own.
        var hero = row.RankHeroIcon;
        selectedName.Text = hero is null ? Label.Plain(row.PLayerName) : GameUtil.GetHeroName(hero.Id);
        selectedNote.Text = hero is null
            ? Label.Plain(GameUtil.GetSocietyName(row.Society))
            : $"{Label.Plain(row.PLayerName)}  {ArenaRankData.LevelText(row.Level)}";
        selectedLevel.Text = ArenaRankData.LevelText(hero?.Level ?? row.Level);
        selectedSword.Text = $"{(hero is null ? row.BattleSword : row.Value):N0}";
        selectedSword.PutBefore(powerSign, SignGap);
        praiseBtn.Object.Active = Board.MayPraise;
        praiseBtn.Red = Ranks.GetPraiseRed(Board.Type);
        // Both marks follow one answer: the button is red while this board can bring a praise
        // mark, and grey otherwise.
        praiseBtn.Grey = !praiseBtn.Red;
        praiseBtn.Text = $"{LanguageTool.GetText("praise")} ({row.PraiseCount})";
        foreach (var (place, icon) in gear.Index())
        {
            // Slots past the end of the gear are hidden, and ElementAtOrDefault gives null there,
            // so they are not filled either.
            icon.Object.Active = place < row.EquipIds.Count;
            if (row.EquipIds.ElementAtOrDefault(place) is { } piece)
                icon.SetEquip(piece.equipId, piece.star, piece.level);
        }
        // Empty places have id 0 and are dropped, so the rest close up: ids 5, 0, 7 fill the first
        // two icons.
        var heroes = row.team.Where(member => member.Id != 0).ToList();
        foreach (var (place, icon) in team.Index())
        {
            icon.Object.Active = place < heroes.Count;
            if (icon.Object.Active)
                icon.RefreshIconData(heroes[place]);
        }
        if (hero is null)
            figure.Show(row.Icon);
        else
            figure.ShowHero(hero.Id);
    }

    private void Select(ArenaRankData player)
    {
        selectedRow = player;
        Stale();
    }

    /// <summary>
    /// The number is not needed, as Board reads the index from the rail itself.
    /// </summary>
    private void OnTab(int tab) => Show();

    private void OnShowPlayer()
    {
        // Guild rows open no player window. An empty team is passed as null.
        if (selectedRow is { } row && Board.Type != RankType.SocietyRank)
            PlayerInfoPanelController.CreateByGpId(row.GpId, row.BattleSword, row.team.Count > 0 ? row.team : null);
    }

    /// <summary>Guilds are praised from the level on that opens them; until then the grey button says so.</summary>
    private void OnPraise()
    {
        if (Board.Type == RankType.SocietyRank && !GotoFucManager.Instance.IsLevelFull(WndType.Guild, tip: true))
            return;
        // Kept in a local, so that the answer raises the count of the praised row even if another
        // has been chosen meanwhile.
        var row = selectedRow!;
        praiseBtn.SendOnce(() => Ranks.OnPraise(Board.Type, row.GpId, _ => row.PraiseCount++));
    }
}
