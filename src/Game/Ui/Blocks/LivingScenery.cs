/*
 * Keeps a scene of painted layers and small sprites in motion. Compose has the subclass's LayAll
 * build the scene, and each Lay call there records its sprites with their layout pieces in a
 * shared list. OnMotion then walks that list and places each sprite by the clock. Positions are
 * worked out afresh from the layout and the time, never added up, so the frame rate doesn't change
 * the speed.
 */
namespace Sixways.Game.Ui;

/// <summary>
/// A place in layers, 1440 wide, whose small things move: clouds drift, birds cross the sky, mills turn, flags wave, boats sway, smoke
/// rises, crystals float and lamps flicker.
/// </summary>
public abstract class LivingScenery : Block
{
    private const float CloudSpeed = 4, BirdSpeed = 26, WayAcross = 2000, MillTurn = 22;
    private const float SmokeSeconds = 5, SmokeRise = 16, MoteSeconds = 9, MoteRise = 44, FloatHeight = 4;

    private readonly List<(Sprite Sprite, MovingPiece Piece)> moving = [];

    protected LivingScenery() => Size = new(1440, Screen.Height);

    /// <summary>What it shows, from far to near.</summary>
    protected abstract void LayAll();

    protected override void Compose()
    {
        // LayAll adds every piece again, so without this a second composing would leave doubled
        // entries to be moved.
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
            // What shines by itself knows no night.
            (sprite.Colour, sprite.Drifts) = (piece.Thing is "gem" or "mote" ? Colour.White : light, true);
            moving.Add((sprite, piece));
        }
    }

    private static void Move(Sprite sprite, MovingPiece piece, double seconds)
    {
        // Each piece is out of step with the others by where it stands.
        float Wave(float speed) => (float)Math.Sin(seconds * speed + piece.Foot.X);
        // Wraps within -1000 to 1000, beyond the 1440 wide scene's edges at 720, so the jump back
        // is out of sight. A cloud at 700 stands at -900 after 100 seconds: 2100 % 2000 - 1000.
        float Across(float speed) => (float)((piece.Middle.X + WayAcross / 2 + seconds * speed) % WayAcross) - WayAcross / 2;
        var place = piece.Middle;
        switch (piece.Thing)
        {
            case "cloud":
                place.X = Across(CloudSpeed);
                break;
            case "wing":
                place = new(Across(BirdSpeed), place.Y + 6 * Wave(.6f));
                sprite.Transform.LocalScale = new(1, .65f + .35f * Wave(7), 1);
                break;
            case "balloon" or "kite":
                place += new Vector2(40 * Wave(.04f), 7 * Wave(.3f));
                break;
            case "boat":
                place.X += 36 * Wave(.05f);
                sprite.Transform.LocalEuler = new(0, 0, 3 * Wave(1.1f));
                break;
            case "flag":
                var width = .92f + .08f * Wave(4);
                sprite.Transform.LocalScale = new(width, 1, 1);
                // Scaling works around the middle, so the middle moves towards the foot to keep
                // the flag on its pole: foot 100, middle 120 and width .84 give 116.8.
                place.X = piece.Foot.X + (place.X - piece.Foot.X) * width;
                break;
            case "smoke":
                place.Y += Rise(SmokeSeconds, SmokeRise);
                break;
            case "mote":
                place += new Vector2(9 * Wave(.5f), Rise(MoteSeconds, MoteRise));
                break;
            case "sails":
                sprite.Transform.LocalEuler = new(0, 0, (float)(seconds * MillTurn % 360));
                break;
            case "gem" or "flybook" or "rug":
                place.Y += FloatHeight * Wave(1.4f);
                break;
            case "glint":
                // The negative half of the wave is cut to 0, so a glint stays unseen half of the
                // time.
                sprite.Alpha = MathF.Max(0, Wave(1.3f));
                break;
            // Any thing not named above flickers between .8 and 1 and stays in place.
            default:
                sprite.Alpha = .9f + .1f * Wave(5);
                break;
        }
        sprite.Transform.LocalPosition = new(place, 0);

        // It comes out of nothing and fades away.
        float Rise(float lifetime, float height)
        {
            // Runs from 0 to 1 and starts over. Abs keeps it from going negative, as % keeps the
            // sign. With foot 0, smoke is at .5 after 2.5 seconds: fully visible and 8 up.
            var age = (float)((seconds + Math.Abs(piece.Foot.X)) / lifetime % 1);
            sprite.Alpha = MathF.Sin(age * MathF.PI);
            return age * height;
        }
    }
}
