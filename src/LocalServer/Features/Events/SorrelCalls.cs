namespace Sixways.LocalServer;

/// <summary>While Sorrel is in port, whoever of her quality would come to the Hero Altar lets her go first.</summary>
public static class SorrelCalls
{
    /// <summary>Who comes in place of a drawn hero; any other draw stays as it is.</summary>
    internal static DrawRewardEntity Instead(Player player, DrawRewardEntity drawn)
    {
        var visit = CalendarEvent.Running(player, EventKind.HeroCalls)
            .Concat(CalendarEvent.Running(player, EventKind.HeroStays)).FirstOrDefault();
        var heroes = player.Tables.Load<GameConfigHero>().Root;
        if (visit == null || heroes.FirstOrDefault(hero => hero.Id == drawn.Id) is not { } other)
            return drawn;
        var guest = heroes.First(hero => hero.Id == int.Parse(visit.Rule("hero")));
        return other.Quality == guest.Quality ? new() { Id = guest.Id, Num = drawn.Num } : drawn;
    }

    [Hears]
    private static void Describe(Player player, TellingEvent telling)
    {
        if (telling.Event.Kind is EventKind.HeroCalls or EventKind.HeroStays)
            telling.Data["title"] = JsonValue.Text("Every SS hero is Sorrel now");
    }
}
