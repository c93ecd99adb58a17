/*
 * Shows one storey's offer in a fixed set of places, each drawn by an MTSweepAttrItemCtrl. Neither
 * class keeps the choice: a press goes through the callback to the page, which changes its draft
 * and fills the rows again with the new mark.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Trials;

/// <summary>One storey after a sweep, with its three blessings.</summary>
public sealed class MTSweepSelectAttrItemCtrl : Component
{
    private readonly List<MTSweepAttrItemCtrl> attrItemList = [];
    private Label storeyLab = null!;

    public void SetData(StoreyChooseBuff offer, MagicTowerBuffEntity? chosen, Action<MagicTowerBuffEntity> choose)
    {
        storeyLab.Text = LanguageTool.GetText("storey_format_1", offer.Storey);
        // The manager drops blessing ids that its table lacks, so an offer may be shorter than the
        // row. Places beyond it are hidden, and the index is checked before the offer is read.
        foreach (var (place, item) in attrItemList.Index())
        {
            item.Object.Active = place < offer.Buffs.Count;
            if (place < offer.Buffs.Count)
                item.SetData(offer.Buffs[place], offer.Buffs[place] == chosen, choose);
        }
    }
}

/// <summary>A blessing among those of its storey.</summary>
public sealed class MTSweepAttrItemCtrl : Component
{
    private Card ground = null!;
    private Sprite attrSp = null!;
    private Label attrNameLab = null!, attrValueLab = null!;

    public void SetData(MagicTowerBuffEntity blessing, bool isChosen, Action<MagicTowerBuffEntity> choose)
    {
        var attribute = (AttributeType)blessing.AttrType;
        ground.Chosen = isChosen;
        // Replaces the click with one for this blessing, since the same item may be filled again
        // with another.
        ground.SetClick(() => choose(blessing));
        attrSp.SpriteName = GameUtil.GetAttributeImgName(attribute);
        (attrNameLab.Text, attrValueLab.Text) =
            (GameUtil.GetAttributeText(attribute), $"+{GameUtil.GetAttributeAmount(attribute, blessing.AttrValue)}");
    }
}
