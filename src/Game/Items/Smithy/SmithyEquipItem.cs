namespace Sixways.Game.Items;

/// <summary>A piece of gear or an artifact in the smithy's list. Its red dot tells whether the open page can do something for it.</summary>
public sealed class SmithyEquipItem : EquipRow
{
    private SceneObject choiceBox = null!, choiceMark = null!;

    public void Init(ItemBase piece, SmithyFunctionType page, bool isChosen, Action<ItemBase> onClick)
    {
        var gear = EquipManager.Instance;
        Show(piece, isChosen, showsDevourLevel: page == SmithyFunctionType.devour, onClick);
        (choiceBox.Active, choiceMark.Active) = (page is SmithyFunctionType.decompose or SmithyFunctionType.decomposeArtifact, isChosen);
        foreach (var (line, entry) in attrList.Zip(piece.GetAttr().DistinctBy(entry => entry.Attr)))
            line.SetInfo(entry.Attr, entry.Value, 2);
        icon.SetRed(page switch
        {
            SmithyFunctionType.strengthen => gear.CanStrength(piece as EquipInfo),
            SmithyFunctionType.upgrade => gear.CanUpgrade(piece as EquipInfo),
            SmithyFunctionType.devour => gear.CanDevourNextLevel(piece as EquipInfo),
            _ => false,
        });
    }
}
