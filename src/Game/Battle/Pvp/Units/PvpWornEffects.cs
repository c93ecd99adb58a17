namespace Sixways.Game.Battle;

/// <summary>
/// The pictures of the buffs on a unit, one for each effect. What holds, shields or burns it is seen as long as it lasts; of the rest the
/// picture says what happened, and then only the mark on the bar stays, or a dozen fighters would vanish in arrows. Buffs that look alike
/// share a picture until the last of them ends, and one that is over at once, as a heal, is seen for a moment all the same.
/// </summary>
public sealed class PvpWornEffects(PvpActionController bearer)
{
    private const float LeastSeconds = 0.8f, TellingSeconds = 1;

    /// <summary>Many are given to a whole camp at once, and none may hide a face.</summary>
    private const float SizeOfTelling = 0.55f, SizeOfLasting = 0.85f;

    private readonly List<Worn> list = [];

    public void PutOn(EffectEntity row, PvpBuffBase buff, BuffEntity buffRow, float delay)
    {
        if (list.Find(worn => worn.Row == row) is not { } worn)
            list.Add(worn = new(row, buffRow) { Delay = delay, Left = delay + LeastSeconds });
        // One that was refused has had its moment, and never ends.
        if (buff.IsKept)
        {
            worn.Givers.Add(buff);
            worn.Left = float.PositiveInfinity;
        }
        Mark();
    }

    public void TakeOff(EffectEntity row, PvpBuffBase buff)
    {
        if (list.Find(worn => worn.Row == row) is { } worn && worn.Givers.Remove(buff) && worn.Givers.Count == 0)
            worn.Left = MathF.Max(0, LeastSeconds - worn.Age) + worn.Delay;
    }

    public void Update(float step)
    {
        for (var i = list.Count - 1; i >= 0; i--)
        {
            var worn = list[i];
            if (worn.Delay > 0)
                worn.Delay -= step;
            else if (worn.Age == 0)
                Show(worn);
            if (worn.Delay <= 0)
                worn.Age += step;
            if (!worn.Lasts && worn.Age > TellingSeconds)
                worn.Hide();
            if ((worn.Left -= step) > 0)
                continue;
            worn.Hide();
            list.RemoveAt(i);
            Mark();
        }
    }

    public void Clear()
    {
        if (list.Count == 0)
            return;
        list.ForEach(worn => worn.Hide());
        list.Clear();
        Mark();
    }

    private void Show(Worn worn)
    {
        var place = bearer.PointAt((EffectOffsetType)worn.Row.EffectOffset);
        worn.Effect = CalculateManager.LoadEntity(worn.Row.Path, place, bearer.Transform, bearer.Object);
        worn.Effect?.Transform.LocalScale = new(worn.Lasts ? SizeOfLasting : SizeOfTelling);
    }

    private void Mark() => bearer.HpBar.MarkBuffs(list.Exists(static worn => worn.IsBoon), list.Exists(static worn => !worn.IsBoon));

    private sealed class Worn(EffectEntity row, BuffEntity buff)
    {
        public EffectEntity Row => row;

        /// <summary>The buffs that it stands for.</summary>
        public HashSet<PvpBuffBase> Givers { get; } = [];

        public bool IsBoon { get; } = buff.Species is BuffSpeciesType.BUFF or BuffSpeciesType.CANNOT_REMOVE_BUFF;

        public bool Lasts { get; } = buff.Species == BuffSpeciesType.RESTRAIN || buff.Kind is BuffType.AbsorbHarm
            or BuffType.AttributeShield or BuffType.Burn or BuffType.Bleed or BuffType.Toxicosis;

        public SceneObject? Effect { get; set; }

        public float Delay { get; set; }

        public float Age { get; set; }

        public float Left { get; set; }

        public void Hide()
        {
            CalculateManager.ReclaimEffect(Effect);
            Effect = null;
        }
    }
}
