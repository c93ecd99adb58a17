using System.Globalization;
using Sixways.LocalServer;

namespace Sixways.Balance;

// The teams of which each storey of the magic tower takes one: the sheet "tower_keepers" names those whose power tells the truth.
internal sealed partial class ModeReport
{
    private const int StoreysShown = 8;

    /// <summary>How often the player wins against each team that could keep a storey, if all have as much power.</summary>
    private void PrintHosts(DayPlayer player) => game.Change(own =>
    {
        own[Formations.Saved] = JsonValue.Array();
        var team = CampTeams.Of(own, PvpPlayId.MagicTower)[0];
        var power = team.GetDouble("battleSword");
        Console.WriteLine($"day {player.Day,3} power {power:0}: victories against as much power, by the last digit of the hosts' seed");
        foreach (var row in own.Tables.Load<GameConfigMagicTower>().Root.Where(row => row.Level == 1
            && Math.Abs(row.Storey - LocalServer.Age.At(player.Day)["tower"]) <= StoreysShown))
        {
            Console.Write(string.Create(CultureInfo.InvariantCulture,
                $"storey {row.Storey,2} {MagicTower.HostOf(own, row).GetDouble("battleSword") / power,5:0.00} times as strong:"));
            for (var keeper = 0; keeper < MagicTower.SeedsPerStorey; keeper++)
            {
                var host = MagicTower.HostOf(own, row, keeper);
                PvpTeamDocument.Strengthen(host, power / host.GetDouble("battleSword"));
                var won = Enumerable.Range(0, DuelsTried).Count(_ => CampBattles.Compute(own.Tables, CampBattles.Document(
                    own.Turn, PvpPlayId.MagicTower, [team.DeepCopy()], [host.DeepCopy()])).IsAttackWin);
                Console.Write($"{100 * won / DuelsTried,5}%");
            }
            Console.WriteLine();
        }
    });
}
