namespace Sixways.Game.Ui;

/// <summary>
/// The town by day or night, 1440 wide: clouds drift, the mill turns, flags wave, smoke rises, the crystal floats and lamps flicker.
/// </summary>
public sealed class TownScenery : Block
{
    private const float CloudSpeed = 4, CloudWay = 2000, SmokeSeconds = 5, SmokeRise = 16, FloatHeight = 4, MillTurn = 22;

    private readonly List<(Sprite Sprite, MovingPiece Piece)> moving = [];

    public TownScenery() => Size = new(1440, Screen.Height);

    public bool Night { get; set => Set(ref field, value); }

    protected override void Compose()
    {
        var light = Night ? Palette.Dusk : Colour.White;
        moving.Clear();
        Paint("sky", Night ? "night-sky" : "town-sky");
        Lay("town-clouds", light);
        Paint("land", Night ? "night-land" : "town-land");
        Lay("town-moves", light);
        if (Night)
            Lay("town-lamps", Colour.White);
    }

    protected override void OnMotion()
    {
        foreach (var (sprite, piece) in moving)
            Move(sprite, piece, Clock.SinceStart);
    }

    private static void Move(Sprite sprite, MovingPiece piece, double seconds)
    {
        // Each piece is out of step with the others by where it stands.
        float Wave(float speed) => (float)Math.Sin(seconds * speed + piece.Foot.X);
        var place = piece.Middle;
        switch (piece.Thing)
        {
            case "cloud":
                place.X = (float)((place.X + CloudWay / 2 + seconds * CloudSpeed) % CloudWay) - CloudWay / 2;
                break;
            case "flag":
                var width = .92f + .08f * Wave(4);
                sprite.Transform.LocalScale = new(width, 1, 1);
                place.X = piece.Foot.X + (place.X - piece.Foot.X) * width;
                break;
            case "smoke":
                var age = (float)((seconds + Math.Abs(piece.Foot.X)) / SmokeSeconds % 1);
                place.Y += age * SmokeRise;
                sprite.Alpha = MathF.Sin(age * MathF.PI);
                break;
            case "sails":
                sprite.Transform.LocalEuler = new(0, 0, (float)(seconds * MillTurn % 360));
                break;
            case "gem":
                place.Y += FloatHeight * Wave(1.4f);
                break;
            default:
                sprite.Alpha = .9f + .1f * Wave(5);
                break;
        }
        sprite.Transform.LocalPosition = new(place, 0);
    }

    private void Paint(string name, string picture) => Part<Picture>(name, 0, 0, Width, Height).Load(picture);

    private void Lay(string layer, Colour light)
    {
        foreach (var piece in SceneryLayout.Moving(layer))
        {
            var sprite = Draw(piece.Sprite, piece.Sprite, piece.Middle.X, piece.Middle.Y, piece.Size.X, piece.Size.Y);
            // The crystal shines by itself.
            (sprite.Colour, sprite.Drifts) = (piece.Thing == "gem" ? Colour.White : light, true);
            moving.Add((sprite, piece));
        }
    }
}
