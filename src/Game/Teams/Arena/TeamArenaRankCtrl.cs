/*
 * Lists the leaders of the team arena, up to 50 of them. Create opens the screen and sends the
 * request at once; Take receives the reply, stores the rows in datas and asks for a redraw, in
 * which Fill writes each player into a row. A reply without usable data closes the screen.
 */
namespace Sixways.Game.Teams;

/// <summary>Who leads the team arena.</summary>
public sealed class TeamArenaRankCtrl : UIComponent
{
    private const int Rows = 50;

    private DialogFrame frame = null!;
    private UIEndlessList list = null!;
    /// <summary>
    /// Starts empty, so a redraw before the reply shows an empty list.
    /// </summary>
    private List<ArenaRankData> datas = [];

    public static TeamArenaRankCtrl Create(int rankType)
    {
        var screen = Create<TeamArenaRankCtrl>("TeamArenaRankPanel");
        screen.frame.Text = LanguageTool.GetText($"seven_rank_{rankType}");
        RankManager.Instance.RequestComRankInfos(rankType, page: 1, Rows, screen.Take, _ => screen.End());
        return screen;
    }

    protected override void DrawState() => list.Show(datas, (RankRow row, ArenaRankData player) => Fill(row, player));

    private static void Fill(RankRow row, ArenaRankData player)
    {
        (row.Rank, row.Text, row.Value) = (player.Rank, Label.Plain(player.PLayerName), $"{player.Value:N0}");
        (row.Head, row.Frame) = (GameUtil.GetIconString(player.Icon), GameUtil.GetHeroIconFrame(player.Frame));
        (row.Level, row.Note) =
            (player.HeadLevel, $"{player.Note}, {LanguageTool.GetText("fighting_power")} {GameUtil.GetAmountText(player.BattleSword)}");
        row.Own = player.GpId == PlayerInfo.Instance.GpId;
        // Each row has a list of its own below it, for the heroes of that player's team.
        row.Object.Below<UIEndlessList>()!.Show(player.team, (PlayerIconCtr icon, IconData hero) => icon.RefreshIconData(hero));
        row.SetClick(() => PlayerInfoPanelController.CreateByGpId(player.GpId, player.BattleSword, player.team));
    }

    private void Take(JsonValue reply)
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.RANK_) is not { } board)
        {
            End();
            return;
        }
        // Replaces the whole list, so a reply does not add to earlier rows.
        datas = [.. board["rankInfo"].Select(ArenaRankData.Read)];
        Stale();
    }
}
