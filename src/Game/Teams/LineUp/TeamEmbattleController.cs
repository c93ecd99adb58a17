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
    private Action? saveBack, fight;
    private string teamInvitationFromGpid = "";
    private bool battleCamp, hasComeToFight;

    /// <summary>What the page has opened with or saved since.</summary>
    private (List<int> Heroes, int Hidden) found = ([], -1);

    /// <summary>The team that opponents don't see; -1 for none.</summary>
    protected int mNeedHidentIndex { get; set; } = -1;

    protected override int PlayId => play.Id;

    protected override IReadOnlyList<int> OpenPits => play.BattleLineupArray;

    protected override int MostHeroes => play.MaxHeroNum;

    private static TeamChapterManager Teams => TeamChapterManager.Instance;

    /// <summary>Of a line-up that is cut into teams each needs a hero.</summary>
    private int TeamCount => play.Id is PvpPlayId.PeakGame or PvpPlayId.CampTrial ? play.MaxTeamNum : 1;

    private int TeamSize => MostHeroes / TeamCount;

    /// <summary>False while the play lets no line-up be changed.</summary>
    protected virtual bool MayChange => true;

    private bool IsAsFound => mNeedHidentIndex == found.Hidden && upBattleList.SequenceEqual(found.Heroes);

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
    /// Begins with the strongest, in each team warriors in front and mages behind, for a player who has come to fight and not to plan.
    /// Nothing is saved yet.
    /// </summary>
    public void Suggest()
    {
        hasComeToFight = true;
        PlaceBest();
    }

    /// <summary>
    /// The player has asked for a fight, and only his line-up was missing: the screen closes when it is saved, and he fights.
    /// </summary>
    /// <param name="next">The key of the golden button's words.</param>
    public void FightOnceSaved(Action fight, string next = LanguageConstant.EMBATTLE_FIGHT)
    {
        this.fight = fight;
        saveEmbattleBtn.Text = LanguageTool.GetText(next);
    }

    /// <summary>
    /// The strongest goes into the first team, the next into the second, and so on: no team stays empty while there are heroes.
    /// </summary>
    protected override void Fill() => Place(Candidates, TeamCount > 1 ? OpenPits.OrderBy(pit => (pit - 1) % TeamSize) : OpenPits);

    /// <summary>
    /// What stands there is kept. Whoever can make a line-up does not leave without one, for the play would refuse them: the best are put
    /// there, and the next press leaves with these.
    /// </summary>
    public override void End()
    {
        if (MissingForSave() is null && MayChange && !(IsSaved && IsAsFound))
            this.SendOnce(() => Send(Leave, refused: Leave));
        else if (!MayChange || IsSaved || OpenPits.Count == 0 || Candidates.Count() < TeamCount)
            Leave();
        else
        {
            WeakTipCtrl.CreateTip(LanguageConstant.TEAM_EMBATTLE_NOT_HERO);
            PlaceBest();
        }
    }

    protected void Init(int playId, Action? saveBack, bool camp)
    {
        play = PvpBattleLogManager.Instance.GetPvpBattleFunctionEntity(playId)
            ?? throw new ArgumentException($"There is no play {playId}.", nameof(playId));
        (this.saveBack, battleCamp, Teams.isEmBattle) = (saveBack, camp, true);
        playLab.Text = LanguageTool.GetText($"pvp_{playId}");
        foreach (var rule in (Label?[])[lordLab, frontLab])
            rule?.Object.Active = LineUps.HasLords(play);
        if (saveBack != null)
            saveEmbattleBtn.Text = LanguageTool.GetText(LanguageConstant.EMBATTLE_FIGHT);
        Load(camp ? Teams.GetDefendBattleFormationInfo(playId) : Teams.GetChaptersBattleFormationInfo(playId));
        found = ([.. upBattleList], mNeedHidentIndex);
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
        if (MissingForSave() is { } missing)
            WeakTipCtrl.CreateTip(missing);
        else
            Send(saved);
    }

    protected void SaveAndLeave() => saveEmbattleBtn.SendOnce(() => SaveTeam(GoOn));

    /// <summary>The key of what the line-up lacks; null if it is complete.</summary>
    private string? MissingForSave() => !IsAnyBodyInTeam() ? LanguageConstant.TEAM_EMBATTLE_NOT_HERO
        : TeamCount > 1 && upBattleList.Chunk(TeamSize).Take(TeamCount).Any(static team => team.All(static hero => hero == 0))
            ? LanguageConstant.TEAM_NO_HAVE_HERO
        : null;

    private void Send(Action saved, Action? refused = null)
    {
        var (heroes, hidden) = (upBattleList.ToList(), mNeedHidentIndex);
        new SocketIOCommand(this, NetProtocol.TEAM_EMBATTLE_SAVE, _ =>
        {
            found = (heroes, hidden);
            WeakTipCtrl.CreateTip(hasComeToFight && fight == null ? "team_embattle_ready" : LanguageConstant.TEAM_EMBATTLE_SUCCESS);
            saved();
        }, _ => refused.Call())
        {
            ["playId"] = play.Id,
            ["camp"] = battleCamp,
            ["formation"] = JsonValue.Array(heroes),
            ["hideIndex"] = hidden,
        }.Send();
    }

    private void PlaceBest()
    {
        if (TeamCount > 1 && Candidates.Count() < MostHeroes)
            Fill();
        else
            Place(Candidates.Take(MostHeroes).Chunk(TeamSize).SelectMany(team => team.OrderBy(hero => hero.config.Type)));
    }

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
        {
            base.End();
            fight.Call();
        }
    }
}
