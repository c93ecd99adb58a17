namespace Sixways.Game.Trials;

/// <summary>Lines of the trials' rankings.</summary>
internal static class TrialRanks
{
    /// <param name="player">As the server lists players.</param>
    public static void ShowPlayer(this RankRow row, int rank, JsonValue player, string score)
    {
        (row.Rank, row.Text, row.Value) = (rank, Label.Plain(player.GetString("name")), score);
        row.Head = GameUtil.GetIconString(player.GetInt("icon"));
        row.Note = LanguageTool.GetText(LanguageConstant.LEVEL_FORMAT, player.GetInt("level"));
        row.Own = player.GetString("gpId") == PlayerInfo.Instance.GpId;
    }
}
