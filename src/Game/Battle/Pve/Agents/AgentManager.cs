namespace Sixways.Game.Battle;

/// <summary>The fighters of one battle. It runs them, hands them their hits, and sees when the battle is decided.</summary>
public sealed partial class AgentManager
{
    private readonly Dictionary<int, AgentHero> rosterAgents = [];
    private readonly Dictionary<string, Agents> all = [];
    private readonly List<Agents> walking = [];

    // Each kind in the order of its coming.
    public List<Agents> agentHeroList { get; } = [];

    public List<Agents> agentMonsterList { get; } = [];

    public List<Agents> agentMainHeroList { get; } = [];

    public List<Agents> assistTowerHeroList { get; } = [];

    public Dictionary<string, Agents> heroAgentDic => GetAgentDic(AgentType.HERO);

    public Dictionary<string, Agents> monsterAgentDic => GetAgentDic(AgentType.MONSTER);

    public Dictionary<string, Agents> mainHeroAgentDic => GetAgentDic(AgentType.MIAN_HERO);

    public Dictionary<string, Agents> assistTowerAgentDic => GetAgentDic(AgentType.ASSIST_TOWER);

    public AgentMainHero? mainHeroAgent => agentMainHeroList is [AgentMainHero lord, ..] ? lord : null;

    /// <summary>The boss, while he is on the field and hasn't fallen.</summary>
    public AgentMonster? Boss => agentMonsterList.OfType<AgentMonster>().FirstOrDefault(static stray => stray.IsBoss && !stray.IsDie());

    /// <summary>The last stray has fallen, and its fall decides the battle. The world boss only rises a level.</summary>
    public bool IsRoadFree => !Battle.Rules.IsHeroTrial && !MayMoreCome
        && agentMonsterList.TrueForAll(static stray => stray.IsDie() && !stray.isWorldBoss);

    private static BattleManager Battle => BattleManager.Instance;

    private static bool MayMoreCome => Battle.HasQueuedMonsters || GameMgr.Instance?.IsEnd() != true;

    public List<Agents> GetAgentList(AgentType type) => type switch
    {
        AgentType.HERO => agentHeroList,
        AgentType.MONSTER => agentMonsterList,
        AgentType.MIAN_HERO => agentMainHeroList,
        AgentType.ASSIST_TOWER => assistTowerHeroList,
        _ => [],
    };

    /// <summary>A kind by gpid, as it is now.</summary>
    public Dictionary<string, Agents> GetAgentDic(AgentType type) => GetAgentList(type).ToDictionary(agent => agent.gpid);

    public Agents? FindAgentById(string? gpid) => gpid is not null && all.TryGetValue(gpid, out var agent) ? agent : null;

    public Agents? FindAgentById(AgentType type, string? gpid) =>
        FindAgentById(gpid) is { } agent && agent.agentType == type ? agent : null;

    /// <summary>Those who stand on the field, or have struck somebody there.</summary>
    public IEnumerable<Agents> HeroesInFight => agentHeroList.Where(static hero => hero.ActiveSelf || hero.heroHurtVaule > 0);

    /// <summary>The player's own hero comes before a lent one of the same row.</summary>
    public AgentHero? GetHeroAgentForId(int id) => agentHeroList.Where(hero => hero.id == id).MinBy(hero => hero.isAssist) as AgentHero;

    /// <summary>
    /// The agent of one of the player's heroes, placed or not; null for a hero that is not his. It lasts for this battle.
    /// </summary>
    public AgentHero? GetRosterAgent(int heroId)
    {
        if (rosterAgents.TryGetValue(heroId, out var known))
            return known;
        var hero = Battle.plan.IsPractice ? PracticeBattle.Lend(heroId, Battle.plan.PracticeLevel)
            : !HeroManager.Instance.IsOwnHero(heroId) ? null
            : new AgentHero(HeroManager.Instance.GetHeroConfigById(heroId)!, isAssist: false);
        return hero is null ? null : rosterAgents[heroId] = hero;
    }

    /// <summary>From now on the player's heroes get new agents, with their present skills.</summary>
    public void ForgetRosterAgents() => rosterAgents.Clear();

    /// <summary>The hero who dealt the most damage, the later of equals; null without heroes.</summary>
    public Agents? GetTopKingAgent()
    {
        if (!Battle.Rules.HasStandingBoss)
            return Enumerable.Reverse(agentHeroList).MaxBy(hero => hero.heroHurtVaule);
        if (Battle.societyBossHeroHarmDic.Count == 0)
            return null;
        var (heroId, damage) = Battle.societyBossHeroHarmDic.Reverse().MaxBy(entry => entry.Value);
        var best = AgentHero.Lend(heroId);
        best?.heroHurtVaule = (long)MathF.Round(damage);
        return best;
    }

    public void AddAgent(AgentType type, string gpid, Agents agent)
    {
        all[gpid] = agent;
        GetAgentList(type).Add(agent);
    }

    public void RemoveAgent(AgentType type, string gpid)
    {
        if (FindAgentById(type, gpid) is not { } agent)
            return;
        agent.Leave();
        all.Remove(gpid);
        GetAgentList(type).Remove(agent);
    }

    public void OnUpdate(float deltaTime)
    {
        GameMgr.Instance?.RunWaves(deltaTime);
        Update(agentHeroList, deltaTime);
        Update(agentMonsterList, deltaTime);
        Update(agentMainHeroList, deltaTime);
        Update(assistTowerHeroList, deltaTime);
        if (Battle.Rules.IsHeroTrial)
            Battle.HeroTrialStop();
        else if (IsDecided())
            Decide();
    }

    /// <summary>Ends the fight, once. Whether it was won is for the server to say.</summary>
    public void Decide()
    {
        if (!Battle.gameStart)
            return;
        if (Battle.plan.IsPractice)
            Battle.End();
        else
            SendBattleEnd();
    }

    /// <summary>Ends the fight as if the lord had so many hit points left.</summary>
    public void DecideWith(int remainHp)
    {
        mainHeroAgent?.curHp = remainHp;
        Decide();
    }

    /// <summary>The help hero stays hidden until its moment. After a defeat the strays and the fallen lord go with the heroes.</summary>
    public void HideOrShowHero(bool show)
    {
        foreach (var hero in agentHeroList.Where(hero => hero != Battle.instacneAssistHero || Battle.gameStart))
            hero.obj?.Active = show;
        if (mainHeroAgent?.IsDie() != true)
            return;
        foreach (var other in agentMonsterList.Concat(agentMainHeroList))
            other.obj?.Active = show;
    }

    public void SetNetEvent()
    {
        foreach (var (message, listener) in Listeners())
            WQMsgDispatcher.RegisterMsg(message, listener);
    }

    public void Clear()
    {
        foreach (var (message, listener) in Listeners())
            WQMsgDispatcher.RemoveMsg(message, listener);
        foreach (var agent in all.Values.ToArray())
        {
            RemoveAgent(agent.agentType, agent.gpid);
            agent.agentController?.DestroyObj();
        }
        rosterAgents.Clear();
    }

    internal void Rest()
    {
        foreach (var agent in all.Values)
            agent.agentController?.OnBattleEnd();
    }

    private (string, SystemDelegate.WithParams)[] Listeners() =>
    [
        (SceneEvent.ON_ATTACK_HIT, Combat), (SceneEvent.ON_BUFF_FIRE, OnBuffFire),
        (SceneEvent.ON_ADD_ANGER, OnAddAnger), (SceneEvent.ON_USE_ANGER_SKILL, UseAngerSkill),
    ];

    /// <summary>The last first. Whoever is removed on the way is passed over, and whoever comes waits for the next frame.</summary>
    private void Update(List<Agents> agents, float deltaTime)
    {
        walking.Clear();
        walking.AddRange(agents);
        for (var i = walking.Count - 1; i >= 0 && Battle.gameStart; i--)
        {
            if (walking[i].IsOnField)
                walking[i].agentController!.OnUpdate(deltaTime);
        }
    }

    private bool IsDecided() =>
        (agentMonsterList.Count == 0 && IsRoadFree)
        || (Battle.Rules.HasStandingBoss && agentHeroList.Count == 0)
        || (Battle.Rules.IsEndless && GameMgr.Instance?.SecondsLeft < 0);

    private Agents? Living(string gpid) => FindAgentById(gpid) is { } agent && !agent.IsDie() ? agent : null;

    private void Combat(object[] arguments)
    {
        var hit = (AttackHit)arguments[0];
        for (var i = 0; i < hit.gpids.Count && Battle.gameStart; i++)
            Living(hit.gpids[i])?.BeAttacked(hit, new(hit.gpids.Count, i));
    }

    private void OnBuffFire(object[] arguments) => Living((string)arguments[0])?.BeBuff((BuffResult)arguments[1]);

    private void OnAddAnger(object[] arguments)
    {
        var gift = (AngerGift)arguments[0];
        FindAgentById(AgentType.HERO, gift.attackGpId)?.SetAnger(gift.anger, killEnemy: true);
    }

    private void UseAngerSkill(object[] arguments)
    {
        foreach (var hero in agentHeroList)
            ((AgentHero)hero).Controller.SceneHeroUseAngerSkill((string)arguments[0]);
    }
}
