/*
 * Lays out three roads between two camps and checks, for each theme, that no lamp stands on
 * fought-over ground or hides it.
 */
using Sixways.Engine.Battle;

namespace Sixways.Engine.Tests.Figures;

public sealed class MapTests : EngineTest
{
    [Theory]
    [InlineData("camp_ochre")]
    [InlineData("camp_mossreach")]
    [InlineData("camp_undermere")]
    [InlineData("camp_kiln")]
    public void BetweenCampsNothingStandsAmongFightersOrBeforeThem(string theme)
    {
        const float CoveredByHeight = 1.2f;
        Vector3[][] roads =
        [
            [new(-11, 0, 1), new(-5, 0, 4.2f), new(5, 0, 4.2f), new(11, 0, 1)],
            [new(-11, 0, 0), new(11, 0, 0)],
            [new(-11, 0, -1), new(-5, 0, -4.2f), new(5, 0, -4.2f), new(11, 0, -1)],
        ];
        var layout = MapLayout.Of(roads, [], [new("camp", new(-13, 0, 0), 90, 3), new("camp.enemy", new(13, 0, 0), -90, 3)], sights: []);

        var lamps = PackagedRecipes.Map(theme, "", layout)!.Lamps;

        // An empty list would let the next check pass without testing anything.
        Assert.NotEmpty(lamps);
        // Five points are tried from the lamp's foot to the end of what it covers: at height 2
        // they reach 0, .6, 1.2, 1.8 and 2.4 further along Z.
        Assert.DoesNotContain(lamps, lamp => Enumerable.Range(0, 5).Any(part =>
            layout.IsFoughtOn(lamp.Position.X, lamp.Position.Z + lamp.Position.Y * CoveredByHeight * part / 4, room: 0)));
    }
}
