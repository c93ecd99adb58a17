namespace Sixways.Game.Battle;

/// <summary>Keeps the caster and those whom its aim reaches bright on the darkened field, and rings the reached.</summary>
internal sealed class AimLight(SceneObject holder)
{
    private const string RingPath = "GUI/Fight/AimRing";
    private const float LeastRing = 0.7f, RingPerWidth = 0.7f;

    private static readonly Colour Foe = new(1, 0.25f, 0.2f, 1), Friend = new(0.4f, 1, 0.55f, 1);

    // The bodies, not the agents: one who leaves meanwhile hands its model on.
    private readonly List<SceneObject> lit = [];
    private readonly List<GroundMark> rings = [];

    public static Colour ColourOf(Agents agent) => agent is AgentHero ? Friend : Foe;

    public void Show(Agents caster, List<string> reached)
    {
        Clear();
        Light(caster);
        for (var i = 0; i < reached.Count; i++)
        {
            var agent = CalculateManager.FindAgent(reached[i])!;
            Light(agent);
            if (i == rings.Count)
                rings.Add(PveResources.Load(RingPath)!.Create(holder).Get<GroundMark>()!);
            var ring = rings[i];
            var width = agent.agentController!.Box.Size.X * agent.modelScale * agent.Stature;
            AimMarks.ShowCircle(ring, MathF.Max(LeastRing, width * RingPerWidth));
            (ring.Transform.Position, ring.Tint) = (agent.Position, ColourOf(agent));
        }
    }

    public void Clear()
    {
        foreach (var body in lit)
            body.Layer = Layers.Default;
        lit.Clear();
        foreach (var ring in rings)
            ring.Object.Active = false;
    }

    /// <summary>Only the body changes its layer: queries go on finding the agent by that of its root.</summary>
    private void Light(Agents agent)
    {
        if (agent.obj!.Below<Model>()?.Object is not { } body)
            return;
        body.Layer = agent.obj.Tag;
        lit.Add(body);
    }
}
