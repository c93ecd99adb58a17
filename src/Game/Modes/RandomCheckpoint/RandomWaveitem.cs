/*
 * Fills one road's row with its number and a picture and count for each group of monsters, as far
 * as there are slots for them.
 */
namespace Sixways.Game.Modes;

/// <summary>Who comes along one road, group after group.</summary>
public sealed class RandomWaveitem : Component
{
    private readonly List<ItemPicture> strays = [];
    private Label pathIndexLab = null!;

    public void Init(int index, IReadOnlyList<StoryChapterWaveRoundEntity> rounds)
    {
        pathIndexLab.Text = LanguageTool.GetText("checkpoint_road", index + 1);
        foreach (var (place, stray) in strays.Index())
        {
            // Slots past the last group are hidden: with 3 rounds, places 0 to 2 show.
            stray.Object.Active = place < rounds.Count;
            if (place >= rounds.Count)
                continue;
            stray.Picture = $"monster_{MonsterManager.Instance.GetMonsterConfigById(rounds[place].MonsterId)?.ModelId}";
            stray.Count = $"{rounds[place].MonsterNum}";
        }
    }
}
