using Sixways.LocalServer;

namespace Sixways.Game.Tests.Battle.Camps;

/// <summary>Whoever has lost reads why, as the battle went.</summary>
public sealed class CounselTests : IDisposable
{
    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(10, 60, "Their power was")]
    [InlineData(20, 20, "They came down the lower road")]
    public void TheCounselFitsTheDefeat(int ownDay, int theirDay, string begins)
    {
        var battle = game.Server.Running.Read(player =>
        {
            // The roads have five places each: nobody of the own camp stands on the last.
            var own = Opponents.Make(player.Turn, 1, new(ownDay, 1), [(0, 70001), (5, 70002), (6, 70006)]);
            var other = Opponents.Make(player.Turn, 2, new(theirDay, 1), [(0, 70003), (5, 70004), (10, 70005)]);
            return CampBattles.Compute(player.Tables, CampBattles.Document(player.Turn, PvpPlayId.Arena, [own], [other]));
        });
        Assert.StartsWith(begins, PvpCounsel.For(battle, PvpCampType.Attack));
    }
}
