namespace Sixways.LocalServer;

/// <summary>What a team room does. The client opens the screen that goes with it.</summary>
internal enum RoomStatus { Gathering = 0, Banning = 5, Placing = 10, Matching = 30 }

/// <summary>
/// A team room: a document that all its members are told of, kept until its last player has gone. What only the server needs stands under
/// "private".
/// </summary>
internal sealed class TeamRoom
{
    private const string Private = "private";

    private readonly Turn turn;
    private readonly JsonValue room;

    private TeamRoom(Turn turn, JsonValue room) => (this.turn, this.room) = (turn, room);

    public string Id => room.GetString("roomId");

    public int Play => room.GetInt("playId");

    public Player Captain => turn.Find(room.GetString("captainId"))!;

    public BattleTotalFunctionEntity Limits => turn.Tables.Load<GameConfigBattleTotalFunction>().Root.First(row => row.Id == Play);

    public RoomStatus Status => (RoomStatus)room.GetInt("roomStatus");

    /// <summary>The members by their seats.</summary>
    public List<Player> Members => [.. room["position"].Select(id => turn.Find(id.GetString())!)];

    public bool IsFull => room["position"].GetLength() >= Limits.MaxPlayer;

    /// <summary>Members who are players of flesh and blood, not of the computer.</summary>
    public IEnumerable<Player> Lords => Members.Where(member => !member.IsOfTheCast);

    public TeamChapterEntity? Chapter => turn.Tables.Load<GameConfigTeamChapter>().Root
        .FirstOrDefault(row => Play == PvpPlayId.TeamStory && row.Id == room.GetInt("instanceId")
            && row.Difficulty == room.GetInt("level"));

    public bool HasHelpers
    {
        get => room.GetInt("unlockRobot") == 1;
        set => room["unlockRobot"] = value ? 1 : 0;
    }

    /// <summary>The point of the guild war that the room is about; 0 in other plays.</summary>
    public int WarPoint => room.GetInt("warPointId");

    /// <summary>In the guild war: the room is there to take its point, not to hold it.</summary>
    public bool Attacks => room["isAttack"].GetBoolean();

    /// <summary>Whether it stands guard at a point of the war.</summary>
    public bool Guards => WarPoint > 0 && !Attacks;

    /// <summary>Line-ups, who is on the way, and when the phase ends.</summary>
    public JsonValue Secrets => room.EnsureObject(Private);

    public static IEnumerable<TeamRoom> All(Turn turn) =>
        [.. turn.Shared("teamRooms").Members.Select(room => new TeamRoom(turn, room.Value))];

    public static TeamRoom? Find(Turn turn, string id) =>
        turn.Shared("teamRooms").Get(id) is { } room && !room.IsNull() ? new(turn, room) : null;

    public static TeamRoom Of(Player player) =>
        Find(player.Turn, player[TeamGathering.RoomId].GetString()) ?? throw new Refusal(Refused.TeamGone);

    public static TeamRoom Create(Player captain, int play, int chapter = 0, int difficulty = 0)
    {
        var (turn, id) = (captain.Turn, Guid.NewGuid().ToString("N")[..12]);
        turn.Shared("teamRooms")[id] = new JsonValue
        {
            ["roomId"] = id,
            ["playId"] = play,
            ["captainId"] = captain.Id,
            ["instanceId"] = chapter,
            ["level"] = difficulty,
            ["createdTime"] = turn.Now,
            ["position"] = JsonValue.Array(),
            ["members"] = JsonValue.Array(),
            ["addtion"] = JsonValue.Array(),
        };
        var room = Find(turn, id)!;
        room.Seat(captain, isHelper: false);
        return room;
    }

    public bool Has(string id) => room["position"].Any(member => member.GetString() == id);

    public bool IsHelper(Player member) => RecordOf(member).GetInt("gamerType") == 1;

    /// <summary>
    /// How often a reward's share for company is paid: once for each other player, and in the arena once more for each of one's own guild.
    /// </summary>
    public int Company(Player lord)
    {
        var others = Members.Where(member => member.Id != Captain.Id && !IsHelper(member)).ToList();
        var guild = Play == PvpPlayId.TeamStory ? null : Guild.Of(lord)?.Members;
        return others.Count + (guild != null && guild.HasKey(Captain.Id) ? others.Count(member => guild.HasKey(member.Id)) : 0);
    }

    public bool IsReady(Player member) => RecordOf(member).GetInt("ready") == 1;

    public void SetReady(Player member, bool ready)
    {
        RecordOf(member)["ready"] = ready ? 1 : 0;
        room["allowBattle"] = Members.All(other => other.Id == Captain.Id || IsReady(other)) && Members.Count >= Limits.MinPlayer ? 1 : 0;
    }

    public void Seat(Player player, bool isHelper)
    {
        room["position"].Add(player.Id);
        room["members"].Add(new JsonValue
        {
            ["gpId"] = player.Id,
            ["gpName"] = Profile.ShownName(player),
            ["level"] = player.Level,
            ["battleSword"] = player[Profile.Power],
            ["icon"] = player[Profile.Icon],
            ["iconFrame"] = player[Profile.Frame],
            ["vipScore"] = player[Profile.VipScore],
            ["societyId"] = Guild.Of(player)?.Id ?? "",
            ["gamerType"] = isHelper ? 1 : 0,
            ["ready"] = 0,
        });
        SetReady(player, false);
        if (!player.IsOfTheCast)
            player[TeamGathering.RoomId] = Id;
    }

    /// <summary>
    /// Whoever goes takes their heroes along. The captain's place falls to the next player, and a room without any is gone.
    /// </summary>
    public void Remove(Player player)
    {
        room["position"].RemoveAll(id => id.GetString() == player.Id);
        room["members"].RemoveAll(member => member.GetString("gpId") == player.Id);
        Secrets.EnsureObject("lineUps").Remove(player.Id);
        if (!player.IsOfTheCast)
            player[TeamGathering.RoomId] = "";
        if (!Lords.Any())
            turn.Shared("teamRooms").Remove(Id);
        else if (room.GetString("captainId") == player.Id)
            MakeCaptain(Lords.First());
        else
            SetReady(Captain, IsReady(Captain));
    }

    public void MakeCaptain(Player player)
    {
        room["captainId"] = player.Id;
        SetReady(player, false);
    }

    public void SetOut(int warPoint, bool attacks) => (room["warPointId"], room["isAttack"]) = (warPoint, attacks);

    /// <summary>
    /// The battle has begun. Whoever comes back from it can begin the next one; the computer's players are ready at once.
    /// </summary>
    public void GatherAgain()
    {
        Begin(RoomStatus.Gathering);
        foreach (var member in Members)
            SetReady(member, member.IsOfTheCast && member.Id != Captain.Id);
        TellAll();
    }

    public void SwapSeats(Player one, Player other)
    {
        var seats = room["position"].Select(id => id.GetString()).ToList();
        var (here, there) = (seats.IndexOf(one.Id), seats.IndexOf(other.Id));
        (seats[here], seats[there]) = (seats[there], seats[here]);
        room["position"] = JsonValue.Array(seats);
    }

    /// <param name="seconds">How long it may last; 0 without an end.</param>
    public void Begin(RoomStatus status, int seconds = 0)
    {
        room["roomStatus"] = (int)status;
        room["isMatch"] = status == RoomStatus.Matching ? 1 : 0;
        if (status == RoomStatus.Banning)
            room["beginBanHeroTime"] = turn.Now;
        if (status == RoomStatus.Placing)
            room["beginEmbattleTime"] = turn.Now;
        Secrets["until"] = seconds == 0 ? 0 : turn.Now + seconds;
    }

    public JsonValue Told()
    {
        var told = room.DeepCopy();
        told.Remove(Private);
        told["banHeroId"] = Secrets.GetInt("banned");
        if (WarPoint > 0)
            WarGuards.TellPower(this, told);
        return told;
    }

    public void TellAll() => Tell(NetCall.ON_TEAM_UPDATE, Told());

    public void Tell(int code, JsonValue data)
    {
        foreach (var lord in Lords)
            lord.TellOnline(code, data);
    }

    private JsonValue RecordOf(Player member) => room["members"].Find("gpId", member.Id)!;
}
