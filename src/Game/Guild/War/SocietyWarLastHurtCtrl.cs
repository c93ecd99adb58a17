/*
 * Lists the standings of the guilds in a dialog whose height follows the number of rows. Create
 * asks for the whole ranking and opens the dialog without waiting; the answer lands in
 * GuildWarManager, and the redraw of each second picks it up from there.
 */
namespace Sixways.Game.Guild;

/// <summary>How all guilds stand: in the war that is on, or at the end of the last one.</summary>
public sealed class SocietyWarLastHurtCtrl : UIComponent
{
    private const int RowsInView = 5, LeastRows = 3, OwnRowRoom = 66;

    private DialogFrame frame = null!;
    private UIEndlessList grid = null!;
    private RankRow myRankItem = null!;
    private Label nextTime = null!;

    private static GuildWarManager War => GuildWarManager.Instance;

    public static SocietyWarLastHurtCtrl Create()
    {
        War.LoadRanking();
        return Create<SocietyWarLastHurtCtrl>("SocietyWarLastHurtPanel");
    }

    /// <summary>Points go on earning.</summary>
    protected override void OnCreated()
    {
        base.OnCreated();
        Repeat(1, 1, Stale);
    }

    protected override void DrawState()
    {
        grid.Show(War.Board, (RankRow row, WarSocirtyInfo guild) => guild.Show(row));
        // A missing standing does not match the pattern either, so a guild that has earned nothing
        // also gets the separate row. Rank 5 hides it, rank 6 shows it.
        myRankItem.Object.Active = War.OwnStanding is not { Rank: <= RowsInView };
        WarSocirtyInfo.ShowOwn(myRankItem);
        // Room for three rows is the least, the grid's own height the most. With cells of 60 and a
        // grid of 300, one guild takes 180, four take 240 and nine take 300.
        var used = (int)Math.Min(grid.Height, grid.Cell.Y * Math.Max(LeastRows, grid.Count));
        // When the separate row is hidden, its room is taken off as well.
        frame.EndAt(grid, myRankItem.Object.Active ? used : used - OwnRowRoom, grid.empty);
        var hours = War.Hours;
        // Turns the next change into weekday and clock time in the server's zone. During a war
        // that is its end, and the clock time is enough; otherwise the weekday is told too.
        var next = new ServerCalendar(hours.NextChange, ServerClock.Zone);
        frame.Text = LanguageTool.GetText(hours.IsOpen ? "society_war_standings" : "last_society_rank_title");
        nextTime.Text = hours.IsOpen
            ? LanguageTool.GetText("society_war_ends_at", TimeUtility.GetClockText(next.Now))
            : LanguageTool.GetText("society_open_date", LanguageTool.GetTextOf("week_{0}", next.Weekday),
                TimeUtility.GetClockText(next.Now));
    }
}
