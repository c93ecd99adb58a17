namespace Sixways.Game.Ui;

/// <summary>The gate before the town, in the evening.</summary>
public sealed class GateScenery : LivingScenery
{
    protected override void LayAll()
    {
        Paint("sky", "gate-sky");
        Lay("gate-clouds", Palette.Dusk);
        Paint("land", "gate-land");
        Lay("gate-moves", Palette.Mist);
        TakeTouches();
    }
}
