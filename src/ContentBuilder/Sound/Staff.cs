/*
 * Turns the written bars of one line into notes with a start, a length and a force. Read walks the
 * bars in order, ReadBar gives each sign its share of the bar, and ReadSign lets it strike notes
 * or lengthen earlier ones. Holding looks for notes in the shared list that end where the sign
 * begins, so signs must be read in order of time. Read fills that list and is meant to be called
 * once for each Staff.
 */
namespace Sixways.ContentBuilder.Sounds;

/// <summary>Reads the notes of one part in one section. Moments count in bars from the section's beginning.</summary>
internal sealed class Staff(Line line, Line part, Chord[][] chords, int barsBefore, double beats)
{
    private const double Louder = .16, Softer = -.2, ShortShare = .45;
    /// <summary>
    /// Written dynamics run from .24 for pp to .94 for ff.
    /// </summary>
    private const double SoftestForce = .24, ForceStep = .14;

    /// <summary>What a note's place in its bar adds to its force.</summary>
    private const double OnTheBar = .05, OnABeat = .015, OffTheBeat = -.03;

    /// <summary>
    /// The order counts: the index of a name is its number of force steps.
    /// </summary>
    private static readonly string[] Dynamics = ["pp", "p", "mp", "mf", "f", "ff"];

    private readonly int low = Line.Key(part.String("low", "C4"));
    private readonly int chordTones = (int)part.Number("tones", 3);
    /// <summary>
    /// Stays empty for a part with a single instrument, so that Strike reads its tones as notes.
    /// </summary>
    private readonly Dictionary<string, string> drums = DrumsOf(part);
    private readonly int[] dynamics = DynamicsOf(line);
    private readonly List<WrittenNote> notes = [];

    private string Instrument => part.String("plays");

    /// <summary>The signs between the bar lines.</summary>
    public static string[][] BarsOf(Line line) =>
        [.. line.Text.Split('|')[1..^1].Select(bar => bar.Split(' ', StringSplitOptions.RemoveEmptyEntries))];

    /// <summary>A line shorter than its section begins again.</summary>
    public List<WrittenNote> Read()
    {
        // What stands before the first bar line and after the last one is dropped.
        var bars = BarsOf(line);
        if (chords.Length % bars.Length != 0)
            throw line.Wrong($"{bars.Length} bars do not fit into {chords.Length}");
        for (var bar = 0; bar < chords.Length; bar++)
            ReadBar(bar, bars[bar % bars.Length]);
        return notes;
    }

    /// <summary>A part that plays "k:kick,s:snare" has a letter for each drum.</summary>
    private static Dictionary<string, string> DrumsOf(Line part) =>
        part.String("plays").Split(',').Where(name => name.Contains(':')).ToDictionary(name => name[..1], name => name[2..]);

    /// <summary>One step of loudness, or two as in "p>f".</summary>
    private static int[] DynamicsOf(Line line)
    {
        // "p>f" becomes 1 and 4. Without a dynamic as its second word the line is mf throughout.
        var written = line.Words[1][0] is 'p' or 'm' or 'f' ? line.Words[1] : "mf";
        return [.. written.Split('>').Select(name => Array.IndexOf(Dynamics, name))];
    }

    /// <summary>A bar is shared evenly by its steps, and a step by the signs that underscores join.</summary>
    private void ReadBar(int bar, string[] steps)
    {
        foreach (var (step, joined) in steps.Index())
        {
            var signs = joined.Split('_');
            // In bar 2, "1 2_3" puts 1 at 2.0 for .5 of a bar, 2 at 2.5 and 3 at 2.75 for .25
            // each.
            foreach (var (place, sign) in signs.Index())
                ReadSign(sign, bar + (step + (double)place / signs.Length) / steps.Length, 1.0 / steps.Length / signs.Length);
        }
    }

    private void ReadSign(string sign, double start, double length)
    {
        switch (sign)
        {
            case ".":
                break;
            case "-":
                Hold(start, length);
                break;
            case "*":
                HoldChords(start, length);
                break;
            default:
                Strike(sign, start, length);
                break;
        }
    }

    private void Hold(double start, double length)
    {
        // The notes in the list already count from the beginning of the piece, so the start is
        // shifted before comparing. Only this section's notes are in it: a hold can't reach back
        // into the section before.
        var held = notes.FindAll(note => note.EndsAt(start + barsBefore));
        if (held.Count == 0)
            throw line.Wrong($"nothing to hold in bar {(int)start + 1}");
        foreach (var note in held)
            note.Length += length;
    }

    /// <summary>Chords without end: what the next chord shares with this one sounds on.</summary>
    private void HoldChords(double start, double length)
    {
        // The sign's length is split evenly among the chords of its bar: over a whole bar with two
        // chords, each gets half.
        var count = chords[(int)start].Length;
        for (var chord = 0; chord < count; chord++, start += length / count)
        {
            for (var tone = 1; tone <= chordTones; tone++)
            {
                var key = ChordAt(start).Tone((char)('0' + tone), low);
                // Only a note on the very same key that ends here is prolonged; the other tones
                // are struck anew.
                if (notes.FindLast(note => note.Key == key && note.EndsAt(start + barsBefore)) is { } held)
                    held.Length += length / count;
                else
                    Add(Instrument, key, start, length / count, accent: 0);
            }
        }
    }

    /// <summary>Tones with a plus between them sound together. Behind them: ! louder, ? softer, ' short.</summary>
    private void Strike(string sign, double start, double length)
    {
        var accent = sign.Contains('!') ? Louder : sign.Contains('?') ? Softer : 0;
        // A shortened note ends before the next sign begins, so a "-" after it finds nothing to
        // hold.
        if (sign.Contains('\''))
            length *= ShortShare;
        // The marks count for all tones of the sign and must stand at its end: "1!+3" leaves the
        // tone "1!", which KeyOf refuses.
        foreach (var tone in sign.TrimEnd('!', '?', '\'').Split('+'))
        {
            // Drums are looked up first, so a drum's letter hides a note of the same name.
            if (drums.TryGetValue(tone, out var drum))
                Add(drum, Units.MiddleCKey, start, length, accent);
            else
                Add(Instrument, KeyOf(tone, start), start, length, accent);
        }
    }

    /// <summary>
    /// Letters give a fixed key whatever the chord, while the single signs depend on the chord
    /// sounding at that moment.
    /// </summary>
    private int KeyOf(string tone, double start) => tone switch
    {
        [>= 'A' and <= 'G', ..] => Line.Key(tone),
        [>= '1' and <= '9' or 'R' or 'V'] => ChordAt(start).Tone(tone[0], low),
        _ => throw line.Wrong($"no note '{tone}'"),
    };

    private void Add(string instrument, int key, double start, double length, double accent)
    {
        // The change of loudness spans the whole section, even if the line repeats. With "p>f"
        // over 4 bars, a note at bar 2 has 1 + 3 * 2 / 4 = 2.5 steps, a force of .59 before weight
        // and accent.
        var force = SoftestForce + ForceStep * (dynamics[0] + (dynamics[^1] - dynamics[0]) * start / chords.Length);
        notes.Add(new(part, instrument, key, start + barsBefore, force + WeightAt(start) + accent) { Length = length });
    }

    private double WeightAt(double start)
    {
        const double NearABeat = .01;
        if (start % 1 < WrittenNote.Tolerance)
            return OnTheBar;
        // With 4 beats, a start at 2.25 falls on beat 1.0 and counts as on a beat; 2.375 falls on
        // 1.5 and does not.
        return (start + WrittenNote.Tolerance) % 1 * beats % 1 < NearABeat ? OnABeat : OffTheBeat;
    }

    private Chord ChordAt(double start)
    {
        // A start summed from fractions may lie a hair before its chord; the nudge keeps it from
        // getting the chord before. In a bar of two chords, 3.25 takes the first and 3.5 the
        // second.
        var moment = start + WrittenNote.Tolerance;
        var ofBar = chords[(int)moment];
        return ofBar[(int)(moment % 1 * ofBar.Length)];
    }
}
