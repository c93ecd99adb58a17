namespace Sixways.Game.Summit;

/// <summary>One side of a match.</summary>
/// <param name="banHeroId">The hero whom this lord has banned for the other; 0 for none.</param>
/// <param name="supportRate">The share of the bets, in hundredths of a per cent.</param>
/// <param name="betRate">What a bet pays for each coin; 0 when it is not published.</param>
public sealed record OutGameMatchInfo(
    string gpId, string areaId, string name, int icon, int iconFrame, int level, long battleSword, SummitLineUp LineUp, int banHeroId,
    int supportRate, float betRate)
{
    public bool IsMe => gpId == PlayerInfo.Instance.GpId;

    public static OutGameMatchInfo Read(JsonValue json) => new(
        json.GetString("gpId"),
        json.GetString("areaId"),
        json["name"].GetText(),
        json.GetInt("icon"),
        json.GetInt("iconFrame"),
        json.GetInt("level"),
        json.GetLong("battleSword"),
        SummitLineUp.Read(json["teamInfo"], json["heroInfo"]),
        json.GetInt("banHeroId"),
        json.GetInt("supportRate"),
        (float)json.GetDouble("betRate"));
}

/// <summary>Both sides of a match, and the player's bet on it.</summary>
public sealed record OutGameMatchSides(OutGameMatchInfo attack, OutGameMatchInfo defend, BetInfo? bet)
{
    /// <summary>Whom the player has backed.</summary>
    public OutGameMatchInfo? Backed => bet == null ? null : bet.gpId == attack.gpId ? attack : defend;

    public static OutGameMatchSides Read(JsonValue json) => new(
        OutGameMatchInfo.Read(json["attack"]), OutGameMatchInfo.Read(json["defend"]),
        json["myBetInfo"].Select(BetInfo.Read).FirstOrDefault());
}

/// <summary>The player's bet on a match.</summary>
/// <param name="gpId">Whom it backs.</param>
/// <param name="won">What it has brought, 0 when it was lost; null before the match.</param>
public sealed record BetInfo(string gpId, int betNum, int? won)
{
    public static BetInfo Read(JsonValue json) =>
        new(json.GetString("gpId"), json.GetInt("betNum"), json.HasKey("won") ? json.GetInt("won") : null);
}

/// <summary>Somebody who has won the summit.</summary>
/// <param name="IsCurrent">No new season has begun since.</param>
public sealed record Overlord(string Id, OutGameMatchInfo Player, List<int> receiveInfo, bool isSameArea, bool IsCurrent)
{
    private const int OwnReward = 1, WorshipReward = 2, RoyalChest = 3;

    /// <summary>The overlord's own reward, or everybody else's.</summary>
    public int Reward => Player.IsMe ? OwnReward : WorshipReward;

    public bool HasReward => !receiveInfo.Contains(Reward);

    public bool HasChest => isSameArea && !receiveInfo.Contains(RoyalChest);

    public static Overlord Read(JsonValue json, bool isCurrent) => new(
        json.GetString("id"), OutGameMatchInfo.Read(json), [.. json["receiveInfo"].Select(kind => kind.GetInt())],
        json.GetInt("isSameArea") > 0, isCurrent);

    public void TakeReward() => Take(Reward);

    public void TakeChest() => Take(RoyalChest);

    private void Take(int kind) => new SocketIOCommand(NetProtocol.GET_OVERLORD_REWARD, _ => OutGameManager.Instance.NoteTaken(Id, kind))
    {
        ["type"] = kind, ["id"] = Id, ["isHistory"] = IsCurrent ? 0 : 1,
    }.Send();
}
