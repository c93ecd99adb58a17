namespace Sixways.Game.Trials;

/// <summary>The hero trial: the heroes who have battle time left, the week's stage, and the player's ranks.</summary>
public sealed class HeroTrialManager : FeatureManager<HeroTrialManager>
{
    // By hero, how often he has been activated this week, and the seconds that he has left.
    private readonly Dictionary<int, int> activations = [], seconds = [];
    private IReadOnlyList<HeroTrialWaveEntity> stages = [];
    private IReadOnlyList<HeroTrialWaveMonsterEntity> draws = [];

    public int curWaveId { get; private set; } = 1;

    /// <summary>The ranks and scores as the server told them last.</summary>
    public JsonValue Standing { get; private set; } = JsonValue.Object();

    public HeroTrialWaveEntity? GetCurWaveEntity() => stages.FirstOrDefault(row => row.Id == curWaveId);

    public override void Init()
    {
        Clear();
        stages = Tables.Load<GameConfigHeroTrialWave>().Root;
        draws = Tables.Load<GameConfigHeroTrialWaveMonster>().Root;
    }

    public override void Clear()
    {
        (stages, draws, Standing, curWaveId) = ([], [], JsonValue.Object(), 1);
        activations.Clear();
        seconds.Clear();
    }

    /// <summary>0 for a hero who is not activated.</summary>
    public int SecondsOf(int heroId) => seconds.GetValueOrDefault(heroId);

    public int GetHadActivateHeroNum() => seconds.Count;

    public int CostOf(int heroId) => GlobalConfig.Instance.GetHeroTrialActivationCost(activations.GetValueOrDefault(heroId));

    /// <summary>All heroes: one's own before others, the activated with the most time first, then by quality.</summary>
    public IReadOnlyList<HeroEntity> Heroes() =>
    [
        .. HeroManager.Instance.GetHeroConfig().Values
            .OrderByDescending(hero => (HeroManager.Instance.IsOwnHero(hero.Id), SecondsOf(hero.Id), (int)hero.Quality)),
    ];

    public void Load() => new SocketIOCommand(NetProtocol.HERO_TRIAL_LOAD_RANK, reply =>
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.HERO_TRIAL_LOAD_RANK_INFO) is { } data)
            Take(data);
    }).Send();

    public void Activate(int heroId) => new SocketIOCommand(
        NetProtocol.HERO_TRIAL_ACTIVATION_HERO, _ => GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("activation_success"), null))
    {
        ["heroId"] = heroId,
    }.Send();

    public void OnBattle()
    {
        if (GetHadActivateHeroNum() == 0)
            WeakTipCtrl.CreateTip("activation_hero_then_battle");
        else if (GetCurWaveEntity() is { } stage)
            BattleManager.Instance.Open(PlanOf(stage));
    }

    /// <summary>A rank may also change while nobody fights.</summary>
    public void TakeRank(JsonValue item) => Take(item[NetStatus.DATA]);

    /// <summary>What the server doesn't mention stays.</summary>
    private void Take(JsonValue data)
    {
        foreach (var (name, value) in data.Members)
            Standing[name] = value;
        curWaveId = data.GetInt("mapId", curWaveId);
    }

    private BattlePlan PlanOf(HeroTrialWaveEntity stage) => BattlePlan.HeroTrial(stage, draws) with
    {
        Title = LanguageTool.GetText("function_name_58"),
        // The live record: between two bouts the heroes who fought have no time left.
        HeroSeconds = seconds,
        Settled = data =>
        {
            Take(data);
            // The server may have called the player into another battle by now.
            if (BattleManager.Instance.Rules.IsHeroTrial)
                FirstMoment.Unasked(() => HeroTrialBattleEndPanel.Create(data));
        },
        Again = OnBattle,
        Page = new((int)WndType.HeroTrial),
    };

    [Reads("trialHeroInfo")]
    [Push(NetCall.HERO_TRIAL_UPDATE_HERO_INFO, Member = NetStatus.DATA)]
    private void UpdateHeroes(JsonValue heroes)
    {
        foreach (var (id, hero) in heroes.Members)
        {
            var (heroId, restTime) = (int.Parse(id), hero.GetInt("restTime"));
            activations[heroId] = hero.GetInt("count");
            if (restTime > 0)
                seconds[heroId] = restTime;
            else
                seconds.Remove(heroId);
        }
    }

    [Lights(WndType.HeroTrial, SceneEvent.ON_KNAPSACK_CHANGE)]
    private bool ShowRed() => KnapsackManager.Instance.GetItemNum(KnapsackType.HeroToken) >= GlobalConfig.Instance.heroTrialRedDot;
}
