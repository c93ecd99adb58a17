namespace Sixways.Game.Battle;

/// <summary>The boss's bar at the foot of the screen, cut into equal layers of changing colour.</summary>
public sealed class BossHpBar : HpBarBase
{
    private const float TrailSeconds = 0.5f, FlashAlpha = 0.4f, ShakeDecay = 80, ShakeIntensity = 4000, RowHeight = 30;

    /// <summary>The first is that of the last layer; the others take turns.</summary>
    private static readonly Colour[] LayerColours =
    [
        Colour.Bytes(216, 24, 23), Colour.Bytes(223, 89, 0), Colour.Bytes(213, 24, 217), Colour.Bytes(0, 96, 255), Colour.Bytes(42, 164, 1),
    ];

    private Agents? agent;
    private int layers, row;
    private float mostHp, bossCurHp, trailSpeed;
    private long harmValue;

    public Label bossName { get; set; } = null!;

    public Label hpBarNum { get; set; } = null!;

    /// <summary>The health in figures, between camps.</summary>
    public Label hpValueLab { get; set; } = null!;

    public Label harmValueLab { get; set; } = null!;

    /// <summary>The layer below the top one.</summary>
    public Sprite hpBg0 { get; set; } = null!;

    public Sprite hpBar1 { get; set; } = null!;

    /// <summary>The strip that trails behind the top layer.</summary>
    public Sprite hpBar2 { get; set; } = null!;

    public Sprite hpBarLight { get; set; } = null!;

    public CameraShake shake { get; set; } = null!;

    /// <summary>The layers that are left.</summary>
    public int hpNum { get; private set; }

    private static BattleManager Battle => BattleManager.Instance;

    /// <summary>Above the bars of other bosses. Each stays in its row: two bosses may be of one name, and are told apart by it.</summary>
    public static BossHpBar Create()
    {
        var taken = Battle.HpParent.All<BossHpBar>().Select(other => other.row).ToList();
        var bar = PveResources.Load(nameof(BossHpBar))!.Create(Battle.HpParent).Get<BossHpBar>()!;
        while (taken.Contains(bar.row))
            bar.row++;
        bar.Transform.LocalPosition += bar.row * RowHeight * Vector3.UnitY;
        return bar;
    }

    /// <summary>A boss of any kind of battle, whose health <see cref="Show"/> sets.</summary>
    /// <param name="limit">The most health that a layer holds; 0 for a single layer.</param>
    public void Init(string name, float maxHp, float limit)
    {
        (mostHp, bossCurHp, bossName.Text) = (MathF.Max(1, maxHp), float.NaN, name);
        hpNum = layers = limit > 0 ? Math.Max(1, (int)MathF.Ceiling(maxHp / limit)) : 1;
        harmValueLab.Object.Active = false;
    }

    public override void Init(Agents boss)
    {
        agent = boss;
        var name = LanguageTool.GetText(boss.name);
        Init(boss.isWorldBoss ? $"{name}.Lv{Battle.plan.Boss!.Level}" : name, boss.GetMaxHp(),
            Battle.plan.Boss is null ? GlobalConfig.Instance.boosHpBarLimit : GlobalConfig.Instance.worldBoosHpBarLimit);
        harmValueLab.Object.Active = boss.isWorldBoss;
        harmValue = Battle.agentManager.agentHeroList.Sum(hero => hero.heroHurtVaule);
        HarmValueStatistics([0f]);
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_SEND_HARM_VALUE, HarmValueStatistics);
        UpdateHpBar();
    }

    public override void UpdateHpBar()
    {
        mostHp = agent!.GetMaxHp();
        Show(agent.curHp);
    }

    public void Show(float curHp)
    {
        if (curHp == bossCurHp)
            return;
        if (curHp < bossCurHp)
        {
            shake.Execute(ShakeDecay, ShakeIntensity, isRotate: false, hpShake: true);
            hpBarLight.Alpha = FlashAlpha;
        }
        bossCurHp = curHp;
        var left = Math.Clamp((double)bossCurHp * layers / mostHp, 0, layers);
        var before = hpNum;
        hpNum = (int)Math.Ceiling(left);
        hpBarLight.Fill = hpBar1.Fill = hpNum == 0 ? 0 : (float)(left - (hpNum - 1));
        // Only what is lost leaves a trail: a boss may also mend.
        hpBar2.Fill = hpNum < before ? 1 : hpNum > before ? hpBar1.Fill : MathF.Max(hpBar1.Fill, hpBar2.Fill);
        trailSpeed = (hpBar2.Fill - hpBar1.Fill) / TrailSeconds;
        (hpBar1.Colour, hpBg0.Colour) = (ColourOf(hpNum), ColourOf(hpNum - 1));
        hpBg0.Object.Active = hpNum > 1;
        hpBarNum.Text = $"x{hpNum}";
    }

    public override void Release() => Object.Destroy();

    protected override void OnFrame()
    {
        hpBar2.Fill = MathF.Max(hpBar1.Fill, hpBar2.Fill - trailSpeed * Clock.Step);
        hpBarLight.Alpha = MathF.Max(0, hpBarLight.Alpha - FlashAlpha * Clock.Step / TrailSeconds);
    }

    private Colour ColourOf(int layer) => LayerColours[layer <= 1 ? 0 : 1 + (layers - layer) % (LayerColours.Length - 1)];

    private void HarmValueStatistics(object[] arguments)
    {
        harmValue += (long)MathF.Round((float)arguments[0]);
        harmValueLab.Text = $"{LanguageTool.GetText("battle_staistics_title")}: {harmValue:N0}";
    }
}
