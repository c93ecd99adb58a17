namespace Sixways.Game.Bosses;

/// <summary>One boss with all who have fought it.</summary>
/// <param name="myMaxDamage">The player's best fight; with one, fights can go on by themselves.</param>
public sealed record WildBossConfig(WildBossListConfig wildBossListConfig, long myMaxDamage, IReadOnlyList<WildBossMenberConfig> menberList)
{
    public WildBossMenberConfig? Me => menberList.FirstOrDefault(member => member.gpId == PlayerInfo.Instance.GpId);

    public static WildBossConfig Of(JsonValue told) =>
        new(WildBossListConfig.Of(told), told.GetLong("myMaxDamage"), [.. told["rank"].Select(WildBossMenberConfig.Of)]);

    /// <summary>The chests that a member gets if the ranks stay as they are.</summary>
    public int ChestsOf(WildBossMenberConfig member) => WildBossShare.ChestsFor(GlobalConfig.Instance, member.rank, menberList.Count);
}

/// <summary>Somebody who has fought a wild boss.</summary>
/// <param name="isOwner">The one who has called it.</param>
public sealed record WildBossMenberConfig(
    string gpId, string name, int icon, int frame, long battleSword, int level, bool isOwner, long score, string societyName, int rank)
{
    public static WildBossMenberConfig Of(JsonValue told) => new(
        told.GetString("gpId"), told["name"].GetText(), told.GetInt("icon"), told.GetInt("iconFrame"), told.GetLong("battleSword"),
        told.GetInt("level"), told.GetInt("isOwner") > 0, told.GetLong("score"), told["scoietyName"].GetText(), told.GetInt("rank"));
}
