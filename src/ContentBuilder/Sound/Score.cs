namespace Sixways.ContentBuilder.Sounds;

/// <summary>A piece of music: parts, sections of bars, and the order in which the sections are played.</summary>
public sealed class Score
{
    private static readonly string[] Loudness = ["pp", "p", "mp", "mf", "f", "ff"];

    /// <summary>A note as it stands in the score; start and length are in bars.</summary>
    public sealed record Played(Line Part, string Instrument, int Key, double Start, double Force)
    {
        public double Length { get; set; }
        public bool Meets(double next) => Math.Abs(Start + Length - next) < 1e-6;
    }

    private readonly Line piece;
    private readonly double beats, bar;
    public List<Played> Notes { get; } = [];
    public int Bars { get; private set; }

    public Score(Line piece)
    {
        (this.piece, beats) = (piece, piece.Number("beats", 4));
        bar = 60 * beats / piece.Number("tempo", 100);
        foreach (var name in piece.Lines[^1].Words.Skip(1))
        {
            var lines = LinesOf(Find("section", name)).ToLookup(line => line.Words[0] == "chords");
            var harmony = lines[true].Single();
            var chords = BarsOf(harmony).Select(names => names.Select(chord => new Chord(chord, harmony)).ToArray()).ToArray();
            foreach (var line in lines[false])
                new Hand(this, line, Find("part", line.Words[0]), chords).Play();
            Bars += chords.Length;
        }
    }

    private Line Find(string kind, string name) =>
        piece.Lines.Find(line => line.Words[0] == kind && line.Words[1] == name) ?? throw piece.Wrong($"no {kind} '{name}'");

    /// <summary>The lines of a section, and of the one it is made from those that it does not write anew.</summary>
    private IEnumerable<Line> LinesOf(Line section) => (section.Words.Length > 2 ? LinesOf(Find("section", section.Words[2])) : [])
        .Where(line => section.Lines.All(own => own.Words[0] != line.Words[0])).Concat(section.Lines);

    private static string[][] BarsOf(Line line) =>
        [.. line.Text.Split('|')[1..^1].Select(bar => bar.Split(' ', StringSplitOptions.RemoveEmptyEntries))];

    /// <summary>Plays one line of a section.</summary>
    private sealed class Hand(Score score, Line line, Line part, Chord[][] chords)
    {
        private readonly int low = Line.Key(part.String("low", "C4")), tones = (int)part.Number("tones", 3);
        private readonly Dictionary<string, string> drums = part.String("plays").Split(',').Where(name =>
            name.Contains(':')).ToDictionary(name => name[..1], name => name[2..]);
        private readonly int[] force = [.. (line.Words[1][0] is 'p' or 'm' or 'f' ? line.Words[1] : "mf").Split('>').Select(name =>
            Array.IndexOf(Loudness, name))];
        private readonly List<Played> mine = [];

        /// <summary>A bar is shared evenly by its signs. A line shorter than its section begins again.</summary>
        public void Play()
        {
            var bars = BarsOf(line);
            if (chords.Length % bars.Length != 0)
                throw line.Wrong($"{bars.Length} bars do not fit into {chords.Length}");
            for (var i = 0; i < chords.Length; i++)
            {
                var signs = bars[i % bars.Length];
                for (var j = 0; j < signs.Length; j++)
                {
                    var shares = signs[j].Split('_');
                    for (var k = 0; k < shares.Length; k++)
                        Step(shares[k], i + (j + (double)k / shares.Length) / signs.Length, 1.0 / signs.Length / shares.Length);
                }
            }
            score.Notes.AddRange(mine);
        }

        /// <summary>
        /// A dash holds what sounds, a dot is silence, a star the whole chord. Behind a note: ! louder, ? softer, ' short.
        /// </summary>
        private void Step(string sign, double start, double length)
        {
            var held = mine.Where(note => note.Meets(start + score.Bars)).ToArray();
            if (sign == "-" && held.Length == 0)
                throw line.Wrong($"nothing to hold in bar {(int)start + 1}");
            if (sign == "-")
                foreach (var note in held)
                    note.Length += length;
            if (sign == "*")
                Hold(start, length);
            if (sign is "-" or "*" or ".")
                return;
            var accent = sign.Contains('!') ? .16 : sign.Contains('?') ? -.2 : 0;
            if (sign.Contains('\''))
                length *= .45;
            foreach (var tone in sign.TrimEnd('!', '?', '\'').Split('+'))
                if (drums.TryGetValue(tone, out var drum))
                    Add(drum, 60, start, length, accent);
                else
                    Add(part.String("plays"), Key(tone, start), start, length, accent);
        }

        private int Key(string tone, double start) =>
            tone[0] is >= 'A' and <= 'G' ? Line.Key(tone)
            : tone.Length == 1 && (char.IsAsciiDigit(tone[0]) || tone[0] is 'R' or 'V') ? ChordAt(start).Tone(tone[0], low)
            : throw line.Wrong($"no note '{tone}'");

        /// <summary>Chords without end: what the next chord shares with this one sounds on.</summary>
        private void Hold(double start, double length)
        {
            var count = chords[(int)start].Length;
            for (var i = 0; i < count; i++, start += length / count)
                for (var tone = 1; tone <= tones; tone++)
                {
                    var key = ChordAt(start).Tone((char)('0' + tone), low);
                    if (mine.FindLast(note => note.Key == key && note.Meets(start + score.Bars)) is { } held)
                        held.Length += length / count;
                    else
                        Add(part.String("plays"), key, start, length / count, 0);
                }
        }

        private void Add(string instrument, int key, double start, double length, double accent)
        {
            var beat = (start + 1e-6) % 1 * score.beats % 1;
            var weight = start % 1 < 1e-6 ? .05 : beat < .01 ? .015 : -.03;
            var loud = .24 + .14 * (force[0] + (force[^1] - force[0]) * start / chords.Length);
            mine.Add(new(part, instrument, key, start + score.Bars, loud + weight + accent) { Length = length });
        }

        private Chord ChordAt(double start) => chords[(int)(start + 1e-6)][(int)((start + 1e-6) % 1 * chords[(int)(start + 1e-6)].Length)];
    }

    /// <summary>Plays the notes into a sound that goes round without a seam, or into one that ends.</summary>
    public Sound Play(Instruments instruments, Random dice)
    {
        var (loop, length) = (piece.Number("loop", 1) > 0, (int)(Bars * bar * Sound.Rate));
        Sound dry = new(), far = new();
        foreach (var notes in Notes.GroupBy(note => note.Part))
        {
            Sound sound = new();
            PlayPart(notes.Key, [.. notes.OrderBy(note => note.Start).ThenBy(note => note.Key)], sound, instruments, dice);
            if (loop)
                sound.Fold(length);
            // Parts are as loud as the score says, whatever they play on.
            var gain = notes.Key.Number("loud", -8) - Level.Of(sound, true);
            dry.Add(sound, 0, gain, notes.Key.Number("pan", 0));
            far.Add(sound, 0, gain + notes.Key.Number("room", -9), notes.Key.Number("pan", 0) / 2);
        }
        return Room.Fill(far, dry, piece.Number("echo", 1.9), loop);
    }

    private void PlayPart(Line part, Played[] notes, Sound into, Instruments instruments, Random dice)
    {
        var strum = part.Number("strum", 0);
        var middle = notes.Average(note => note.Key);
        var late = 0.0;
        for (var i = 0; i < notes.Length; i++)
        {
            var note = notes[i];
            // Nobody plays quite on time; the tones of a chord follow each other from below.
            late = i > 0 && notes[i - 1].Start == note.Start ? late + strum : .005 * (dice.NextDouble() + dice.NextDouble());
            // The same note again needs a gap to be heard twice; other neighbours are bound. Players lean into what lies high.
            var again = notes[i..Math.Min(notes.Length, i + 9)].Any(next => next.Key == note.Key && note.Meets(next.Start));
            var before = notes[Math.Max(0, i - 8)..i].Where(before => before.Meets(note.Start)).ToArray();
            var bound = before.Length > 0 && before.All(before => before.Key != note.Key);
            var force = Math.Clamp((note.Force + (note.Key - middle) * .006) * (.95 + .1 * dice.NextDouble()), .05, 1);
            Note played = new(part, Line.Hertz(note.Key), note.Length * bar * (again ? .8 : 1), force, dice, 0, bound);
            instruments.Play(note.Instrument, played, into, note.Start * bar + late, 28 * Math.Log10(force));
        }
    }
}
