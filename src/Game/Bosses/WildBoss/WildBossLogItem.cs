/*
 * Turns one log entry into a line of text and, for the victim of a robbery, shows the button that
 * hands the robber's id to the callback given to Init.
 */
namespace Sixways.Game.Bosses;

/// <summary>A line of a boss's log. Who was robbed can take it back from here.</summary>
public sealed class WildBossLogItem : Component
{
    private const int Fought = 1, Robbed = 2;

    private Label content = null!, timeLab = null!;
    private Button takeBackBtn = null!;
    private WildBossLogMsgEntity line = null!;
    private Action<string> takeBack = null!;

    public void Init(WildBossLogMsgEntity shown, Action<string> onTakeBack)
    {
        (line, takeBack) = (shown, onTakeBack);
        // The last test excludes an entry in which the player is both robber and target: it gets
        // the general robbery text and no button.
        var isVictim = line.Type == Robbed && line.TargetGpId == PlayerInfo.Instance.GpId && line.BattleGpId != line.TargetGpId;
        content.Text = line.Type switch
        {
            Fought => Text("wild_boss_battle_boss_log_format", line.BattleName),
            Robbed when isVictim => Text("wild_boss_be_rob_log_format", line.BattleName),
            Robbed => Text("wild_boss_rob_player_log_format", line.BattleName, line.TargetName),
            _ => "",
        };
        timeLab.Text = TimeUtility.GetTimeShortText2(line.Time);
        takeBackBtn.Object.Active = isVictim;
    }

    /// <summary>
    /// The points follow the names, so they are the second argument for texts with one name and the
    /// third for the text with two.
    /// </summary>
    private string Text(string key, params string[] names) =>
        LanguageTool.GetText(key, [.. names.Select(Label.Plain), $"{line.DeltaScore:N0}"]);

    private void OnTakeBack() => takeBack(line.BattleGpId);
}
