namespace Sixways.LocalServer;

/// <summary>Line-ups by the type of team, an older form beside that of <see cref="Formations"/>: the heroes of nine places.</summary>
public static class SavedTeams
{
    public static readonly Section Teams = new("teamInfo", "[]")
    {
        Notify = Notify.Records("teamType", changed: NetCall.ON_UPDATE_BATTLE_TEAM_INFO),
    };

    private const int Places = 9, FirstType = 1, LastType = 3;

    [Command(NetProtocol.ON_SAVE_TEAM_INFO)]
    private static void Save(Player player, Arguments args)
    {
        var (type, team) = (args.Int("teamType", FirstType, LastType), args.Ints("team"));
        var heroes = team.Where(hero => hero != 0).ToList();
        Refusal.If(team.Count > Places || heroes.Distinct().Count() < heroes.Count, Refused.BadArguments);
        heroes.ForEach(hero => Roster.Owned(player, hero));
        player[Teams].RemoveAll(saved => saved.GetInt("teamType") == type);
        player[Teams].Add(new JsonValue { ["teamType"] = type, ["team"] = JsonValue.Array(team) });
    }
}
