/*
 * Lists a piece of gear as lines for one scrolling list: first its own from OwnLines, then those
 * of its suit, counted as if none were worn. SetInfo also keeps the piece, which OnForge needs, so
 * it has to run before that button can work.
 */
namespace Sixways.Game.Items;

/// <summary>The details of a piece of gear in the bag: its attributes, what it asks of a wearer, and its suit.</summary>
public sealed class KnapsackEquipDescCtrl : Component
{
    private UIEndlessList lines = null!;
    private EquipInfo? piece;

    public void SetInfo(EquipInfo shown)
    {
        // A push refills the same object, so a redraw after one keeps the scroll position; another
        // piece starts at the top.
        if (shown != piece)
            lines.ToStart();
        piece = shown;
        var suit = SuitItemCtrl.LinesOf(shown.config.SuitId, worn: 0);
        lines.Show([.. OwnLines(shown), .. suit], (K_equipAttr row, K_equipAttr.Line line) => row.Show(line));
    }

    private static IEnumerable<K_equipAttr.Line> OwnLines(EquipInfo piece)
    {
        foreach (var (attribute, total) in piece.Attributes.Total.Where(entry => entry.Value != 0))
        {
            // The total already includes strengthening, so it is taken out here and shown apart: a
            // total of 120 with 20 from strengthening gives 100 plus 20.
            var strengthening = piece.Attributes.Strengthening.GetValueOrDefault(attribute);
            yield return K_equipAttr.Attribute(attribute, total - strengthening, strengthening);
        }
        if (piece.config.Material != 0)
            yield return new(LanguageTool.GetText("knapsack_material"), GameUtil.GetEquipMaterName(piece.config.Material));
        yield return new(LanguageTool.GetText("equip_weight"), $"{piece.weight}");
    }

    private void OnWear() => GotoFucManager.Instance.GotoFunctionOfId(WndType.Hero);

    private void OnForge() => SmithyPanelController.Visit(piece!);
}
