namespace Sixways.Game.Battle;

/// <summary>Something that a battle has moved for the player: a rank, a score, a bet.</summary>
/// <param name="What">The text "camp_moved_" with this name calls it.</param>
/// <param name="Name">Whom it is about; mostly nobody.</param>
public sealed record PvpMove(string What, string Name, long From, long To)
{
    private const string Rank = "arena";

    /// <summary>A lower rank is a better one.</summary>
    public bool IsGain => What == Rank ? To < From : To > From;

    public string Title => LanguageTool.GetText($"camp_moved_{What}", Label.Plain(Name));

    public static IReadOnlyList<PvpMove> Read(JsonValue moves) =>
        [.. moves.Select(move => new PvpMove(move.GetString("what"), move["name"].GetText(), move.GetLong("from"), move.GetLong("to")))];
}
