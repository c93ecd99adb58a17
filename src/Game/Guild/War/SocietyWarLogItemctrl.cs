namespace Sixways.Game.Guild;

/// <summary>A line of the war's log, on the map and in the list of them all. A battle that was fought can be watched.</summary>
public sealed class SocietyWarLogItemctrl : Component
{
    private Label logLab = null!;
    private Label? timeLab;
    private Button playBtn = null!;
    private SocietyWarLogInfo? info;

    public void Init(SocietyWarLogInfo line)
    {
        info = line;
        var number = line.BattleId > 0 ? LanguageTool.GetText("battle_id_format", line.BattleId) : "";
        logLab.Text = timeLab == null ? line.Text + number : line.Text;
        logLab.Colour = line.IsGood ? Palette.Good : Palette.Ivory;
        timeLab?.Text = TimeUtility.GetTimeShortText2(line.Time) + number;
        playBtn.Object.Active = line.BattleId > 0;
    }

    private void OnPlayBattle() => playBtn.SendOnce(() => GuildWarManager.Instance.PlayBattleRec(info!));
}
