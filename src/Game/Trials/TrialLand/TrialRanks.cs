namespace Sixways.Game.Trials;

/// <summary>Lines of the trials' rankings.</summary>
internal static class TrialRanks
{
    /// <summary>A press on the line opens the player's card.</summary>
    /// <param name="player">As the server lists players.</param>
    public static void ShowPlayer(this RankRow row, int rank, JsonValue player, string score)
    {
        (row.Rank, row.Text, row.Value) = (rank, Label.Plain(player["name"].GetText()), score);
        row.Head = GameUtil.GetIconString(player.GetInt("icon"));
        row.Note = LanguageTool.GetText(LanguageConstant.LEVEL_FORMAT, player.GetInt("level"));
        var id = player.GetString("gpId");
        row.Own = id == PlayerInfo.Instance.GpId;
        row.SetClick(() => PlayerInfoPanelController.CreateByGpId(id));
    }
}
