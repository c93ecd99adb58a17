namespace Sixways.Game.Ui;

/// <summary>
/// A place in layers, 1440 wide, whose small things move: clouds drift, mills turn, flags wave, smoke rises, crystals float and lamps
/// flicker.
/// </summary>
public abstract class LivingScenery : Block
{
    private const float CloudSpeed = 4, CloudWay = 2000, SmokeSeconds = 5, SmokeRise = 16, FloatHeight = 4, MillTurn = 22;

    private readonly List<(Sprite Sprite, MovingPiece Piece)> moving = [];

    protected LivingScenery() => Size = new(1440, Screen.Height);

    /// <summary>What it shows, from far to near.</summary>
    protected abstract void LayAll();

    protected override void Compose()
    {
        moving.Clear();
        LayAll();
    }

    protected override void OnMotion()
    {
        foreach (var (sprite, piece) in moving)
            Move(sprite, piece, Clock.SinceStart);
    }

    protected void Paint(string name, string picture) => Part<Picture>(name, 0, 0, Width, Height).Load(picture);

    protected void Lay(string layer, Colour light)
    {
        foreach (var piece in SceneryLayout.Moving(layer))
        {
            var sprite = Draw(piece.Sprite, piece.Sprite, piece.Middle.X, piece.Middle.Y, piece.Size.X, piece.Size.Y);
            // The crystal shines by itself.
            (sprite.Colour, sprite.Drifts) = (piece.Thing == "gem" ? Colour.White : light, true);
            moving.Add((sprite, piece));
        }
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
}
