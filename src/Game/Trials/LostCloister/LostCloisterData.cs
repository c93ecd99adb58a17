namespace Sixways.Game.Trials;

/// <summary>The player's run through the lost cloister, as the server keeps it.</summary>
public sealed class LostCloisterData
{
    public int myRank { get; private set; }

    /// <summary>The best rank so far.</summary>
    public int lastRank { get; private set; }

    /// <summary>The last wave passed.</summary>
    public int currWave { get; private set; }

    public int highWave { get; private set; }

    /// <summary>The last wave passed when the day began.</summary>
    public int startWave { get; private set; }

    /// <summary>Hero ids by base.</summary>
    public IReadOnlyList<int> battleArray { get; private set; } = [];

    /// <summary>The rage that waits on each base.</summary>
    public IReadOnlyList<int> energyArray { get; private set; } = [];

    public IReadOnlyList<SavedMonster> monsterInfoList { get; private set; } = [];

    /// <summary>The cards held.</summary>
    public IReadOnlyList<int> buffInfo { get; private set; } = [];

    /// <summary>The last wave whose reward for reaching it is taken.</summary>
    public int recvedMaxWaves { get; private set; }

    public long lastRecvProfitTime { get; private set; }

    /// <summary>What the last collection has left of pieces that weren't whole, by item.</summary>
    private JsonValue begun = JsonValue.Object();

    public long BegunOf(int item) => begun.GetLong($"{item}");

    /// <summary>No wave has been passed today: the heroes begin full of rage.</summary>
    public bool TadayFirstOpen() => currWave == startWave;

    /// <summary>The result of a lost battle may say nothing of the run, which then stays.</summary>
    public void SetInfo(JsonValue data)
    {
        if (data.HasKey("rank"))
            myRank = data.GetInt("rank");
        if (data.HasKey("lastRank"))
            lastRank = data.GetInt("lastRank");
        if (data["cloisterInfo"] is { } run && run.HasKey("currWave"))
            SetCloisterInfo(run);
    }

    public void Update(JsonValue data)
    {
        if (data.HasKey("recvedMaxWave"))
            recvedMaxWaves = data.GetInt("recvedMaxWave");
        if (data.HasKey("lastRecvProfitTime"))
            lastRecvProfitTime = data.GetLong("lastRecvProfitTime");
        if (data.HasKey("begun"))
            begun = data["begun"];
    }

    private void SetCloisterInfo(JsonValue run)
    {
        (currWave, highWave, startWave) = (run.GetInt("currWave"), run.GetInt("highWave"), run.GetInt("startWave"));
        (battleArray, energyArray, buffInfo) = (Ints(run["battleArray"]), Ints(run["energyArray"]), Ints(run["buffInfo"]));
        monsterInfoList = [.. run["monsterInfo"].Select(stray => new SavedMonster(stray.GetInt("monsterId"),
            new(GameUtil.GetVector3(stray["pos"]), GameUtil.GetVector3(stray["dir"])), stray.GetInt("hp"), stray.GetInt("pathId"),
            stray.GetInt("pathIndex"),
            stray.GetInt("pathType")))];
        Update(run);
    }

    private static IReadOnlyList<int> Ints(JsonValue list) => [.. list.Select(number => number.GetInt())];
}
