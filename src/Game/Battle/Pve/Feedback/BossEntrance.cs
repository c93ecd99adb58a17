namespace Sixways.Game.Battle;

/// <summary>
/// A boss steps out of his gate, and the battle holds its breath until he has been seen and named. So nobody strikes him before, and
/// nothing that is under way is lost. A skill can be aimed meanwhile, and is cast as soon as time goes on.
/// </summary>
public sealed class BossEntrance : Component
{
    private const float Seconds = 1.5f, StrideSeconds = 1, Stride = 1.4f, SmallestShare = 0.4f;

    private AgentBaseController boss = null!;
    private SceneObject? body;
    private Vector3 gate, size;
    private float age;

    private static BattleManager Battle => BattleManager.Instance;

    public static void Begin(AgentBaseController boss)
    {
        if (!Battle.GameStart() || Battle.plan.IsPreview)
            return;
        var entrance = boss.Object.Add<BossEntrance>();
        (entrance.boss, entrance.body) = (boss, boss.Object.Below<Model>()?.Object);
        (entrance.gate, entrance.size) = (boss.Transform.LocalPosition, boss.Transform.LocalScale);
        boss.agentAnimator.Time = TimeKind.Real;
        Battle.Await(entrance);
        entrance.OnFrame();
    }

    protected override void OnFrame()
    {
        if (BattleManager.IsPaused)
            return;
        age += Clock.RealStep;
        Light(true);
        var left = 1 - MathF.Min(1, age / StrideSeconds);
        Transform.LocalPosition = gate - Transform.Forward * (Stride * left);
        Transform.LocalScale = size * float.Lerp(1, SmallestShare, left * left);
        if (age >= Seconds)
            Destroy();
    }

    protected override void OnDestroyed()
    {
        Battle.GoOnUnlessStopped();
        if (!boss.Alive())
            return;
        (Transform.LocalPosition, Transform.LocalScale, boss.agentAnimator.Time) = (gate, size, null);
        Light(false);
        // While time stood, nothing could tremble.
        BossAttackTip.ShakeGround();
    }

    /// <summary>All but him is dark, as during an aim, which keeps its own light.</summary>
    private void Light(bool isOn)
    {
        GameMgr.Instance?.Field.Dimmed = isOn || JoystickBase.HoldsScreen;
        boss.StandOut(isOn || JoystickBase.HoldsScreen);
        if (isOn || JoystickBase.Current?.selectAgents.Contains(boss.mAgent.gpid) != true)
            body?.Layer = isOn ? Object.Tag : Layers.Default;
    }
}
