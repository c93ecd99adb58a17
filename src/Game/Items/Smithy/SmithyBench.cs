namespace Sixways.Game.Items;

/// <summary>A page of the smithy that works on one piece: it lies in the hearth, with its values above and the buttons below.</summary>
public abstract class SmithyBench : Component
{
    private const float DropScale = 1.35f, StrikeScale = .8f, SettleSeconds = .3f;

    protected AttributeRows rows = null!;

    private SceneObject hasEquipObj = null!, notEquipObj = null!;
    private Label equipName = null!;
    private KnapsackItemCtr equipItem = null!;
    private Particles strengthEff = null!;

    protected static EquipManager Gear => EquipManager.Instance;

    protected static KnapsackManager Bag => KnapsackManager.Instance;

    /// <summary>Without a piece, nothing that could be pressed is shown.</summary>
    protected EquipInfo Piece { get; private set; } = null!;

    public void SetInfo(EquipInfo? piece)
    {
        var isTaken = piece != null && Takes(piece);
        (hasEquipObj.Active, notEquipObj.Active) = (isTaken, !isTaken);
        if (!isTaken)
            return;
        if (piece != Piece)
        {
            Piece = piece!;
            Bounce(DropScale);
            OnOtherPiece();
        }
        var scale = equipItem.Transform.LocalScale.X;
        equipItem.Init(Piece, scale);
        GameUtil.SetItemNameById(equipName, Piece.id);
        Draw();
    }

    protected abstract void Draw();

    protected virtual bool Takes(EquipInfo piece) => true;

    protected virtual void OnOtherPiece() { }

    /// <summary>The hammer falls.</summary>
    protected void PlayEff()
    {
        strengthEff.Play();
        Bounce(StrikeScale);
    }

    protected override void OnDeactivated() => equipItem.Transform.LocalScale = Vector3.One;

    private void Bounce(float from)
    {
        equipItem.Object.StopMotions();
        equipItem.Transform.LocalScale = new(from);
        Motion.Scale(equipItem.Object, Vector3.One, SettleSeconds).Ease(Ease.OutBack);
    }
}
