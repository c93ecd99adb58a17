namespace Sixways.Game.Battle;

/// <summary>Gives buffs and hurts nobody. A buff that may fail is rolled again in every frame until it lands.</summary>
public sealed class ActionSelfGainSkill : ActionBase
{
    private List<string> self = [];

    protected override void Begin()
    {
        skillLifeTime = MainEffect.LifeTime;
        HangIfAsked();
        self = [attackAgent.gpid];
    }

    protected override void Advance(float deltaTime)
    {
        startTime += deltaTime;
        if (startTime >= skillData.SkillReleaseTime)
            SetBuff(self);
        ShakeScreen(startTime);
        if (startTime >= skillLifeTime)
            SetEnd();
    }
}
