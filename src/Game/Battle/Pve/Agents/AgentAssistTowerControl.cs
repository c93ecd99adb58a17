namespace Sixways.Game.Battle;

/// <summary>The assist tower: it gathers anger, and fires where the player aims.</summary>
public sealed partial class AgentAssistTowerControl : AgentBaseController
{
    public AgentAssistTower Tower => (AgentAssistTower)mAgent;

    public SkillLevelEntity? towerSkillEntity => mAgent.skills.FirstOrDefault();

    protected override string Kind => TagType.TAG_TYPE_ASSIST_TOWER;

    public override void InitData(Agents agent)
    {
        base.InitData(agent);
        InitDrawData();
    }

    public override void OnUpdate(float deltaTime) => angerBar?.UpdateAngerBar(deltaTime);

    public override void OnTap()
    {
        if (Tower.CanUseSkill())
            OpenJoystick();
    }

    /// <summary>The skill has become ready.</summary>
    public void CalculateAnge()
    {
        angerBar?.SetSkillEffect(isSuper: false);
        CreatSkillJoystick();
    }

    /// <param name="time">The real seconds that the aim has lasted.</param>
    public void SpecialSkill(Vector3 targetPos, Agents? target, float time)
    {
        if (!this.Alive() || !Tower.CanUseSkill())
            return;
        WQMsgDispatcher.FireMsg(SceneEvent.SKILL_CAST);
        Tower.ClearAnger();
        Combat(towerSkillEntity!, targetPos, time, target);
    }

    protected override void OnBattleStart(object[] arguments) => InitAngerBar();

    protected override void OnDismissed() => ClearAiming();

    partial void InitDrawData();

    partial void CreatSkillJoystick();

    partial void OpenJoystick();

    partial void ClearAiming();
}
