namespace Sixways.Game.Battle;

/// <summary>The short warning that a boss has come.</summary>
public sealed class BossAttackTip : Component
{
    private const float Seconds = 1.5f, FadeSeconds = 0.2f;

    private float age;

    public Label lab2 { get; set; } = null!;

    public static void Create(Agents boss)
    {
        var tip = PveResources.Load(nameof(BossAttackTip))!.Create(BattleManager.Instance.HpParent).Get<BossAttackTip>()!;
        tip.lab2.Text = $"{LanguageTool.GetText(boss.name)} {LanguageTool.GetText(LanguageConstant.BOSS_ATTACK_TIP)}";
        tip.OnFrame();
    }

    protected override void OnFrame()
    {
        age += Clock.Step;
        Object.Get<Panel>()!.Alpha = MathF.Min(age, Seconds - age) / FadeSeconds;
        if (age >= Seconds)
            Object.Destroy();
    }
}
