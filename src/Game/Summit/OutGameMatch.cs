namespace Sixways.Game.Summit;

/// <summary>A lord in a bracket.</summary>
public sealed record OutGameHead(string gpId, string name, int icon)
{
    public bool IsMe => gpId == PlayerInfo.Instance.GpId;

    public static OutGameHead Read(JsonValue json) => new(json.GetString("gpId"), json["name"].GetText(), json.GetInt("icon"));
}

/// <summary>A match of the knockout.</summary>
/// <param name="isWin">Seen from the attacker: 1 won, 0 lost, below 0 not fought yet.</param>
/// <param name="logId">The number of the fight, which can be seen again; 0 before it.</param>
public sealed record OutGameMatch(int teamId, PeakGameState step, int isWin, long logId, OutGameHead attack, OutGameHead defend)
{
    public bool IsOver => isWin >= 0;

    /// <summary>Whether it was fought. Those that nobody watched were not, though they are over.</summary>
    public bool HasReplay => logId > 0;

    public OutGameHead? Winner => isWin < 0 ? null : isWin == 0 ? defend : attack;

    public static OutGameMatch Read(PeakGameState step, JsonValue json) => new(
        json.GetInt("teamId"), step, json.GetInt("isWin", -1), json.GetLong("logId"), OutGameHead.Read(json["attack"]),
        OutGameHead.Read(json["defend"]));
}

/// <summary>
/// A bracket as it stands: the matches of its four groups, and those of the group winners, each list in the order of its steps.
/// </summary>
public sealed record OutGameBracket(IReadOnlyList<IReadOnlyList<OutGameMatch>> Groups, IReadOnlyList<OutGameMatch> Finals)
{
    public static readonly OutGameBracket Empty = new([], []);

    public static OutGameBracket Read(JsonValue json) =>
        new([.. json["groupBattleInfo"].Select(group => ReadSteps(group["teamInfo"]))], ReadSteps(json["championInfo"]));

    /// <summary>The matches of a group from 0 to 3, or the finals.</summary>
    public IReadOnlyList<OutGameMatch> MatchesOf(int group) => Groups.Count == 0 ? [] : group < Groups.Count ? Groups[group] : Finals;

    public OutGameMatch? Match(int teamId) =>
        Groups.SelectMany(group => group).Concat(Finals).FirstOrDefault(match => match.teamId == teamId);

    private static List<OutGameMatch> ReadSteps(JsonValue steps) =>
        [.. steps.SelectMany(step => step["groupInfo"].Select(match => OutGameMatch.Read((PeakGameState)step.GetInt("step"), match)))];
}
