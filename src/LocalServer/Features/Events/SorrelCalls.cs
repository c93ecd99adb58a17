namespace Sixways.LocalServer;

/// <summary>While Sorrel is in port, whoever of her quality would come to the Hero Altar lets her go first.</summary>
public static class SorrelCalls
{
    /// <summary>Tells who comes when somebody is drawn. Things stay as they are.</summary>
    internal static Func<int, int> WhoComesFor(Player player)
    {
        var visit = CalendarEvent.Running(player, EventKind.HeroCalls)
            .Concat(CalendarEvent.Running(player, EventKind.HeroStays)).FirstOrDefault();
        if (visit == null)
            return static drawn => drawn;
        var heroes = player.Tables.Lookup<HeroGrowth>().Heroes;
        var guest = heroes[int.Parse(visit.Rule("hero"))];
        return drawn => heroes.GetValueOrDefault(drawn)?.Quality == guest.Quality ? guest.Id : drawn;
    }

    [Hears]
    private static void Describe(Player player, TellingEvent telling)
    {
        if (telling.Event.Kind is EventKind.HeroCalls or EventKind.HeroStays)
            telling.Data["title"] = JsonValue.Text("Every SS hero is Sorrel now");
    }
}
