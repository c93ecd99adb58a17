/*
 * Compares the sections named by the ReadsAttribute marks with the keys of a real login answer, so
 * a feature that waits for data the server does not send shows up here.
 */
namespace Sixways.Game.Tests.Player;

public class PlayerDataTests
{
    /// <summary>The game knows them, and this server has nothing to put into them.</summary>
    private static readonly string[] OfOtherServers =
        ["dailyArenaBattleCount", "dailyStoreInfo", "nobodyStreetStoreInfo", "payInfo", "reincarnationStoreInfo"];

    [Fact]
    public void EverySectionThatAFeatureReadsIsOneThatTheServerTells()
    {
        using var game = new TestGame();
        game.Enter();
        var told = GameUtil.GetServerJsonToData(game.Ask(NetProtocol.GET_USER_INFO), NetCall.SERVER_CREATE_USER_INFO)!;

        var read = Catalogue.Marked<ReadsAttribute>().SelectMany(reader => reader.Mark.Sections.Append(reader.Mark.After)).OfType<string>();

        // The right side is sorted, so the list above must be kept in order. It also fails when a
        // listed section begins to be told.
        Assert.Equal(OfOtherServers, read.Distinct().Except(told.GetKeys()).Order());
    }
}
