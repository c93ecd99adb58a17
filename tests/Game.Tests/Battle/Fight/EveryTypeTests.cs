/*
 * Plays battles opened by console command one after another in a single game, once with a full
 * team and once with none. PlayOut steps the app until a battle is over and reports the damage
 * dealt; the test then checks that the clock, the battle type and the builder are idle again. The
 * scene objects found after the first battle are the measure for the later ones, so what a battle
 * leaves standing shows up as a difference.
 */
namespace Sixways.Game.Tests.Battle.Fight;

/// <summary>Every type of tower battle opens from the console, comes to its end, and leaves nothing behind.</summary>
public sealed class EveryTypeTests : HeadlessTest
{
    private const string Team = "70018 70002 70009 70015 70010";
    private const float Stride = 0.1f, LongestSeconds = 400;

    private static readonly (string Row, BattleType Type)[] Rows =
    [
        ("story 110303", BattleType.PveInstance), ("purgatory 110303", BattleType.Purgatory), ("cloister 1", BattleType.PveEndless),
        ("trial 1", BattleType.TrialStory), ("chaos 100101", BattleType.PveChaosInstance), ("herotrial 1", BattleType.PveHeroTrail),
        ("star 101", BattleType.PveStarBattlefieldInstance), ("checkpoint 1", BattleType.PveRandomCheckpoint),
        ("guildboss 1", BattleType.PveGuildInstance), ("wildboss 1", BattleType.PveWildBoss), ("worldboss 1", BattleType.PveWorldBoss),
    ];

    private static BattleManager Battle => BattleManager.Instance;

    [Theory]
    [InlineData(Team)]
    [InlineData("")]
    public void OneAfterAnotherTheyEndAndLeaveNothing(string team)
    {
        // The rows may be listed in any order because they are sorted here; a PvE type with no
        // row, or with two, fails.
        Assert.Equal(Enum.GetValues<BattleType>().Where(BattleRules.IsPve), Rows.Select(row => row.Type).Order());
        TestBattle.LoadTables();
        Chance.Seed = 1;
        List<string>? afterTheFirst = null;
        foreach (var (row, type) in Rows)
        {
            DeveloperConsole.RunLine($"battle {row} 10 {team}", answer => Assert.Equal("Opened.", answer));
            Assert.Equal(type, Battle.battleType);
            var dealt = PlayOut(row);

            Assert.True(dealt > 0 == (team != ""), $"{row}: the heroes dealt {dealt}.");
            Assert.Equal((1f, BattleType.Main, null), (Clock.Scale, Battle.battleType, GameMgr.Instance));
            Assert.Empty(App.Errors);
            // The lasting services are there from the first battle on.
            Assert.Equal(afterTheFirst ??= AllObjects(), AllObjects());
        }
        Assert.DoesNotContain(afterTheFirst!, name => name.Contains('/') || name == nameof(BattleManager.HpParent));
    }

    private static List<string> AllObjects() =>
        [.. SceneObject.Tops.SelectMany(top => top.All<Component>(hidden: true)).Select(part => part.Object.Name).Order()];

    /// <returns>The most damage that a hero was seen to have dealt.</returns>
    private long PlayOut(string row)
    {
        App.Until(() => !SVSceneManager.GetInstance().IsLoadingScene(), 60);
        long dealt = 0;
        for (var seconds = 0f; Battle.IsOnBattle; seconds += Stride)
        {
            Assert.True(seconds < LongestSeconds, $"{row} does not end.");
            // Sampled before each step and kept as a maximum, since the heroes may have fallen by
            // the end.
            dealt = Math.Max(dealt, Battle.agentManager.GetTopKingAgent()?.heroHurtVaule ?? 0);
            App.Step(1, Stride);
        }
        App.Step(2);
        return dealt;
    }
}
