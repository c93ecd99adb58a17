namespace Sixways.Game.Items;

/// <summary>The medal of a potential: grey until it is unlocked, and marked while the piece works toward it.</summary>
public sealed class SmithyStarPotentialItem : Widget
{
    private Sprite iconSpr = null!;
    private SceneObject arrowObj = null!;
    private EquipInfo piece = null!;

    public void Init(EquipInfo shown, EquipDevourEntity potential, bool isComing)
    {
        piece = shown;
        (iconSpr.SpriteName, iconSpr.Grey) = ($"potential_icon_{potential.PotentialLevel}", piece.devourStage < potential.Stage);
        arrowObj.Active = isComing;
    }

    private void OnClickItem() => SmithyEquipPotentialCtrl.Create(piece);
}
