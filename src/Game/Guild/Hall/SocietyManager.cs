/*
 * Holds the player's guild as the server last told it. Methods marked Reads take fields from the
 * player's document, and those marked Push take single changes; most pushes alter the state first
 * and then call Announce, which tells listeners and refreshes the red dots. The id comes first and
 * Info only with the load that it sets off, so code must expect a guild without Info. An empty id
 * runs ForgetGuild, which empties the guild's data here and in the managers of war, story,
 * warehouse and log.
 */
namespace Sixways.Game.Guild;

/// <summary>The player's guild: what the server tells of it, and the commands that change it.</summary>
public sealed partial class SocietyManager : FeatureManager<SocietyManager>
{
    /// <summary>
    /// Keyed by gift id. Expired gifts stay in here and are only left out by Gifts, so read that
    /// one for what the player can see.
    /// </summary>
    private readonly OrderedDictionary<string, SocietyGiftInfo> giftInfoList = [];

    /// <summary>The one that was told last stands last.</summary>
    private readonly OrderedDictionary<int, SocietyTechnologyInfo> myTechnologyDict = [];

    /// <summary>
    /// Built at first use and dropped by Clear, so that the next use builds it from the table
    /// source again.
    /// </summary>
    private GuildRows? rows;

    public GuildRows Rows => rows ??= new(Tables.Source);

    /// <summary>The id of the player's guild; empty without one.</summary>
    public string SocietyId { get; private set; } = "";

    /// <summary>Null without a guild, and until it has been loaded.</summary>
    public SocietyInfo? Info { get; private set; }

    /// <summary>The guild's level; 0 without one.</summary>
    public int Level => Info?.Level ?? 0;

    /// <summary>
    /// Set from the player's document alone; ChangeMemberDuty alters the entry in the member list,
    /// not this.
    /// </summary>
    public SocietyDuty MyDuty { get; private set; }

    /// <summary>A lord or vice lord decides about applicants and settings.</summary>
    public bool IsOfficer => MyDuty != SocietyDuty.Commom;

    /// <summary>
    /// False while no guild is loaded, because a comparison with null is false.
    /// </summary>
    public bool HasRoomForViceLord => Info?.Members.Values.Count(member => member.Duty == SocietyDuty.ViceLord) < GuildRows.MostViceLords;

    /// <summary>
    /// Goes by the id, so it is already true while Info is still null and the load is under way.
    /// </summary>
    public bool HasGuild => SocietyId != "";

    /// <summary>The server second from which one who has left a guild may join or found the next.</summary>
    public long JoinAgainTime { get; private set; }

    /// <summary>
    /// The wait is over at the very second: with a JoinAgainTime of 1000 the player waits at 999
    /// and no longer at 1000.
    /// </summary>
    public bool MustWait => JoinAgainTime > ServerClock.Now;

    /// <summary>The gifts that are still there.</summary>
    public IReadOnlyList<SocietyGiftInfo> Gifts => [.. giftInfoList.Values.Where(gift => gift.endTime > ServerClock.Now)];

    /// <summary>Towards the player's next great gift.</summary>
    public int giftScore { get; private set; }

    /// <summary>How often the player has sped up studies today.</summary>
    public int techSpeedUpTimes { get; private set; }

    /// <summary>
    /// Held at zero, in case the count stands above the limit: 6 used of 5 leaves 0, not -1.
    /// </summary>
    public int SpeedUpsLeft => Math.Max(0, GlobalConfig.Instance.techSpeedUpMaxCount - techSpeedUpTimes);

    public override void Clear()
    {
        // ForgetGuild covers only what belongs to the guild. The fields below belong to the
        // player, and the waiting time in particular has to outlast the guild he has left.
        ForgetGuild();
        (rows, SocietyId, MyDuty, techSpeedUpTimes, JoinAgainTime) = (null, "", SocietyDuty.Commom, 0, 0);
    }

    /// <summary>
    /// An unknown study comes back as a fresh entry at level 0 that is not stored, so callers need
    /// no null check and the dictionary holds only what the server has told.
    /// </summary>
    public SocietyTechnologyInfo GetMyTechnology(int id) => myTechnologyDict.GetValueOrDefault(id) ?? new(id, 0, 0);

    /// <summary>As many studies run as the guild's level allows.</summary>
    public bool IsStudyingAll() => myTechnologyDict.Values.Count(study => study.Remaining > 0) >= Rows.Level(Level)?.DevTechCount;

    /// <summary>The per cent that the guild's studies add to something: of several studies, the one that was told last.</summary>
    public float GetTechnologyProp(societyTechnologyProp prop) => myTechnologyDict.Values
        .Select(technology => Rows.TechnologyLevel(technology.id, technology.level))
        .LastOrDefault(row => row?.Prop == (int)prop)?.Value ?? 0;

    /// <summary>The per cent that the guild's studies add to damage in this type of battle.</summary>
    public float GetTechnologyPropForBattleType(BattleType battleType) => battleType switch
    {
        BattleType.PveEndless => GetTechnologyProp(societyTechnologyProp.endlessAttack),
        BattleType.PveWorldBoss => GetTechnologyProp(societyTechnologyProp.worldBossAttack),
        _ => 0,
    };

    /// <summary>A new guild is loaded, and an empty id ends the old one.</summary>
    [Reads("societyId")]
    private void LoadSociety(JsonValue id)
    {
        // Has to be set before the check, since HasGuild reads it.
        SocietyId = id.GetString();
        if (HasGuild)
        {
            // Only sends the request; Info is replaced when LoadSocietyInfo receives the answer.
            LoadSociety();
            return;
        }
        // Forgets before it fires, so that listeners to ON_SOCIETY_DEL already find Info null.
        ForgetGuild();
        ChatManager.Instance.ClearSocietyChat();
        WQMsgDispatcher.FireMsg(SceneEvent.ON_SOCIETY_DEL);
        UpdateRed();
    }

    /// <summary>
    /// Must run after the id has been read: an empty id clears the studies through ForgetGuild, and
    /// would wipe those that this method had just learned.
    /// </summary>
    [Reads("societyDuty", "societyCoolingTime", "techSpeedUpTimes", "technologyInfo", After = "societyId")]
    private void LoadSocietyKey(JsonValue document)
    {
        // A document may bring only some of the fields; without the check, a missing one would
        // overwrite the duty that is known.
        if (document.HasKey("societyDuty"))
            MyDuty = (SocietyDuty)document.GetInt("societyDuty");
        if (document.HasKey("societyCoolingTime"))
            JoinAgainTime = document.GetLong("societyCoolingTime");
        if (document.HasKey("techSpeedUpTimes"))
            techSpeedUpTimes = document.GetInt("techSpeedUpTimes");
        foreach (var technology in document["technologyInfo"])
            Learn(technology);
    }

    [Push(NetCall.ON_LOAD_SOCIETY_INFO, Member = NetStatus.DATA)]
    private void LoadSocietyInfo(JsonValue document)
    {
        // The whole guild is replaced, not merged, so a reference to the former Info no longer
        // follows the changes.
        Info = new(document);
        // Fired for each load that arrives, not just for a guild newly founded.
        WQMsgDispatcher.FireMsg(SceneEvent.ON_SOCIETY_CREATE_OK, document);
        UpdateRed();
    }

    [Push(NetCall.ON_SOCIETY_INFO_CHANGE, Member = NetStatus.DATA)]
    private void UpdateSocietyInfo(JsonValue changes)
    {
        // Without Info the change is dropped, here and in the pushes below; a later load brings
        // the full state.
        Info?.UpdateInfo(changes);
        // Listeners get Info itself as the argument, and it is null if no guild is loaded.
        Announce(SceneEvent.ON_SOCIETY_INFO_CHANGE, Info);
    }

    [Push(NetCall.ON_ADD_SOCIETY_MENBER, Member = NetStatus.DATA)]
    private void AddSocietyMember(JsonValue member)
    {
        Info?.AddMember(new(member));
        Announce(SceneEvent.ON_SOCIETY_MEMBER_CHANGE);
    }

    [Push(NetCall.ON_SOCIETY_MEMBER_DEL, Member = NetStatus.DATA)]
    private void RemoveSocietyMember(JsonValue gpId)
    {
        Info?.RemoveMember(gpId.GetString());
        Announce(SceneEvent.ON_SOCIETY_MEMBER_CHANGE);
    }

    [Push(NetCall.ON_SOCIETY_MEMBER_DUTY_CHANGE, Member = NetStatus.DATA)]
    private void ChangeMemberDuty(JsonValue changes)
    {
        // One push may change several members, as when one duty passes from one to another; ids
        // that are not in the list are skipped, and the message goes out once after the last.
        foreach (var change in changes)
            Info?.Members.GetValueOrDefault(change.GetString("gpId"))?.Duty = (SocietyDuty)change.GetInt("dutyType");
        Announce(SceneEvent.ON_SOCIETY_MEMBER_CHANGE);
    }

    [Push(NetCall.ON_ADD_SOCIETY_APPLY, Member = NetStatus.DATA)]
    private void AddSocietyApply(JsonValue applicant)
    {
        Info?.AddApply(new(applicant));
        Announce(SceneEvent.ON_SOCIETY_APPLY_CHANGE);
    }

    [Push(NetCall.ON_REMOVE_SOCIETY_APPLY, Member = NetStatus.DATA)]
    private void RemoveSocietyApply(JsonValue applicants)
    {
        foreach (var applicant in applicants)
            Info?.RemoveApply(applicant.GetString());
        Announce(SceneEvent.ON_SOCIETY_APPLY_CHANGE);
    }

    [Push(NetCall.ON_SOCIETY_APPLY_ALL_DEL)]
    private void RemoveSocietyApplyAll()
    {
        Info?.RemoveApplyAll();
        Announce(SceneEvent.ON_SOCIETY_APPLY_CHANGE);
    }

    [Push(NetCall.ON_SOCIETY_ASSETS_ADD, Member = NetStatus.DATA)]
    private void SocietyAssetsAdd(JsonValue assets) => Info?.UpdateAssets(assets);

    /// <summary>
    /// Shares UpdateAssets with the gain above, and only isGain tells the two apart.
    /// </summary>
    [Push(NetCall.ON_SOCIETY_ASSETS_REDUCE, Member = NetStatus.DATA)]
    private void SocietyAssetsReduce(JsonValue assets) => Info?.UpdateAssets(assets, isGain: false);

    [Push(NetCall.ON_SOCIETY_GIFE_LOAD, Member = NetStatus.DATA)]
    private void RecvGifeInfo(JsonValue gifts)
    {
        // The push carries the full list, so gifts that it does not name have to go.
        giftInfoList.Clear();
        foreach (var gift in gifts["giftList"].Select(SocietyGiftInfo.Of))
            giftInfoList[gift.id] = gift;
        giftScore = gifts.GetInt("score");
        Announce(SceneEvent.ON_SOCIETY_GIFE_CHANGE);
    }

    [Push(NetCall.ON_SOCIETY_GIFE_ADD, Member = NetStatus.DATA)]
    private void RecvGifeInfoByOne(JsonValue gift)
    {
        // A gift told again under the same id replaces its entry instead of standing there twice.
        giftInfoList[gift.GetString("id")] = SocietyGiftInfo.Of(gift);
        Announce(SceneEvent.ON_SOCIETY_GIFE_CHANGE);
    }

    [Push(NetCall.ON_SOCIETY_GIFE_OPEN, Member = NetStatus.DATA)]
    private void OpenGifeInfo(JsonValue opened)
    {
        foreach (var gift in opened["giftList"])
            giftInfoList.Remove(gift.GetString());
        // The server sends the new total, so it is set and not added.
        giftScore = opened.GetInt("score");
        Announce(SceneEvent.ON_SOCIETY_GIFE_CHANGE);
    }

    [Push(NetCall.ON_SOCIETY_TECHNOLOGY_UPDATE, Member = NetStatus.DATA)]
    private void Learn(JsonValue technology)
    {
        var study = SocietyTechnologyInfo.Of(technology);
        // Removing first moves a known study to the end, where assigning by key would leave it in
        // its old place. GetTechnologyProp takes the last match: with studies 1 and 2, news of 1
        // makes the order 2, 1, and 1 decides if both add to the same thing.
        myTechnologyDict.Remove(study.id);
        myTechnologyDict.Add(study.id, study);
    }

    /// <summary>
    /// Leaves SocietyId, the duty and the player's own counters alone. A new kind of guild data
    /// must be emptied here as well, or it would show up in the next guild.
    /// </summary>
    private void ForgetGuild()
    {
        (Info, giftScore) = (null, 0);
        giftInfoList.Clear();
        myTechnologyDict.Clear();
        GuildWarManager.Instance.ForgetGuild();
        GuildStoryManager.Instance.ForgetGuild();
        WarehouseManager.Instance.ForgetGuild();
        GuildLogManager.Instance.Clear();
    }

    /// <summary>
    /// Call it only after the state has changed, since listeners and red dots read the manager's
    /// current values.
    /// </summary>
    private void Announce(string message, params object?[] arguments)
    {
        WQMsgDispatcher.FireMsg(message, arguments!);
        UpdateRed();
    }
}
