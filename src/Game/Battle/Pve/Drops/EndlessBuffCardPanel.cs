namespace Sixways.Game.Battle;

/// <summary>The cards that strays have dropped in the cloister, in a row at the foot of the battle screen.</summary>
public sealed class EndlessBuffCardPanel : Component
{
    private const int DroppingKinds = 5;
    private const float SlotStep = 96;

    private readonly List<BuffCardItem> cards = [];
    private IReadOnlyList<EndlessBuffCardEntity> rows = [];
    private SceneObject buffCardTip = null!;
    private Label buffCardTipName = null!, buffCardTipDesc = null!;

    /// <summary>The ids of the cards held, with those that are still flying in.</summary>
    public IReadOnlyList<int> buffList => [.. cards.Select(card => card.buffCardEntity.Id)];

    public void Init(IReadOnlyList<EndlessBuffCardEntity> kinds, IReadOnlyList<int> buffIds)
    {
        rows = kinds;
        foreach (var row in buffIds.Select(id => rows.FirstOrDefault(row => row.Id == id)).OfType<EndlessBuffCardEntity>())
            Add(row).Rest(SlotOf(cards.Count - 1));
    }

    /// <summary>A stray has gone at this point of the map, and may leave a card.</summary>
    public void FireBuffCard(Vector3 position)
    {
        if (cards.Count >= rows.Count || Chance.Int(0, 100) > GlobalConfig.Instance.endlessBuffCardDropRatio)
            return;
        var card = Add(rows[Chance.Int(0, Math.Min(DroppingKinds, rows.Count))]);
        card.FlyIn(MapManger.RefreshHpPos(position), SlotOf(cards.Count - 1), () => OnGetBuffCard(card));
    }

    internal void ShowTipPanel(BuffCardItem card, bool show)
    {
        buffCardTip.Active = show;
        buffCardTip.Transform.LocalPosition = SlotOf(cards.IndexOf(card));
        buffCardTipName.Text = LanguageTool.GetText(card.buffCardEntity.Name);
        buffCardTipDesc.Text = LanguageTool.GetText(card.buffCardEntity.Desc);
    }

    /// <summary>
    /// Its place stays empty until it has worked, so that a second click plays no other. One that the fight's end overtakes is not spent.
    /// </summary>
    internal void UseBuffCard(BuffCardItem card) => card.UseOnMove(() =>
    {
        cards.Remove(card);
        RedrawIcon();
    });

    private static Vector3 SlotOf(int index) => new(index * SlotStep, 0, 0);

    private BuffCardItem Add(EndlessBuffCardEntity row)
    {
        cards.Add(BuffCardItem.Create(this, row));
        return cards[^1];
    }

    private void OnGetBuffCard(BuffCardItem card)
    {
        card.Rest(SlotOf(cards.IndexOf(card)));
        WQMsgDispatcher.FireMsg(SceneEvent.ON_GET_BUFF_CARD, card.buffCardEntity.Id);
        if (PlayerInfo.Instance.firstGetBuffCard != 0 || !BattleManager.Instance.gameStart || BattleManager.Instance.TimeStop())
            return;
        PlayerInfo.Instance.firstGetBuffCard = 1;
        // The hand is on its way to a hero, and the first card is explained only once.
        FirstMoment.Unasked(() => NewBuffCardTipPanel.Create(card.buffCardEntity));
        new SocketIOCommand(NetProtocol.LOST_CLOISTER_GET_CARD) { BlockType = BlockType.NoBlock }.Send();
    }

    private void RedrawIcon()
    {
        foreach (var (index, card) in cards.Index().Where(entry => entry.Item.IsResting))
            card.Rest(SlotOf(index));
    }
}
