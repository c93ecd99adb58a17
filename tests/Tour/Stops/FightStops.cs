/*
 * Runs one automatic battle up to chosen moments and pictures each without settling, so that the
 * battle stands where the run stopped.
 */
namespace Sixways.Tour;

internal static class FightStops
{
    private const float Stride = 0.1f;

    [Stop]
    private static void BossOnTheMeadow(TestGame game)
    {
        var battle = new TestBattle(game.App, 110303, level: 4, 70018, 70002, 70009, 70015, 70010);
        game.Picture("fight-set-up");
        battle.Begin(automatic: true).Run(12, Stride);
        game.Picture("fight-meadow", settle: false);
        battle.RunUntil(() => Scenes.Find<BossAttackTip>() is not null, step: Stride);
        battle.Run(0.5f, Stride);
        game.Picture("fight-boss-comes", settle: false);
        // The pattern fails on a missing bar too, so this waits first for the bar and then for its
        // fill to drop under 0.8.
        battle.RunUntil(() => Scenes.Find<BossHpBar>() is { hpBar1.Fill: < 0.8f }, step: Stride);
        game.Picture("fight-boss", settle: false);
    }
}
