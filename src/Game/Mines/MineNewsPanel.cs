namespace Sixways.Game.Mines;

/// <summary>What has happened in the mines, the latest first.</summary>
public sealed class MineNewsPanel : UIComponent
{
    private UIEndlessList logTable = null!;

    public static void Create() => Create<MineNewsPanel>("MineNewsPanel");

    protected override void DrawState() =>
        logTable.Show(MineManager.Instance.GetLogs(), (MineNewsItem line, MineLogInfo log) => line.Init(log));
}
