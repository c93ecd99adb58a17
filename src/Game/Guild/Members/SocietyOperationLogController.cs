namespace Sixways.Game.Guild;

/// <summary>The hall's log, the latest line first. A day's first line has its date.</summary>
public sealed class SocietyOperationLogController : Component
{
    private UIEndlessList list = null!;

    public void Draw()
    {
        var lines = GuildLogManager.Instance.Events;
        var days = lines.Select(line => TimeUtility.ConvertIntDateTime(line.time).Date).ToList();
        list.Show([.. lines.Index()], (OperationItem row, (int Index, SocietyLogInfo Line) entry) =>
            row.SetInfo(entry.Line, entry.Index == 0 || days[entry.Index] != days[entry.Index - 1]));
    }
}
