/*
 * Shows one knockout match and offers what its state allows: line-up, ban, bet or replay. The
 * bracket and the details of both sides live in OutGameManager; Create stores the group and match
 * and requests the details, and DrawState reads both afresh. Bans pass from the hero picker
 * through Ban(int) to the manager, with the time checked before the picker opens and again before
 * sending. Other screens use IsTonight to decide whether betting is offered.
 */
namespace Sixways.Game.Summit;

/// <summary>A match of the knockout: both sides with their teams, and what one can do about it.</summary>
public sealed class UILineup : SummitScreen
{
    private DialogFrame frame = null!;
    private OutGamePlayerItem attackPlayer = null!, defendPlayer = null!;
    private Label stepLab = null!, myBet = null!;
    private Grid buttons = null!;
    private Button emBattleBtn = null!, betButton = null!, lookLogBackBtn = null!;
    private string groupName = "";
    private OutGameMatch match = null!;

    private static OutGameManager Knockout => OutGameManager.Instance;

    private bool IsMine => match.attack.IsMe || match.defend.IsMe;

    /// <summary>The player has still to fight it.</summary>
    private bool IsMyGame => !match.IsOver && IsMine;

    public static void Create(string groupName, OutGameMatch match)
    {
        var screen = Create<UILineup>("LineupTip");
        (screen.groupName, screen.match) = (groupName, match);
        Knockout.LoadMatchGameInfo(groupName, match.teamId);
    }

    /// <summary>It is fought this evening, and can still be bet on.</summary>
    internal static bool IsTonight(OutGameMatch match) => match.step == Season.gameState && !match.IsOver;

    /// <summary>The formation may have changed.</summary>
    public override void OnResume()
    {
        base.OnResume();
        // Two different things are called IsOver here: IsMyGame asks whether the match is decided,
        // the bare IsOver whether this screen has ended.
        if (IsMyGame && !IsOver)
            Knockout.LoadMatchGameInfo(groupName, match.teamId);
    }

    protected override void DrawState()
    {
        // It may have been fought meanwhile, and the player's bet is decided.
        var wasOpen = !match.IsOver;
        // The bracket may hold a newer object for the same match; if it has none, the old one
        // stays. On the draw where an open match turns out to be over, the sides are requested
        // once more for the bet's result. The next draw starts with wasOpen false, so the request
        // is not repeated.
        match = Knockout.Bracket(groupName).Match(match.teamId) ?? match;
        if (wasOpen && match.IsOver)
            Knockout.LoadMatchGameInfo(groupName, match.teamId);
        frame.Text = LanguageTool.GetText(IsMine ? LanguageConstant.MY_GAME : LanguageConstant.GAME_INFO);
        stepLab.Text = UIPeakGame.StepName(match.step)
            + (match.HasReplay ? LanguageTool.GetText("battle_id_format", match.logId) : "");
        var isTonight = IsTonight(match);
        emBattleBtn.Object.Active = IsMyGame && isTonight && Season.Checkime(GlobalConfig.Instance.summitEmbattleTimeRange);
        betButton.Object.Active = isTonight;
        (lookLogBackBtn.Object.Active, lookLogBackBtn.Grey) = (match.IsOver, !match.HasReplay);
        buttons.Arrange();
        // Null until the sides are known. Both player panels are then hidden, and the rest of the
        // drawing, which needs them, is skipped.
        var known = Knockout.Sides(groupName, match.teamId);
        (attackPlayer.Object.Active, defendPlayer.Object.Active) = (known is not null, known is not null);
        if (known is not { attack: var attack, defend: var defend } sides)
            return;
        betButton.Text = LanguageTool.GetText(sides.bet == null ? "bet_lab" : "summit_my_bet");
        myBet.Text = BetText(sides);
        // Each side is given the hero banned by the other. The result is null while the match is
        // open; after that isWin 1 means the attack has won and 0 the defence, hence the different
        // comparison in the next call.
        attackPlayer.SetInfo(attack, defend.banHeroId, match.IsOver ? match.isWin == 1 : null, mayBan: IsMyGame && attack.IsMe);
        defendPlayer.SetInfo(defend, attack.banHeroId, match.IsOver ? match.isWin == 0 : null, mayBan: IsMyGame && defend.IsMe);
    }

    internal void Ban()
    {
        if (MayBan())
            UIOutGameBanHero.Create(Ban);
    }

    /// <summary>
    /// Hero 0 stands for no ban, and goes through the same time check as a real one.
    /// </summary>
    internal void LiftBan() => Ban(hero: 0);

    internal void ShowPlayer(string gpId) => UIOutGamePlayerInfo.Create(groupName, match, gpId);

    private static string BetText(OutGameMatchSides sides)
    {
        if (sides is not { bet: { } bet, Backed: { } backed })
            return "";
        var text = LanguageTool.GetText(LanguageConstant.BET_INFO, Label.Plain(backed.name), $"{bet.betNum:N0}");
        // Won is null while undecided, 0 for a lost bet, and otherwise the amount won: a bet of
        // 500 with won 900 names both numbers.
        return bet.won switch
        {
            null => text,
            0 => $"{text} {LanguageTool.GetText("summit_bet_lost")}",
            var won => $"{text} {LanguageTool.GetText("summit_bet_won", $"{won:N0}")}",
        };
    }

    /// <summary>The matches may have begun while the player chose.</summary>
    private void Ban(int hero)
    {
        if (MayBan())
            this.SendOnce(() => Knockout.BanHero(groupName, match.teamId, hero));
    }

    private static bool MayBan()
    {
        // This range says when banning is forbidden, whereas the one for the line-up button says
        // when it is allowed. A refusal also shows the tip, so callers need not.
        var isLate = Season.Checkime(GlobalConfig.Instance.summitBanHeroInvalidTimeRange);
        if (isLate)
            WeakTipCtrl.CreateTip(LanguageConstant.NO_BAN_HERO_TIME);
        return !isLate;
    }

    private void OnEmBattle()
    {
        // The player's line-up must do without the hero whom the opponent has banned, so the ban
        // is read from the other side. Nothing opens while the sides are unknown.
        if (Knockout.Sides(groupName, match.teamId) is var (attack, defend, _))
            UIPeakGameTeam.Create(banned: (attack.IsMe ? defend : attack).banHeroId);
    }

    private void OnBet() => UIBet.Create(groupName, match.teamId);

    private void OnRecord()
    {
        if (match.HasReplay)
            lookLogBackBtn.SendOnce(() => ScoreArenaManager.Instance.Replay($"{match.logId}"));
        else
            WeakTipCtrl.CreateTip(LanguageConstant.NO_HAVE_REPLAY);
    }
}
