/*
 * Leads one seeded wanderer from stall to stall, setting the day, opening the panel and letting it
 * wander there before the next. It is the same player throughout, so what he did at one stall goes
 * with him to the later ones, and the table has to stay in order of days.
 */
using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Events;

public sealed class RestlessFairgoerTests
{
    private const int StepsAtEach = 45, LongStepsAtEach = 400;

    /// <summary>He lets hours pass, so the next stall is always some days ahead.</summary>
    private static readonly (int Day, Action Open)[] Stalls =
    [
        (8, () => ActivityBasePanelCtrl.Create(0)),
        (11, () => ActivityBasePanelCtrl.Create(OperateEvenType.PromotionGift)),
        (20, () => LuckeyTurntablePanel.Create()),
        (48, () => DiamondTurntablePanel.Create()),
        (76, () => HappyLotteryPanel.Create()),
        (83, () => LuckyRollPanel.Create()),
        (92, () => ActivityPrayPanel.Create(OperateEvenType.PrayActivity)),
        (120, () => ElevenMallPanelCtrl.Create()),
        (125, () => PandoraBoxPanel.OnCreate()),
    ];

    /// <summary>
    /// At least seed 301 runs, even when no players are asked for.
    /// </summary>
    public static TheoryData<int> Players => [.. Enumerable.Range(301, Math.Max(WandererTests.Asked, 1))];

    [Theory]
    [MemberData(nameof(Players))]
    public void NothingAtTheFairIsBroken(int seed)
    {
        using var wanderer = new Wanderer(seed, advanced: true, (int)WndType.ActivityCenter, (int)WndType.Pandora);
        foreach (var (day, open) in Stalls)
        {
            wanderer.Console($"day {day}");
            open();
            wanderer.Wander(WandererTests.Asked > 0 ? LongStepsAtEach : StepsAtEach);
        }
    }
}
