namespace Sixways.Rules;

/// <summary>Where the summit season stands.</summary>
public enum PeakGameState
{
    NoGame = 0,
    ScoreGame = 1,
    OutGame32To16FirstDay = 2,
    OutGame32To16SecondDay = 3,
    OutGame16TO8 = 4,
    OutGame8TO4 = 5,
    OutGame4To2 = 6,
    OutGameThird = 7,
    OutGameChampion = 8,

    /// <summary>The final is over, and its winner is the overlord.</summary>
    OverLord = 9,
    Cancel = 100,
}
