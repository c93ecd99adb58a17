namespace Sixways.Game.Teams;

/// <summary>What goes on in a team room, by the server's numbers. Others mean nothing to the screens.</summary>
public enum TeamRoomStatus
{
    Gathering = 0,
    BanningHeroes = 5,
    PlacingHeroes = 10,
    Matching = 30,
}
