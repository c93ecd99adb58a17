/*
 * Renders a note by mixing the layers listed under an instrument's line. Playing by name finds
 * that line and its gain, then each layer is played into a borrowed sound and mixed into the
 * target. A layer that names another instrument goes back through playing by name, so instruments
 * nest. Gains and spare sounds are kept between calls in concurrent collections.
 */
using System.Collections.Concurrent;

namespace Sixways.ContentBuilder.Sounds;

/// <summary>Instruments by name. Each is a few layers: struck, blown, hiss, throat, or another instrument. All are equally loud.</summary>
public sealed class Instruments(IEnumerable<Line> lines)
{
    /// <summary>The note by which an instrument is measured, and the decibels that it is brought to.</summary>
    private const double TestLength = .5, TestForce = .66, CommonLoudness = -20;

    private readonly Dictionary<string, Line> instruments = lines.ToDictionary(line => line.Words[1]);
    private readonly ConcurrentDictionary<string, double> gains = [];
    private readonly ConcurrentBag<Sound> spare = [];

    public void Play(string name, Note note, Sound into, double seconds = 0, double gain = 0)
    {
        var instrument = instruments.GetValueOrDefault(name) ?? throw note.Line.Wrong($"no instrument '{name}'");
        var level = gains.GetOrAdd(name, _ => GainOf(instrument));
        Play(note with { Line = instrument }, into, seconds, gain + level);
    }

    /// <summary>Plays the layers of an instrument or a recipe. times and every repeat a layer, each time a little different.</summary>
    public void Play(Note note, Sound into, double seconds = 0, double gain = 0)
    {
        foreach (var layer in note.Line.Lines.Select(line => note with { Line = line }))
        {
            // These four are read once for all repeats; pan and the options of the layer's sound
            // are read again each time, so a range such as 2~4 is thrown anew.
            var times = layer["times", 1];
            var at = seconds + layer["at", 0];
            var loud = layer.Span("gain", 0);
            var every = layer.Span("every", .1);
            for (var time = 0; time < times; time++)
            {
                // With times=3 the share is 0, .5, 1, so every=.1>.3 starts the repeats at 0, .1
                // and .3 seconds; a single one takes the first ends.
                var share = time / Math.Max(1, times - 1);
                if (!spare.TryTake(out var sound))
                    sound = new();
                PlayLayer(layer, sound);
                into.Add(sound, at, gain + double.Lerp(loud.From, loud.To, share), layer["pan", 0]);
                // Blown adds to what a sound already holds, so it is cut before it is lent again.
                sound.Cut(0);
                spare.Add(sound);
                at += double.Lerp(every.From, every.To, share);
            }
        }
    }

    private void PlayLayer(Note note, Sound into)
    {
        switch (note.Line.Words[0])
        {
            case "struck":
                Struck.Play(note, into);
                break;
            case "blown":
                Blown.Play(note, into);
                break;
            case "hiss":
                Hiss.Play(note, into);
                break;
            case "throat":
                Throat.Play(note, into);
                break;
            case var instrument:
                var pitch = note["pitch", note.Pitch];
                var length = note["length", note.Length];
                var force = note["force", note.Force];
                Play(instrument, note with { Pitch = pitch, Length = length, Force = force }, into);
                break;
        }
    }

    private double GainOf(Line instrument)
    {
        var test = new Sound();
        // Plays the line itself, not its name, which would ask for the gain being measured here.
        // The fixed seed makes the result repeatable; a measured -26 gives a gain of 6.
        Play(new Note(instrument, instrument.Number("home", Units.MiddleCHertz), TestLength, TestForce, new Random(1)), test);
        return CommonLoudness - Level.Of(test, mean: false);
    }
}
