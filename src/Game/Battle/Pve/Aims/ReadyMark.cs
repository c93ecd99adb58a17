namespace Sixways.Game.Battle;

/// <summary>
/// The armed skill's picture at its caster's feet, for as long as it can be aimed; overhead it would hide who walks behind. To press it
/// is to press the caster.
/// </summary>
public sealed class ReadyMark : Component
{
    public const string Path = "GUI/Fight/ReadyMark";

    private const float BelowFeet = 22, Bob = 2, BobsPerSecond = 0.9f;
    private const float PopSeconds = 0.25f, PopGrowth = 0.5f, SuperScale = 1.15f, EchoGrowth = 0.8f;

    private static readonly Colour SpecialGlow = new(0.3f, 0.75f, 1, 1), SuperGlow = new(1, 0.72f, 0.15f, 1);

    private AgentCasterController caster = null!;
    private float scale, shownSeconds;

    public SceneObject face { get; set; } = null!;

    public Sprite glow { get; set; } = null!;

    /// <summary>Spreads from the picture again and again, to catch the eye in a busy fight.</summary>
    public Sprite echo { get; set; } = null!;

    public SkillPicture picture { get; set; } = null!;

    public static ReadyMark Create(AgentCasterController caster)
    {
        var mark = PveResources.Load(Path)!.Create(BattleManager.Instance.HpParent).Get<ReadyMark>()!;
        mark.caster = caster;
        return mark;
    }

    public void Show(SkillLevelEntity skill, bool isSuper)
    {
        picture.Picture = skill.Icon;
        glow.Colour = echo.Colour = isSuper ? SuperGlow : SpecialGlow;
        (scale, shownSeconds) = (isSuper ? SuperScale : 1, 0);
    }

    protected override void OnLateFrame()
    {
        face.Active = caster.CanAim && JoystickBase.Current is null;
        if (!face.Active)
            return;
        shownSeconds += Clock.RealStep;
        var wave = MathF.Sin(shownSeconds * BobsPerSecond * MathF.Tau);
        Transform.LocalPosition = MapManger.RefreshHpPos(caster.mAgent.Position) + (wave * Bob - BelowFeet) * Vector3.UnitY;
        Transform.LocalScale = new(scale * (1 + PopGrowth * MathF.Sin(MathF.Min(1, shownSeconds / PopSeconds) * MathF.PI)));
        var spread = shownSeconds * BobsPerSecond % 1;
        (echo.Transform.LocalScale, echo.Alpha) = (new(1 + EchoGrowth * spread), 1 - spread);
    }

    private void OnPress(SceneObject pressed, bool isDown)
    {
        if (isDown)
            caster.OnTap();
    }
}
