namespace Sixways.Game.Battle;

/// <summary>
/// The line at the foot that tells of a boss: that it has come, and what it says, once hurt and when it goes. It also tells of a guest who
/// comes to help.
/// </summary>
public sealed class BossAttackTip : Component
{
    private const string EntrySound = "boss_enter";
    private const float WarningSeconds = 1.8f, ThreatSeconds = 2.5f, GoodbyeSeconds = 3, GuestSeconds = 4, FadeSeconds = 0.2f;
    private const float ShakeDecay = 0.5f, ShakeIntensity = 30;

    private static BossAttackTip? shown;

    private float seconds, age;

    public static bool IsShown => shown.Alive();

    public Label nameLab { get; set; } = null!;

    public Label lab2 { get; set; } = null!;

    public Sprite band { get; set; } = null!;

    public Sprite glow { get; set; } = null!;

    public static void Create(Agents boss) => Warn(boss, LanguageConstant.BOSS_ATTACK_TIP, boss switch
    {
        // It gets through in any case, and nobody has lost by that.
        { isWorldBoss: true } => BattleManager.Instance.plan.Goal,
        _ when BattleManager.Instance.agentManager.FellsLord(boss.GetAttack()) => LanguageTool.GetText("boss_ends_all"),
        _ => "",
    });

    /// <summary>The ground trembles and a horn is heard: whoever looks elsewhere notices, too.</summary>
    /// <param name="deed">The key of what the boss does; its name comes before that.</param>
    /// <param name="meaning">What that means for the player.</param>
    public static void Warn(Agents boss, string deed, string meaning)
    {
        Show($"{LanguageTool.GetText(boss.name)} {LanguageTool.GetText(deed)}", meaning, WarningSeconds);
        AudioManager.Instance.PlaySound(EntrySound);
        CameraShake.Main?.Execute(ShakeDecay, ShakeIntensity, isRotate: true, hpShake: false);
    }

    public static void SayGoodbye(Agents boss)
    {
        // It remembers what it was. Those without a line of their own say nothing.
        Show(LanguageTool.GetText(boss.name), LineOf(boss, "stray_goodbye_{0}") ?? LanguageTool.GetText("boss_goes_home"), GoodbyeSeconds);
    }

    /// <summary>It has been hurt, and may still win.</summary>
    public static void Threaten(Agents boss)
    {
        if (LineOf(boss, "stray_threat_{0}") is { } line)
            Show(LanguageTool.GetText(boss.name), line, ThreatSeconds);
    }

    /// <summary>Who that is, and that he doesn't stay.</summary>
    public static void Announce(AgentHero guest)
    {
        var name = $"{LanguageTool.GetText(guest.name)}, {LanguageTool.GetText(guest.heroEntity.Title)}";
        Show(name, LanguageTool.GetText("guest_comes"), GuestSeconds);
        (shown!.band.Colour, shown.glow.Colour) = (Palette.Jade.Light, Palette.Jade.Body);
    }

    protected override void OnFrame()
    {
        age += Clock.Step;
        Object.Get<Panel>()!.Alpha = Math.Clamp(MathF.Min(age, seconds - age) / FadeSeconds, 0, 1);
        if (age >= seconds)
            Object.Destroy();
    }

    private static string? LineOf(Agents boss, string occasion)
    {
        var key = string.Format(occasion, boss.modelEntity.Id);
        return LanguageTool.GetText(key) is var line && line != key ? $"\u201c{line}\u201d" : null;
    }

    private static void Show(string title, string text, float seconds)
    {
        if (shown.Alive())
            shown.Object.Destroy();
        var tip = shown = PveResources.Load(nameof(BossAttackTip))!.Create(BattleManager.Instance.HpParent).Get<BossAttackTip>()!;
        (tip.seconds, tip.nameLab.Text, tip.lab2.Text) = (seconds, title, text);
        if (text == "")
            tip.nameLab.Transform.LocalPosition = default;
        tip.OnFrame();
    }
}
