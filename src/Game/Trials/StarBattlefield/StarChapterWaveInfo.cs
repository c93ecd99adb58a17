namespace Sixways.Game.Trials;

/// <summary>How far the player has come in one chapter of the star battlefield.</summary>
public sealed class StarChapterWaveInfo(JsonValue record)
{
    /// <summary>The battles won, which are always the first ones.</summary>
    public int Won { get; } = record["waves"].GetLength();

    /// <summary>A chest that would open once the chapter is passed. The last one fills again.</summary>
    public bool HasChest { get; } =
        record.GetInt("recvChapter") == 0 || (record.GetInt("canRecvRepeat") == 1 && record.GetInt("recvRepeat") == 0);
}
