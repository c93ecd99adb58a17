namespace Sixways.Game.Guild;

/// <summary>What has happened to the guild in the war, the latest first.</summary>
public sealed class SocietyWarLogCtrl : UIComponent
{
    private const string PATH = "SocietyWarLogPanel";

    private UIEndlessList list = null!;

    public static SocietyWarLogCtrl Create() => Create<SocietyWarLogCtrl>(PATH);

    protected override void DrawState() =>
        list.Show(GuildWarManager.Instance.GetWarLogList(), (SocietyWarLogItemctrl row, SocietyWarLogInfo line) => row.Init(line));
}
