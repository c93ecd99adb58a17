using System.Globalization;
using static BaseEntity.Types;

namespace Sixways.Game.Tools;

/// <summary>
/// How the editor's fields are typed: numbers with commas between them, things of several numbers with semicolons. A text that cannot be
/// read gives null.
/// </summary>
public static class SkillTexts
{
    private const char Between = ',', BetweenThings = ';';
    private const string Picture = "Camera";

    /// <summary>A text that cannot be read changes nothing. It is red, and makes way for the last good one as the field is left.</summary>
    public static void Hear<T>(Field field, Func<string, T?> read, Action<T> take) where T : class
    {
        var good = "";
        field.Changed += () =>
        {
            if (!field.Input.Focused)
                return;
            var value = read(field.Value);
            field.Input.Label?.Colour = value is null ? Palette.Bad : Palette.Ivory;
            if (value is null)
                return;
            good = field.Value;
            take(value);
        };
        field.Input.FocusChanged += isEntered =>
        {
            if (isEntered)
                good = field.Value;
            else if (read(field.Value) is null)
                field.Value = good;
        };
    }

    /// <summary>What is being typed stays as it is.</summary>
    public static void Show(Field field, string text)
    {
        if (field.Input.Focused)
            return;
        field.Value = text;
        field.Input.Label?.Colour = Palette.Ivory;
    }

    public static string Write(IEnumerable<float> numbers) => string.Join(Between, numbers.Select(Write));

    public static string Write(IEnumerable<ShakeCoef> shakes) =>
        string.Join(BetweenThings, shakes.Select(shake => Write([shake.Time, shake.Decay, shake.Intensity])));

    public static string Write(IEnumerable<Sound> sounds) =>
        string.Join(BetweenThings, sounds.Select(sound => $"{sound.SoundName}{Between}{Write([sound.DelayTime, sound.SoundVolume])}"));

    /// <summary>Without one an effect stands at the figure's feet.</summary>
    public static string? HangPoint(string text) =>
        text.Trim() is var point && (point is "" or Picture || Model.HangPointNames.Contains(point)) ? point : null;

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
        part.Split(Between, 2, StringSplitOptions.TrimEntries) is [var name, .. var rest]
            && BattleAudioManager.Instance.Find(name) is not null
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
