/*
 * Runs the packaged streetlamps effect in small steps and follows where its flames start. At each
 * step it compares newborn emitters with the posts already standing, and gathers the posts that
 * have been lit until all nine are counted.
 */
using Sixways.Engine.Battle;

namespace Sixways.Engine.Tests.Figures;

public sealed class EffectTests
{
    [Fact]
    public void FlamesRiseFromThePostsThatStandAlreadyAndFromEachOfThem()
    {
        const int posts = 9;
        const float step = 0.05f;
        using var app = Application.Headless();
        var lamps = new RunningEffect(PackagedRecipes.Effect("streetlamps")!);
        HashSet<Vector3> alight = [];
        for (var age = 0f; age < 1.5f; age += step)
        {
            lamps.Advance(step, Matrix4x4.Identity);
            var standing = Places(piece => piece.Puppet != null);
            var kindled = Places(piece => piece.Age == 0 && piece.Emitter is { Rate: > 0, Count: > 1 });
            Assert.All(kindled, place => Assert.Contains(standing, post => Vector3.Distance(post, place) < 0.01f));
            // Each flame is replaced by its nearest post, so that small offsets do not count as
            // further posts in the set. The assertion above has already failed if no post stands,
            // so MinBy has something to choose from.
            alight.UnionWith(kindled.Select(place => standing.MinBy(post => Vector3.Distance(post, place))));
        }
        Assert.Equal(posts, alight.Count);

        List<Vector3> Places(Predicate<Particle> wanted) =>
            [.. lamps.Particles.ToArray().Where(piece => wanted(piece)).Select(piece => piece.Position with { Y = 0 })];
    }
}
