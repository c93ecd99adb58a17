namespace Sixways.Game.Tests.Support;

/// <summary>Arms and aims skills in the running battle, with real touches.</summary>
public sealed class Aiming(Application app)
{
    private const int SkillsPerHero = 10_000, HeroBase = 70_000, SuperType = 4;

    private static BattleManager Battle => BattleManager.Instance;

    public static int HeroOf(int skillId) => HeroBase + skillId / SkillsPerHero;

    public static Vector2 PointOf(Vector3 place) => Camera.Main!.WorldToScreen(place).AsVector2();

    /// <summary>The middle of an agent's figure.</summary>
    public static Vector2 PointOf(Agents agent) => PointOf(agent.Transform.ToWorld(agent.agentController!.Box.Centre));

    public static bool IsLit(Agents agent) => agent.obj!.Below<Model>()!.Object.Layer != Layers.Default;

    /// <summary>Gives the hero just the anger for this one of its two skills.</summary>
    public static AgentHero Arm(AgentHero hero, int skillId)
    {
        hero.ClearAnger();
        hero.SetAnger(skillId % SkillsPerHero == SuperType ? hero.superSkillAnger : hero.skillAnger, killEnemy: false);
        hero.SetAnger(0, killEnemy: false);
        Assert.Equal(skillId, hero.Controller.curSkill?.SkillId);
        return hero;
    }

    /// <summary>Lends the hero who has this skill, in place of whoever stands on the base, and arms it.</summary>
    public static AgentHero Lend(int skillId, int place = 0)
    {
        (Battle.agentManager.agentHeroList.Find(other => other.towerBottomId == place) as AgentHero)?.Controller.ClearHero();
        var hero = AgentHero.Lend(HeroOf(skillId))!;
        GameMgr.Instance!.CreatObj(hero.TakeBase(place));
        return Arm(hero, skillId);
    }

    /// <summary>Presses the caster and drags to a point of the screen, without letting go.</summary>
    public void Hold(Agents caster, Vector2 to)
    {
        app.Player.Press(PointOf(caster));
        app.Player.MoveTo(to);
    }

    /// <summary>Time runs at the chosen speed, the field is bright, and nobody is singled out.</summary>
    public static void AssertOver()
    {
        Assert.Null(JoystickBase.Current);
        Assert.Null(Scenes.Find<AimMarks>());
        Assert.Equal(Battle.GetBattleTimeScale(), Clock.Scale);
        Assert.NotEqual(true, GameMgr.Instance?.Field.Dimmed);
        Assert.DoesNotContain(Battle.agentManager.agentMonsterList.Concat(Battle.agentManager.agentHeroList), IsLit);
        Assert.All(Battle.agentManager.agentHeroList, hero => Assert.Null(hero.agentController!.agentAnimator.Time));
    }
}
