/*
 * Rebuilds a battle from its JSON document and fights it again as text. Read settles on the tables
 * first, because the battle's info looks up its plays in them, and takes the field from the same
 * source, so that recorded and packaged data are not mixed. Course then attaches a trace, starts
 * the battle and returns what was written.
 */
using System.Numerics;
using Sixways.Protocol;
using Sixways.Rules;

namespace Sixways.Camp;

/// <summary>
/// A folder with a battle's document and, in it or beside it, the tables and fields that it was fought with. Without those it is fought
/// with the packaged ones.
/// </summary>
public static class RecordedBattle
{
    public static PvpBattleManager Read(string folder)
    {
        // A folder inside wins over one beside, which lets several battles share their tables.
        var beside = new[] { Path.Combine(folder, "tables"), Path.Combine(folder, "..", "tables") }.FirstOrDefault(Directory.Exists);
        var tables = beside is null ? new PvpTables(PackagedTables.Shipped) : TablesIn(beside);
        var info = new PvpBattleInfo(Parse(Path.Combine(folder, "battle.json")), play => tables.Plays.GetValueOrDefault(play));
        var name = info.BattleFunctionEntity?.SchedulerName ?? "";
        // Recorded tables need a fields.json among them; if it is missing, reading throws and does
        // not fall back to the packaged fields.
        return new(info, tables, beside is null ? PvpField.Of(name) : FieldOf(Parse(Path.Combine(beside, "fields.json")).Get(name)));
    }

    /// <summary>The course of the battle, a line for each event.</summary>
    public static string Course(this PvpBattleManager battle)
    {
        // A fixed line end keeps the course the same on all systems, so that two can be compared.
        var output = new StringWriter { NewLine = "\n" };
        // The trace must be in place before OnStart, and the text is taken as soon as that
        // returns, so only events traced during the call appear.
        battle.Trace = new(battle, output);
        battle.OnStart();
        return output.ToString();
    }

    private static PvpTables TablesIn(string folder)
    {
        // One source feeds all three, so skills and clips match the other tables.
        var source = new PackagedTables(folder);
        return new(source, new SkillTables(source), new ModelClips(source.Load<ModelAnimatorEntity>("ModelAnimator")));
    }

    private static JsonValue Parse(string path) => JsonValue.Parse(File.ReadAllText(path));

    private static PvpField FieldOf(JsonValue field) => new()
    {
        FrameTime = field.GetFloat("frameTime"),
        Path1 = [.. field.Get("path1").Select(Point)],
        Path2 = [.. field.Get("path2").Select(Point)],
        Path3 = [.. field.Get("path3").Select(Point)],
        Index1 = [.. field.Get("index1").Select(index => index.GetInt())],
        Index2 = [.. field.Get("index2").Select(index => index.GetInt())],
        Index3 = [.. field.Get("index3").Select(index => index.GetInt())],
        AttackLordPos = Point(field.Get("attackLordPos")),
        DefendLordPos = Point(field.Get("defendLordPos")),
    };

    private static Vector3 Point(JsonValue point) => new(point[0].GetFloat(), point[1].GetFloat(), point[2].GetFloat());
}
