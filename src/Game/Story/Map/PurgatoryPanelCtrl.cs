/*
 * Shows one leader from a purgatory row and starts fights against him. Open picks the row and
 * Create hands it to the panel; without a row, a tip is shown and the jump is refused. DrawState
 * compares the player's info for that row with the server clock, and sets the bar, the countdown
 * and the greying of both buttons by it. Both buttons ask IsAway before they lead to
 * StoryManager.FightPurgatory, one directly and the other through a choice of tickets.
 */
namespace Sixways.Game.Story;

/// <summary>A leader in the wash-house: how dirty he still is, who likes the work, and what it pays.</summary>
public sealed class PurgatoryPanelCtrl : UIRootComponent
{
    private const string GUI_PATH = "PurgatoryPanel";
    private const int MostTickets = 10;

    private readonly List<HeroCampIconCtrl> heroCamps = [];
    private ItemPicture modelPos = null!;
    private Label monsterName = null!, monsterDes = null!, buffVal = null!;
    private RewardRow rewardGrid1 = null!, rewardGrid2 = null!;
    private Progress hpSlider = null!;
    private Countdown recoveryLab = null!;
    private PriceButton fightBtn = null!;
    private Button fightMoreBtn = null!;
    private PurgatoryMonsterEntity row = null!;

    private static StoryManager Story => StoryManager.Instance;

    public static PurgatoryPanelCtrl Create(PurgatoryMonsterEntity row)
    {
        var panel = Create<PurgatoryPanelCtrl>(GUI_PATH);
        // The row is null until the inner Create has returned, so nothing that runs within that
        // call may read it.
        panel.row = row;
        return panel;
    }

    /// <param name="values">The leader, or the first one who is in.</param>
    [Function(WndType.Purgatory)]
    private static JumpResult Open(IReadOnlyList<int> values)
    {
        var leaders = Story.GetPurgatoryList();
        // A given id that GetPurgatory does not find ends in the refusal below; it does not fall
        // back to the first leader who is in.
        if ((values is [var id, ..]
            ? Story.GetPurgatory(id)
            : leaders.FirstOrDefault(row => Story.GetPurgatoryInfo(row.Id) is not null)) is { } row)
        {
            Create(row);
            return JumpResult.Made;
        }
        StoryBossCtrl.TellWhoIsNext(leaders[0]);
        return JumpResult.Refused;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        recoveryLab.Ended += Stale;
    }

    protected override void DrawState()
    {
        var (leader, info) = (MonsterManager.Instance.GetMonsterConfigById(row.BossId)!, Story.GetPurgatoryInfo(row.Id));
        modelPos.Picture = $"monster_{leader.ModelId}";
        (monsterName.Text, monsterDes.Text) = (LanguageTool.GetText(leader.Name), LanguageTool.GetText(row.Desc));
        rewardGrid1.Show(row.ChallangeRewardInfo);
        rewardGrid2.Show(row.RewardInfo);
        foreach (var (place, icon) in heroCamps.Index())
        {
            // With two camps, the icons at places 0 and 1 show and the rest are hidden; camps
            // beyond the number of icons are not drawn.
            icon.Object.Active = place < row.Camps.Count;
            icon.SetCamp(row.Camps.ElementAtOrDefault(place));
        }
        buffVal.Text = string.Join("  ", row.HeroBattleProp.Select(bonus =>
            $"{GameUtil.GetAttributeText(bonus.Attr)} +{GameUtil.GetAttributeAmount(bonus.Attr, bonus.Value)}"));
        // No info means that he is not unlocked, a later CdTime that he is still recovering. Only
        // the second case gives the countdown an end other than 0.
        var isHere = info is not null && info.CdTime <= ServerClock.Now;
        hpSlider.Value = info?.DirtLeft(leader) ?? 1;
        hpSlider.Text = LanguageTool.GetText("purgatory_dirt", GameUtil.GetPercentLeft(hpSlider.Value, decimals: 2));
        (hpSlider.Object.Active, recoveryLab.End) = (isHere, isHere ? 0 : info?.CdTime ?? 0);
        fightBtn.Show(KnapsackType.PurgatoryCoin, 1, KnapsackManager.Instance.GetItemNum(KnapsackType.PurgatoryCoin));
        fightBtn.Grey = fightMoreBtn.Grey = !isHere;
    }

    private bool IsAway()
    {
        // Asks the clock again at the click, as the grey of the buttons dates from the last draw.
        // A CdTime equal to now counts as here, just as in DrawState.
        var isAway = Story.GetPurgatoryInfo(row.Id) is not { } info || info.CdTime > ServerClock.Now;
        if (isAway)
            WeakTipCtrl.CreateTip("purgatory_die_tip");
        return isAway;
    }

    private void OnFight()
    {
        if (!IsAway())
            Story.FightPurgatory(row, 1);
    }

    private void OnMore()
    {
        if (!IsAway())
            SweepController.Create([new() { Type = KnapsackType.PurgatoryCoin, Num = 1 }], MostTickets,
                tickets => Story.FightPurgatory(row, tickets), "HurtMorePanel");
    }
}
