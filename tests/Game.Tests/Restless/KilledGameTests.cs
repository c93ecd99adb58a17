/*
 * Tests that a game process killed at a random moment loses and invents nothing in the bag. The
 * parent test starts its own executable again and again with only OneLife chosen, and kills it
 * after a random wait. Both sides talk through files in one shared folder: one says that the
 * player has arrived, another holds the bag as last noted. Each new life compares that note with
 * what it holds before it plays on.
 */
using System.Diagnostics;

namespace Sixways.Game.Tests.Restless;

/// <summary>
/// A wanderer whose game is killed at some moment, with the server in it, and who comes back each time. KILLS=1000 kills it that often.
/// </summary>
public sealed class KilledGameTests
{
    private const string FolderVariable = "KILLED_GAME", LuckVariable = "KILLED_LUCK", Told = "told.json",
        Begun = "begun", Arrived = "arrived";
    private const int UsualKills = 2, LongestLife = 9000, PatienceMilliseconds = 180_000;

    /// <summary>What comes back with time.</summary>
    private static readonly int[] Regrowing = [KnapsackType.Power, KnapsackType.Vitality, KnapsackType.ArtifactStrengthPoint];

    [Fact]
    public void EveryStartFindsThePlayerAsTheLastGameKnewHim()
    {
        var kills = int.TryParse(Environment.GetEnvironmentVariable("KILLS"), out var asked) ? asked : UsualKills;
        // The count of kills is also the seed, so the same KILLS gives each life the same luck and
        // the same waits.
        var (dice, folder, inQuiet) = (new Random(kills), Directory.CreateTempSubdirectory("sixways-lives-").FullName, 0);
        // One life more than there are kills to test, since only a later life can check what a
        // kill has left: with 2 kills, lives 0, 1 and 2.
        for (var life = 0; life <= kills; life++)
        {
            var isLast = life == kills;
            File.Delete(Path.Combine(folder, Arrived));
            using var game = Process.Start(new ProcessStartInfo(
                Environment.ProcessPath!, ["-method", $"*{nameof(OneLife)}", "-explicit", "only", "-noLogo", "-noColor"])
            {
                RedirectStandardOutput = true,
                Environment = { [FolderVariable] = folder, [LuckVariable] = $"{dice.Next(1_000_000)}", ["TMPDIR"] = folder },
            })!;
            // One life in five is killed without waiting for its arrival, but not the last, which
            // must arrive to make its comparison.
            var diesOnTheWay = !isLast && dice.Next(5) == 0;
            Assert.True(diesOnTheWay
                || SpinWait.SpinUntil(() => game.HasExited || File.Exists(Path.Combine(folder, Arrived)), PatienceMilliseconds),
                $"After {life} kills he does not come into town.");
            Thread.Sleep(dice.Next(LongestLife));
            // A life ends by the kill alone, so one that has exited has failed, and its output
            // says why.
            Assert.False(game.HasExited, $"After {life} kills:\n{(game.HasExited ? game.StandardOutput.ReadToEnd() : "")}");
            game.Kill();
            game.WaitForExit();
            inQuiet += File.Exists(Path.Combine(folder, Told)) ? 1 : 0;
        }
        Directory.Delete(folder, recursive: true);
        TestContext.Current.TestOutputHelper?.WriteLine($"{kills} kills, {inQuiet} of them while no command was under way.");
    }

    /// <summary>
    /// Runs in a process of its own, until it is killed. What he has is written down while no command is under way, and the note goes
    /// before the next step.
    /// </summary>
    [Fact(Explicit = true)]
    public void OneLife()
    {
        var folder = Environment.GetEnvironmentVariable(FolderVariable)!;
        var (told, begun, arrived) = (Path.Combine(folder, Told), Path.Combine(folder, Begun), Path.Combine(folder, Arrived));
        // A life killed before its first arrival has left no begun file, so the next starts
        // "grown" again.
        var (luck, start) = (int.Parse(Environment.GetEnvironmentVariable(LuckVariable)!), File.Exists(begun) ? "known" : "grown");
        var (wanderer, dice) = (new Wanderer(luck), new Random(luck));
        Assert.Fail($"{Find.Play($"{start} {luck}", Next, folder: folder)}");

        string Next()
        {
            if (!File.Exists(arrived))
                Arrive();
            else if (!Outside.Busy)
                Tell();
            // For up to 39 milliseconds the note stands, and a kill in that time leaves it to the
            // next life.
            Thread.Sleep(dice.Next(40));
            File.Delete(told);
            return wanderer.Next();
        }

        void Arrive()
        {
            // Compared before the arrival is noted, so a difference ends the process while the
            // parent still waits.
            if (File.Exists(told))
                Compare(JsonValue.Parse(File.ReadAllText(told)), Bag());
            File.WriteAllText(begun, "");
            File.WriteAllText(arrived, "");
        }

        void Tell()
        {
            // Written beside and then moved, so that a kill halfway leaves no torn note under the
            // name that is read.
            File.WriteAllText(told + ".new", Bag().ToJson());
            File.Move(told + ".new", told, overwrite: true);
        }
    }

    private static JsonValue Bag() => JsonValue.GetJsonByDictionary(KnapsackManager.Instance.Rows.Items.Keys.Except(Regrowing)
        .Select(item => KeyValuePair.Create($"{item}", (JsonValue)KnapsackManager.Instance.GetItemNum(item)))
        .Where(item => item.Value.GetInt() != 0));

    private static void Compare(JsonValue told, JsonValue held)
    {
        // Keys of both sides, so that an item which only one of them has is found, too.
        foreach (var item in told.GetKeys().Union(held.GetKeys()))
            Assert.True(told.GetInt(item) == held.GetInt(item),
                $"Item {item}: {told.GetInt(item)} were told, {held.GetInt(item)} are held.");
    }
}
