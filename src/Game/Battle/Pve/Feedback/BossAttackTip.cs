namespace Sixways.Game.Battle;

/// <summary>
/// The line at the foot that tells of a boss: that it has come, what it does, and what it says, once hurt and when it goes. It also
/// tells of a guest who comes to help. Each line waits until the one before has been read, which for a threat is soon.
/// </summary>
public sealed class BossAttackTip : Component
{
    private const string EntrySound = "boss_enter";
    private const float WarningSeconds = 2.4f, ThreatSeconds = 2.5f, TrickSeconds = 3, GoodbyeSeconds = 3, GuestSeconds = 4;
    private const float FadeSeconds = 0.2f;

    /// <summary>The share of its time after which a line may go for the next one. A threat is no news.</summary>
    private const float ReadShare = 0.8f, HeardShare = 0.5f;

    private const float ShakeDecay = 0.5f, ShakeIntensity = 30;

    private enum News { Warning, Threat, Trick, Goodbye, Guest }

    private static BossAttackTip? shown;

    private Line line = null!;
    private List<Line> waiting = [];
    private float age;

    public static bool IsShown => shown.Alive();

    /// <summary>A boss's last words are on the screen or still to come. The verdict would lie over them.</summary>
    public static bool IsSayingGoodbye => shown.Alive() && shown.waiting.Prepend(shown.line).Any(static line => line.News == News.Goodbye);

    public Label nameLab { get; set; } = null!;

    public Label lab2 { get; set; } = null!;

    public Sprite band { get; set; } = null!;

    public Sprite glow { get; set; } = null!;

    private bool IsRead => age >= (line.News == News.Threat ? HeardShare : ReadShare) * line.Seconds;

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
        Show(new($"{LanguageTool.GetText(boss.name)} {LanguageTool.GetText(deed)}", meaning, WarningSeconds, News.Warning));
        AudioManager.Instance.PlaySound(EntrySound);
        ShakeGround();
    }

    public static void ShakeGround() => CameraShake.Main?.Execute(ShakeDecay, ShakeIntensity, isRotate: true, hpShake: false);

    public static void SayGoodbye(Agents boss)
    {
        // It remembers what it was. Those without a line of their own say nothing.
        var words = LineOf(boss, "stray_goodbye_{0}") ?? LanguageTool.GetText("boss_goes_home");
        Show(new(LanguageTool.GetText(boss.name), words, GoodbyeSeconds, News.Goodbye));
    }

    /// <summary>It has been hurt, and may still win.</summary>
    public static void Threaten(Agents boss)
    {
        if (LineOf(boss, "stray_threat_{0}") is { } words)
            Show(new(LanguageTool.GetText(boss.name), words, ThreatSeconds, News.Threat));
    }

    /// <summary>What it does now for the first time, and what that means.</summary>
    public static void NameTrick(Agents boss, SkillLevelEntity skill) => Show(new(
        $"{LanguageTool.GetText(boss.name)}: {LanguageTool.GetText(SkillManager.Instance.GetSkillConfigById(skill.SkillId)!.Name)}",
        LanguageTool.GetText(skill.Desc), TrickSeconds, News.Trick));

    /// <summary>Who that is, and that he doesn't stay.</summary>
    public static void Announce(AgentHero guest)
    {
        var name = $"{LanguageTool.GetText(guest.name)}, {LanguageTool.GetText(guest.heroEntity.Title)}";
        Show(new(name, LanguageTool.GetText("guest_comes"), GuestSeconds, News.Guest));
    }

    /// <summary>The battle has been left, or begins anew.</summary>
    public static void Hush()
    {
        if (shown.Alive())
            shown.Object.Destroy();
    }

    /// <summary>Words are read in real time, also in a quick battle. While time stands the player looks elsewhere.</summary>
    protected override void OnFrame()
    {
        age += BattleManager.Instance is { IsBossEntering: false } battle && battle.TimeStop() ? 0 : Clock.RealStep;
        Object.Get<Panel>()!.Alpha = Math.Clamp(MathF.Min(age, line.Seconds - age) / FadeSeconds, 0, 1);
        if (IsRead && waiting is [var next, .. var others])
            Put(next, others);
        else if (age >= line.Seconds)
            Object.Destroy();
    }

    private static string? LineOf(Agents boss, string occasion)
    {
        var key = string.Format(occasion, boss.modelEntity.Id);
        return LanguageTool.GetText(key) is var line && line != key ? $"\u201c{line}\u201d" : null;
    }

    /// <summary>
    /// Of a boss's lines that wait only the last still tells news. A guest is announced in any case, and each trick while its boss lives.
    /// </summary>
    private static void Show(Line line)
    {
        if (!shown.Alive() || shown.IsRead)
        {
            Put(line, shown.Alive() ? shown.waiting : []);
            return;
        }
        shown.waiting.RemoveAll(old => IsStale(old.News, line.News));
        shown.waiting.Add(line);
    }

    private static bool IsStale(News old, News now) => now switch
    {
        News.Guest => false,
        News.Threat => old == News.Threat,
        News.Goodbye => old != News.Guest,
        _ => old is not (News.Guest or News.Trick),
    };

    /// <summary>Not among the bars, which go with the fight: the last words outlast it.</summary>
    private static void Put(Line line, List<Line> waiting)
    {
        Hush();
        var tip = shown = PveResources.Load(nameof(BossAttackTip))!.Create(GameMgr.UiRoot).Get<BossAttackTip>()!;
        (tip.line, tip.waiting, tip.nameLab.Text, tip.lab2.Text) = (line, waiting, line.Title, line.Words);
        if (line.Words == "")
            tip.nameLab.Transform.LocalPosition = default;
        if (line.News == News.Guest)
            (tip.band.Colour, tip.glow.Colour) = (Palette.Jade.Light, Palette.Jade.Body);
        tip.OnFrame();
    }

    private sealed record Line(string Title, string Words, float Seconds, News News);
}
