namespace Sixways.Game.Framework;

/// <summary>A text that the server sends already translated.</summary>
public sealed class LanguageInfo(JsonValue json)
{
    public string Land { get; } = json.Get("land").GetText();

    public string Value { get; } = json.Get("value").GetText();
}
