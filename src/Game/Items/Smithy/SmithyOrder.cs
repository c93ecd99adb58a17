/*
 * Gathers the pieces for a page and sorts them into a new list, which SmithyPanelController keeps
 * until it lists anew. The order matters beyond looks: a bench begins with the first piece if none
 * is given, and the quick choice for melting takes from the front.
 */
namespace Sixways.Game.Items;

/// <summary>Which pieces each page of the smithy lists, and in which order.</summary>
public static class SmithyOrder
{
    private static readonly EquipPartType[] Parts =
    [
        EquipPartType.Weapon, EquipPartType.Clothes, EquipPartType.Helmet, EquipPartType.Glove, EquipPartType.Boot, EquipPartType.Necklace,
    ];

    /// <summary>Worn pieces lead, and the best of the others follow. For melting, the weakest lead.</summary>
    public static List<ItemBase> PiecesOf(SmithyFunctionType page)
    {
        var gear = EquipManager.Instance;
        return page switch
        {
            SmithyFunctionType.strengthen => [.. Sorted(gear.GetAllEquipInfo(), WearersPower)],
            SmithyFunctionType.upgrade => [.. Sorted(gear.GetUpStarEquipInfoList(), WearersPower)],
            SmithyFunctionType.decomposeArtifact =>
                [.. ArtifactManager.Instance.GetArtifactIdleList().OrderBy(artifact => (artifact.GetQuality(), artifact.grade))],
            SmithyFunctionType.decompose => [.. Sorted(gear.GetUndressEquipInfoList(), WearersPower).Reverse()],
            SmithyFunctionType.devour => [.. Sorted(gear.GetDevourEquipInfoList(), piece => (piece.devourStage, piece.intensifyLv))],
            _ => [],
        };
    }

    /// <summary>
    /// The zero only fills the pair up to the shape that Sorted expects; a piece without a wearer
    /// ranks as 0.
    /// </summary>
    private static (int, int) WearersPower(EquipInfo piece) => (piece.Wearer?.battleSword ?? 0, 0);

    /// <summary>
    /// The rank counts among worn pieces only; the others all get (0, 0) there and are told apart
    /// by quality, then part, then growth. Reversing this for melting turns each key around, so low
    /// quality comes first.
    /// </summary>
    private static IEnumerable<EquipInfo> Sorted(List<EquipInfo> pieces, Func<EquipInfo, (int, int)> rankWhenWorn) => pieces
        .OrderByDescending(piece => piece.userId > 0)
        .ThenByDescending(piece => piece.userId > 0 ? rankWhenWorn(piece) : default)
        .ThenByDescending(piece => piece.GetQuality())
        .ThenBy(piece => Array.IndexOf(Parts, (EquipPartType)piece.config.Type))
        .ThenByDescending(piece => (piece.starLv, piece.intensifyLv, piece.starExp, piece.id));
}
