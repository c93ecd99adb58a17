/*
 * Lists sample commands for the hero atlas and the star atlas, where levelling and resetting each
 * come after the unlocking they depend on.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Atlas
{
    private const string Joss = "'heroId':70018", Star = "'starAtlasId':1,'positionId':13,'oneKey':1",
        Points = "give 10074 400;give 10073 2000";

    private static readonly HonestCommand[] Commands =
    [
        new(ON_UNLOCK_HERO_ATLAS, Joss),
        new(ON_HERO_ATLAS_LEVEL_UP, $"{Joss},'atlasLevel':1") { After = [ON_UNLOCK_HERO_ATLAS], Arrange = GiveJossAStar },
        new(ON_UNLOCK_STAR_POSITION, Star, Points),
        new(ON_RESET_START_ATLAS, "'starAtlasId':1", Points) { After = [ON_UNLOCK_STAR_POSITION] },
    ];

    /// <summary>
    /// Sets the star level of hero 70018 to 1 for the step to atlas level 1.
    /// </summary>
    private static void GiveJossAStar(LocalServer.Player player) => LocalServer.Roster.Owned(player, 70018)["starLevel"] = 1;
}
