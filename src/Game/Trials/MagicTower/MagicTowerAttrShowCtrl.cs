using static BaseEntity.Types;

namespace Sixways.Game.Trials;

/// <summary>All blessings of this climb together, and the stars that pay for more.</summary>
public sealed class MagicTowerAttrShowCtrl : UIComponent
{
    private Fact curChallengeStarLab = null!, curResidueStarLab = null!;
    private UIEndlessList attrGird = null!;

    private static MagicTowerManager Tower => MagicTowerManager.Instance;

    public static void Create() => Create<MagicTowerAttrShowCtrl>("MagicTowerAttrShowPanel");

    /// <summary>A line for each blessing, here and where another one is chosen.</summary>
    internal static void ListIn(UIEndlessList lines) =>
        lines.Show([.. Tower.Blessings], (AttributeLine line, KeyValuePair<AttributeType, float> gain) =>
            line.Show(AttributeFact.Gain(gain.Key, gain.Value) with { Colour = null }));

    protected override void DrawState()
    {
        (curChallengeStarLab.Value, curResidueStarLab.Value) = ($"{Tower.curStars}", $"{Tower.stars}");
        ListIn(attrGird);
    }
}
