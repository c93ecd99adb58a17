namespace Sixways.Game.Battle;

/// <summary>Gives buffs and hurts nobody. A buff that may fail is rolled again in every frame until it lands.</summary>
public sealed class ActionSelfGainSkill : ActionBase
{
    private List<string> self = [];
    private bool hasGivenAll;

    protected override void Begin()
    {
        skillLifeTime = MainEffect.LifeTime;
        HangIfAsked();
        self = [attackAgent.gpid];
    }

    protected override void Advance(float deltaTime)
    {
        startTime += deltaTime;
        if (!hasGivenAll && startTime >= skillData.SkillReleaseTime)
            hasGivenAll = SetBuff(self);
        ShakeScreen(startTime);
        if (startTime >= skillLifeTime)
            SetEnd();
    }
}
