namespace Sixways.Game.Mines;

/// <summary>A line of the news from the mines.</summary>
/// <param name="Type">2: a mine was won, 3: a chest was opened by somebody else.</param>
/// <param name="Name">Who has done it.</param>
/// <param name="TargetName">To whom.</param>
public sealed record MineLogInfo(string Id, int Type, string Name, string TargetName, int Area, int Page, int Index, long CreateAt)
{
    private const int Conquest = 2;

    /// <summary>The line as it is shown.</summary>
    public string Text
    {
        get
        {
            var mine = MineManager.Instance.GetAreaPageMineEntity(Area, Page, Index);
            return Type == Conquest
                ? LanguageTool.GetText("mine_log_2", Name, TargetName, LanguageTool.GetText($"mine_area_{Area}"), Page,
                    LanguageTool.GetText(mine?.Name))
                : LanguageTool.GetText("mine_log_3", Name, TargetName);
        }
    }

    public static MineLogInfo Read(JsonValue json)
    {
        var about = json["logInfo"];
        return new(json.GetString("id"), json.GetInt("type"), Label.Plain(about["occupierName"].GetText()),
            Label.Plain(about["occupantName"].GetText()),
            about.GetInt("area"), about.GetInt("page"), about.GetInt("index"), json.GetLong("time"));
    }
}
