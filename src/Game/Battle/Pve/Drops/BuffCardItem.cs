namespace Sixways.Game.Battle;

/// <summary>A card of the cloister: it flies into the row, explains itself while it is held, and is played by a tap.</summary>
public sealed class BuffCardItem : Component
{
    private const string Path = "GUI/Fight/buffCardItem";
    private const float HoldSeconds = 0.3f, FirstScale = 0.3f, FlightSeconds = 1, Rise = 72;
    private const float UseSeconds = 0.5f, UseScale = 1.5f, GrowSeconds = 0.1f, EffectSeconds = 2, WholeTurn = 360;

    private ItemPicture cardIcon = null!;
    private EndlessBuffCardPanel bar = null!;
    private bool isTrigger;

    public EndlessBuffCardEntity buffCardEntity { get; private set; } = null!;

    /// <summary>It lies in the row, and can be played.</summary>
    public bool IsResting { get; private set; }

    public static BuffCardItem Create(EndlessBuffCardPanel bar, EndlessBuffCardEntity row)
    {
        var card = PveResources.Load(Path)!.Create(bar.Object).Get<BuffCardItem>()!;
        (card.bar, card.buffCardEntity, card.cardIcon.Picture) = (bar, row, row.Icon);
        return card;
    }

    public void Rest(Vector3 slot) => (Transform.LocalPosition, IsResting) = (slot, true);

    /// <param name="from">A point of the interface.</param>
    public void FlyIn(Vector3 from, Vector3 slot, Action arrived)
    {
        (Transform.Position, Transform.LocalScale) = (from, new(FirstScale));
        Motion.Scale(Object, Vector3.One, FlightSeconds);
        Motion.Turn(Object, new(0, WholeTurn, 0), FlightSeconds).After(FlightSeconds);
        Motion.Sequence(
            Motion.Height(Object, from.Y + Rise, FlightSeconds, world: true),
            Motion.Move(Object, slot, FlightSeconds)).Then(arrived);
    }

    /// <param name="used">Is called once it has done what it does.</param>
    public void UseOnMove(Action used)
    {
        IsResting = false;
        Motion.Sequence(
            Motion.Move(Object, default, UseSeconds, world: true),
            Motion.Scale(Object, new(UseScale), GrowSeconds)).Then(() => Sendbuff(used));
    }

    private void Sendbuff(Action used)
    {
        var battle = BattleManager.Instance;
        if (!battle.gameStart)
        {
            // The bell was faster. It stays for the next wave.
            Object.Active = false;
            return;
        }
        var isForHeroes = (SkillCampType)buffCardEntity.CampType is SkillCampType.SELF or SkillCampType.OUR;
        var receivers = battle.agentManager.GetAgentList(isForHeroes ? AgentType.HERO : AgentType.MONSTER).ToArray();
        foreach (var receiver in receivers)
            battle.bufferManager.AddBuff(receiver.gpid, "", buffCardEntity.Id, null);
        foreach (var place in isForHeroes ? receivers.Select(hero => hero.Position) : [Vector3.Zero])
            CalculateManager.LoadEntity(buffCardEntity.EffectPath, place)?.Lasts(EffectSeconds);
        Object.Destroy();
        used();
    }

    private void OnPress(SceneObject card, bool isDown)
    {
        Cancel(Explain);
        bar.ShowTipPanel(this, show: false);
        isTrigger &= !isDown;
        if (isDown && IsResting)
            After(HoldSeconds, Explain, TimeKind.Game);
    }

    /// <summary>Whoever has only read it keeps it.</summary>
    private void OnTap()
    {
        if (!isTrigger && IsResting && BattleManager.Instance.gameStart)
            bar.UseBuffCard(this);
    }

    private void Explain()
    {
        isTrigger = true;
        bar.ShowTipPanel(this, show: true);
    }
}
