using System.Collections;
using System.Globalization;
using System.Text;
using System.Text.Json;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Sixways.Rules;

/// <summary>
/// Rows that an editor has saved beside the sheets. What a row's record names takes the place of what the sheets say. A file is an array
/// with one record on each line.
/// </summary>
/// <param name="File">From the folder of the tables.</param>
/// <param name="Table">The table's name without its prefix.</param>
/// <param name="Keys">The fields that find the row.</param>
/// <param name="Fields">The fields that are edited.</param>
/// <param name="MayAdd">A record whose row is in no sheet makes a new one.</param>
public sealed record EditedRows(string File, string Table, string[] Keys, string[] Fields, bool MayAdd)
{
    /// <summary>The folder beside the packaged tables with the files from which they were made.</summary>
    public const string Packaged = "Edited";

    public static readonly EditedRows Paths =
        new("MapEditorConfig/GameConfigMapPath.json", "MapPath", ["id"], ["pathPoints", "specialPath"], MayAdd: true);

    public static readonly EditedRows Maps =
        new("MapEditorConfig/GameConfigBattleMap.json", "BattleMap", ["name"], ["theme"], MayAdd: false);

    /// <summary>The story's battles.</summary>
    public static readonly EditedRows Waves = Battles("ChapterWave", "parentId", "id");

    /// <summary>The battles of every mode, the story's first.</summary>
    public static readonly EditedRows[] AllBattles =
    [
        Waves, Battles("ChaoticRealmWave", "parentId", "id"), Battles("StarChapterWave", "chapterId", "id"),
        Battles("TrialStoryWave", "type", "level"),
        Battles("EndlessCloisterWave", "level"), Battles("RandomCheckpointWave", "id"), Battles("HeroTrialWave", "id"),
        Battles("SocietyBoss", "id"), Battles("WildBoss", "id"), Battles("WorldBossWave", "id"),
    ];

    public static readonly EditedRows SkillLevels = new("BattleEditorConfig/GameConfigEditorSkillLevel.json",
        "SkillLevel", ["skillId", "level"],
    [
        "skillReleaseTime", "damageCount", "skillEffect", "beAttackerEffect", "prepareEffect", "attackPrepareEffect", "shakeCoefCount",
        "skillSound",
    ], MayAdd: false);

    public static readonly EditedRows Effects = new("BattleEditorConfig/GameConfigEditorEffect.json", "Effect", ["id"],
        ["path", "hangPoint", "moveSpeed", "lifeTime", "effectOffset"], MayAdd: true);

    public static readonly EditedRows[] All = [Paths, Maps, .. AllBattles, SkillLevels, Effects];

    private const char EndOfLine = '\n';

    /// <summary>Tables of battles call what they have in common by the same names; some lack a few.</summary>
    private static EditedRows Battles(string table, params string[] keys) => new($"MapEditorConfig/GameConfig{table}.json", table, keys,
    [
        "waves", "tower", "mainHeroBirthPos", "mainHeroBirthDir", "birthTipsPosition", "birthTipsDirction", "assistTowerPosition",
    ], MayAdd: false);

    /// <summary>What identifies a row of this table.</summary>
    public string KeyOf(IMessage row) => string.Join('-', Keys.Select(key => row.Descriptor.FindFieldByName(key).Accessor.GetValue(row)));

    /// <summary>Lets the row have all that the record names.</summary>
    public void Apply(IMessage record, IEnumerable<string> named, IMessage row)
    {
        foreach (var name in named)
        {
            var field = row.Descriptor.FindFieldByName(name).Accessor;
            if (field.GetValue(row) is not IList list)
            {
                field.SetValue(row, field.GetValue(record));
                continue;
            }
            list.Clear();
            foreach (var entry in (IList)field.GetValue(record))
                list.Add(entry);
        }
    }

    /// <summary>
    /// Of the named fields those that differ from the packaged row, so that an edit which was taken back by hand leaves nothing.
    /// </summary>
    /// <param name="kept">What had been edited when the row was packaged. It differs from the sheets, not from the row.</param>
    public HashSet<string> Changed(IMessage row, IMessage? packaged, IEnumerable<string> named, string[] kept)
    {
        return [.. named.Where(name => packaged is null || kept.Contains(name) || !Equals(ValueOf(row, name), ValueOf(packaged, name)))];

        static object? ValueOf(IMessage message, string name) => message.Descriptor.FindFieldByName(name).Accessor.GetValue(message);
    }

    /// <exception cref="BrokenRecord">The file is damaged, or was not made for this table.</exception>
    public List<(IMessage Record, string[] Named, int Line)> Read(string text, MessageDescriptor row)
    {
        var records = new List<(IMessage, string[], int)>();
        var parser = new Google.Protobuf.JsonParser(Google.Protobuf.JsonParser.Settings.Default.WithIgnoreUnknownFields(true));
        using var document = Parse(text);
        if (document.RootElement.ValueKind != JsonValueKind.Array)
            throw new BrokenRecord(1, "the file has to be an array of records");
        var end = 0;
        foreach (var element in document.RootElement.EnumerateArray())
        {
            var json = element.GetRawText();
            var start = text.IndexOf(json, end, StringComparison.Ordinal);
            end = start + json.Length;
            var line = 1 + text.AsSpan(0, start).Count(EndOfLine);
            if (element.ValueKind != JsonValueKind.Object || Keys.Any(key => !element.TryGetProperty(key, out _)))
                throw new BrokenRecord(line, $"a record of {Table} needs {string.Join(" and ", Keys)}");
            try
            {
                records.Add((parser.Parse(json, row),
                    [.. Fields.Where(field => row.FindFieldByName(field) is not null && element.TryGetProperty(field, out _))], line));
            }
            catch (Exception fault) when (fault is InvalidProtocolBufferException or InvalidJsonException
                or FormatException or OverflowException)
            {
                throw new BrokenRecord(line, fault.Message);
            }
        }
        return records;
    }

    /// <param name="rows">Each with the fields that its record is to name.</param>
    public string Write(IEnumerable<(IMessage Row, IReadOnlySet<string> Named)> rows)
    {
        var text = new StringBuilder("[");
        foreach (var (index, (row, named)) in rows.Index())
            Write(text.Append(index == 0 ? "\n" : ",\n"), row, Keys.Concat(Fields.Where(named.Contains)));
        return text.Append("\n]\n").ToString();
    }

    private static JsonDocument Parse(string text)
    {
        try
        {
            return JsonDocument.Parse(text);
        }
        catch (JsonException fault)
        {
            throw new BrokenRecord((int)(fault.LineNumber ?? 0) + 1, "this is no JSON");
        }
    }

    private static void Write(StringBuilder text, IMessage message, IEnumerable<string> names)
    {
        var first = true;
        foreach (var name in names)
        {
            if (message.Descriptor.FindFieldByName(name).Accessor.GetValue(message) is not { } value)
                continue;
            text.Append(first ? '{' : ',').Append('"').Append(name).Append("\":");
            Write(text, value);
            first = false;
        }
        text.Append(first ? "{}" : "}");
    }

    private static void Write(StringBuilder text, object value)
    {
        switch (value)
        {
            case string plain:
                text.Append(JsonSerializer.Serialize(plain));
                break;
            case IMessage message:
                Write(text, message, message.Descriptor.Fields.InFieldNumberOrder().Select(field => field.Name));
                break;
            case IList list:
                text.Append('[');
                foreach (var (index, entry) in list.Cast<object>().Index())
                    Write(index == 0 ? text : text.Append(','), entry);
                text.Append(']');
                break;
            case Enum code:
                text.Append(Convert.ToInt32(code));
                break;
            default:
                text.Append(Convert.ToString(value, CultureInfo.InvariantCulture));
                break;
        }
    }
}

/// <summary>A line of an editor's file that cannot be used.</summary>
public sealed class BrokenRecord(int line, string problem) : Exception(problem)
{
    public int Line => line;
}
