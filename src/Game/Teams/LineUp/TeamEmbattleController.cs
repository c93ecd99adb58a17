namespace Sixways.Game.Teams;

/// <summary>
/// The formation screen of every play in which camps fight. It opens with the line-up that was saved last, and saves the new one for this
/// play alone.
/// </summary>
public class TeamEmbattleController : EmbattleBase
{
    private Button oneEmbattleBtn = null!, saveEmbattleBtn = null!;
    private Label playLab = null!;
    private Label? lordLab = null, frontLab = null;
    private PvpBattleFunctionEntity play = null!;
    private Action? saveBack;
    private string teamInvitationFromGpid = "";
    private bool battleCamp;

    /// <summary>The team that opponents don't see; -1 for none.</summary>
    protected int mNeedHidentIndex { get; set; } = -1;

    protected override int PlayId => play.Id;

    protected override IReadOnlyList<int> OpenPits => play.BattleLineupArray;

    protected override int MostHeroes =>
        TeamCount > 1 ? play.MaxHeroNum : Math.Min(play.MaxHeroNum, GlobalConfig.Instance.numberOfArenaTeam);

    private static TeamChapterManager Teams => TeamChapterManager.Instance;

    /// <summary>Of a line-up that is cut into teams each needs a hero.</summary>
    private int TeamCount => play.Id is PvpPlayId.PeakGame or PvpPlayId.CampTrial ? play.MaxTeamNum : 1;

    private int TeamSize => MostHeroes / TeamCount;

    /// <summary>False while the play lets no line-up be changed.</summary>
    protected virtual bool MayChange => true;

    protected bool IsSaved => Teams.IsEmBattle(play.Id, isOpen: false, battleCamp ? 1 : 0);

    /// <param name="saveBack">
    /// What follows a save by the golden button, such as the fight: the screen then stays until the battle has loaded. Without it, it
    /// closes.
    /// </param>
    /// <param name="camp">False for the line-up that attacks, true for the one that defends.</param>
    public static TeamEmbattleController Create(int playId, Action? saveBack = null, bool camp = false)
    {
        var screen = Create<TeamEmbattleController>("TeamEmbattlePanel");
        screen.Init(playId, saveBack, camp);
        return screen;
    }

    /// <param name="close">What the close mark does.</param>
    public static TeamEmbattleController Create(int playId, Action close, Action? saveBack, bool camp)
    {
        var screen = Create(playId, saveBack, camp);
        screen.SetWndPanelCloseEvent(close);
        return screen;
    }

    /// <param name="fromGpId">Whose invitation is accepted once there is a line-up.</param>
    public static TeamEmbattleController Create(int playId, string fromGpId, Action? saveBack, bool camp)
    {
        var screen = Create(playId, saveBack, camp);
        screen.teamInvitationFromGpid = fromGpId;
        return screen;
    }

    /// <summary>
    /// The strongest goes into the first team, the next into the second, and so on: no team stays empty while there are heroes.
    /// </summary>
    protected override void Fill() => Place(Candidates, TeamCount > 1 ? OpenPits.OrderBy(pit => (pit - 1) % TeamSize) : OpenPits);

    /// <summary>Whoever can make a line-up does not leave without one, for the play would refuse them.</summary>
    public override void End()
    {
        if (IsSaved || !MayChange || OpenPits.Count == 0 || Candidates.Count() < TeamCount)
            Leave();
        else
            WeakTipCtrl.CreateTip(LanguageConstant.TEAM_EMBATTLE_NOT_HERO);
    }

    protected void Init(int playId, Action? saveBack, bool camp)
    {
        play = PvpBattleLogManager.Instance.GetPvpBattleFunctionEntity(playId)
            ?? throw new ArgumentException($"There is no play {playId}.", nameof(playId));
        (this.saveBack, battleCamp, Teams.isEmBattle) = (saveBack, camp, true);
        playLab.Text = LanguageTool.GetText($"pvp_{playId}");
        foreach (var rule in (Label?[])[lordLab, frontLab])
            rule?.Object.Active = LineUps.HasLords(play);
        Load(camp ? Teams.GetDefendBattleFormationInfo(playId) : Teams.GetChaptersBattleFormationInfo(playId));
        Listen(SceneEvent.SCENE_LOAD_OVER, _ => Leave());
    }

    /// <summary>Closes the screen, with or without a line-up.</summary>
    protected void Leave() => base.End();

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Teams.isEmBattle = false;
        if (teamInvitationFromGpid != "" && Teams.IsEmBattle(play.Id, isOpen: false, camp: 0))
            Teams.InvitationAccept(teamInvitationFromGpid);
    }

    /// <summary>A reason to save later; the line-up is sent when it gives none.</summary>
    protected virtual bool IsReadyToSave() => true;

    /// <summary>Sends the line-up. The play's own screens read it from the manager.</summary>
    protected void SaveTeam(Action saved)
    {
        if (!IsAnyBodyInTeam())
            WeakTipCtrl.CreateTip(LanguageConstant.TEAM_EMBATTLE_NOT_HERO);
        else if (TeamCount > 1 && upBattleList.Chunk(TeamSize).Take(TeamCount).Any(static team => team.All(static hero => hero == 0)))
            WeakTipCtrl.CreateTip(LanguageConstant.TEAM_NO_HAVE_HERO);
        else
            Send(saved);
    }

    protected void SaveAndLeave() => saveEmbattleBtn.SendOnce(() => SaveTeam(GoOn));

    private void Send(Action saved) => new SocketIOCommand(this, NetProtocol.TEAM_EMBATTLE_SAVE, _ =>
    {
        WeakTipCtrl.CreateTip(LanguageConstant.TEAM_EMBATTLE_SUCCESS);
        Teams.SetHidTeamIndex(play.Id, mNeedHidentIndex);
        saved();
    })
    {
        ["playId"] = play.Id,
        ["camp"] = battleCamp,
        ["formation"] = JsonValue.Array(upBattleList),
        ["hideIndex"] = mNeedHidentIndex,
    }.Send();

    private void onOneEmbattle()
    {
        Fill();
        oneEmbattleBtn.SendOnce(() => SaveTeam(() => { }));
    }

    private void onSaveEmbattle()
    {
        if (IsReadyToSave())
            SaveAndLeave();
    }

    private void GoOn()
    {
        if (saveBack is { } next && next.Alive())
            saveEmbattleBtn.SendOnce(next);
        else
            Leave();
    }
}
