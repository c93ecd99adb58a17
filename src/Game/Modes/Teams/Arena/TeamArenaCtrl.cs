/*
 * Keeps the chosen arena size in curPlayId, which decides the item that is lit, the checks on the
 * create button, and the room, team list or line-up that opens. OnSelectItem changes it and asks
 * for a redraw.
 */
namespace Sixways.Game.Modes;

/// <summary>The team arena: the player chooses how many stand together, and makes a room or looks for one.</summary>
public sealed class TeamArenaCtrl : UIComponent
{
    private TeamArenaItem[] items = [];
    private Button creatTeamBtn = null!;
    private int curPlayId = PvpPlayId.TeamArena3V3;

    private static TeamChapterManager Teams => TeamChapterManager.Instance;

    [Function(WndType.TeamArena)]
    public static TeamArenaCtrl Create() => Create<TeamArenaCtrl>("TeamArenaPanel");

    internal void OnSelectItem(int playId)
    {
        curPlayId = playId;
        Stale();
    }

    protected override void DrawState()
    {
        foreach (var item in items)
            item.Show(isSelected: item.mPlayId == curPlayId);
        // Checked with tip off, since this runs at every draw; a click goes through MayFight
        // instead.
        creatTeamBtn.Grey = !Teams.IsTeamArenaTime(curPlayId, tip: false) || !Teams.HasCount(curPlayId, tip: false);
    }

    private void OnCreateTeam()
    {
        // CreatePVPTeam gets 1 for 5V5 and 0 for any other choice.
        if (Teams.MayFight(curPlayId))
            creatTeamBtn.SendOnce(() => Teams.CreatePVPTeam(curPlayId == PvpPlayId.TeamArena5V5 ? 1 : 0));
    }

    private void OnTeamList() => TeamListController.Create(curPlayId);

    private void OnEmabattle() => TeamEmbattleController.Create(curPlayId);
}
