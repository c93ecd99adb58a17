/*
 * Parses the settings with the game's own reader and then packages the text as it was read, so
 * settings that the reader rejects stop the build rather than the game.
 */
using System.Text.Json;
using Sixways.Game.Framework;

namespace Sixways.ContentBuilder;

/// <summary>Packages the build settings, after making sure that the game can read them.</summary>
public sealed class BuildSettingsStep : ContentStep
{
    private const string Source = "content/settings/PlatformMetaData.json";

    public override string Name => "settings";

    /// <summary>
    /// The reader's source is an input too, because a change to it can make the same settings
    /// unreadable.
    /// </summary>
    public override string[] Inputs => [Source, "src/ContentBuilder/BuildSettingsStep.cs", "src/Game/Framework/Core/PlatformMetaData.cs"];

    public override void Build(string root, string output)
    {
        var text = File.ReadAllText(Path.Combine(root, Source));
        try
        {
            PlatformMetaData.Parse(text);
        }
        catch (JsonException fault)
        {
            // JsonException counts lines from zero and may not know the line: 4 becomes 5, and
            // null becomes 1.
            throw new ContentFault(Source, (int)(fault.LineNumber ?? 0) + 1, fault.Message);
        }
        File.WriteAllText(Path.Combine(output, Path.GetFileName(Source)), text);
    }
}
