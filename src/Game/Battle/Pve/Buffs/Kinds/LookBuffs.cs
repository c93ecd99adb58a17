namespace Sixways.Game.Battle;

/// <summary>The bearer fades, and after a moment the heroes no longer choose it as a target.</summary>
public sealed class BuffHid : BuffBase
{
    private const float Faded = 0.1f, SecondsToHide = 0.5f;

    private float? untilHidden;

    public override void OnUpdate(float deltaTime)
    {
        if ((untilHidden -= deltaTime) <= 0)
        {
            untilHidden = null;
            targetAgent.obj!.Layer = TagType.TAG_TYPE_HID;
        }
        base.OnUpdate(deltaTime);
    }

    protected override void Apply()
    {
        untilHidden = SecondsToHide;
        targetAgent.obj!.Below<Model>()?.Alpha = Faded;
    }

    protected override void TakeBack()
    {
        if (!targetAgent.IsOnField || HasSuccessor())
            return;
        targetAgent.obj!.Below<Model>()?.Alpha = 1;
        targetAgent.obj.Layer = CalculateManager.GetTagByAgentType(targetAgent.agentType);
    }
}

/// <summary>The bearer turns red and grows to the buff's amount.</summary>
public sealed class BuffRage : BuffBase
{
    private static readonly Colour Furious = new(1, 0, 0, 1);

    protected override void Apply() => Show(initialValue, Furious);

    protected override void TakeBack()
    {
        if (targetAgent.IsOnField && !HasSuccessor())
            Show(targetAgent.modelScale, Colour.White);
    }

    private void Show(float scale, Colour tint)
    {
        targetAgent.obj!.Below<Model>()?.Tint = tint;
        // The fallen have shrunk away, and stay so.
        if (targetAgent.Transform.LocalScale != Vector3.Zero)
            targetAgent.Transform.LocalScale = new(scale);
    }
}
