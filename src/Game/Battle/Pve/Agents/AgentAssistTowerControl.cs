/*
 * Lets the player fire the tower's skill by hand. The tower calls CalculateAnge when its anger
 * suffices, which creates the aiming joystick; SpecialSkill then spends the anger and queues the
 * shot.
 */
namespace Sixways.Game.Battle;

/// <summary>The assist tower: it gathers anger, and fires where the player aims.</summary>
public sealed class AgentAssistTowerControl : AgentCasterController
{
    public AgentAssistTower Tower => (AgentAssistTower)mAgent;

    public SkillLevelEntity? towerSkillEntity => mAgent.skills.FirstOrDefault();

    protected override string Kind => TagType.TAG_TYPE_ASSIST_TOWER;

    protected override bool IsReady => Tower.CanUseSkill();

    public override void OnUpdate(float deltaTime) => angerBar?.UpdateAngerBar(deltaTime);

    /// <summary>The skill has become ready.</summary>
    public void CalculateAnge() => CreatSkillJoystick(towerSkillEntity!, isSuper: false);

    public override void SpecialSkill(Vector3 targetPos, Agents? target, float time)
    {
        // Checked again here, since the tower may have gone or spent its anger during the aim.
        if (!this.Alive() || !Tower.CanUseSkill())
            return;
        WQMsgDispatcher.FireMsg(SceneEvent.SKILL_CAST);
        Tower.ClearAnger();
        // Time already aimed counts towards the wind-up: 0.5 of 1.2 seconds leaves 0.7.
        Combat(towerSkillEntity!, targetPos, time, target);
    }

    protected override void OnBattleStart(object[] arguments) => InitAngerBar();
}
