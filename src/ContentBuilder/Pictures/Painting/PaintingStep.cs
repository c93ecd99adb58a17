namespace Sixways.ContentBuilder.Pictures;

/// <summary>A step that paints: besides its own inputs, the brushes, the materials and the palette decide its result.</summary>
internal abstract class PaintingStep(string[] inputs) : ContentStep
{
    protected const string Code = "src/ContentBuilder/Pictures";
    protected const string Recipes = RecipeLine.Folder;

    public override string[] Inputs =>
    [
        .. inputs, $"{Code}/Painting", $"{Recipes}/{Materials.File}",
        "src/Engine/Look/Palette.cs", "src/Engine/Look/QualityLook.cs", "src/Engine/Look/SpriteFrame.cs",
    ];
}
