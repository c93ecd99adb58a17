/*
 * Shows one member's row and decides which of two buttons it offers: robbing, or paying to end the
 * rest that blocks robbing. Init works this out from the boss's state, the player's own membership
 * and the manager's RobRestEnd; the click handlers then act on the boss and member it stored.
 * AskToEnd and ShowChests are static and depend on no row, so other screens can call them.
 */
namespace Sixways.Game.Bosses;

/// <summary>A member of a wild boss: the points, the chests that they would bring, and after the fall a button to rob them.</summary>
public sealed class WildBossMenberItem : Component
{
    private Card card = null!;
    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, societyLab = null!, powerLab = null!, scoreLab = null!;
    private KnapsackItemCtr reward = null!;
    private Badge ownerMark = null!;
    private Button robBtn = null!;
    private PriceButton coolBtn = null!;
    private WildBossConfig boss = null!;
    private WildBossMenberConfig member = null!;
    private Action<string> rob = null!;

    private static WildBossManager Boss => WildBossManager.Instance;

    /// <summary>Asks before it ends a rest for diamonds.</summary>
    internal static void AskToEnd(int price, Action end) => CostConfirmDlg.Create(
        KnapsackType.Diamond, price, end, title: LanguageTool.GetText("buy_confirm"),
        tipString: LanguageTool.GetText("clear_battle_cool_time_spend"));

    /// <summary>What the member's rank would bring now; nothing is shown for nothing.</summary>
    internal static void ShowChests(KnapsackItemCtr icon, WildBossConfig boss, WildBossMenberConfig? member)
    {
        var count = member is null ? 0 : boss.ChestsOf(member);
        icon.Object.Active = count > 0;
        // Without a table row the icon keeps the item it had; only its visibility and number
        // change.
        if (boss.wildBossListConfig.Row is { } row)
            icon.Init(row.BoxId);
        // A single chest shows the bare icon: a count of 1 gives no number, 3 gives "3", and 0 has
        // already hidden the icon.
        icon.SetNumLab(count > 1 ? $"{count}" : "");
    }

    public void Init(WildBossConfig config, WildBossMenberConfig shown, Action<string> onRob)
    {
        (boss, member, rob) = (config, shown, onRob);
        var (isMe, isResting) = (member == boss.Me, Boss.RobRestEnd > ServerClock.Now);
        head.Init(member.icon, member.frame, member.level);
        (nameLab.Text, scoreLab.Text) = (Label.Plain(member.name), $"{LanguageTool.GetText("score")}: {member.score:N0}");
        societyLab.Text = $"{LanguageTool.GetText("guild")}: {Label.Plain(GameUtil.GetSocietyName(member.societyName))}";
        powerLab.Text = $"{LanguageTool.GetText("fighting_power")}: {member.battleSword:N0}";
        ownerMark.Text = member.isOwner ? LanguageTool.GetText("wild_boss_owner") : "";
        card.Chosen = isMe;
        ShowChests(reward, boss, member);
        var isRobTime = boss.wildBossListConfig.bossStatue == WildBossStatue.Rob;
        // At most one of the two buttons is visible. The player's own row has neither; during the
        // robbing time a rest swaps this one for coolBtn; outside that time it stays visible but
        // grey.
        robBtn.Object.Active = !isMe && !(isRobTime && isResting);
        robBtn.Grey = !isRobTime || boss.Me is null;
        coolBtn.Object.Active = !isMe && isRobTime && isResting;
        coolBtn.Show(KnapsackType.Diamond, Boss.PriceOfRobRest);
    }

    private void OnRob()
    {
        // Tests again what made the button grey, so that each reason gets its own message.
        if (boss.wildBossListConfig.bossStatue != WildBossStatue.Rob)
            WeakTipCtrl.CreateTip("not_in_rob_time");
        else if (boss.Me is null)
            WeakTipCtrl.Refuse(Refused.NotInTheFight);
        else
            rob(member.gpId);
    }

    /// <summary>
    /// The price is the one at the moment of asking. EndRobRest checks on confirmation that the
    /// boss is still in its robbing state, and otherwise sends nothing.
    /// </summary>
    private void OnCool() => AskToEnd(Boss.PriceOfRobRest, () => coolBtn.SendOnce(Boss.EndRobRest));
}
