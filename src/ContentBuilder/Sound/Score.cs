namespace Sixways.ContentBuilder.Sounds;

/// <summary>A piece of music: parts, sections of bars, and the order in which the sections are played.</summary>
public sealed class Score
{
    /// <summary>Notes are late by up to twice so many seconds, as when people play.</summary>
    private const double Lateness = .005;

    /// <summary>Players lean into what lies high: the force that each halftone above the part's middle adds.</summary>
    private const double Leaning = .006;

    private const double LeastForce = .05, DecibelsInTenfoldForce = 28;

    /// <summary>A note is shortened to this share if the same one follows, so that both are heard.</summary>
    private const double ShareBeforeRepeat = .8;

    /// <summary>How many notes before and after one are searched for those that overlap it.</summary>
    private const int Neighbours = 8;

    private readonly Line piece;
    private readonly double beats, barSeconds;
    private readonly List<WrittenNote> notes = [];
    private int bars;

    public Score(Line piece)
    {
        this.piece = piece;
        beats = piece.Number("beats", 4);
        barSeconds = 60 * beats / piece.Number("tempo", 100);
        var form = piece.Lines[^1];
        foreach (var name in form.Words.Skip(1))
            ReadSection(Find("section", name));
    }

    /// <summary>Whether a piece goes round without a seam, or ends.</summary>
    public static bool Loops(Line piece) => piece.Number("loop", 1) > 0;

    public Sound Play(Instruments instruments, Random dice)
    {
        Sound dry = new(), far = new();
        foreach (var ofPart in notes.GroupBy(note => note.Part))
        {
            var part = ofPart.Key;
            var sound = PlayPart(part, [.. ofPart.OrderBy(note => note.Start).ThenBy(note => note.Key)], instruments, dice);
            if (Loops(piece))
                sound.Fold((int)(bars * barSeconds * Sound.Rate));
            // Parts are as loud as the score says on any instrument.
            var gain = part.Number("loud", -8) - Level.Of(sound, mean: true);
            var pan = part.Number("pan", 0);
            dry.Add(sound, 0, gain, pan);
            far.Add(sound, 0, gain + part.Number("room", -9), pan / 2);
        }
        return Room.Fill(far, dry, piece.Number("echo", 1.9), Loops(piece));
    }

    private static bool IsRepeated(WrittenNote[] all, int index) =>
        all.Skip(index).Take(Neighbours + 1).Any(next => next.Key == all[index].Key && all[index].EndsAt(next.Start));

    /// <summary>A note is bound to others that end where it begins, unless it repeats one of them.</summary>
    private static bool IsBound(WrittenNote[] all, int index)
    {
        var ending = Array.FindAll(all[Math.Max(0, index - Neighbours)..index], before => before.EndsAt(all[index].Start));
        return ending.Length > 0 && ending.All(before => before.Key != all[index].Key);
    }

    private Line Find(string kind, string name) =>
        piece.Lines.Find(line => line.Words[0] == kind && line.Words[1] == name) ?? throw piece.Wrong($"no {kind} '{name}'");

    private void ReadSection(Line section)
    {
        var lines = LinesOf(section).ToLookup(line => line.Words[0] == "chords");
        var harmony = lines[true].Single();
        var chords = Array.ConvertAll(Staff.BarsOf(harmony), bar => Array.ConvertAll(bar, name => new Chord(name, harmony)));
        foreach (var line in lines[false])
            notes.AddRange(new Staff(line, Find("part", line.Words[0]), chords, bars, beats).Read());
        bars += chords.Length;
    }

    /// <summary>The lines of a section, and those that it takes over from another section.</summary>
    private IEnumerable<Line> LinesOf(Line section)
    {
        var inherited = section.Words.Length > 2 ? LinesOf(Find("section", section.Words[2])) : [];
        return inherited.Where(line => section.Lines.All(own => own.Words[0] != line.Words[0])).Concat(section.Lines);
    }

    private Sound PlayPart(Line part, WrittenNote[] all, Instruments instruments, Random dice)
    {
        var sound = new Sound();
        var strum = part.Number("strum", 0);
        var middle = all.Average(note => note.Key);
        var late = 0.0;
        foreach (var (index, note) in all.Index())
        {
            // The tones of a chord follow each other from below.
            var inChord = index > 0 && all[index - 1].Start == note.Start;
            late = inChord ? late + strum : Lateness * (dice.NextDouble() + dice.NextDouble());
            var unevenness = .95 + .1 * dice.NextDouble();
            var force = Math.Clamp((note.Force + (note.Key - middle) * Leaning) * unevenness, LeastForce, 1);
            var length = note.Length * barSeconds * (IsRepeated(all, index) ? ShareBeforeRepeat : 1);
            var played = new Note(part, Line.Hertz(note.Key), length, force, dice, Bound: IsBound(all, index));
            instruments.Play(note.Instrument, played, sound, note.Start * barSeconds + late, DecibelsInTenfoldForce * Math.Log10(force));
        }
        return sound;
    }
}
