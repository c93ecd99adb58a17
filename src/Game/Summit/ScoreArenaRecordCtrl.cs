/*
 * Shows the matches saved on this machine, then asks the server for newer ones, which the manager
 * merges into the list that DrawState reads.
 */
namespace Sixways.Game.Summit;

/// <summary>The player's last score matches, each to be seen again.</summary>
public sealed class ScoreArenaRecordCtrl : SummitScreen
{
    private UIEndlessList table = null!;

    public static void Create()
    {
        Create<ScoreArenaRecordCtrl>("ScoreArenaRecordPanel");
        ScoreArenaManager.Instance.LoadRecords();
    }

    protected override void DrawState() => table.Show(
        ScoreArenaManager.Instance.GetRecordDatas(), (ScoreArenaRecordItem row, VeskScoreArenaRecordEntity record) => row.Init(record));
}
