namespace Sixways.Game.Trials;

/// <summary>All blessings of this climb together.</summary>
public sealed class MagicTowerAttrShowCtrl : UIComponent
{
    private const int LeastRows = 4;

    private DialogFrame frame = null!;
    private UIEndlessList attrGird = null!;

    public static void Create() => Create<MagicTowerAttrShowCtrl>("MagicTowerAttrShowPanel");

    protected override void DrawState()
    {
        attrGird.Show([.. MagicTowerManager.Instance.Blessings], (AttributeLine line, KeyValuePair<BaseEntity.Types.AttributeType, float> gain) => line.SetInfo(gain.Key, gain.Value));
        frame.EndBelow(attrGird, LeastRows);
    }
}
