/*
 * Plays battles between camps in a stepped game and compares what the screen shows with what the
 * battle's own frames say. Most tests have Show build a small fight with scaled health and start
 * its replay, then step the game until something appears or a frame limit is reached; others start
 * a battle by a console command or from a file. The scene must have been awaited before the view
 * and its players are read. Every test gets its own game, which Dispose ends.
 */
using Sixways.LocalServer;
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Battle.Camps;

/// <summary>A replay tells what happens to whom, between the blows as well.</summary>
public sealed class ReplayTests : IDisposable
{
    private const int OneRoad = 170110101, FrontPlace = 5, Hider = 70026, Thorns = 70016;
    private const float Stride = 0.1f;
    /// <summary>
    /// At a stride of 0.1 this is 600 seconds of play, so a loop whose awaited sight never comes
    /// ends in a failed assertion.
    /// </summary>
    private const int MostFrames = 6000;

    /// <summary>So many ticks a picture is seen at least, with the blow that brings it.</summary>
    private const int SlowToGo = 12;

    private readonly TestGame game = new TestGame().Enter(advanced: true);

    private static PvpViewBattleManager View => PvpScheduler.Instance!.View;

    public void Dispose() => game.Dispose();

    /// <summary>Buffs are renewed, several look alike, and the winners of a round begin the next one without any.</summary>
    [Theory]
    [InlineData("camp 10110101 300")]
    [InlineData("camp 190110101 300")]
    [InlineData("camp 90110102 300")]
    public void ABarIsMarkedAsLongAsABuffIsOnItsUnit(string command)
    {
        // Filled at the first tick, when the battle exists. It is a copy, so taking entries out
        // leaves the battle's own queue whole.
        Queue<PvpRoundFrame>? entries = null;
        Dictionary<PvpPlayerBase, HashSet<PvpBuffBase>> held = [];
        Dictionary<PvpPlayerBase, int> lastHeld = [];
        List<string> faults = [];
        var (tick, marked) = (0, 0);
        // Registered before the command runs, so that no tick is missed: each message takes
        // exactly one entry, and a lost one would shift every later comparison.
        WQMsgDispatcher.RegisterMsg(
            SceneEvent.UPDATE_LEFT_TIME, _ => Follow((entries ??= new(PvpScheduler.Instance!.Battle.RoundQueue)).Dequeue()));
        game.Console(command);
        game.AwaitScene();
        PlayToTheEnd();
        Assert.Empty(faults);
        // Without this the test would also pass if no bar were ever marked.
        Assert.True(marked > 0);

        void Follow(PvpRoundFrame entry)
        {
            tick++;
            // Resets come before the effects of the same tick, so a buff that begins the new round
            // is kept. Setting the last tick to 0 also takes away the grace: a bar still marked in
            // tick 40 is a fault at once, as 40 > 0 + 12.
            var returns = entry.ActionFrameList.Where(action => action.FrameActionState == PvpFrameActionState.ResetModelPosition);
            foreach (var unit in returns.SelectMany(action => action.PlayerList))
                (held[unit], lastHeld[unit]) = ([], 0);
            foreach (var effect in EffectsOf(entry.AttackFrameList).Concat(EffectsOf(entry.DefendFrameList)))
            {
                var own = held.TryGetValue(effect.Player, out var known) ? known : held[effect.Player] = [];
                if (effect.IsEnd)
                    own.Remove(effect.Buff);
                else
                    own.Add(effect.Buff);
                // Set for an end too, so the grace runs from there: a buff that ends in tick 40
                // may be seen up to 52, and 53 is a fault.
                lastHeld[effect.Player] = tick;
            }
            foreach (var player in View.Players.Where(player => !player.IsDead))
            {
                var (isHeld, bar) = (held.GetValueOrDefault(player.Player) is { Count: > 0 }, player.Ctrl!.HpBar);
                if (isHeld)
                    lastHeld[player.Player] = tick;
                var isMarked = bar.boon.Active || bar.bane.Active;
                marked += isMarked ? 1 : 0;
                if (isHeld && !isMarked)
                    faults.Add($"{player.Player.ID} holds something unseen in {tick}.");
                if (isMarked && tick > lastHeld.GetValueOrDefault(player.Player) + SlowToGo)
                    faults.Add($"{player.Player.ID} shows in {tick} what is over.");
            }
        }

        // Frames of a player are read from last to first. If one buff both begins and ends in a
        // tick, the frame that stands earlier in the list therefore decides whether it counts as
        // held. A camp without a frame yields nothing.
        static IEnumerable<PvpBuffFrameEffect> EffectsOf(PvpPlayerFrame? camp) =>
            (camp?.PlayerList.Values.ToList() ?? []).SelectMany(frames => frames.OfType<PvpBuffFrame>().Reverse())
                .Select(frame => frame.FrameEffect).Where(effect => effect.IsEffect && effect.Buff.IsKept);
    }

    [Fact]
    public void ABlowAtSomebodyHiddenMisses()
    {
        Show(health: 40, [Hider], [70001, 70018]);
        var miss = LanguageTool.GetText("battle_hurt_miss");
        for (var frame = 0; frame < MostFrames && !IsWritten(); frame++)
            game.App.Step(1, Stride);
        // No step lies between the loop and this check, so a label that shows only briefly is
        // still there.
        Assert.True(IsWritten());

        bool IsWritten() => BattleManager.Instance.HpParent.All<Label>().Any(label => label.Text == miss);
    }

    /// <summary>Also when its one blow lands with the release, or with a shot.</summary>
    [Theory]
    [InlineData(70015)]
    [InlineData(70006)]
    public void ARageSkillShakesTheCamera(int hero)
    {
        Show(health: 40, [hero], [hero]);
        var rest = Camera.Main!.Transform.LocalPosition;
        for (var frame = 0; frame < MostFrames && Camera.Main.Transform.LocalPosition == rest; frame++)
            game.App.Step(1, Stride);
        Assert.NotEqual(rest, Camera.Main.Transform.LocalPosition);
        // Rules out that somebody's death moved the camera.
        Assert.DoesNotContain(View.Players, player => player.IsDead);
    }

    /// <summary>Both camps may have the same heroes, who go back to the pool afterwards.</summary>
    [Fact]
    public void ALineTellsWhoseAHeroIs()
    {
        Show(health: 40, [Thorns, Hider], [Thorns, Hider]);
        // Two heroes on each side make four, and all need their model before the lines are
        // compared.
        game.App.Until(() => View.Players.Count(player => player.Ctrl is not null) == 4);
        var lines = View.Players.Select(player => (player.IsAttacker, Line: LineOf(player.Ctrl!.Object))).Distinct().ToList();
        // Four heroes shrink to two pairs of camp and colour only if each camp has a single
        // colour; the next check has the two colours differ.
        Assert.Equal(2, lines.Count);
        Assert.Equal(2, lines.Select(side => side.Line).Distinct().Count());
        Assert.DoesNotContain(lines, side => side.Line.A == 0);

        // The models are gathered first, so that their lines can be read after End without asking
        // the controllers.
        var models = View.Players.Select(player => player.Ctrl!.Object).ToList();
        View.Players.ToList().ForEach(player => player.Ctrl!.End());
        Assert.All(models, model => Assert.Equal(0, LineOf(model).A));

        static Colour LineOf(SceneObject model) => model.Below<Model>()!.Contour;
    }

    /// <summary>Whoever strikes the last enemy down may fall by his thorns.</summary>
    [Fact]
    public void NobodyWatchesAnEmptyField()
    {
        // Zero times the usual health is raised to 1 in Show, so nearly any blow fells a hero, and
        // thorns can fell the one who struck.
        Show(health: 0, [Thorns], [Thorns]);
        var empty = 0;
        while (UIManager.Find<PvpBattleResultController>() is null)
        {
            game.App.Step(1, Stride);
            // Any is needed because All is true of an empty list, which would count frames before
            // the heroes arrive.
            empty += View.Players.Any() && View.Players.All(player => player.IsDead) ? 1 : 0;
        }
        // At least one frame with everybody dead proves that the case occurred; 8 seconds are 80
        // frames.
        Assert.InRange(empty * Stride, Stride, 8);
    }

    [Fact]
    public void ADeveloperWatchesABattleThatHeHasAsAFile()
    {
        var document = game.Server.Running.Read(player =>
            CampBattles.Document(player.Turn, PvpPlayId.Arena, [Opponents.OnLadder(player.Turn, 5)], [Opponents.OnLadder(player.Turn, 9)]));
        var file = VeskDataManager.GetInstance().GetWritablePath("DataLog/found.json")!;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, document.ToJson());
        List<string> answers = [];

        // No file of this name is written here, so the first answer has to name the path that was
        // looked for.
        DeveloperConsole.RunLine("watch lost", answers.Add);
        DeveloperConsole.RunLine("watch found", answers.Add);
        game.AwaitScene();

        Assert.Contains("DataLog/lost.json", answers[0]);
        Assert.True(PvpScheduler.Instance!.Battle.Info.IsVideo);
    }

    /// <summary>A fight on one road, with so many times their usual health.</summary>
    private void Show(double health, int[] attackers, int[] defenders)
    {
        var document = game.Server.Running.Read(player =>
            CampBattles.Document(player.Turn, OneRoad, [Team(player.Turn, 1, attackers)], [Team(player.Turn, 2, defenders)]));
        PvpBattleLogManager.Instance.Replay(document);
        game.AwaitScene();

        JsonValue Team(Turn turn, int seed, int[] heroes)
        {
            var team = Opponents.Make(turn, seed, new(30, 1), heroes.Select((hero, place) => (FrontPlace + place, hero)));
            foreach (var entry in team["teamHeros"].SelectMany(hero => hero["battleProp"]))
            {
                // Only the maximum health is scaled, and never below 1: 500 becomes 20000 at 40
                // times, and 1 at 0 times.
                if (entry.GetInt("attr") == (int)AttributeType.MaxHp)
                    entry["value"] = Math.Max(1, entry.GetDouble("value") * health);
            }
            return team;
        }
    }

    private void PlayToTheEnd()
    {
        for (var frame = 0; frame < MostFrames && UIManager.Find<PvpBattleResultController>() is null; frame++)
            game.App.Step(1, Stride);
        Assert.NotNull(UIManager.Find<PvpBattleResultController>());
    }
}
