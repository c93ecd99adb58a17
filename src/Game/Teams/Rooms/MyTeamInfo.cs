using static BaseEntity.Types;

namespace Sixways.Game.Teams;

/// <summary>The team room that the player is in, as the server last told it.</summary>
public sealed class MyTeamInfo
{
    private readonly Dictionary<string, MyTeamMemberInfo> memberDict = [];
    private readonly List<string> memberPosList = [];

    public MyTeamInfo(JsonValue room) => UpdateTeamMember(room);

    public string? roomId { get; private set; }

    public string captainId { get; private set; } = "";

    /// <summary>The team chapter, and its difficulty; other plays have neither.</summary>
    public int instanceId { get; private set; }

    public int level { get; private set; }

    /// <summary>The server lets the battle begin.</summary>
    public bool canBattle { get; private set; }

    /// <summary>Stand-ins may fill the seats.</summary>
    public bool unlockRobot { get; private set; }

    public List<AddBattleProp> addtionList { get; private set; } = [];

    public BattleTotalFunctionEntity? battleTotalConfig { get; private set; }

    public PvpBattleFunctionEntity? pvpBattleConfig { get; private set; }

    public bool isFull => battleTotalConfig is { } limits && memberPosList.Count >= limits.MaxPlayer;

    public int PlayId { get; private set; }

    /// <summary>In the guild war: the room attacks its point of the map, or else defends it.</summary>
    public bool IsAttack { get; private set; }

    public int WarPointId { get; private set; }

    /// <summary>The members stand at a point of their guild. They may look at other screens meanwhile.</summary>
    public bool IsGuard => PlayId == PvpPlayId.SocietyWar && !IsAttack;

    public long CreatedTime { get; private set; }

    public long beginEmbattleTime { get; private set; }

    public long beginBanHeroTime { get; private set; }

    /// <summary>The hero whom the captain has banned from this fight; 0 for none.</summary>
    public int BannedHero { get; private set; }

    public TeamRoomStatus roolStatus { get; private set; }

    public bool IsMatch { get; private set; }

    public long attackBattleSword { get; private set; }

    public long defendBattleSword { get; private set; }

    /// <summary>Reads what the room's document has; what it leaves out stays.</summary>
    public void UpdateTeamMember(JsonValue room)
    {
        CreatedTime = room.GetLong("createdTime", CreatedTime);
        WarPointId = room.GetInt("warPointId", WarPointId);
        IsAttack = room.HasKey("isAttack") ? room["isAttack"].GetBoolean() : IsAttack;
        roomId = room.HasKey("roomId") ? room["roomId"].GetText() : roomId;
        captainId = room.HasKey("captainId") ? room["captainId"].GetText() : captainId;
        (level, instanceId, PlayId) = (room.GetInt("level", level), room.GetInt("instanceId", instanceId), room.GetInt("playId", PlayId));
        IsMatch = room.GetInt("isMatch", IsMatch ? 1 : 0) == 1;
        unlockRobot = room.GetInt("unlockRobot", unlockRobot ? 1 : 0) == 1;
        roolStatus = (TeamRoomStatus)room.GetInt("roomStatus", (int)roolStatus);
        beginBanHeroTime = room.GetLong("beginBanHeroTime", beginBanHeroTime);
        beginEmbattleTime = room.GetLong("beginEmbattleTime", beginEmbattleTime);
        BannedHero = room.GetInt("banHeroId", BannedHero);
        attackBattleSword = room.GetLong("attackBattleSword", attackBattleSword);
        defendBattleSword = room.GetLong("defendBattleSword", defendBattleSword);
        if (PlayId == 0)
        {
            WQDebug.Log("A team needs a mode.");
            return;
        }
        battleTotalConfig = PvpBattleLogManager.Instance.GetBattleTotalFunctionEntity(PlayId);
        pvpBattleConfig = PvpBattleLogManager.Instance.GetPvpBattleFunctionEntity(PlayId);
        ReadMembers(room);
    }

    public MyTeamMemberInfo? GetMyInfo() => GetMemberInfo(PlayerInfo.Instance.GpId);

    /// <summary>Who sits on a seat, counted from 0.</summary>
    public MyTeamMemberInfo? GetMemberInfo(int seat) => GetMemberInfo(memberPosList.ElementAtOrDefault(seat) ?? "");

    public MyTeamMemberInfo? GetMemberInfo(string gpId) => memberDict.GetValueOrDefault(gpId);

    /// <summary>The members by their seats.</summary>
    public IReadOnlyList<string> GetMemberSortList() => memberPosList;

    public int GetMemberSort(string gpId) => memberPosList.IndexOf(gpId);

    public TeamChapterEntity? GetTeamChapterConfig() => TeamChapterManager.Instance.GetTeamChapterEntityByDifficulty(instanceId, level);

    /// <summary>The level that opens what the room plays.</summary>
    public int OpenLevel => GotoFucManager.Instance.GetFunctionConfigOfId(battleTotalConfig?.FunctionId ?? 0)?.OpenLevel ?? 0;

    /// <summary>Whether the player may invite everybody at once.</summary>
    public bool CanShowOneInvitation() => GetTeamChapterConfig() is { } chapter
        && (PlayerInfo.Instance.Level >= chapter.OpenLevel + GlobalConfig.Instance.teamBattleAutoInviteLevelLimit
            || PlayerInfo.Instance.VipLevel >= GlobalConfig.Instance.teamBattleAutoInviteVipLimit);

    private void ReadMembers(JsonValue room)
    {
        if (room["members"] is { } members && !members.IsNull())
        {
            memberDict.Clear();
            foreach (var member in members)
            {
                var gpId = member["gpId"].GetText();
                if (!memberDict.ContainsKey(gpId))
                    memberDict.Add(gpId, new());
                memberDict[gpId].UpdateInfo(member);
            }
        }
        if (room["addtion"] is { } bonuses && !bonuses.IsNull())
            addtionList = [.. bonuses.Select(bonus =>
                new AddBattleProp { Attr = (AttributeType)bonus.GetInt("attr"), Value = bonus.GetInt("value") })];
        if (room["position"] is { } seats && !seats.IsNull())
        {
            memberPosList.Clear();
            memberPosList.AddRange(seats.Select(seat => seat.GetText()));
        }
        canBattle = room.GetInt("allowBattle", canBattle ? 1 : 0) == 1;
    }
}
