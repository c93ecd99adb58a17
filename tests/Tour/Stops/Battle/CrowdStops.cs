namespace Sixways.Tour;

/// <summary>Where many stand close to each other.</summary>
internal static class CrowdStops
{
    [Stop]
    private static void DenseCrowds(TestGame game)
    {
        TestBattle.LoadTables();
        foreach (var (key, seconds) in new[] { (110201, 29f), (110203, 30f) })
        {
            var battle = new TestBattle(game.App, key, level: 1, 70018, 70002, 70009, 70015).Begin();
            battle.Heroes.ForEach(static hero => hero.Controller.SetCurAttackTime(float.MaxValue));
            battle.State.injuryRatio = 0;
            battle.Run(seconds);
            foreach (var stray in battle.Monsters.Where(static (_, index) => index % 3 == 0))
                new AttackHit([stray.gpid], stray.curHp / 2, null, battle.Heroes[0].gpid).Fire();
            battle.Run(0.6f);
            game.Picture($"crowd-{key}", settle: false);
        }
    }

    /// <summary>The highest hats where milestones are closest behind each other.</summary>
    [Stop]
    private static void HeroesBehindHeroes(TestGame game)
    {
        TestBattle.LoadTables();
        foreach (var key in new[] { 610302, 110204 })
        {
            new TestBattle(game.App, key, level: 1, 70020, 70005, 70025, 70018, 70028, 70015, 70023, 70032).Begin().Run(0.5f);
            game.Picture($"behind-{key}", settle: false);
        }
    }
}
