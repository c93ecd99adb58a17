namespace Sixways.Game.Battle;

/// <summary>A barrier: whoever stands in it gets its buffs again and again, without a roll, and loses them when it falls.</summary>
public sealed class ActionCowBlockSkill() : FrontAction(AreaShape.Rectangle)
{
    private readonly HashSet<string> caught = [];
    private List<string> inside = [];
    private Pulse buffPass = new(0.3f, waitsFirst: true);

    private IEnumerable<BuffEntity> Buffs => skillData.BuffId.Select(HeroManager.Instance.GetBuffConfigById).OfType<BuffEntity>();

    protected override void Begin()
    {
        base.Begin();
        SetHurtTime();
        Catch();
    }

    protected override void Advance(float deltaTime)
    {
        base.Advance(deltaTime);
        if (IsEnd() || !buffPass.IsDue(deltaTime))
            return;
        Catch();
        foreach (var buff in Buffs)
        {
            foreach (var gpid in GetBufferGpidList(buff, inside))
                AddBuff(gpid, buff.Id);
        }
    }

    protected override void Fire() => FireEvent(inside);

    /// <summary>Buffs of the same types go as well, whoever gave them.</summary>
    protected override void OnEnded()
    {
        foreach (var buff in Buffs)
        {
            foreach (var gpid in caught)
                BattleManager.Instance.bufferManager.RemoveBuffByType(gpid, buff.Kind);
        }
    }

    private void Catch()
    {
        inside = Collect();
        caught.UnionWith(inside);
    }
}
