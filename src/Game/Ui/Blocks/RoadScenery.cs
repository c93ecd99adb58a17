namespace Sixways.Game.Ui;

/// <summary>What moves on a road's painted map: a mill, boats, birds, smoke, and light on the water.</summary>
public sealed class RoadScenery : LivingScenery
{
    /// <summary>The map's picture, such as "map_1".</summary>
    public string Map { get; set => Set(ref field, value); } = "";

    /// <summary>The hour of the day.</summary>
    public Colour Light { get; set => Set(ref field, value); } = Colour.White;

    protected override void LayAll() => Lay($"{Map}-life", Light);
}
