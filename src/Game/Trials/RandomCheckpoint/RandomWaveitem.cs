namespace Sixways.Game.Trials;

/// <summary>Who comes along a road, group after group.</summary>
public sealed class RandomWaveitem : Component
{
    private readonly List<ItemPicture> strays = [];
    private readonly List<Label> names = [];
    private Label pathIndexLab = null!;

    public void Init(string caption, IReadOnlyList<StoryChapterWaveRoundEntity> rounds)
    {
        pathIndexLab.Text = caption;
        foreach (var (place, (stray, name)) in strays.Zip(names).Index())
        {
            stray.Object.Active = name.Object.Active = place < rounds.Count;
            if (place >= rounds.Count)
                continue;
            var row = MonsterManager.Instance.GetMonsterConfigById(rounds[place].MonsterId);
            (stray.Picture, stray.Count) = ($"monster_{row?.ModelId}", $"{rounds[place].MonsterNum}");
            name.Text = LanguageTool.GetText(row?.Name ?? "");
        }
    }
}
