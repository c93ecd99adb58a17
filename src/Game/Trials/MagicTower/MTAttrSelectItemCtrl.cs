/*
 * Fills one row with a blessing and passes a press on to the callback given to SetData, leaving
 * the purchase to the page that owns the row.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Trials;

/// <summary>A blessing with its price in stars.</summary>
public sealed class MTAttrSelectItemCtrl : Component
{
    private Sprite attrSp = null!;
    private Label attrNameLab = null!, attrValueLab = null!, costLab = null!;
    private Button sureBtn = null!;
    private Action? choose;

    public void SetData(MagicTowerBuffEntity blessing, Action<MagicTowerBuffEntity> chosen)
    {
        // Binds the blessing of this call, so filling the row again also changes what a press
        // chooses.
        choose = () => chosen(blessing);
        var attribute = (AttributeType)blessing.AttrType;
        attrSp.SpriteName = GameUtil.GetAttributeImgName(attribute);
        attrNameLab.Text = GameUtil.GetAttributeText(attribute);
        attrValueLab.Text = $"+{GameUtil.GetAttributeAmount(attribute, blessing.AttrValue)}";
        costLab.Text = LanguageTool.GetText("tower_stars", blessing.StarCost);
        // With 5 stars a blessing for 5 stays lit and one for 6 turns grey. The page compares
        // again when it is pressed.
        sureBtn.Grey = MagicTowerManager.Instance.stars < blessing.StarCost;
    }

    private void OnSure() => choose?.Invoke();
}
