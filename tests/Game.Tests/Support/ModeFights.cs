using Sixways.LocalServer;

namespace Sixways.Game.Tests.Support;

/// <summary>How a battle of a mode stood when it was decided.</summary>
/// <param name="Lord">The share of his health that is left; 0 without a lord.</param>
/// <param name="Damage">What the heroes dealt; against a boss only what the boss took.</param>
/// <param name="ByHero">The same of each, also of those who come to help.</param>
public sealed record ModeOutcome(
    float Lord, int Killed, int Sent, long Damage, float Seconds, float Points, IReadOnlyList<SavedMonster> Left,
    IReadOnlyList<(int Hero, long Damage)> ByHero);

/// <summary>Fights any plan for real with the player's own heroes, and leaves before the verdict.</summary>
public sealed class ModeFights(TestGame game)
{
    private const int MostDrags = 20;

    /// <summary>A boss takes about as many fights of somebody who is no weaker than the others.</summary>
    private const int FightsOfABoss = 25;

    private static readonly int[] Starts =
    [
        NetProtocol.ON_STORY_FIGHT, NetProtocol.TRIAL_STORY_FIGHT, NetProtocol.LOST_CLOISTER_BATTLE_START, NetProtocol.WORLD_BOSS_BATTLE,
        NetProtocol.HERO_TRIAL_ON_BATTLE,
        NetProtocol.ON_SOCIETY_BATTLE_START, NetProtocol.ON_RANDOMPOINT_BATTLE_START, NetProtocol.ON_WILD_BOSS_BATTLE,
        NetProtocol.ON_CHAOS_BATTLE_START, NetProtocol.ON_STAR_BATTLEFIELD_BATTLE,
    ];

    private static readonly int[] LineUps =
    [
        NetProtocol.ON_UPDATE_EMBATTLE_INFO,
        NetProtocol.TRIAL_STORY_EMBATTLE, NetProtocol.LOST_CLOISTER_BATTLE_ARRAY, NetProtocol.WORLD_BOSS_EMBATTLE,
        NetProtocol.ON_PURGATORY_EMBATTLE, NetProtocol.ON_SOCIETY_BOSS_EMBATTLE, NetProtocol.ON_WILD_BOSS_EMBATTLE,
        NetProtocol.ON_CHAOS_EMBATTLE, NetProtocol.ON_STAR_BATTLEFIELD_EMBATTLE,
    ];

    private readonly BattleDriver battle = new(game);

    /// <summary>The hand casts nothing but the greatest skills.</summary>
    public bool SavesRage { set => battle.SavesRage = value; }

    /// <summary>The player's strongest heroes; those who suit the battle better come first.</summary>
    public static List<int> Strongest(DayPlayer player, int count, Func<HeroEntity, int>? suits = null) =>
    [
        .. player.Heroes.Select(hero => HeroManager.Instance.GetHeroInfoById(hero.Id)!)
            .OrderByDescending(hero => (suits?.Invoke(hero.config), hero.battleSword, -hero.heroId))
            .Take(count).Select(hero => hero.heroId),
    ];

    /// <summary>The server lets the next battle of each mode begin, though its player may not be where this one is.</summary>
    public static void AllowStarts(TestGame game, int times = 1)
    {
        foreach (var start in Starts)
            game.Server.Faults.AnswerWith(start, JsonValue.Object(), times);
        foreach (var lineUp in LineUps)
            game.Server.Faults.AnswerWith(lineUp, JsonValue.Object(), times * MostDrags);
    }

    /// <summary>A standing boss strikes the harder, the healthier he is, and that goes by the others' strength.</summary>
    /// <param name="others">What they do to a usual boss.</param>
    public static BattlePlan PlanOfBoss(string kind, int key, double others)
    {
        var plan = PracticeBattle.PlanOf(kind, key, level: 1)!;
        return BattleRules.Of(plan.Type).HasWorldBoss
            ? plan
            : plan with { Boss = plan.Boss! with { FullHp = (long)(FightsOfABoss * others * CrowdRatios(kind)[key]) } };
    }

    /// <summary>How much more or less than to a usual boss everybody does to each of this kind.</summary>
    public static Dictionary<int, double> CrowdRatios(string kind) => kind switch
    {
        "guildboss" => Tables.Load<GameConfigSocietyBoss>().Root.ToDictionary(boss => boss.Id, boss => (double)boss.CrowdRatio),
        "wildboss" => Tables.Load<GameConfigWildBoss>().Root.ToDictionary(boss => boss.Id, boss => (double)boss.CrowdRatio),
        _ => Tables.Load<GameConfigWorldBoss>().Root.Where(boss => boss.Level == 1)
            .ToDictionary(boss => boss.Id, boss => (double)boss.CrowdRatio),
    };

    /// <summary>What the others do to a usual boss who show as much power as the player.</summary>
    public double DamageOfOthers(string kind)
    {
        const int halvings = 9;
        var (low, high) = (0.05, Age.LastDay);
        game.Change(own =>
        {
            var power = CampTeams.Of(own, PvpPlayId.Arena)[0].GetLong("battleSword");
            for (var halving = 0; halving < halvings; halving++)
            {
                var middle = Math.Sqrt(low * high);
                (low, high) = Opponents.Make(own.Turn, seed: 1, new(middle, 1)).GetLong("battleSword") <= power
                    ? (middle, high)
                    : (low, middle);
            }
        });
        var strength = new Strength(Math.Sqrt(low * high), 1);
        return BossDamage.Of(strength, ratio: 1, kind == "worldboss" ? BossDamage.ToWorldBoss : BossDamage.Usual);
    }

    /// <summary>Whom somebody takes along to a boss who has tried the strongest there: those who did most.</summary>
    public List<int> Hardest(DayPlayer player, BattlePlan plan)
    {
        const int tries = 2;
        var tried = Strongest(player, tries * plan.Towers.Count);
        return
        [
            .. tried.Chunk(plan.Towers.Count).SelectMany(team => Try(plan, team, Casting.Automatic, seed: 2).ByHero)
                .Where(hero => tried.Contains(hero.Hero))
                .OrderByDescending(hero => hero.Damage).Take(plan.Towers.Count).Select(hero => hero.Hero),
        ];
    }

    public ModeOutcome Try(BattlePlan plan, IReadOnlyList<int> team, Casting casting, int seed)
    {
        var outcome = Fight(plan, team, casting, seed, keepsForBoss: false);
        if (casting != Casting.ByHand || outcome.Lord >= RoadWalk.ThreeStars
            || plan is not { Type: BattleType.PveInstance, Row: StoryChapterWaveEntity wave })
            return outcome;
        // As in RoadWalk, a hand that has lost stars tries again as the advice says.
        var bends = Coach.AtTheBends(wave, team.Where(hero => hero != 0).Select(hero => HeroManager.Instance.GetHeroInfoById(hero)!));
        var better = Fight(plan, bends, casting, seed, keepsForBoss: true);
        return better.Lord > outcome.Lord ? better : outcome;
    }

    /// <param name="keepsForBoss">A hand pulls all skills onto the boss as soon as he has come.</param>
    public ModeOutcome Fight(BattlePlan plan, IReadOnlyList<int> team, Casting casting, int seed, bool keepsForBoss)
    {
        var state = battle.State;
        PlayerInfo.Instance.firstGetBuffCard = 1;
        battle.Arrive(() => state.Open(plan with { Team = team }));
        Chance.Seed = seed;
        AllowStarts(game);
        battle.Start();
        game.Server.Faults.Clear();
        state.selfmotionBattle = casting == Casting.Automatic;
        var began = Clock.Game;
        if (keepsForBoss)
            battle.FightForTheBoss();
        else if (casting == Casting.AtBlue)
            battle.FightAtBlue();
        else
            battle.Fight(byHand: casting == Casting.ByHand);
        var outcome = Read(state, Clock.Game - began);
        state.OnQuitGame();
        game.AwaitScene();
        game.CloseDownTo<MainCtrl>();
        return outcome;
    }

    private static ModeOutcome Read(BattleManager state, double seconds)
    {
        var (agents, lord) = (state.agentManager, state.agentManager.mainHeroAgent);
        var damage = state.Rules.HasStandingBoss
            ? (long)state.societyBossHeroHarmDic.Values.Sum()
            : agents.agentHeroList.Sum(hero => hero.heroHurtVaule);
        return new(lord is null ? 0 : Math.Max(0, lord.curHp) / lord.GetMaxHp(), state.KillCount, GameMgr.Instance!.Sent, damage,
            (float)seconds, state.GetHeroTrialIntegral(),
            state.Rules.IsEndless ? [.. agents.agentMonsterList.Cast<AgentMonster>().Where(stray => !stray.IsDie()).Select(Save)] : [],
            state.Rules.HasStandingBoss
                ? [.. state.societyBossHeroHarmDic.Select(hero => (hero.Key, (long)hero.Value))]
                : [.. agents.agentHeroList.Select(hero => (hero.id, hero.heroHurtVaule))]);
    }

    private static SavedMonster Save(AgentMonster stray) => new(
        stray.id, new(stray.Position, stray.Transform.LocalEuler), stray.curHp, stray.pathId,
        stray.Controller.pathIndex, (int)stray.pathType);
}
