namespace Sixways.Game.Player;

/// <summary>Whether it is day or night in town, and wherever else its sky is seen.</summary>
public static class TownHour
{
    private const int Dawn = 6, Dusk = 20;

    /// <summary>The first day begins in the morning, as everybody says, whenever it is played.</summary>
    public static bool IsNight =>
        PlayerInfo.Instance.DayOfPlay > 1 && TimeUtility.ConvertIntDateTime(ServerClock.Now).Hour is < Dawn or >= Dusk;
}
