using System.Globalization;
using static BaseEntity.Types;

namespace Sixways.Game.Tools;

/// <summary>
/// How lists are typed: numbers with commas between them, things of several numbers with semicolons. A text that cannot be read gives null.
/// </summary>
public static class SkillTexts
{
    private const char Between = ',', BetweenThings = ';';

    public static string Write(IEnumerable<float> numbers) => string.Join(Between, numbers.Select(Write));

    public static string Write(IEnumerable<ShakeCoef> shakes) =>
        string.Join(BetweenThings, shakes.Select(shake => Write([shake.Time, shake.Decay, shake.Intensity])));

    public static string Write(IEnumerable<Sound> sounds) =>
        string.Join(BetweenThings, sounds.Select(sound => $"{sound.SoundName}{Between}{Write([sound.DelayTime, sound.SoundVolume])}"));

    public static List<float>? Numbers(string text)
    {
        var numbers = new List<float>();
        foreach (var part in PartsOf(text, Between))
        {
            if (!float.TryParse(part, CultureInfo.InvariantCulture, out var number) || !float.IsFinite(number))
                return null;
            numbers.Add(number);
        }
        return numbers;
    }

    public static List<ShakeCoef>? Shakes(string text) => Things(text, part =>
        Numbers(part) is [var time, var decay, var intensity] ? new ShakeCoef { Time = time, Decay = decay, Intensity = intensity } : null);

    /// <summary>A name alone sounds at once, at its full level. One that is no sound of the game cannot be read.</summary>
    public static List<Sound>? Sounds(string text) => Things(text, part =>
        part.Split(Between, 2, StringSplitOptions.TrimEntries) is [var name, .. var rest] && BattleAudioManager.Instance.Find(name) is not null
        && Numbers(rest.FirstOrDefault("0,1")) is [var delay, var volume]
            ? new Sound { SoundName = name, DelayTime = delay, SoundVolume = volume }
            : null);

    private static string Write(float number) => number.ToString(CultureInfo.InvariantCulture);

    private static List<T>? Things<T>(string text, Func<string, T?> read) where T : class
    {
        var parts = PartsOf(text, BetweenThings);
        var things = parts.Select(read).OfType<T>().ToList();
        return things.Count == parts.Length ? things : null;
    }

    private static string[] PartsOf(string text, char mark) =>
        text.Split(mark, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
}
