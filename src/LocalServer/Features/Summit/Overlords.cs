/*
 * Closes a season's knockout and keeps a list of its champions, newest first, in shared state.
 * Crown must run once the matches are fought, since ranks and the winner are read from their
 * results. Tell shows that list, and Take pays a reward from it; both join an entry to the
 * player's own section through the entry's id.
 */
namespace Sixways.LocalServer;

/// <summary>
/// Whoever wins the final of the kings is overlord until the next one. Everybody else may bring their respects, once for each.
/// </summary>
public static class Overlords
{
    private const int OwnReward = 1, Worship = 2, RoyalChest = 3, MostRemembered = 10;

    /// <summary>The rewards that the player has taken, by the overlord's id.</summary>
    private static readonly Section Taken = new("overlordRewards", "{}") { Notify = Notify.Private };

    private static JsonValue All(Turn turn) => turn.Shared("overlords").EnsureArray("list");

    /// <summary>The knockout is over. Its best become a part of the summit, and everybody gets what the rank is worth.</summary>
    internal static void Crown(Turn turn)
    {
        foreach (var bracket in Bracket.All(turn))
        {
            foreach (var player in Profile.Named(turn).Where(player => bracket.Lords.HasKey(player.Id)))
            {
                // The reward table counts through both brackets, so the second starts after 32:
                // its winner has rank 1 in the letter but is paid as 32 + 1 = 33.
                var (rank, before) = (bracket.RankOf(player.Id), Array.IndexOf(Bracket.Names, bracket.Name) * Bracket.Size);
                Post.Send(player, "knockout", RankRewards.Of(turn.Tables, RankType.OutMasterGameRank, before + rank), ("place", $"{rank}"));
            }
        }
        var kings = Bracket.All(turn).First();
        var final = kings.MatchesOf(PeakGameState.OutGameChampion).Single();
        var (attack, defend) = Knockout.Sides(kings, final);
        // Any value but 1 counts as the defender's victory, even the -1 of a match not yet fought.
        var overlord = final.GetInt("isWin") == 1 ? attack : defend;
        overlord["id"] = $"{SummitSeason.Begun(turn)}";
        overlord["isSameArea"] = 1;
        All(turn).Insert(0, overlord);
        // One entry comes in per call, so dropping index 10, the eleventh and oldest, is enough.
        if (All(turn).GetLength() > MostRemembered)
            All(turn).RemoveAt(MostRemembered);
        Announcements.Tell(turn, "summit", ("name", overlord["name"].GetText()));
    }

    [Command(NetProtocol.PEAK_GAME_OVERLORD_INFO)]
    private static void Tell(Player player, Arguments args)
    {
        player.RequireOpen(WndType.PeakGame);
        var all = All(player.Turn).Select(overlord =>
            overlord.DeepCopy().Add("receiveInfo", TakenFrom(player, overlord.GetString("id")).DeepCopy())).ToList();
        // Outside this step the newest overlord moves to the history: of three entries, one is
        // current and two are past during it, otherwise all three are past.
        var hasCurrent = all.Count > 0 && SummitSeason.StepOf(player.Turn) == PeakGameState.OverLord;
        player.Tell(NetCall.GET_OUT_GAME_OVER_LOAD_INFO, new JsonValue
        {
            ["currInfo"] = hasCurrent ? all[0] : JsonValue.Object(),
            ["historyInfo"] = JsonValue.Array(all.Skip(hasCurrent ? 1 : 0)),
        });
    }

    [Command(NetProtocol.GET_OVERLORD_REWARD)]
    private static void Take(Player player, Arguments args)
    {
        player.RequireOpen(WndType.PeakGame);
        var (kind, id) = (args.Int("type", OwnReward, RoyalChest), args.Text("id"));
        var overlord = All(player.Turn).Find("id", id) ?? throw new Refusal(Refused.BadArguments);
        var isOwn = overlord.GetString("gpId") == player.Id;
        // Overlords can't worship themselves, and others can't take the overlord's own reward; the
        // chest passes here for both.
        Refusal.If(isOwn ? kind == Worship : kind == OwnReward, Refused.BadArguments);
        // Only the newest entry, at index 0, still has a chest.
        Refusal.If(kind == RoyalChest && !ReferenceEquals(overlord, All(player.Turn)[0]), Refused.BadArguments);
        Refusal.If(TakenFrom(player, id).Contains(kind), Refused.AlreadyClaimed);
        TakenFrom(player, id).Add(kind);
        player.Give(Sheet.Lines("overlords").First(line => line.Int("kind") == kind).Items("gift"), shown: true);
    }

    private static JsonValue TakenFrom(Player player, string overlord) => player[Taken].EnsureArray(overlord);
}
