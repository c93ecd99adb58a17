/*
 * Merges the fights that arrive with the arena's data into the stored record and serves them to
 * the record window. Take calls SaveLogToFile, which also stores the newest fight's time;
 * RequestData sends that time back as "lastLogTime". Clear forgets the loaded record through
 * records.
 */
namespace Sixways.Game.Arena;

// The last fights of the player, kept on this machine: the server is asked only for newer ones.
public sealed partial class ArenaManager
{
    private const int MostRecords = 20;

    private readonly RoleRecord<VeskArenaRecordDatas> records = new("Arena_log_");

    private VeskArenaRecordDatas Records => records.Value;

    /// <summary>Newest first.</summary>
    public IReadOnlyList<VeskArenaRecordEntity> GetRecordDatas() => Records.ArenaLogs;

    public void Replay(VeskArenaRecordEntity record) =>
        new SocketIOCommand(NetProtocol.ON_GET_ARENA_RECORD) { BlockType = BlockType.BlockAndMask, ["id"] = record.Id }.Send();

    /// <summary>
    /// This only tells the server. HasFallen itself changes when the server sends
    /// "arenaRankDecRedPoint" or on Clear.
    /// </summary>
    public void SeeRecords()
    {
        if (HasFallen)
            new SocketIOCommand(NetProtocol.ON_ARENA_BATTLE_RED_CANCEL) { BlockType = BlockType.NoBlock }.Send();
    }

    internal void SaveLogToFile(JsonValue arenaLogs)
    {
        // Without new fights the record and its time stay as they are. The check also guarantees
        // that all[0] exists below.
        if (arenaLogs.GetLength() <= 0)
            return;
        // The server's entries come first, so DistinctBy keeps them over stored ones with the same
        // id. With 3 new and 20 stored, one of them repeated, 22 remain and the oldest 2 are
        // dropped.
        var all = arenaLogs.Select(Read).Concat(Records.ArenaLogs).DistinctBy(record => record.Id)
            .OrderByDescending(record => record.CreatedAt).Take(MostRecords).ToList();
        records.Save(new() { LastLogTime = all[0].CreatedAt, ArenaLogs = { all } });
    }

    private static VeskArenaRecordEntity Read(JsonValue json) => new()
    {
        Id = json.GetString("id"),
        BattleRank = json.GetInt("battleRank"),
        BattleGpId = json.GetString("battleGpId"),
        BattleName = json["battleName"].GetText(),
        BattleIcon = json.GetInt("battleIcon"),
        BattleLevel = json.GetInt("battleLevel"),
        TargetRank = json.GetInt("targetRank"),
        TargetGpId = json.GetString("targetGpId"),
        TargetName = json["targetName"].GetText(),
        TargetIcon = json.GetInt("targetIcon"),
        TargetLevel = json.GetInt("targetLevel"),
        IsWin = json.GetInt("isWin"),
        CreatedAt = json.GetLong("createAt"),
        BattleVip = json.GetInt("battleVip"),
        TargetVip = json.GetInt("targetVip"),
        BattleCombat = Bounded(json.GetLong("battleSword")),
        TargetCombat = Bounded(json.GetLong("targetBattleSword")),
        SocietyName = json["societyName"].GetText(),
        TargetSocietyName = json["targetSocietyName"].GetText(),
    };

    // The record's file has 32 bits for a power.
    private static int Bounded(long power) => (int)Math.Min(int.MaxValue, power);
}
