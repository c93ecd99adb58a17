namespace Sixways.Game.Battle;

// What a battle keeps for its end or for the next one: lent heroes, points, damage to a boss, and anger.
public sealed partial class BattleManager
{
    private const string HEROS_ANGER = "Anger_", HEROS_LOG_FORMAT = "Heros_log_format{0}_";

    private AgentHeroAngerEntity? agentHeroAngerEnity;

    /// <summary>The hero that another player lends against the world boss; not on the map until it is dragged there.</summary>
    public AgentHero? assistHeroAgent { get; private set; }

    public HeroInfo? assistHero => HeroManager.Instance.assistHero;

    public string assistHeroPlayerGpid { get; private set; } = "";

    public int assisHeroLv { get; private set; } = 1;

    public int assistHeroStarLevel { get; private set; }

    public int assistHeroGrade { get; private set; } = 1;

    /// <summary>The plan's help hero, who waits hidden on the last base.</summary>
    public AgentHero? instacneAssistHero { get; private set; }

    /// <summary>The damage of each hero id to a standing boss; it outlasts the hero's fall.</summary>
    public OrderedDictionary<int, float> societyBossHeroHarmDic { get; } = [];

    public float heroTrialIntegral { get; private set; }

    /// <summary>The strays that fell to a hit.</summary>
    public int KillCount { get; set; }

    /// <summary>Strays that others called up count like those that came by themselves, but nobody slays more than all.</summary>
    public int KillPercent => Math.Min(100, 100 * KillCount / StrayCount);

    private int StrayCount => Math.Max(1, plan.KnownRounds.Sum(static round => round.MonsterNum));

    /// <summary>For developers: heroes keep their anger from one story battle to the next.</summary>
    public bool pveUseAnger { get; set; }

    private static string AngerRecordName => RoleRecord.Name(HEROS_ANGER);

    /// <summary>The lender's id, once the lent hero stands on the map.</summary>
    public string GetAssistantid() => assistHeroAgent is { isBattle: true } ? assistHeroPlayerGpid : "";

    public void SetAssistHeroForInstance(TowerBottom bottom)
    {
        if (AgentHero.Lend(plan.HelpHeroId) is not { } hero)
            return;
        hero.baseBattleProp.SetAttack(GlobalConfig.Instance.helpHeroAttack);
        GameMgr.Instance!.CreatObj(hero.TakeBase(bottom.towerBottomId));
        hero.obj!.Active = false;
        hero.obj.Get<HitBox>()!.Enabled = false;
        instacneAssistHero = hero;
    }

    public void SetSocietyBossHeroHurtValue(int heroId, float damage) =>
        societyBossHeroHarmDic[heroId] = societyBossHeroHarmDic.GetValueOrDefault(heroId) + damage;

    public void AddHeroTrialIntegral(int points) => heroTrialIntegral += points;

    public float GetHeroTrialIntegral() => heroTrialIntegral;

    public void ClearHeroTrialIntegral() => heroTrialIntegral = 0;

    public bool HeroTrialIsStop() => agentManager.agentHeroList.Count == 0;

    /// <summary>Halts the trial when its last hero has left, and reports the bout.</summary>
    public void HeroTrialStop()
    {
        if (!GameStart() || !HeroTrialIsStop())
            return;
        battleStop = true;
        // The strays wait for the next bout, and don't walk on the spot.
        agentManager.Rest();
        FightWnd.Instance?.ClosePause();
        if (!plan.IsPractice)
            agentManager.SendEnd();
    }

    public float GetHeroAngerForHeroId(int heroId) => agentHeroAngerEnity?.AngerValueDic.GetValueOrDefault(heroId) ?? 0;

    public void ReadHerosAngerFromFile()
    {
        if (pveUseAnger)
        {
            agentHeroAngerEnity = VeskDataManager.GetInstance()
                .LoadExteralData(AngerRecordName, AgentHeroAngerEntity.Parser, HEROS_LOG_FORMAT);
        }
    }

    /// <summary>Heroes that did not fight keep what is stored for them.</summary>
    public void SaveHerosAngerToFile(IReadOnlyDictionary<string, Agents> heroes)
    {
        if (!pveUseAnger)
            return;
        ReadHerosAngerFromFile();
        agentHeroAngerEnity ??= new();
        foreach (var hero in heroes.Values)
            agentHeroAngerEnity.AngerValueDic[hero.id] = hero.CurAnger;
        VeskDataManager.GetInstance().KeepData(AngerRecordName, agentHeroAngerEnity, HEROS_LOG_FORMAT);
    }

    [ConsoleCommand("carryanger")]
    private static string SwitchCarriedAnger(string[] words) =>
        (Instance.pveUseAnger = !Instance.pveUseAnger) ? "Heroes keep their anger." : "Heroes begin without anger.";

    private void InitAssistHero(JsonValue? startData)
    {
        if (startData?.Get("data").Get("assistHero") is not { } lent || lent.GetLength() < 1)
            return;
        HeroManager.Instance.assistHero = new(lent) { isAssist = true };
        assistHeroAgent = AgentHero.Lend(lent.GetInt("heroId"));
        assistHeroAgent?.baseBattleProp.SetProp(lent.Get("battleProp"));
        (assisHeroLv, assistHeroStarLevel, assistHeroGrade) = (lent.GetInt("level"), lent.GetInt("starLevel"), lent.GetInt("grade"));
        assistHeroPlayerGpid = lent.GetString("gpId");
    }

    private void ClearRecords()
    {
        (instacneAssistHero, assistHeroAgent, assistHeroPlayerGpid) = (null, null, "");
        (HeroManager.Instance.assistHero, heroTrialIntegral, KillCount) = (null, 0, 0);
        societyBossHeroHarmDic.Clear();
    }
}
