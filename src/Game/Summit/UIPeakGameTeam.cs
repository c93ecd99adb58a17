namespace Sixways.Game.Summit;

/// <summary>
/// The line-up for the summit: ten heroes in two teams, which fight one after the other. In the score match one team can be hidden from
/// opponents; in the knockout a hero may be banned.
/// </summary>
public sealed class UIPeakGameTeam : TeamEmbattleController
{
    private Fact[] swordArray = [];
    private CheckBox[] chooseHidTeamBtnList = [];
    private SceneObject banned = null!;
    private HeroItemCtrl bannedHero = null!;
    private int banHero;

    protected override int mBanheroId => banHero;

    protected override bool MayChange => !Season.IsKnockout || Season.Checkime(GlobalConfig.Instance.summitEmbattleTimeRange);

    private static PeakGameManager Season => PeakGameManager.Instance;

    /// <param name="banned">The hero whom the opponent has banned; 0 for none.</param>
    public static UIPeakGameTeam Create(int banned = 0)
    {
        var screen = Create<UIPeakGameTeam>("PeakGameTeamEmbattlePanel");
        screen.banHero = banned;
        screen.mNeedHidentIndex = Season.IsKnockout ? -1 : TeamChapterManager.Instance.GetHidTeamIndex(PvpPlayId.PeakGame);
        if (Season.IsKnockout)
            screen.CentrePowers();
        screen.Init(PvpPlayId.PeakGame, saveBack: null, camp: false);
        screen.Listen(SceneEvent.PEAK_GAME_STATE, _ => screen.Leave());
        return screen;
    }

    /// <summary>Nothing can be hidden in the knockout, so a team's power has its plate to itself.</summary>
    private void CentrePowers()
    {
        foreach (var (sword, choice) in swordArray.Zip(chooseHidTeamBtnList))
            sword.Transform.LocalPosition += new Vector3(0, (choice.Transform.LocalPosition.Y - sword.Transform.LocalPosition.Y) / 2, 0);
    }

    protected override void DrawState()
    {
        base.DrawState();
        foreach (var (team, choice) in chooseHidTeamBtnList.Index())
            (choice.Object.Active, choice.On) = (!Season.IsKnockout, team == mNeedHidentIndex);
        foreach (var pit in Pits)
            pit.SetHidden((pit.sort - 1) / SummitLineUp.TeamSize == mNeedHidentIndex);
        banned.Active = banHero > 0;
        if (banHero > 0)
            bannedHero.SetInfo(banHero, level: 0, grade: 1, starLevel: 0);
    }

    protected override void SetBattleSword()
    {
        foreach (var (team, sword) in swordArray.Index())
        {
            var heroes = upBattleList.Skip(team * SummitLineUp.TeamSize).Take(SummitLineUp.TeamSize);
            sword.Value = $"{HeroManager.Instance.PowerOf(heroes, PvpPlayId.PeakGame):N0}";
        }
    }

    protected override bool IsReadyToSave()
    {
        if (!MayChange)
        {
            WeakTipCtrl.CreateTip("summit_teams_stand");
            return false;
        }
        // Without heroes there is nothing to hide; the save says what is missing.
        if (!IsAnyBodyInTeam() || Season.IsKnockout || mNeedHidentIndex >= 0 || Season.isTipNoHide)
            return true;
        ConfirmDlgSelectNoticeCtr.Create(
            dontAsk =>
            {
                Season.isTipNoHide = dontAsk;
                SaveAndLeave();
            },
            dontAsk => Season.isTipNoHide = dontAsk, isSelect: false, LanguageTool.GetText("dialog_tip"),
            LanguageTool.GetText("no_hide_team"), tip: null,
            LanguageTool.GetText("artifact_strength_no_show_tip"));
        return false;
    }

    private void OnHide(int team)
    {
        mNeedHidentIndex = team == mNeedHidentIndex ? -1 : team;
        Stale();
    }

    private void OnHideFirst(bool _) => OnHide(0);

    private void OnHideSecond(bool _) => OnHide(1);

    private void OnFill() => Fill();
}
