namespace Sixways.Game.Arena;

// The star of the day: its task, and the friends who want to share it.
public sealed partial class ArenaManager
{
    private readonly Dictionary<(int Camp, int Quality), StarBuffEntity> starBuffDic = [];
    private long lastShareTime;

    /// <summary>Null before the player first comes to the arena on a day.</summary>
    public StarsBuffInfo? starsBuffInfo { get; private set; }

    /// <summary>A friend wants to share the star, and the player has not seen it yet.</summary>
    public bool hasStarsShareApply { get; private set; }

    /// <summary>Friends wait for an answer. Whoever has closed their list without one finds it again.</summary>
    public bool HasStarApplicants => !IsStarsShare() && (hasStarsShareApply || StarApplicants.Count > 0);

    /// <summary>Those who want to share the star, as last asked for.</summary>
    public IReadOnlyList<ArenaRankData> StarApplicants { get; private set; } = [];

    /// <summary>The server second from which the star can be offered again.</summary>
    public long nextShareTime => lastShareTime + Settings.starBuffShareCdTime;

    /// <summary>The player is in town, or back among his screens while a battle's field still lies below them.</summary>
    private static bool CanLook => !BattleManager.Instance.IsUnderWay
        && SVSceneManager.GetInstance().GetCurrentScene().GetSceneType() >= SVSceneType.MainScene;

    public StarBuffEntity? GetStarBuff(int camp, int quality) => starBuffDic.GetValueOrDefault((camp, quality));

    public bool IsStarsShare() => starsBuffInfo is { IsShare: true };

    public bool IsStarRed() => starsBuffInfo is { CanGetReward: true } || hasStarsShareApply;

    public void ShareStar() => new SocketIOCommand(
        NetProtocol.ON_STARS_TASK_SHARE, _ => WeakTipCtrl.CreateTip(LanguageConstant.STARS_TASK_SHARE_SEND)).Send();

    public void TakeStarReward() => new SocketIOCommand(NetProtocol.ON_STARS_TASK_SHARE_REWARD).Send();

    public void LoadStarApplicants()
    {
        hasStarsShareApply = false;
        new SocketIOCommand(NetProtocol.ON_STARS_TASK_SHARE_APPLY_MEMBER_LOAD, TakeApplicants).Send();
    }

    /// <summary>The others, who come too late now, stay on the list.</summary>
    public void AgreeToShare(string gpId) => new SocketIOCommand(NetProtocol.ON_STARS_TASK_SHARE_APPLY_MEMBER, _ =>
    {
        Pointer.EndClick();
        StarApplicants = [.. StarApplicants.Where(friend => friend.GpId != gpId)];
        WeakTipCtrl.CreateTip(LanguageConstant.STARS_TASK_SHARE_ACCEPT);
    })
    {
        ["targetGpId"] = gpId,
    }.Send();

    /// <summary>Whoever has been declined makes room for the next one.</summary>
    public void DeclineToShare(string gpId) => new SocketIOCommand(NetProtocol.ON_STARS_TASK_SHARE, _ =>
    {
        Pointer.EndClick();
        WeakTipCtrl.CreateTip(LanguageConstant.STARS_TASK_SHARE_SEND);
        LoadStarApplicants();
    })
    {
        ["friends"] = JsonValue.Array((JsonValue)gpId),
    }.Send();

    /// <summary>Takes a friend's star in place of the own one.</summary>
    public void AcceptStar(StarsBuffInfo star, Action<JsonValue> success, Action<JsonValue> failure) =>
        new SocketIOCommand(NetProtocol.ON_STARS_TASK_SHARE_ACCEPT, success, failure) { ["taskId"] = star.buffId }.Send();

    private void InitStars()
    {
        starBuffDic.Clear();
        foreach (var row in Tables.Load<GameConfigStarBuff>().Root)
            starBuffDic[(row.Camp, row.Quality)] = row;
    }

    private void ClearStars() => (starsBuffInfo, hasStarsShareApply, StarApplicants, lastShareTime) = (null, false, [], 0);

    private void TakeApplicants(JsonValue reply) => StarApplicants =
        [.. (GameUtil.GetServerJsonToData(reply, NetCall.ON_STARS_SHEAR_LOAD_MEMBER) ?? JsonValue.Array()).Select(ArenaRankData.Read)];

    [Reads("starBuffShareTime")]
    private void SetLastShareTime(JsonValue time) => lastShareTime = time.GetLong();

    /// <summary>
    /// An empty document is the new day's, before there is a star or anybody who wants to share it. The list of applicants has the same
    /// code, and is none.
    /// </summary>
    [Reads("starBuffInfo")]
    [Push(NetCall.ON_STARS_SHEAR_LOAD, NetCall.ON_STARS_SHEAR_LOAD_MEMBER, Member = NetStatus.DATA)]
    private void UpdateStarBuff(JsonValue json)
    {
        var star = json.IsArray() ? json.FirstOrDefault() : json;
        if (JsonValue.IsNull(star) || (star.GetLength() > 0 && !star.HasKey("buffId")))
            return;
        var (isFirst, wasShared) = (starsBuffInfo == null, IsStarsShare());
        if (star.GetLength() == 0)
            (starsBuffInfo, hasStarsShareApply, StarApplicants) = (null, false, []);
        else if (starsBuffInfo == null)
            starsBuffInfo = new(star);
        else
            starsBuffInfo.SetInfo(star);
        // The login brings one that may long be shared.
        if (IsStarsShare() && !wasShared && (!isFirst || CanLook))
            WeakTipCtrl.CreateTip(LanguageConstant.STARS_TASK_SHARE_FINISH);
        hasStarsShareApply &= !IsStarsShare();
        WQMsgDispatcher.FireMsg(SceneEvent.STARS_UPDATE);
    }

    /// <summary>Lists those who want to share the star. Nobody is torn out of a battle or a guide for it: then the mark stays.</summary>
    /// <returns>Whether the list is open now.</returns>
    internal bool ShowStarApplicants()
    {
        if (!hasStarsShareApply || GuideManager.Instance.IsGuiding() || !CanLook)
            return false;
        ArenaStarsShareCtrl.Create();
        return true;
    }

    [SyncMessage(SyncMessageType.StarShareTask)]
    private void RecvStarShareTask(JsonValue _)
    {
        // It may have come yesterday, while the player was away.
        if (starsBuffInfo is not { IsShare: false })
            return;
        hasStarsShareApply = true;
        ShowStarApplicants();
        WQMsgDispatcher.FireMsg(SceneEvent.STARS_UPDATE);
    }
}
