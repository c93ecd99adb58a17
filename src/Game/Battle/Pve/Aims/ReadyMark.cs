namespace Sixways.Game.Battle;

/// <summary>
/// The armed skill's picture at its caster's feet, for as long as he shines ready; overhead it would hide who walks behind. Where it would
/// hide the face of somebody in front, it lies beside the feet, or on the belt if it must. There it stays, whoever comes or jumps about
/// meanwhile, so that a hand finds it. To press it is to press the caster. It calls only while a press would find somebody.
/// </summary>
public sealed class ReadyMark : Component
{
    public const string Path = "GUI/Fight/ReadyMark";

    private const float Bob = 2, BobsPerSecond = 0.9f;

    /// <summary>How near to a face the picture hides it.</summary>
    private const float FaceRoom = 50;

    private const float PopSeconds = 0.25f, PopGrowth = 0.5f, SuperScale = 1.15f, EchoGrowth = 0.5f, AwakenedGlow = 1.8f;

    private const float LookSeconds = 0.2f, CalmGlow = 0.3f;

    /// <summary>Before the feet, and at either side of them: all on the caster's own ground.</summary>
    private static readonly Vector3[] AtTheFeet = [new(0, -22, 0), new(-42, -8, 0), new(42, -8, 0)];

    private static readonly Vector3 OnTheBelt = new(0, 32, 0);
    private static readonly Colour SpecialGlow = new(0.3f, 0.75f, 1, 1), SuperGlow = new(1, 0.72f, 0.15f, 1);

    private AgentCasterController caster = null!;
    private float scale, shownSeconds;
    private double lookAgainAt;
    private bool isLit, isCalling;
    private Vector3? chosen;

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
        glow.Transform.LocalScale = new(skill.UnlockGrade >= HeroGrowth.AwakenedGrade ? AwakenedGlow : 1);
        (scale, shownSeconds) = (isSuper ? SuperScale : 1, 0);
        // A greater skill takes the place of the one that is shown.
        if (!face.Active)
            chosen = null;
    }

    protected override void OnLateFrame()
    {
        if (isLit != caster.ShinesReady)
            (isLit, shownSeconds) = (!isLit, 0);
        face.Active = isLit && !JoystickBase.HoldsScreen;
        if (!face.Active)
            return;
        shownSeconds += Clock.RealStep;
        if (Clock.Real >= lookAgainAt)
            (isCalling, lookAgainAt) = (caster.joystickScrip!.HasSomebodyInReach, Clock.Real + LookSeconds);
        var wave = isCalling ? MathF.Sin(shownSeconds * BobsPerSecond * MathF.Tau) : 0;
        var feet = MapManger.RefreshHpPos(caster.mAgent.Position);
        Transform.LocalPosition = feet + (chosen ??= Choose(feet)) + wave * Bob * Vector3.UnitY;
        Transform.LocalScale = new(scale * (1 + PopGrowth * MathF.Sin(MathF.Min(1, shownSeconds / PopSeconds) * MathF.PI)));
        var spread = shownSeconds * BobsPerSecond % 1;
        (echo.Transform.LocalScale, echo.Alpha) = (new(1 + EchoGrowth * spread), isCalling ? 1 - spread : 0);
        glow.Alpha = isCalling ? 1 : CalmGlow;
    }

    private Vector3 Choose(Vector3 feet)
    {
        var agents = BattleManager.Instance.agentManager;
        foreach (var place in AtTheFeet)
        {
            if (!HidesAFace(feet + place, agents.agentHeroList) && !HidesAFace(feet + place, agents.agentMainHeroList))
                return place;
        }
        return OnTheBelt;
    }

    private bool HidesAFace(Vector3 place, IEnumerable<Agents> agents) =>
        agents.Any(agent => agent != caster.mAgent && Vector3.Distance(place, MapManger.FaceOf(agent)) < FaceRoom);

    private void OnPress(SceneObject pressed, bool isDown)
    {
        if (isDown)
            caster.OnTap();
    }
}
