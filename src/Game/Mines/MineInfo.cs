namespace Sixways.Game.Mines;

/// <summary>
/// One place in the mines, as the server has told of it last. There is one record for each place, so the map, the mine's own page and the
/// player's clock cannot differ.
/// </summary>
public sealed class MineInfo(int area, int page, int index, MineEntity entity)
{
    public int Area => area;

    public int Page => page;

    public int Index => index;

    public MineEntity Entity => entity;

    /// <summary>The server seconds between which somebody digs here; both 0 for nobody.</summary>
    public long occupyTime { get; private set; }

    public long endTime { get; private set; }

    /// <summary>From 0 to <see cref="MineRows.LastUpgrade"/>.</summary>
    public int upgradeProgress { get; private set; }

    /// <summary>The chests that somebody has opened.</summary>
    public IReadOnlyList<int> achievedBoxIds { get; private set; } = [];

    public BasePlayer? Player { get; private set; }

    public bool IsRunning => endTime != 0 && ServerClock.Now < endTime;

    /// <summary>Whether the player digs here, or did until a moment ago.</summary>
    public bool IsOwn => endTime != 0 && Player?.GpId == PlayerInfo.Instance.GpId;

    /// <summary>The share of the shift that is over.</summary>
    public float Progress => IsRunning ? (float)(ServerClock.Now - occupyTime) / (endTime - occupyTime) : 0;

    /// <summary>What was dug since the shift began.</summary>
    public long Gathered => IsRunning ? Math.Max(0, ServerClock.Now - occupyTime) * entity.Productivity / ServerCalendar.Minute : 0;

    /// <summary>"Mines 3 Hat Drift", the name in gold.</summary>
    public string Title => TitleWith(" ");

    /// <summary>The name below the place, for a narrow column.</summary>
    public string TitleInTwoLines => TitleWith("\n");

    public void Init(JsonValue json)
    {
        (occupyTime, endTime) = (json.GetLong("occupyStartTime"), json.GetLong("occupyEndTime"));
        upgradeProgress = json.GetInt("upgradeProgress");
        achievedBoxIds = [.. json["boxId"].Select(id => id.GetInt())];
        Player = json.HasKey("profileInfo") ? BasePlayer.Read(json["profileInfo"]) : null;
    }

    public void Clear() => (occupyTime, endTime, upgradeProgress, achievedBoxIds, Player) = (0, 0, 0, [], null);

    private string TitleWith(string gap) =>
        $"{LanguageTool.GetText($"mine_area_{area}")} {page}{gap}[ffb700]{LanguageTool.GetText(entity.Name)}[-]";
}
