using System.Text.RegularExpressions;
using static BaseEntity.Types;

namespace Sixways.Game.Framework;

public static partial class GameUtil
{
    public static Vector3 GetVector3(Coordinate coordinate) => new(coordinate.X, coordinate.Y, coordinate.Z);

    public static Vector3 GetVector3(IReadOnlyList<float> list) => new(list[0], list[1], list[2]);

    public static Vector3 GetVector3(JsonValue json) => new(json.GetFloat("x"), json.GetFloat("y"), json.GetFloat("z"));

    public static List<Vector3> GetVector3List(IEnumerable<Coordinate> list) => [.. list.Select(GetVector3)];

    public static List<Vector3> GetVector3List(IEnumerable<IReadOnlyList<float>> list) => [.. list.Select(GetVector3)];

    public static List<Vector3> GetVector3List(JsonValue json) => [.. json.Select(GetVector3)];

    public static List<int> GetJumpPoints(JumpPoints jump) => [jump.Start, jump.End];

    public static List<List<int>> GetSpecialPath(IEnumerable<JumpPoints> list) => [.. list.Select(GetJumpPoints)];

    public static List<float> GetVector3Pos(Coordinate coordinate) => [coordinate.X, coordinate.Y, coordinate.Z];

    /// <summary>Rounded to two decimals, halves to even.</summary>
    public static List<float> GetVector3Pos(Vector3 vc) =>
        [.. new double[] { vc.X, vc.Y, vc.Z }.Select(part => (float)Math.Round(part, 2))];

    /// <summary>The data of the reply's notify item with this code; null when there is none.</summary>
    public static JsonValue? GetServerJsonToData(JsonValue? json, int cmd) =>
        NetReceiveManager.ExtractCommand(cmd, json)?["data"] is { } data && !data.IsNull() ? data : null;

    /// <summary>Appends the rows of a text such as "[[1,2],[3]]".</summary>
    public static void GetGameListArrayByString(List<List<int>> list, string? str)
    {
        if (!string.IsNullOrEmpty(str))
            list.AddRange(JsonUtility.ToObjectFromJS(str).Select(row => row.Select(number => number.GetInt()).ToList()));
    }

    /// <summary>The pieces between the two markers, which are fragments of a regular expression.</summary>
    public static List<string> ExtractStringBetweenBeginAndEnd(string input, string begin, string end) =>
        [.. Regex.Matches(input, $"(?<={begin}).*?(?={end})").Select(match => match.Value).Where(piece => piece != "")];
}
