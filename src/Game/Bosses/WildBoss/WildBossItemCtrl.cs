/*
 * Fills one card of the list from a boss and opens its battle screen. Init draws everything from
 * the boss it is given and keeps it, since IsFree and OnBattle need it later. Whether the player
 * may enter depends on the id in WildBossManager's Mine, which is read anew at each use.
 */
namespace Sixways.Game.Bosses;

/// <summary>A wild boss in the list. A player who is with one can look at no other.</summary>
public sealed class WildBossItemCtrl : Component
{
    private Card card = null!;
    private ItemPicture picture = null!;
    private KnapsackItemCtr chest = null!;
    private Label nameLab = null!, whoLab = null!, goneLab = null!;
    private Progress hpBar = null!;
    private Countdown timeLab = null!;
    private Button goBtn = null!;
    private Badge mark = null!;
    private WildBossListConfig boss = null!;

    private bool IsFree => WildBossManager.Instance.Mine.id is var own && (own == "" || own == boss.id);

    public void Init(WildBossListConfig shown)
    {
        boss = shown;
        var (isLive, isMine) = (boss.bossStatue == WildBossStatue.Live, boss.id == WildBossManager.Instance.Mine.id);
        // Any state but live gets the grey picture and quality 1, while the name below keeps the
        // colour of the true quality.
        picture.Show(isLive ? $"long_{boss.configId}" : $"long_gray_{boss.configId}",
            isLive ? boss.Row?.Quality ?? 1 : 1, $"Lv.{boss.bossLevel}");
        (nameLab.Text, nameLab.Colour) = (boss.Name, GameUtil.GetQualityColor(boss.Row?.Quality ?? 1).Readable());
        // The cast comes before the division, or whole numbers would give 0: 30 of 120 is 0.25. A
        // whole of 0 leaves the bar empty instead of dividing by it.
        hpBar.Value = isLive && boss.MaxHp > 0 ? (float)boss.hp / boss.MaxHp : 0;
        hpBar.Text = $"{GameUtil.GetPercentLeft(hpBar.Value)}%";
        chest.Init(boss.Row?.BoxId ?? 0);
        whoLab.Text = boss.IsStable ? "" : Who(isLive);
        (card.Chosen, mark.Text) = (isMine, isMine ? LanguageTool.GetText("wild_boss_mine") : "");
        timeLab.Text = boss.CountdownText() ?? "";
        // Without a text nothing may count, even if a deadline is set, so the end becomes 0.
        timeLab.End = timeLab.Text == "" ? 0 : boss.deadline;
        goneLab.Text = boss.bossStatue == WildBossStatue.Disappear && !boss.IsStable ? LanguageTool.GetText("boss_had_runned") : "";
        // A boss that is gone cannot be entered; one that is down but not gone can still be
        // robbed, hence the other words below.
        goBtn.Object.Active = boss.bossStatue != WildBossStatue.Disappear;
        (goBtn.Text, goBtn.Kind) = isLive
            ? (LanguageTool.GetText("go_in_battle"), ButtonKind.Main)
            : (LanguageTool.GetText("go_rob"), ButtonKind.Plain);
        goBtn.Grey = !IsFree;
    }

    /// <summary>Who has called it, or who has felled it.</summary>
    private string Who(bool isLive)
    {
        var (key, name) = isLive ? ("caller", boss.callerName) : ("killer", boss.killName);
        return name == "" ? "" : $"{LanguageTool.GetText(key)} {Label.Plain(name)}";
    }

    private void OnBattle()
    {
        // Asked again at the press, as the player may have joined a boss since the card was drawn.
        if (IsFree)
            WildBossBattleCtrl.Create(boss);
        else
            WeakTipCtrl.CreateTip("please_battle_cur_boss");
    }
}
