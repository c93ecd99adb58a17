/*
 * Turns the text lines below content/sounds into wav files. Build reads and checks the lines,
 * spreads each piece or sound into one take for each of its names, and plays the takes in
 * parallel. Play renders a take through Score or PlayRecipe, trims it unless it loops, and sets
 * its loudness. Each take throws its own dice, so chance does not depend on the order of threads,
 * but the Instruments are shared by them all.
 */
using System.Collections.Concurrent;

namespace Sixways.ContentBuilder.Sounds;

/// <summary>Plays every recipe and score of content/sounds into a file below "Sounds".</summary>
public sealed class SoundStep : ContentStep
{
    private const double UsualLength = .2, UsualForce = .7, UsualLoudness = -20, UsualEcho = .6;

    public override string Name => "sounds";

    public override string[] Inputs => ["content/sounds", "src/ContentBuilder/Sound"];

    public override void Build(string root, string output)
    {
        var files = Directory.GetFiles(Path.Combine(root, "content", "sounds"), "*.txt", SearchOption.AllDirectories);
        var all = files.Order(StringComparer.Ordinal).SelectMany(Line.Read).ToList();
        if (all.Find(line => line.Words is not ["instrument" or "piece" or "sound", _, ..]) is { } stray)
            throw stray.Wrong("expected 'instrument', 'piece' or 'sound' and a name");

        var lines = all.ToLookup(line => line.Words[0]);
        var instruments = new Instruments(lines["instrument"]);
        // Pieces first: they take longest.
        var takes = lines["piece"].Concat(lines["sound"])
            .SelectMany(line => Checked(line, () => Names(line).Select((name, turn) => new Take(line, name, turn)).ToList()))
            .ToList();
        // Two takes of one name would write the same file, perhaps at the same moment.
        if (takes.GroupBy(take => take.Name).FirstOrDefault(same => same.Count() > 1) is { } twice)
            throw twice.Last().Line.Wrong($"'{twice.Key}' is made twice");

        // Without buffering a thread fetches one take at a time in list order, so the long pieces
        // do start first.
        Parallel.ForEach(Partitioner.Create(takes, EnumerablePartitionerOptions.NoBuffering), take =>
            Checked(take.Line, () => Play(take, instruments)).Write(Path.Combine(output, "Sounds", take.Name + ".wav")));
    }

    private static Sound Play(Take take, Instruments instruments)
    {
        // The same name always gives the same sound.
        var dice = new Random(take.Name.Aggregate(17, (sum, letter) => unchecked(sum * 31 + letter)));
        var note = new Note(take.Line, Units.MiddleCHertz, UsualLength, UsualForce, dice, take.Turn);
        var isPiece = take.Line.Words[0] == "piece";
        var loops = isPiece && Score.Loops(take.Line);
        var sound = isPiece ? new Score(take.Line).Play(instruments, dice) : PlayRecipe(note, instruments);
        // Trim fades the end out, which would be heard at the seam of a loop.
        if (!loops)
            sound.Trim();
        Level.Set(sound, note["loud", UsualLoudness], loops);
        return sound;
    }

    private static Sound PlayRecipe(Note note, Instruments instruments)
    {
        var dry = new Sound();
        instruments.Play(note, dry);
        // A room of 0 decibels is full level, not silence, so the presence of the key decides.
        if (!note.Line.Has("room"))
            return dry;

        var far = new Sound();
        far.Add(dry, 0, note["room", 0]);
        // Fill adds the echo to dry itself and returns it, longer by the echo: .6 seconds are
        // 26460 samples.
        return Room.Fill(far, dry, note["echo", UsualEcho], loop: false);
    }

    /// <summary>A name, or several behind commas. The star in "arrow (*)" stands for every number of=1,4..6.</summary>
    private static IEnumerable<string> Names(Line line)
    {
        var names = string.Join(' ', line.Words[1..]).Split(", ");
        if (!line.Has("of"))
            return names;

        // "1,4..6" is read as 1..1 and 4..6, which gives 1, 4, 5 and 6. A name without a star
        // comes out the same for each number, and Build refuses it as made twice.
        return line.String("of").Split(',')
            .Select(range => range.Split("..").Select(int.Parse).ToArray())
            .SelectMany(ends => Enumerable.Range(ends[0], ends[^1] - ends[0] + 1))
            .SelectMany(number => names.Select(name => name.Replace("*", $"{number}")));
    }

    /// <summary>What the players stumble over without naming a line of their own is laid at the recipe's first line.</summary>
    private static T Checked<T>(Line line, Func<T> work)
    {
        // The work must be finished in here: a lazy sequence would fail only after the try is
        // left, hence the ToList in Build.
        try
        {
            return work();
        }
        catch (SystemException error) when (error is FormatException or ArgumentException or InvalidOperationException
            or IndexOutOfRangeException)
        {
            throw line.Wrong($"this cannot be played: {error.Message}");
        }
    }

    /// <summary>
    /// Turn is the name's place within its line, from 0.
    /// </summary>
    private sealed record Take(Line Line, string Name, int Turn);
}
