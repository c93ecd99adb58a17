namespace Sixways.Game.Bosses;

// The envelopes that the boss's fellers leave.
public sealed partial class WorldBossManager
{
    private readonly Dictionary<string, WorldBossRedBagInfo> worldBossRedBagDic = [];

    /// <summary>The envelope that the screen shows; null before it has come.</summary>
    public WorldBossLookRedBagInfo? LookedAt { get; private set; }

    /// <summary>Those that have not expired, by their id.</summary>
    public IReadOnlyDictionary<string, WorldBossRedBagInfo> GetWorldBossRedBagDic()
    {
        if (worldBossRedBagDic.Values.Any(envelope => envelope.IsTimeOut))
        {
            foreach (var envelope in worldBossRedBagDic.Values.Where(envelope => envelope.IsTimeOut).ToList())
                worldBossRedBagDic.Remove(envelope.id);
        }
        return worldBossRedBagDic;
    }

    /// <summary>The unopened ones first, and the oldest of them before all.</summary>
    public IReadOnlyList<string> GetWorldBossRedBagIdList() =>
        [.. GetWorldBossRedBagDic().Values.OrderBy(envelope => envelope.isOpen).ThenBy(envelope => envelope.createTime)
            .Select(envelope => envelope.id)];

    public bool HasUnOpenRedBag() => GetWorldBossRedBagDic().Values.Any(envelope => !envelope.isOpen);

    /// <summary>The main screen asks whenever it begins.</summary>
    public void LoadRedBag() => Ask(new(NetProtocol.WORLD_BOSS_RED_BAG_LOAD));

    public void LookAt(string id) => new SocketIOCommand(NetProtocol.WORLD_BOSS_RED_BAG_INFO, reply =>
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.WORLD_BOSS_RED_BAG_INFO) is not { } told)
            return;
        LookedAt = WorldBossLookRedBagInfo.Of(told);
        if (worldBossRedBagDic.ContainsKey(id))
            worldBossRedBagDic[id] = LookedAt.Envelope;
    })
    {
        ["envelopeId"] = id,
    }.Send();

    /// <param name="type">0 for nothing, 1 for the middle price, 2 for the high one.</param>
    public void OpenRedBag(string id, int type, Action opened)
    {
        var costs = type switch { 1 => Settings.redEnvelopeMiddleCost, 2 => Settings.redEnvelopeSeniorCost, _ => [] };
        if (KnapsackManager.Instance.IsItemEnoughWithTip(costs))
            new SocketIOCommand(NetProtocol.WORLD_BOSS_RED_BAG_OPEN, _ =>
            {
                // The next one takes its place, and its buttons cost as much.
                Pointer.EndClick();
                opened();
            }) { ["envelopeId"] = id, ["type"] = type }.Send();
    }

    [Push(NetCall.WORLD_BOSS_RED_BAG_LOAD, NetCall.WORLD_BOSS_RED_BAG_UPDATE, Member = NetStatus.DATA)]
    private void UpdateRedBagList(JsonValue told)
    {
        var hasNew = false;
        foreach (var envelope in told.Select(WorldBossRedBagInfo.Of))
        {
            var isKnown = worldBossRedBagDic.ContainsKey(envelope.id);
            if (!isKnown && envelope.IsTimeOut)
                continue;
            hasNew |= !isKnown;
            worldBossRedBagDic[envelope.id] = envelope;
        }
        // Who fights finds it at the boss.
        if (hasNew && !BattleManager.Instance.IsUnderWay)
            WorldBossRedBagCtr.Create();
        else
            WQMsgDispatcher.FireMsg(SceneEvent.UPDATE_WORLD_BOSS_RED_BAG);
    }

    private void ClearRedBags()
    {
        worldBossRedBagDic.Clear();
        LookedAt = null;
    }
}
