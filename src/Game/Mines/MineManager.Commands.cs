namespace Sixways.Game.Mines;

// What the player asks for. Every answer ends up in the mines' records.
public sealed partial class MineManager
{
    private IReadOnlyList<JsonValue> enemies = [];
    private IReadOnlyList<MineMemberNum> mates = [];

    /// <summary>Those who have done something to the player, the latest first.</summary>
    public List<MineOccupyInfo> Enemies =>
    [
        .. enemies.Select(enemy => new MineOccupyInfo(enemy.GetInt("type"), enemy.GetInt("id"), BasePlayer.Read(enemy["profileInfo"]),
            enemy["mine"].FirstOrDefault() is { } mine ? GetMine(mine.GetInt("area"), mine.GetInt("page"), mine.GetInt("index")) : null,
            enemy.GetLong("time"))),
    ];

    /// <summary>Where the members of the player's guild dig.</summary>
    public IReadOnlyList<MineMemberNum> Mates => mates;

    /// <param name="end">Tells whether the page has come.</param>
    public void RequestMinePage(int area, int page, Action<bool> end) => new SocketIOCommand(NetProtocol.LOAD_MINE_PAGE, reply =>
    {
        var held = Answer(reply, NetCall.LOAD_MINE_PAGE);
        foreach (var mine in GetPage(area, page))
        {
            if (held.FirstOrDefault(entry => entry.GetInt("index") == mine.Index) is { } entry)
                mine.Init(entry);
            else
                mine.Clear();
        }
        end(true);
    }, _ => end(false))
    {
        ["area"] = area,
        ["page"] = page,
    }.Send();

    [OnLogin]
    public void LoadMyMine() => new SocketIOCommand(NetProtocol.LOAD_MY_MINE) { BlockType = BlockType.NoBlock }.Send();

    public void LoadMineEnemy(Action success) => new SocketIOCommand(NetProtocol.LOAD_MINE_ENEMY, reply =>
    {
        enemies = [.. Answer(reply, NetCall.LOAD_MINE_ENEMY)];
        // They come with the state of the mines in which they are now.
        foreach (var mine in enemies.SelectMany(enemy => enemy["mine"]))
            UpdateMine(mine);
        success();
    }).Send();

    public void DeleteMineEnemyLog(string targetGpid)
    {
        enemies = [.. enemies.Where(enemy => enemy["profileInfo"].GetString("gpId") != targetGpid)];
        new SocketIOCommand(NetProtocol.DELETE_ENEMY_LOG) { BlockType = BlockType.NoBlock, ["targetGpid"] = targetGpid }.Send();
    }

    public void LoadSocietyMine(Action success) => new SocketIOCommand(NetProtocol.LOAD_SOCIETY_MINE, reply =>
    {
        mates = [.. Answer(reply, NetCall.LOAD_SOCIETY_MINE).Select(page => new MineMemberNum(
            "", page["societyMine"].GetInt("area"), page["societyMine"].GetInt("page"), page.GetInt("num")))];
        success();
    }).Send();

    public void LoadMineInfo(MineInfo mine) => Command(NetProtocol.LOAD_MINE_INFO, mine).Send();

    /// <summary>The next level is dearer: a double click pays for one.</summary>
    public void UpgradeMine(MineInfo mine) => Command(NetProtocol.UPGRADE_MINE, mine, _ => Pointer.EndClick()).Send();

    public void FightMine(MineInfo mine)
    {
        var command = Command(NetProtocol.MINE_FIGHT, mine);
        command.BlockType = BlockType.BlockAndMask;
        command.Send();
    }

    /// <summary>Somebody may have been quicker; then the mine is not as it was shown.</summary>
    public void GetBox(MineInfo mine, int boxId)
    {
        var command = Command(NetProtocol.GET_BOX_REWARD, mine, failure: _ => LoadMineInfo(mine));
        command["boxId"] = boxId;
        command.Send();
    }

    private static JsonValue Answer(JsonValue reply, int code) => GameUtil.GetServerJsonToData(reply, code) ?? JsonValue.Array();

    private static SocketIOCommand Command(
        int code, MineInfo mine, Action<JsonValue>? success = null, Action<JsonValue>? failure = null) => new(code, success, failure)
    {
        ["area"] = mine.Area,
        ["page"] = mine.Page,
        ["index"] = mine.Index,
    };

    /// <summary>The pay of a shift comes by letter.</summary>
    private static void RequestRewardMsg(int area) => new SocketIOCommand(NetProtocol.GET_MINE_MSG) { ["area"] = area }.Send();
}
