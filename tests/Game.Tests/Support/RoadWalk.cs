using static BaseEntity.Types;

namespace Sixways.Game.Tests.Support;

/// <summary>Who casts the rage skills in a battle.</summary>
public enum Casting
{
    Nobody,
    Careless,
    AtBlue,
    Automatic,
    ByHand,
}

/// <summary>
/// A new player walks the story with nothing but what it gives. Every battle counts as won with all stars, so that
/// the walk is the same whatever is tried on the way; at each one, real fights can be tried that leave no trace.
/// </summary>
public sealed class RoadWalk(TestGame game, bool raises = true)
{
    private const int SecondsInHour = 3600, Unhurt = 1_000_000, FirstLevel = 1101;

    public const float ThreeStars = 0.9f, TwoStars = 0.5f;

    private readonly Coach coach = new(game);
    private readonly BattleDriver battle = new(game);
    private int carelessTries;

    /// <summary>Sweeps that were needed to reach a level's limit.</summary>
    public int Sweeps { get; private set; }

    public int HoursWaited { get; private set; }

    /// <summary>How long the last tried fight took.</summary>
    public float Seconds => battle.Seconds;

    /// <summary>How many of the greatest skills were cast in the last tried fight.</summary>
    public int Golden { get; private set; }

    /// <summary>The way that was left to the lord for whoever came nearest to him in the last tried fight.</summary>
    public float Nearest { get; private set; }

    /// <summary>When the first skill was ready in the last tried fight, in seconds.</summary>
    public float FirstReady { get; private set; }

    public List<HeroInfo> Team { get; private set; } = [];

    private static StoryManager Story => StoryManager.Instance;

    /// <summary>The battles up to the end of a road. At each, the player stands ready to fight it.</summary>
    /// <param name="hardest">The levels of harder difficulties up to this one are taken in between, as soon as they open.</param>
    public IEnumerable<StoryChapterWaveEntity> Battles(int lastRoad, int hardest = StoryKey.Normal)
    {
        var levels = Story.Rows.Levels.Values.Where(level => level.ChapterId <= lastRoad && level.Level <= hardest);
        foreach (var level in levels.OrderBy(OpensAt).ThenBy(level => Story.Rows.WavesOf(level.GetParentId())[0].LevelRatio).ToList())
        {
            while (PlayerInfo.Instance.Level < OpensAt(level))
                Sweep();
            foreach (var wave in Story.Rows.WavesOf(level.GetParentId()))
            {
                Prepare(wave);
                yield return wave;
                Do(NetProtocol.ON_STORY_FIGHT, wave);
                Do(NetProtocol.ON_SERVER_BATTLE_CHECK, wave, ("remainHp", Unhurt));
            }
            if (raises)
                coach.TakeBoxes(level.GetParentId());
            // The guides lead home from here, to the first free call.
            if (level.GetParentId() == FirstLevel)
                game.Server.Running.Change(player => player.Give(LocalServer.Altars.FirstFree, 1));
        }
    }

    /// <summary>Fights the battle, leaves before the verdict, and gives the share of the lord's health that is left.</summary>
    /// <param name="health">A factor on that of the boss, or of all strays where there is none.</param>
    /// <param name="fight">Another number for other luck.</param>
    public float Try(StoryChapterWaveEntity wave, Casting casting, float health = 1, int fight = 0)
    {
        var left = Fight(wave, casting, health, fight, keepsForBoss: false);
        // A hand that has lost stars tries again with what the advice says: heroes at the bends, and the rage for the boss.
        return casting == Casting.ByHand && left < ThreeStars
            ? MathF.Max(left, Fight(wave, casting, health, fight, keepsForBoss: true))
            : left;
    }

    private float Fight(StoryChapterWaveEntity wave, Casting casting, float health, int fight, bool keepsForBoss)
    {
        var state = battle.State;
        LineUp(wave, keepsForBoss ? Coach.AtTheBends(wave, Team) : [.. Team.Select(hero => hero.heroId)]);
        battle.Arrive(() => Story.EnterBattle(wave));
        if (health != 1)
            battle.Arrive(() =>
                state.Open(state.plan with { Waves = [.. wave.Waves.Select(round => Harder(round, wave, health))] }, state.battleJson));
        Chance.Seed = wave.Key + fight;
        (Nearest, Golden, FirstReady, battle.EachFrame) = (float.MaxValue, 0, float.MaxValue, Measure);
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_USE_ANGER_SKILL, CountGolden);
        battle.Start();
        state.selfmotionBattle = casting == Casting.Automatic;
        if (casting == Casting.Careless)
            battle.FightCarelessly(seed: carelessTries++);
        else if (casting == Casting.AtBlue)
            battle.FightAtBlue();
        else if (keepsForBoss)
            battle.FightForTheBoss();
        else
            battle.Fight(byHand: casting == Casting.ByHand);
        WQMsgDispatcher.RemoveMsg(SceneEvent.ON_USE_ANGER_SKILL, CountGolden);
        var lord = state.agentManager.mainHeroAgent!;
        var left = Math.Max(0, lord.curHp) / lord.GetMaxHp();
        game.Server.Running.Change(player => state.plan.Costs.ToList().ForEach(cost => player.Give(cost.Type, cost.Num)));
        state.OnQuitGame();
        game.AwaitScene();
        return left;
    }

    private void Measure()
    {
        if (battle.State.agentManager.agentHeroList.Cast<AgentHero>().Any(hero => hero.CanUseSpecialSkill()))
            FirstReady = MathF.Min(FirstReady, battle.Seconds);
        foreach (var stray in battle.State.agentManager.agentMonsterList.Cast<AgentMonster>())
            Nearest = MathF.Min(Nearest, stray.Controller.GetDistanceForTarget());
    }

    private void CountGolden(object[] caster)
    {
        var hero = battle.State.agentManager.agentHeroList.Cast<AgentHero>().First(hero => hero.gpid.Equals(caster[0]));
        Golden += SkillManager.Instance.TypeOf(hero.Controller.curSkill!) == SkillTypeEnum.TowerBigSkill ? 1 : 0;
    }

    private static int OpensAt(StoryChapterEntity level) =>
        Math.Max(level.LevelLimit, StoryStanding.ConditionOf(level.Level, GlobalConfig.Instance)?.PlayerLevel ?? 0);

    private void Prepare(StoryChapterWaveEntity wave)
    {
        Team = Coach.Best(wave.Tower.Count, Story.Rows.Levels[wave.ParentId].RequireCamps);
        if (raises)
            coach.Raise(Team);
        LineUp(wave, [.. Team.Select(hero => hero.heroId)]);
        if (Story.IsCost(wave))
            AwaitStamina(wave);
        game.CloseDownTo<MainCtrl>();
    }

    private static StoryChapterWaveRoundEntity Harder(StoryChapterWaveRoundEntity round, StoryChapterWaveEntity wave, float health)
    {
        if (wave.ImBoss() && round.MonsterId != wave.IsBoss)
            return round;
        var harder = round.Clone();
        harder.HpRatio *= health;
        return harder;
    }

    private void LineUp(StoryChapterWaveEntity wave, IReadOnlyList<int> heroes) =>
        Do(NetProtocol.ON_UPDATE_EMBATTLE_INFO, wave,
            ("team", JsonValue.Array(wave.Tower.Select((_, place) => heroes.ElementAtOrDefault(place)))));

    /// <summary>Sweeps the furthest battle that has fights left today.</summary>
    private void Sweep()
    {
        var wave = Story.Rows.Waves.Values.Where(row => Story.IsPassId(row.Key) && Story.GetElitesStoryCount(row) > 0)
            .MaxBy(row => row.Key)!;
        AwaitStamina(wave);
        var affordable = KnapsackManager.Instance.GetItemNum(KnapsackType.Power) / wave.CostInfo[0].Num;
        var times = (int)Math.Min(Story.GetElitesStoryCount(wave), affordable);
        Do(NetProtocol.ON_STORY_SWEEP, wave, ("sweepCount", times));
        Sweeps += times;
    }

    private void AwaitStamina(StoryChapterWaveEntity wave)
    {
        // The tickets of the harder roads come from quests, which this player does in time.
        foreach (var ticket in wave.CostInfo.Skip(1))
            game.Server.Running.Change(player => player.Give(ticket.Type, (long)ticket.Num * wave.FightCount));
        for (; !KnapsackManager.Instance.IsCostEnough(wave.CostInfo); HoursWaited++)
            game.Console($"wait {SecondsInHour}");
    }

    private void Do(int command, StoryChapterWaveEntity wave, params ReadOnlySpan<(string Name, JsonValue Value)> more)
    {
        var fields = new JsonValue { ["parentId"] = wave.ParentId, ["id"] = wave.Id };
        foreach (var (name, value) in more)
            fields[name] = value;
        Assert.Equal(StatusCode.Success, game.Ask(command, fields).GetInt(NetStatus.SC));
    }
}
