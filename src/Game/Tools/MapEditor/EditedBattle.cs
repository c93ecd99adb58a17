using Google.Protobuf.Collections;
using static BaseEntity.Types;

namespace Sixways.Game.Tools;

/// <summary>
/// A battle of any mode. The tables of battles call the same things by the same names; what a table lacks is an empty list here, and cannot
/// be edited.
/// </summary>
/// <param name="table">Null for the field between camps, of which only the roads are drawn.</param>
public sealed class EditedBattle(EditedTable? table, IMessage row)
{
    public EditedTable? Table => table;

    public IMessage Row => row;

    public string Title => row is StoryChapterWaveEntity wave ? LanguageTool.GetText(wave.TitleKey)
        : table?.KeyOf(row) ?? LanguageTool.GetText("map_camp_roads");

    public bool IsBetweenCamps => table is null;

    /// <summary>The cloister is the one mode whose rows name no map: it has a single one.</summary>
    public string MapName => Get<string>("mapName") ?? (IsBetweenCamps ? "" : BattlePlan.PveEndlessMapName);

    public IList<StoryChapterWaveRoundEntity> Waves => List<StoryChapterWaveRoundEntity>("waves");

    public IList<Coordinate> Tower => List<Coordinate>("tower");

    public IList<Coordinate> BirthTipsPosition => List<Coordinate>("birthTipsPosition");

    public IList<Coordinate> BirthTipsDirction => List<Coordinate>("birthTipsDirction");

    public IList<float> MainHeroBirthPos => List<float>("mainHeroBirthPos");

    public IList<float> MainHeroBirthDir => List<float>("mainHeroBirthDir");

    public IList<float> AssistTowerPosition => List<float>("assistTowerPosition");

    public int AssistTowerId => Get<int>("assistTowerId");

    public bool Has(string field) => row.Descriptor.FindFieldByName(field) is not null;

    private T? Get<T>(string field) => row.Descriptor.FindFieldByName(field)?.Accessor.GetValue(row) is T value ? value : default;

    private IList<T> List<T>(string field) => Get<RepeatedField<T>>(field) ?? [];
}
