/*
 * Checks how painted strays, flat pictures cut into parts, are moved by a puppet's bones. A test
 * poses a Puppet with a clip and hands its Bones to FieldStray.Corners, which yields four corners
 * for each part in the order of kind.Parts. Step and the joint test compare those corners with the
 * unposed Places of the same part. Two further tests cover the screen area reserved for a wide
 * figure and the side it faces.
 */
using Sixways.Engine.Battle;
using Sixways.Engine.Portraits;

namespace Sixways.Engine.Tests.Figures;

public sealed class FieldStrayTests : IDisposable
{
    private static readonly Vector3 ToEye = Vector3.Normalize(new(0, 1.2f, 1));

    private readonly Application app = Application.Headless();

    public void Dispose() => app.Dispose();

    [Fact]
    public void APaintedStrayStepsWithOneLegAfterTheOther()
    {
        // Half a clip later the feet must have changed places, so the sign flips; a figure that
        // slid along with both feet together would give about 0 twice.
        var (atFirst, halfway) = (Step(0), Step(.5f));
        Assert.True(atFirst > .2f, $"{atFirst}");
        Assert.True(halfway < -.2f, $"{halfway}");
    }

    /// <summary>Whatever it does, and wherever its figure has a shoulder: no arm, leg or wing leaves its body.</summary>
    [Fact]
    public void EveryPaintedStrayHoldsTogether()
    {
        // The gap allowed at a joint, as a share of the figure's height: at height 2 it is .24.
        const float Loose = .12f;
        List<string> apart = [];
        foreach (var name in Names())
        {
            var (figure, kind) = (PackagedRecipes.Figure(name)!, Resources.Load<StrayKind>(name)!);
            var (puppet, stray) = (new Puppet(figure), new FieldStray(kind, figure));
            // Joints are measured against the chest, so a kind with jointed parts needs a part on
            // that bone; the -1 of a failed search would throw in At.
            var body = Array.FindIndex(kind.Parts, part => part.Bone == "chest");
            var poses = from state in figure.States from moment in (float[])[.15f, .3f, .5f, .75f, 1] select (state, moment);
            foreach (var (state, moment) in poses)
            {
                // The factor keeps moment 1 just short of the clip's end.
                puppet.Pose(figure.Clip(state), moment * figure.Clip(state)!.Length * .999f);
                var corners = stray.Corners(puppet.Bones);
                // A joint is one point of the painting, carried along once by its own part and
                // once by the chest. The further the two results lie apart, the wider the limb has
                // come off.
                var torn = kind.Parts.Index().Where(part => part.Item.Joint is { } joint
                    && Vector2.Distance(At(joint, part.Index), At(joint, body)) > Loose * kind.Height);
                apart.AddRange(torn.Select(part => $"{name} {state} {moment} {part.Item.Bone}"));

                Vector2 At(Vector2 joint, int part)
                {
                    var (places, first) = (kind.Parts[part].Places, part * 4);
                    // Gives the joint's place as shares of the unposed rectangle, then applies
                    // them to the posed edges. A joint at a quarter of the width and half the
                    // height lands at corner 0 plus .25 of the edge to corner 1 and .5 of the edge
                    // to corner 3. Shares outside 0 to 1 extend beyond the picture.
                    var share = (joint - places[0]) / (places[2] - places[0]);
                    var corner = corners[first].Place;
                    return corner + share.X * (corners[first + 1].Place - corner) + share.Y * (corners[first + 3].Place - corner);
                }
            }
        }
        Assert.True(apart.Count == 0, string.Join('\n', apart));
    }

    /// <summary>In a window only as much is drawn as it covers, and some reach out far.</summary>
    [Fact]
    public void NothingIsCutOffThatAPaintedStrayReachesOutWith()
    {
        var (seen, area) = (new StageContents(), new Pixels(0, 0, 1000, 1000));
        // 20 units across 1000 pixels make 50 pixels a unit, so x from -7 to 7 covers 150 to 850.
        // The ranges below allow up to 10 pixels more on either side, but nothing less.
        var view = new StageView(Matrix4x4.CreateOrthographic(20, 20, -10, 10), default, Vector3.UnitZ, Vector3.UnitY);
        Vector2[] places = [new(-7, 0), new(7, 0), new(7, 3), new(-7, 3)];
        var corners = Array.ConvertAll(places, place => new PaintedCorner(place, default, 0));
        seen.Persons.Add(new(0, corners, Matrix4x4.Identity, Vector4.One, Height: 3));
        var part = seen.Bounds(view, area, -Vector3.UnitY);
        Assert.InRange(part.X, 140, 150);
        Assert.InRange(part.X + part.Width, 850, 860);
    }

    [Fact]
    public void APaintedStrayLooksWhereItGoes()
    {
        var (stray, _) = Create(moment: 0);
        foreach (var side in (int[])[1, -1, 1])
        {
            // CreateWorld takes the forward direction as -Z, so the negated side makes the
            // object's +Z point to where it goes. One second must be enough to complete the turn.
            stray.Advance(Matrix4x4.CreateWorld(default, -side * Vector3.UnitX, Vector3.UnitY), ToEye, seconds: 1);
            Assert.Equal(side, stray.Width);
        }
    }

    private static IEnumerable<string> Names() =>
        Directory.GetFiles(Path.GetDirectoryName(Resources.Locate($"{StrayKind.Folder}/muddle{StrayKind.Mark}", ".tsv"))!, "*.tsv")
            .Select(file => Path.GetFileNameWithoutExtension(file)[..^StrayKind.Mark.Length]);

    /// <summary>How far its left foot is before the right one, in units of the field.</summary>
    private static float Step(float moment)
    {
        var (stray, puppet) = Create(moment);
        var corners = stray.Corners(puppet.Bones);
        var parts = Resources.Load<StrayKind>("muddle")!.Parts;
        float Foot(string bone)
        {
            // Subtracting the unposed corner leaves only how far the foot has moved, so the
            // different places of the two legs in the painting cancel out.
            var part = Array.FindIndex(parts, part => part.Bone == bone);
            // The lower right corner of its picture.
            return corners[part * 4 + 2].Place.X - parts[part].Places[2].X;
        }
        return Foot("legL") - Foot("legR");
    }

    private static (FieldStray Stray, Puppet Puppet) Create(float moment)
    {
        var figure = PackagedRecipes.Figure("muddle")!;
        var (puppet, walk) = (new Puppet(figure), figure.Clip("Walk")!);
        puppet.Pose(walk, moment * walk.Length);
        return (new(Resources.Load<StrayKind>("muddle")!, figure), puppet);
    }
}
