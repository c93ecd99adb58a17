/*
 * Fills fixed rows of pictures and names from a list of troops and hides the rows left over.
 */
namespace Sixways.Game.Trials;

/// <summary>Who comes along a road, group after group.</summary>
public sealed class RandomWaveitem : Component
{
    private readonly List<ItemPicture> strays = [];
    private readonly List<Label> names = [];
    private Label pathIndexLab = null!;

    public void Init(string caption, IReadOnlyList<(int Stray, int Count)> troops)
    {
        pathIndexLab.Text = caption;
        // Zip stops at the shorter list, so troops beyond the paired rows are not shown.
        foreach (var (place, (stray, name)) in strays.Zip(names).Index())
        {
            stray.Object.Active = name.Object.Active = place < troops.Count;
            // With three troops and five rows, places 3 and 4 end here, before troops is indexed.
            if (place >= troops.Count)
                continue;
            var row = MonsterManager.Instance.GetMonsterConfigById(troops[place].Stray);
            (stray.Picture, stray.Count) = ($"monster_{row?.ModelId}", $"{troops[place].Count}");
            name.Text = LanguageTool.GetText(row?.Name ?? "");
        }
    }
}
