namespace Sixways.Game.Ui;

/// <summary>The town by day or night, 1440 wide.</summary>
public sealed class TownScenery : LivingScenery
{
    public bool Night
    {
        get;
        set
        {
            IsNight = value;
            Set(ref field, value);
        }
    }

    /// <summary>What the town's sky has shown last: other places lie under it, too.</summary>
    public static bool IsNight { get; private set; }

    protected override void LayAll()
    {
        var light = Night ? Palette.Dusk : Colour.White;
        Paint("sky", Night ? "night-sky" : "town-sky");
        Lay("town-clouds", light);
        if (!Night)
            Lay("town-fliers", light);
        Paint("land", Night ? "night-land" : "town-land");
        Lay("town-moves", light);
        if (Night)
            Lay("town-lamps", Colour.White);
    }
}
