/*
 * Checks the faces and movements of layered portraits by reading the corners that PortraitPose
 * would have drawn. Create joins a pose to an animator, and Advance moves both in frames of a
 * sixtieth of a second. Corners change their Place but keep their Uv, so a Uv taken from a layer's
 * Fill tells whether that layer is shown and how high it is. The sway of hanging things and the
 * list of clips are tested without a pose.
 */
using Sixways.Engine.Portraits;

namespace Sixways.Engine.Tests.Figures;

public sealed class PortraitTests : IDisposable
{
    private readonly Application app = Application.Headless();

    public void Dispose() => app.Dispose();

    [Fact]
    public void APersonJumpsWithItsClipAndLandsWhereItStood()
    {
        var (pose, animator) = Create("besh");
        var standing = Feet(pose);
        animator.Play("Joy");
        Advance(pose, animator, .27f * animator.StateLength);
        Assert.InRange(Feet(pose) - standing, 10, 20);
        // The length is read while Joy still plays, so this adds a whole Joy to the .27 already
        // passed and goes beyond its end.
        Advance(pose, animator, animator.StateLength);
        Assert.Equal(standing, Feet(pose), .5f);
    }

    /// <summary>Those whose portrait grins, or has a moustache above its mouth, too.</summary>
    [Theory]
    [InlineData("joss")]
    [InlineData("besh")]
    [InlineData("arch")]
    [InlineData("bram")]
    [InlineData("sefa")]
    public void NobodySmilesInADefeat(string person)
    {
        // All mouth layers are gathered, not just the expected one, so that a smile left visible
        // under a frown is noticed too.
        var layers = Resources.Load<PortraitKind>(person)!.Layers;
        var mouths = Array.FindAll(layers, layer => layer.Manner is Manner.Mouth or Manner.Laugh or Manner.Frown or Manner.Gasp);
        var lid = Array.Find(layers, layer => layer.Manner == Manner.Lid)!;
        var (pose, animator) = Create(person);
        Assert.Equal([Manner.Mouth], Seen());
        foreach (var (state, manner) in new[] { ("Joy", Manner.Laugh), ("Grief", Manner.Frown), ("Die", Manner.Frown) })
        {
            animator.Play(state);
            Advance(pose, animator, .5f * animator.StateLength);
            Assert.Equal([manner], Seen());
            if (state != "Die")
                Assert.Equal(state == "Grief", HeightOf(lid.Fill[0]) < HeightOf(lid.Fill[^1]));
        }

        // The arches of shut eyes hang, those of laughing ones stand.
        float HeightOf(PortraitLayer.Corner corner) => pose.Corners().First(painted => painted.Uv == corner.Uv).Place.Y;

        IEnumerable<Manner> Seen() => mouths.Where(mouth => pose.Corners().Any(corner => corner.Uv == mouth.Fill[0].Uv))
            .Select(mouth => mouth.Manner);
    }

    /// <summary>
    /// Worried brows stand high in the middle, firm ones low, and the face stays until the words are gone. Only a gasp is over before.
    /// </summary>
    [Theory]
    [InlineData("bram")]
    [InlineData("besh")]
    [InlineData("corrie")]
    public void AFaceFollowsWhatIsSaid(string person)
    {
        var layers = Resources.Load<PortraitKind>(person)!.Layers;
        var brow = Array.Find(layers, layer => layer.Manner == Manner.Brow)!;
        // The last number is the slant of the brows: 1 for a middle higher than the outer ends, -1
        // for a lower one, 0 for level.
        var faces = new[]
        {
            ("Glad", Manner.Laugh, 0), ("Worried", Manner.Frown, 1), ("Surprised", Manner.Gasp, 0), ("Sly", Manner.Mouth, -1),
            ("Firm", Manner.Frown, -1),
        };
        foreach (var (state, mouth, slant) in faces)
        {
            var (pose, animator) = Create(person);
            animator.Play(state);
            // Early enough to catch the gasp, which by the second look, 5 seconds later, must have
            // given way to the plain mouth.
            Advance(pose, animator, .7f);
            Assert.Contains(layers.Single(layer => layer.Manner == mouth).Fill[0].Uv, pose.Corners().Select(corner => corner.Uv));
            Advance(pose, animator, 5);
            // The same Uv can occur more than once among the corners, and ToDictionary throws on a
            // repeated key.
            var seen = pose.Corners().DistinctBy(corner => corner.Uv).ToDictionary(corner => corner.Uv, corner => corner.Place.Y);
            var lasting = mouth == Manner.Gasp ? Manner.Mouth : mouth;
            Assert.Contains(layers.Single(layer => layer.Manner == lasting).Fill[0].Uv, seen.Keys);
            // Two cells, side by side: the head may be tilted, so both outer ends are compared with the middle.
            var (outer, inner) = ((seen[brow.Fill[0].Uv] + seen[brow.Fill[5].Uv]) / 2, seen[brow.Fill[1].Uv]);
            // With outer ends at 10 and 14 and a middle at 15, the difference is 15 - 12 = 3,
            // which gives 1. Less than .5 either way counts as level.
            Assert.Equal(slant, MathF.Abs(inner - outer) < .5f ? 0 : MathF.Sign(inner - outer));
        }
    }

    /// <summary>The shut lid lies within the open eye; eyes without lids stay to be seen.</summary>
    [Fact]
    public void EverybodyBlinksWhereTheEyesAre()
    {
        var folder = Path.GetDirectoryName(Resources.Locate($"{PortraitKind.Folder}/nell", ".tsv"))!;
        var people = Directory.GetFiles(folder, "*.tsv").Select(file => Path.GetFileNameWithoutExtension(file)).ToList();
        // Keeps the test from passing on a folder that is empty or nearly so.
        Assert.True(people.Count > 30);
        Assert.All(people, person =>
        {
            var layers = Resources.Load<PortraitKind>(person)!.Layers;
            // Portraits without a white of the eye have nothing to measure the lid against and are
            // passed over.
            if (Array.Find(layers, layer => layer.Manner == Manner.White) is not { } white)
                return;
            var (pose, animator) = Create(person);
            Advance(pose, animator, 1.4f);
            var (bottom, top) = Heights(pose, white);
            // The first blink comes after 1.5 seconds, and is deepest soon afterwards.
            Advance(pose, animator, .18f);
            var lid = Array.Find(layers, layer => layer.Manner == Manner.Lid);
            // Without a lid layer the white itself is measured, which must still be visible in
            // mid-blink.
            var shut = Heights(pose, lid ?? white);
            Assert.InRange(shut.Top - shut.Bottom, .5f, top - bottom);
            // The shut eye's middle must lie between 15 and 65 percent of the open eye's height:
            // for an eye from 100 to 110, between 101.5 and 106.5.
            Assert.InRange((shut.Top + shut.Bottom) / 2, bottom + .15f * (top - bottom), bottom + .65f * (top - bottom));
        });
    }

    [Fact]
    public void WhatHangsSwingsOnAfterItsPivotHasStopped()
    {
        const float Step = 1 / 60f;
        var sway = new Sway();
        for (var frame = 0; frame < 20; frame++)
            sway.Advance(new(frame, 0), 0, Step);
        // After moving to the right by one unit a frame, the hanging thing must trail behind,
        // which is a negative angle.
        Assert.InRange(sway.Angle, -.5f, -.05f);
        for (var frame = 0; frame < 240; frame++)
            sway.Advance(new(19, 0), 0, Step);
        Assert.Equal(0, sway.Angle, .01f);
    }

    [Fact]
    public void EveryStanceAnswersWhatScreensAskFor()
    {
        foreach (var stance in (string[])["staff", "blade", "bow", "heave", "aim", "spell", "drum", "brace", "noon", "toll"])
        {
            var animator = SceneObject.Create(stance).Add<Animator>();
            animator.ClipSet = $"portrait.{stance}";
            string[] asked = ["Stand", "Leisure", "Show", "Enter", "Joy", "Skill_1", "Skill_2", "Skill_3",
                "Strike", "Wait", "Walk", "Jump", "Grief", "Attacked", "Dizzy", "Prepare_2", "Die", "Skill",
                "Glad", "Worried", "Surprised", "Sly", "Firm"];
            // Except leaves the names that the clip set lacks; clips beyond the list do no harm.
            Assert.Empty(asked.Except(animator.Clips));
        }
    }

    private static (PortraitPose Pose, Animator Animator) Create(string person)
    {
        var animator = SceneObject.Create(person).Add<Animator>();
        animator.ClipSet = "portrait.blade";
        var pose = new PortraitPose(Resources.Load<PortraitKind>(person)!);
        // An advance by no time lays out the corners for the first state, so that tests can
        // measure the figure before any frame has passed.
        pose.Advance(animator, 0, null, 0);
        return (pose, animator);
    }

    private void Advance(PortraitPose pose, Animator animator, float seconds)
    {
        const float Step = 1 / 60f;
        // Whole frames are run until the time is reached, so up to one frame more may pass: .18
        // seconds take 11 frames, about .183.
        for (var passed = 0f; passed < seconds; passed += Step)
        {
            // The application goes first, because the pose reads the state its animator has
            // reached in this frame.
            app.Step(1, Step);
            pose.Advance(animator, 0, null, Step);
        }
    }

    private static (float Bottom, float Top) Heights(PortraitPose pose, PortraitLayer layer)
    {
        var uvs = layer.Fill.Select(corner => corner.Uv).ToHashSet();
        var heights = pose.Corners().Where(corner => uvs.Contains(corner.Uv)).Select(corner => corner.Place.Y).ToList();
        // Min and Max throw on an empty list, so the layer must be among those drawn at the
        // moment.
        return (heights.Min(), heights.Max());
    }

    private static float Feet(PortraitPose pose) => pose.Corners().Min(corner => corner.Place.Y);
}
