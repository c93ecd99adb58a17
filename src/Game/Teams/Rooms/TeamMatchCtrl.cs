namespace Sixways.Game.Teams;

/// <summary>Lies over the room while an opponent is looked for. The captain can call it off.</summary>
public sealed class TeamMatchCtrl : UIComponent
{
    private const int PatienceSeconds = 30, ReloadEvery = 15;

    private Fact useLab = null!;
    private Button cancelBtn = null!;
    private int useTime;

    private static TeamChapterManager Teams => TeamChapterManager.Instance;

    /// <summary>One at most.</summary>
    public static TeamMatchCtrl Create() => UIManager.Find<TeamMatchCtrl>() ?? Create<TeamMatchCtrl>("TeamMatchPanel");

    public override bool GoBack()
    {
        OnCancel();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        RedrawOn(Stale, SceneEvent.TEAM_INFO_UPDATE);
        Listen(SceneEvent.SCENE_LOAD_OVER, _ => End());
        Repeat(1, 1, TimeFunc);
    }

    protected override void DrawState()
    {
        if (Teams.GetMyTeamInfo() is not { roolStatus: TeamRoomStatus.Matching })
        {
            End();
            return;
        }
        cancelBtn.Object.Active = Teams.isTeamCaptain();
        useLab.Value = $"{useTime / 60:00}:{useTime % 60:00}";
    }

    /// <summary>A push may have been lost on the way: after a while the room is asked for.</summary>
    private void TimeFunc()
    {
        useTime++;
        if (useTime > PatienceSeconds && useTime % ReloadEvery == 0)
            Teams.LoadTeamInfo();
        Stale();
    }

    private void OnCancel()
    {
        if (Teams.isTeamCaptain())
            cancelBtn.SendOnce(() => Teams.CancelMatch(null));
    }
}
