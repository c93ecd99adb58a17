/*
 * One count dialog serves two questions. Create stores which one in type and sets the texts and
 * the highest number by it; RefreshCount and OnSure read type again to word the choice and to pick
 * the command with its field.
 */
namespace Sixways.Game.Guild;

public enum SocietyBossBoxType
{
    downLevel = 1,
    setTime = 2,
}

/// <summary>Asks an officer by how many levels the boss shall shrink, or at which hour damage shall count twice.</summary>
public sealed class SocietyStoryBossBoxCtrl : CountDlg
{
    private const int LastHour = 23;

    private DialogFrame frame = null!;
    private Label contentLab = null!, descLab = null!;
    private SocietyBossBoxType type;

    public static SocietyStoryBossBoxCtrl Create(SocietyBossBoxType type)
    {
        var dialog = Create<SocietyStoryBossBoxCtrl>("SocietyStoryBossBoxPanel");
        dialog.type = type;
        // The boss can't sink below level 1: at level 4 at most 3 levels come off, or fewer if the
        // config allows fewer. Without a boss the level counts as 1, which leaves 0.
        var most = Math.Min(GlobalConfig.Instance.societyStoryBossMaxDownLevel, (GuildStoryManager.Instance.Boss?.Level ?? 1) - 1);
        (dialog.frame.Text, dialog.descLab.Text) = type == SocietyBossBoxType.setTime
            ? (LanguageTool.GetText("set_double_damage_time"), LanguageTool.GetText("set_double_damage_time_warning"))
            : (LanguageTool.GetText("set_boss_level"), LanguageTool.GetText("set_boss_level_warning", most));
        dialog.TotalNum = type == SocietyBossBoxType.setTime ? LastHour : most;
        return dialog;
    }

    protected override void RefreshCount() => contentLab.Text =
        LanguageTool.GetText(type == SocietyBossBoxType.setTime ? "set_double_damage_time_content" : "set_boss_level_content", CurNum);

    /// <summary>Opened again at once, the dialog waits for the answer.</summary>
    protected override void OnSure() => EndAfter(() => this.SendOnce(() =>
    {
        // Under "level" goes the number of levels to take off, not the level to reach.
        var (code, field) = type == SocietyBossBoxType.setTime
            ? (NetProtocol.ON_SOCIETY_STORY_SET_DOUBLE_DAMAGE_TIME, "beginHour")
            : (NetProtocol.ON_SOCIETY_STORY_SET_BOSS_LEVEL, "level");
        new SocketIOCommand(code) { [field] = CurNum }.Send();
    }));

    private void OnCount(int number) => RefreshCount();
}
