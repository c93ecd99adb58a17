namespace Sixways.Game.Battle;

/// <summary>The box that counts the strays under an aim, and then the damage that the skill deals.</summary>
public sealed class SkillTally : Component
{
    private const float PulseSeconds = 0.1f, PulseGrowth = 0.6f, StaySeconds = 0.7f;

    private SceneObject targets = null!, damage = null!;
    private Label targetCount = null!, totalDamageValue = null!;
    private int curSkillId, shownCount = -1;
    private long curHurtValue, shownValue = -1;
    private float sinceHit;

    public void SetEnemyCount(int skillId, int count, bool selectEnd)
    {
        if (!selectEnd && !targets.ActiveInTree)
            Begin(skillId);
        (Object.Active, targets.Active, damage.Active) = (!selectEnd, !selectEnd, false);
        if (shownCount != count)
            targetCount.Text = $"{shownCount = count}";
    }

    /// <summary>From now on the hits of this skill are added up, and no others.</summary>
    public void Begin(int skillId) => (curSkillId, curHurtValue) = (skillId, 0);

    public void Add(int skillId, int hurt)
    {
        if (skillId != curSkillId || targets.ActiveInTree)
            return;
        (curHurtValue, sinceHit) = (curHurtValue + hurt, 0);
        (Object.Active, targets.Active, damage.Active) = (true, false, true);
    }

    /// <summary>The number is written once a frame, however many strays were hit in it.</summary>
    protected override void OnLateFrame()
    {
        if (!damage.Active)
            return;
        if (shownValue != curHurtValue && curHurtValue > 0)
            totalDamageValue.Text = $"{shownValue = curHurtValue:N0}";
        sinceHit += Clock.Step;
        totalDamageValue.Transform.LocalScale = new(1 + PulseGrowth * MathF.Max(0, 1 - sinceHit / PulseSeconds));
        Object.Active = sinceHit < StaySeconds;
    }
}
