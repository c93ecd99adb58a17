namespace Sixways.Game.Trials;

/// <summary>Lines of the trials' rankings.</summary>
internal static class TrialRanks
{
    /// <summary>A press on the line opens the player's card.</summary>
    /// <param name="player">As the server lists players.</param>
    public static void ShowPlayer(this RankRow row, int rank, JsonValue player, string score)
    {
        row.Show(Label.Plain(player["name"].GetText()), player.GetInt("icon"), player.GetInt("iconFrame"), player.GetInt("level"),
            player["societyName"].GetText());
        var id = player.GetString("gpId");
        (row.Rank, row.Value, row.Own) = (rank, score, id == PlayerInfo.Instance.GpId);
        row.SetClick(() => PlayerInfoPanelController.CreateByGpId(id));
    }

    /// <summary>The player's own line, which stands below the others however far down he is.</summary>
    /// <param name="rank">0 for none.</param>
    public static void ShowMyself(this RankRow row, int rank, string score)
    {
        var me = PlayerInfo.Instance;
        row.Show(me.ShownName, me.Icon, me.HeadFrame, me.Level, SocietyManager.Instance.Info?.Name);
        (row.Rank, row.Value) = (rank, rank > 0 ? score : LanguageTool.GetText("operate_not_rank"));
    }

    private static void Show(this RankRow row, string name, int icon, int frame, int level, string? guild)
    {
        (row.Text, row.Level, row.Note) = (name, level, Label.Plain(GameUtil.GetSocietyName(guild)));
        (row.Head, row.Frame) = (GameUtil.GetIconString(icon), GameUtil.GetHeroIconFrame(frame));
    }
}
