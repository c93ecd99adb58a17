using Sixways.Engine;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Packages the names that share a picture. They are followed at run time, so a new one repaints nothing.</summary>
internal sealed class AliasStep : ContentStep
{
    public const string Source = "aliases.txt";

    public override string Name => Aliases.Folder;

    public override string[] Inputs => [$"{RecipeLine.Folder}/{Source}", "src/ContentBuilder/Pictures/AliasStep.cs"];

    public override void Build(string root, string output)
    {
        var rows = RecipeLine.Read(root, Source)
            .Select(line => line.Words.Length == 2 ? string.Join('\t', line.Words) : throw line.Fault("an alias is two names"));
        File.WriteAllLines(Path.Combine(output, SpriteIndex.IndexFile), rows);
    }
}
