namespace Sixways.Game.Arena;

/// <summary>How the player stands on a board, or on that of the guilds his guild with its level.</summary>
/// <param name="Rank">However far down; 0 for none.</param>
/// <param name="Wave">Where he stands now in the lost cloister, whose board counts the best wave.</param>
public readonly record struct OwnStanding(int Rank, long Score, int Wave);

/// <summary>What has been read of a board: a page, and the next one when somebody scrolls so far.</summary>
public sealed class RankPages(RankBoard board)
{
    private readonly List<ArenaRankData> rows = [];
    private bool isWhole;

    public IReadOnlyList<ArenaRankData> Rows => rows;

    /// <summary>An answer of the server is awaited.</summary>
    public bool IsAsking { get; private set; }

    /// <summary>The server has told of the first rows, or that there are none.</summary>
    public bool IsLoaded { get; private set; }

    public OwnStanding Mine { get; private set; }

    /// <summary>Reads on, unless that is under way or the board has ended.</summary>
    /// <param name="loaded">Runs, too, when the very first page is refused.</param>
    public void Load(Action loaded)
    {
        if (IsAsking || isWhole)
            return;
        IsAsking = true;
        RankManager.Instance.RequestComRankInfos(board.Type, rows.Count / board.PageNum + 1, board.PageNum, Take, Refuse);

        void Refuse(JsonValue reply)
        {
            IsAsking = false;
            // A further page would at once be asked for again.
            if (!IsLoaded)
                loaded.Call();
        }

        void Take(JsonValue reply)
        {
            IsAsking = false;
            Add(GameUtil.GetServerJsonToData(reply, board.Type == RankType.SocietyRank ? NetCall.SOCIETY_RANK : NetCall.RANK_));
            loaded.Call();
        }
    }

    /// <summary>A guild as a line of a board: its badge, its lord, who stands on the steps, and the power of all members.</summary>
    private static ArenaRankData ReadGuild(SocietyListItem guild) => new()
    {
        Rank = guild.rank,
        GpId = guild.id,
        PLayerName = guild.name,
        Society = LanguageTool.GetText("rank_guild_note", guild.lordName, guild.memberCount, guild.GetMaxNumberNum()),
        Icon = guild.lordIcon,
        Badge = guild.Badge,
        Level = guild.level,
        BattleSword = guild.totalSword,
        Value = guild.totalSword,
        PraiseCount = guild.PraiseCount,
    };

    private void Add(JsonValue? page)
    {
        var isOfGuilds = board.Type == RankType.SocietyRank;
        List<ArenaRankData> read = [.. (page?["rankInfo"] ?? JsonValue.Array())
            .Select(row => isOfGuilds ? ReadGuild(new(row)) : ArenaRankData.Read(row))];
        rows.AddRange(read);
        (IsLoaded, isWhole) = (true, read.Count < board.PageNum || rows.Count >= RankBoard.MostRows);
        var guild = page?["mySocietyRank"];
        Mine = isOfGuilds
            ? new(guild.GetInt("rank"), guild.GetInt("level"), 0)
            : new(page.GetInt("myRank"), page.GetLong("myScore"), page.GetInt("currWave"));
    }
}
