using System.Globalization;
using Sixways.LocalServer;

namespace Sixways.Balance;

// How old a player is in the eyes of the sheet "opponent_ages".
internal sealed partial class ModeReport
{
    private const int DuelsTried = 30, LastAge = 180;

    /// <summary>The day of the steady player whose team beats this one half of the time, and how duels of the team arena end.</summary>
    private void PrintAge(DayPlayer player) => game.Change(own =>
    {
        var team = CampTeams.Of(own, PvpPlayId.Arena)[0];
        var duels = ShareWon(PvpPlayId.TeamArena3V3, seed => Opponents.Like(own.Turn, seed, CampTeams.Of(own, PvpPlayId.TeamArena3V3)[0]));
        var (low, high) = (0.05, (double)LastAge);
        for (var halving = 0; halving < Halvings; halving++)
        {
            var middle = Math.Sqrt(low * high);
            (low, high) = ShareWon(PvpPlayId.Arena, seed => Opponents.Make(own.Turn, seed, new(middle, 1))) >= .5
                ? (middle, high)
                : (low, middle);
        }
        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture, $"day {player.Day,3} level {player.Level,2} power {team.GetLong("battleSword"),7} is like "
                + $"day {Math.Sqrt(low * high),6:0.0}; duels {duels:0%}"));

        double ShareWon(int play, Func<int, JsonValue> rival) => Enumerable.Range(1, DuelsTried).Count(seed => CampBattles.Compute(
            own.Tables, CampBattles.Document(
                own.Turn, play, [CampTeams.Of(own, play)[0]], [rival(seed)])).IsAttackWin) / (double)DuelsTried;
    });
}
