namespace Sixways.Game.Tests.Support;

/// <summary>A quiet battle in which one hero stands ready but attacks nobody, so that a test can cast any skill by itself.</summary>
public sealed class SkillRange
{
    public const int Health = 1_000_000;
    public const float Frame = 1 / 60f;

    /// <summary>On the road, three and a half steps in front of the hero's milestone.</summary>
    public static readonly Vector3 Spot = new(3, 0, 2);

    public SkillRange(Application app, int heroId = 70018, params int[] others)
    {
        Battle = new TestBattle(app, TestBattle.Quiet, level: 10, [heroId, .. others]).Begin();
        Hero = Battle.Heroes[0];
        Battle.Heroes.ForEach(Calm);
    }

    public TestBattle Battle { get; }

    public AgentHero Hero { get; private set; }

    public IReadOnlyList<ActionBase> Actions => Battle.State.ActionManager.Actions;

    public static SkillLevelEntity Row(int skillId, int level = 1) => SkillManager.Instance.GetSkillLevelConfig(skillId, level)!;

    /// <summary>Another hero takes the milestone.</summary>
    public void Relieve(int heroId)
    {
        Hero.Controller.ClearHero();
        Hero = AgentHero.Lend(heroId)!;
        GameMgr.Instance!.CreatObj(Hero.TakeBase(0));
        Calm(Hero);
    }

    /// <summary>A stray that stands still and outlives any skill.</summary>
    public AgentMonster Dummy(Vector3 fromSpot = default, int monsterId = 100001) => Battle.Put(monsterId, Spot + fromSpot, Health);

    /// <summary>Plays the skill as the hero's controller would: an attack on the target, or a rage skill aimed at it.</summary>
    public void Cast(SkillLevelEntity skill, Agents target, float step = Frame)
    {
        var row = SkillManager.Instance.GetSkillConfigById(skill.SkillId)!;
        target = skill.Side is SkillCampType.OUR or SkillCampType.SELF ? Hero : target;
        if (target != Hero)
            Hero.Transform.Forward = (target.Position - Hero.Position) with { Y = 0 };
        Hero.Controller.PlayAnimator(row.ActionName);
        if (skill.AngerConsume > 0)
            Hero.Controller.Combat(skill, target.Position, elapsed: 0, target);
        else
            Hero.Controller.Combat(skill, target, row.Type == BaseEntity.Types.SkillTypeEnum.TowerPassiveSkill);
        Battle.RunUntil(() => Actions.Any(action => action.skillData == skill), mostSeconds: 2, step);
    }

    /// <summary>Runs until no action is left. A rush sets its hero attacking again, which is undone.</summary>
    public void Finish(float step = Frame)
    {
        Battle.RunUntil(IsQuiet, mostSeconds: 12, step);

        bool IsQuiet()
        {
            Calm(Hero);
            return Actions.Count == 0;
        }
    }

    /// <summary>Fells all strays, and waits until they and their last effects are gone.</summary>
    public void Tidy()
    {
        Battle.Monsters.ForEach(stray => new AttackHit([stray.gpid], 9 * Health, null, Battle.Lord.gpid).Fire());
        Battle.Run(3.2f, step: 0.8f);
    }

    public void Buff(Agents bearer, int buffId, Agents? giver = null, SkillLevelEntity? skill = null) =>
        Battle.State.bufferManager.AddBuff(bearer.gpid, (giver ?? Hero).gpid, buffId, skill);

    private static void Calm(AgentHero hero) => hero.Controller.SetCurAttackTime(float.MaxValue);
}
