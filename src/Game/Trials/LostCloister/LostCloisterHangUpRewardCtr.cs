/*
 * Pages through the cloister's income tiers by their index in Tiers. OnCreated marks the present
 * tier as seen and makes it the lowest page, so tiers already outgrown can't be turned to. The
 * arrows go through Turn, which keeps the index in range and calls Stale so that DrawState shows
 * the new page.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Trials;

/// <summary>What the cloister earns now, and what it would earn for higher waves.</summary>
public sealed class LostCloisterHangUpRewardCtr : UIComponent
{
    private const int PerMinute = 2, PerHour = 3;

    private Label title = null!;
    private UIEndlessList basicsProfitGrid = null!;
    private RewardRow probabilityProfitGrid = null!;
    private IconButton lastBtn = null!, nextBtn = null!;
    private int startSort, curSort;

    private static LostCloisterManager Cloister => LostCloisterManager.Instance;

    public static LostCloisterHangUpRewardCtr Create() => Create<LostCloisterHangUpRewardCtr>("LostCloisterHangUpRewardPanel");

    protected override void OnCreated()
    {
        base.OnCreated();
        // Stores this tier's first wave as seen, which makes IsNewStage false until a higher tier
        // is reached.
        Cloister.SeeTier();
        // Before the first wave is passed Tier is null and matches no row; the default tuple then
        // gives index 0, the first tier.
        startSort = curSort = Math.Max(0, Cloister.Tiers.Index().FirstOrDefault(tier => tier.Item == Cloister.Tier).Index);
    }

    protected override void DrawState()
    {
        if (Cloister.Tiers.ElementAtOrDefault(curSort) is not { } tier)
            return;
        title.Text = LanguageTool.GetText("lost_cloister_hangup_look_title", tier.MinWave, tier.MaxWave);
        basicsProfitGrid.Show([.. tier.DropInfo.Where(CloisterIncome.IsSteady)], static (KnapsackItemCtr icon, EndlessCloisterDrop gain) =>
        {
            icon.Init(gain.Type);
            icon.SetNumLab(Rate(gain));
        });
        // Gains that don't come steadily are listed without a rate, the highest quality first;
        // equal ones keep the order of the table.
        probabilityProfitGrid.Show(tier.DropInfo.Where(gain => !CloisterIncome.IsSteady(gain))
            .OrderByDescending(gain => GameUtil.GetItemQuality(gain.Type))
            .Select(gain => new RewardInfo { Type = gain.Type, Num = gain.Num }));
        (lastBtn.Object.Active, nextBtn.Object.Active) = (curSort > startSort, curSort < Cloister.Tiers.Count - 1);
    }

    private static string Rate(EndlessCloisterDrop gain)
    {
        var (seconds, unit) = GlobalConfig.Instance.endlessCloisterShowHookTime switch
        {
            PerMinute => (ServerCalendar.Minute, "M"),
            PerHour => (ServerCalendar.Hour, "H"),
            _ => (1, "S"),
        };
        // Num is spread over the full earning time. With Num 7200, a limit of 43200 seconds and a
        // unit of 3600 seconds, 3600 * 7200 / 43200 gives "600/H". The float keeps the fraction
        // until F0 rounds, so a slow gain can read 0; a limit of 0 counts as 1 second.
        return $"{(float)seconds * gain.Num / Math.Max(1, GlobalConfig.Instance.endlessCloisterMaxHookTime):F0}/{unit}";
    }

    private void OnLast() => Turn(curSort - 1);

    private void OnNext() => Turn(curSort + 1);

    private void Turn(int page)
    {
        curSort = Math.Clamp(page, startSort, Cloister.Tiers.Count - 1);
        Stale();
    }
}
