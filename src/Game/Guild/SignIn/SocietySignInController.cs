/*
 * Runs the sign-in page: the ways to sign in, the shared chests and the log of sign-ins. Create
 * checks the guild's level and asks for the log before it makes the page; Open gives the same
 * result to the jump system. DrawState then redraws everything from the managers and keeps no copy
 * of its own. Pressing a chest first shows its reward, and only the confirmation there leads to
 * Take, which sends the request.
 */
namespace Sixways.Game.Guild;

/// <summary>Signing in for the guild, and the chests that everybody's sign-ins open together.</summary>
public sealed class SocietySignInController : UIRootComponent
{
    private const string GUI_PATH = "SocietySignIn";

    private SocietySignInItem[] kinds = [];
    private ScoreTrack chests = null!;
    private Fact leftLab = null!, memberLab = null!;
    private UIEndlessList log = null!;

    private static SocietyManager Guild => SocietyManager.Instance;

    private static GuildLogManager Log => GuildLogManager.Instance;

    private static List<TaskScoreBoxEntity> Chests => TaskManager.Instance.GetTaskScoreBoxWithType(ScoreBoxType.GuildActivity);

    /// <summary>Null while the guild's level is too low.</summary>
    public static SocietySignInController? Create()
    {
        // With tip set, the check itself tells the player why, so callers need only handle the
        // null.
        if (!Guild.IsOpenAt(GlobalConfig.Instance.societySignInOpenLevel, tip: true))
            return null;
        Log.LoadSocietyLog();
        return Create<SocietySignInController>(GUI_PATH);
    }

    [Function(WndType.SocietySignIn)]
    private static JumpResult Open() => Create() != null ? JumpResult.Made : JumpResult.Refused;

    protected override void OnCreated()
    {
        base.OnCreated();
        SetTitle(LanguageTool.GetText("function_name_43"));
        Listen(SceneEvent.ON_SOCIETY_DEL, _ => End());
        // The sign-ins left depend on the day, and what can be paid on the knapsack, so both make
        // the page stale.
        RedrawOn(Stale, SceneEvent.NEW_DAY_UPDATE, SceneEvent.ON_KNAPSACK_CHANGE);
    }

    protected override void DrawState()
    {
        // Without a guild there is nothing to draw; ON_SOCIETY_DEL ends the page.
        if (Guild.Info is not { } info)
            return;
        var most = GlobalConfig.Instance.societyDonationMaxCount;
        // Never falls below 0: with a maximum of 1, a count of 0 shows "1/1", and a count of 2
        // still shows "0/1".
        leftLab.Value = $"{Math.Max(0, most - PlayerInfo.Instance.SocietyDonationCount)}/{most}";
        memberLab.Value = $"{info.signInCount}/{info.Members.Count}";
        // Items and rows are paired by position, from 0, so SignIns needs an entry for each item
        // on the page, in the same order.
        foreach (var (place, kind) in kinds.Index())
            kind.SetInfo(Guild.Rows.SignIns[place]);
        chests.Show(info.SocietyActiveValue, Chests, TaskManager.Instance.IsGetedDailyTaskBox);
        log.Show(Log.SignIns, (OperationItem row, SocietyLogInfo line) => row.SetInfo(line));
    }

    /// <summary>Whoever takes a chest sees first what lies in it.</summary>
    private void OnChest(int chest) => ShowRewardCtrl.Create(
        Chests.Find(row => row.Id == chest)?.RewardInfo, LanguageTool.GetText("box_reward"), showBtn: 2, confirmFun: () => Take(chest))
        .SetButtonLab(LanguageTool.GetText("get_lab"));

    /// <summary>
    /// Guarded by the whole track, not by a single chest, since the chests share one sender.
    /// </summary>
    private void Take(int chest) =>
        chests.SendOnce(() => new SocketIOCommand(NetProtocol.SOCIETY_BOX_REWARD) { ["boxId"] = chest }.Send());

    private void OnOverview() => SocietySignInLookController.Create();
}
