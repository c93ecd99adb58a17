namespace Sixways.Game.Battle;

/// <summary>
/// The pictures of the buffs on a unit, one for each effect. Each is seen for a moment at least, also when its buff was over at once, as
/// that of a heal; and a buff that is renewed keeps the picture that it has.
/// </summary>
public sealed class PvpWornEffects(PvpActionController bearer)
{
    private const float LeastSeconds = 0.8f;

    private readonly List<Worn> list = [];

    public int Count => list.Count;

    public void PutOn(EffectEntity row, float delay)
    {
        if (list.Find(worn => worn.Row == row) is { } present)
            present.Left = float.PositiveInfinity;
        else
            list.Add(new(row) { Delay = delay });
    }

    public void TakeOff(EffectEntity row)
    {
        if (list.Find(worn => worn.Row == row) is { } worn)
            worn.Left = MathF.Max(0, LeastSeconds - worn.Age) + worn.Delay;
    }

    public void Update(float step)
    {
        for (var i = list.Count - 1; i >= 0; i--)
        {
            var worn = list[i];
            if (worn.Delay > 0)
                worn.Delay -= step;
            else
                worn.Age += step;
            if (worn.Delay <= 0 && worn.Effect is null)
                Show(worn);
            if ((worn.Left -= step) > 0)
                continue;
            CalculateManager.ReclaimEffect(worn.Effect);
            list.RemoveAt(i);
        }
    }

    public void Clear()
    {
        foreach (var worn in list)
            CalculateManager.ReclaimEffect(worn.Effect);
        list.Clear();
    }

    private void Show(Worn worn) => worn.Effect = CalculateManager.LoadEntity(
        worn.Row.Path, bearer.PointAt((EffectOffsetType)worn.Row.EffectOffset), bearer.Transform, bearer.Object);

    private sealed class Worn(EffectEntity row)
    {
        public EffectEntity Row => row;

        public SceneObject? Effect { get; set; }

        public float Delay { get; set; }

        public float Age { get; set; }

        public float Left { get; set; } = float.PositiveInfinity;
    }
}
