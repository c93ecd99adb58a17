/*
 * Sets up crowded scenes in which strays, bosses and heroes cover one another, and pictures each
 * once. The stops use TestBattle directly, without the screens around a battle. Strays either walk
 * up by themselves for a set time or are put at reckoned distances from the heroes. Along Z, lower
 * values lie before a hero and higher ones behind.
 */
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
            // Heroes who never get to strike, and an injuryRatio of 0, let the crowd gather whole
            // for about half a minute.
            battle.Heroes.ForEach(static hero => hero.Controller.SetCurAttackTime(float.MaxValue));
            battle.State.injuryRatio = 0;
            battle.Run(seconds);
            // Every third stray, at indexes 0, 3, 6 and so on, is hit for half of its health, so
            // hurt and unhurt ones stand side by side in the picture.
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

    /// <summary>Bosses who are hardly higher than heroes walk right before them.</summary>
    [Stop]
    private static void HeroesBehindBosses(TestGame game)
    {
        const float Before = -1.2f;
        TestBattle.LoadTables();
        var battle = new TestBattle(game.App, 610302, level: 1, 70020, 70005, 70025, 70018).Begin();
        // Zip pairs the four heroes with the four bosses in order, and would leave out whoever has
        // no partner.
        foreach (var (hero, boss) in battle.Heroes.Zip([100112, 100007, 100111, 100113]))
            battle.Put(boss, hero.Position.OnGround() + Before * Vector3.UnitZ);
        // Lets the frames of this run be drawn as well, not just the captured one. The switch
        // belongs to the app, so it has to be turned back before the stop ends.
        game.App.DrawsOnlyCaptures = false;
        battle.Run(.6f);
        game.App.DrawsOnlyCaptures = true;
        game.Picture("heroes-behind-bosses", settle: false);
    }

    /// <summary>A boss, a Dinner Bell and a crowd at the door, each behind a hero.</summary>
    [Stop]
    private static void WhoMattersBehindHeroes(TestGame game)
    {
        const int Boss = 100101, Bell = 100042, Pot = 100002;
        const float Behind = 1.2f;
        TestBattle.LoadTables();
        var battle = new TestBattle(game.App, 610302, level: 1, 70020, 70005, 70025, 70018, 70028, 70015, 70023, 70032).Begin();
        battle.Heroes.ForEach(static hero => hero.Controller.SetCurAttackTime(float.MaxValue));
        foreach (var (hero, index) in battle.Heroes.Select(static (hero, index) => (hero, index)))
        {
            // The eight heroes go through the four cases twice: a boss, a bell, a bell amid six
            // pots, and a single pot for comparison.
            int[] strays = (index % 4) switch { 0 => [Boss], 1 => [Bell], 2 => [Bell, Pot, Pot, Pot, Pot, Pot, Pot], _ => [Pot] };
            foreach (var (kind, place) in strays.Select(static (kind, place) => (kind, place)))
            {
                // Places fan out to both sides by whole-number halves: 0 stands in the middle, 1
                // at -0.5, 2 at 0.5, 3 at -1 and 6 at 1.5. Their depth goes through 1.2, 0.9 and
                // 0.6, so that they do not stand in one line.
                battle.Put(kind, hero.Position.OnGround()
                    + new Vector3((place + 1) / 2 * (place % 2 == 0 ? .5f : -.5f), 0, Behind - place % 3 * .3f));
            }
        }
        game.App.DrawsOnlyCaptures = false;
        battle.Run(.6f);
        game.App.DrawsOnlyCaptures = true;
        game.Picture("matters", settle: false);
    }
}
