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
        var (atFirst, halfway) = (Step(0), Step(.5f));
        Assert.True(atFirst > .2f, $"{atFirst}");
        Assert.True(halfway < -.2f, $"{halfway}");
    }

    [Fact]
    public void APaintedStrayLooksWhereItGoes()
    {
        var (stray, _) = Create(moment: 0);
        foreach (var side in (int[])[1, -1, 1])
        {
            stray.Advance(Matrix4x4.CreateWorld(default, -side * Vector3.UnitX, Vector3.UnitY), ToEye, seconds: 1);
            Assert.Equal(side, stray.Width);
        }
    }

    /// <summary>How far its left foot is before the right one, in units of the field.</summary>
    private static float Step(float moment)
    {
        var (stray, puppet) = Create(moment);
        var corners = stray.Corners(puppet.Bones);
        var parts = Resources.Load<StrayKind>("muddle")!.Parts;
        float Foot(string bone)
        {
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
