/*
 * Holds the figures, skill and anger of a lent tower. SetAnger reports to the controller when the
 * skill becomes ready, and ClearAnger empties the store after a cast, so that it can fill again.
 */
namespace Sixways.Game.Battle;

/// <summary>A building that a battle lends the player. It gathers anger by itself, for its one skill.</summary>
public sealed class AgentAssistTower : Agents
{
    public AgentAssistTower(AssistTowerEntity row, Vector3 position) : base(AgentType.ASSIST_TOWER)
    {
        (id, name, renewalAnger, isBattle, birthPos) = (row.Id, row.Name, row.AngerRecoverValue, true, position);
        (attackBaseValue, attackGrowUp) = (row.AttackBaseValue, row.AttackGrowUp);
        // Figures look along +z, away from the camera.
        birthDir = new(0, 180, 0);
        SetModel(row.ModelId);
        skills = FirstLevels(row.SkillIds);
        // The first skill alone sets the cost; a tower without skills takes AgentHero.Never
        // instead.
        skillAnger = skills.FirstOrDefault()?.AngerConsume ?? AgentHero.Never;
    }

    public int attackBaseValue { get; }

    public int attackGrowUp { get; }

    public int skillAnger { get; }

    public AgentAssistTowerControl Controller => (AgentAssistTowerControl)agentController!;

    public bool CanUseSkill() => CurAnger >= skillAnger;

    public override void SetAnger(float value, bool killEnemy)
    {
        // Only the crossing is reported: at a cost of 100, going from 95 to 105 calls the
        // controller, and from 105 to 115 does not.
        var wasReady = CanUseSkill();
        CurAnger += value;
        agentController?.SetAngerBar();
        if (!wasReady && CanUseSkill() && IsOnField)
            Controller.CalculateAnge();
    }

    public override void ClearAnger()
    {
        // The base clears first, so that the bar shows the emptied value.
        base.ClearAnger();
        agentController?.SetAngerBar();
    }
}
