/*
 * Checks that leaving a session puts the managers back to what they held before anybody played.
 * BeforeAnybody brings a game to the point where the configs are loaded but nobody has logged in,
 * and takes a snapshot with Holdings; a test then plays or fills fields, leaves, and compares a
 * second snapshot with the first. Snapshots are lines of text gathered by reflection, so a field
 * added to a manager's class is looked at without a change here. The remaining tests end the
 * session during a battle or from another device and then walk back into town.
 */
using System.Collections;
using System.Reflection;

namespace Sixways.Game.Tests.App;

public class LogoutTests
{
    /// <summary>
    /// Falls by one with each step into an object of the game's own assembly. At 0 such objects
    /// give no line, which also ends the walk where objects refer to each other in a circle.
    /// </summary>
    private const int Depth = 4;

    [Fact]
    public void EveryManagerIsAfterALogoutAsIfNobodyHadPlayed()
    {
        using var game = BeforeAnybody(out var untouched);

        game.Reopen().Enter(advanced: true);
        // Without this the test would pass even if playing had left nothing to clear.
        Assert.NotEqual(untouched, Holdings());
        SVSceneManager.GetInstance().Logout();

        Assert.Equal(GameModuleManager.Managers.Count, GameModuleManager.Managers.Distinct().Count());
        // Except leaves the lines that are new or carry another value: if "X.count = 0" has become
        // "X.count = 3", the latter is listed.
        var left = string.Join('\n', Holdings().Except(untouched));
        Assert.True(left == "", $"Clear has left:\n{left}");
    }

    /// <summary>Also what the player above never had.</summary>
    [Fact]
    public void ALogoutForgetsWhateverAManagerHasCounted()
    {
        using var game = BeforeAnybody(out var untouched);
        foreach (var manager in GameModuleManager.Managers)
        {
            foreach (var field in FieldsOf(manager.GetType()).Where(field => !field.IsInitOnly && !field.IsLiteral))
            {
                // GetValue boxes the field, so the pattern sees its runtime type, and ChangeType
                // makes 1 into 1, 1L or true to fit it.
                if (field.GetValue(manager) is int or long or bool)
                    field.SetValue(manager, Convert.ChangeType(1, field.FieldType));
            }
        }
        GameServerLogin.Leave();
        // Unlike Except above, this compares whole lists in order, so a line that has vanished
        // fails too.
        Assert.Equal(untouched, Holdings());
    }

    [Fact]
    public void AnAnswerThatComesAsThePlayerLeavesFindsNobody()
    {
        using var game = new TestGame().Enter(advanced: true);
        StoryManager.Instance.EnterBattle(StoryManager.Instance.GetWaveById(110101)!);
        // It is there, and would be handled in the next frame.
        Thread.Sleep(TimeSpan.FromSeconds(0.5));
        SVSceneManager.GetInstance().Logout();
        // The walk steps the frames in which a late answer could still be handled.
        game.WalkIntoTown();
        Assert.Empty(game.App.Errors);
        Assert.False(BattleManager.Instance.IsOnBattle);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALoginElsewhereLeadsToTheGateFromTownAndFromABattle(bool inBattle)
    {
        using var game = new TestGame().Enter();
        if (inBattle)
        {
            StoryManager.Instance.EnterBattle(StoryManager.Instance.GetWaveById(110101)!);
            game.AwaitReplies();
            game.AwaitScene();
            Assert.True(SVSceneManager.GetInstance().IsBattleScene());
        }
        using var otherDevice = game.Server.Connect("other");
        // The same login id from a second connection is what makes this a login elsewhere.
        otherDevice.LoginId = SessionManager.GetInstance().GetLoginId();
        otherDevice.Enter();

        NetHeartBeatManager.Instance.SendHeartBeat();
        game.App.Until(() => game.Player.Sees(LanguageTool.GetText("login_in_other_place")), within: 30);
        game.WalkUntil(() => Visitor.State == LoginState.Idle);
        Assert.False(BattleManager.Instance.IsOnBattle);
        game.WalkIntoTown();
        Assert.Equal(TestGame.PlayerName, PlayerInfo.Instance.Name);
    }

    /// <summary>
    /// Leave runs once before the snapshot, so whatever clearing itself sets belongs to the
    /// baseline. The caller owns the returned game and has to dispose of it.
    /// </summary>
    private static TestGame BeforeAnybody(out List<string> untouched)
    {
        var game = new TestGame().WithoutLogin();
        game.App.Step();
        RoutineHost.DispatchService(GameModuleManager.Instance.LoadConfigs());
        // The number of frames grows with the number of managers, so that LoadConfigs, which runs
        // as a routine, has time for them.
        game.App.Step(GameModuleManager.Managers.Count + 2);
        GameServerLogin.Leave();
        untouched = Holdings();
        return game;
    }

    /// <summary>A line for every value and every size of a collection that the managers hold.</summary>
    private static List<string> Holdings() =>
    [
        .. GameModuleManager.Managers.Where(manager => manager is not LanguageManager)
            .SelectMany(manager => Describe(manager.GetType().Name, manager, Depth)),
    ];

    /// <summary>
    /// The order of the arms matters: a string is enumerable as well, and has to be caught as a
    /// value before the arm for collections. A list of three gives "path has 3" and its elements
    /// are not entered.
    /// </summary>
    private static IEnumerable<string> Describe(string path, object? value, int depth) => value switch
    {
        null or string or ValueType or JsonValue => [$"{path} = {value}"],
        Delegate or Component or SceneObject => [],
        IEnumerable items => [$"{path} has {items.Cast<object>().Count()}"],
        _ when depth == 0 || value.GetType().Assembly != typeof(PlayerInfo).Assembly => [],
        _ => FieldsOf(value.GetType()).SelectMany(field => Describe($"{path}.{field.Name}", field.GetValue(value), depth - 1)),
    };

    /// <summary>
    /// GetFields leaves out the private fields of base types, so each type is asked for its own and
    /// the recursion climbs until BaseType is null. Without DeclaredOnly, inherited public fields
    /// would come twice.
    /// </summary>
    private static IEnumerable<FieldInfo> FieldsOf(Type? type) => type == null ? [] :
    [
        .. type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly),
        .. FieldsOf(type.BaseType),
    ];
}
