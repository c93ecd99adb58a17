namespace Sixways.LocalServer;

/// <summary>The one clock of the war: it begins and ends by the hours of its play, whoever is there.</summary>
public static class WarPhases
{
    [Alarm]
    private static long Change(Turn turn)
    {
        var (war, hours) = (new GuildWar(turn), GuildWar.Hours(turn));
        if (hours.IsOpen && !war.IsOn)
        {
            WarSpoils.SendWhatWasLeft(turn);
            war.Begin();
        }
        else if (!hours.IsOpen && war.IsOn)
        {
            End(war, turn);
        }
        return hours.NextChange;
    }

    private static void End(GuildWar war, Turn turn)
    {
        war.End();
        foreach (var row in war.Rows)
            WarAttacks.Dismiss(war, turn, row.Id);
        WarSpoils.Share(war, turn);
        turn.Wake(TellOfTheWinner, turn.Now + 1);
    }

    /// <summary>An alarm of its own, because nobody wants to hear of a war that ended while the server was off.</summary>
    [Alarm(MakesUp = 1)]
    private static long TellOfTheWinner(Turn turn)
    {
        var war = new GuildWar(turn);
        if (turn.Now == war.Ended + 1 && war.Ranking is [var best, ..])
            Announcements.Tell(turn, "war", ("guild", best.Name));
        return long.MaxValue;
    }

    /// <summary>Moves the server's clock to the beginning of the next war, or to the end of the one that is on.</summary>
    [Console("war")]
    private static void Next(Player player, Arguments args) => Days.MoveTo(player, GuildWar.Hours(player.Turn).NextChange);
}
