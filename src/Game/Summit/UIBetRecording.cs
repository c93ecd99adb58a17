/*
 * Lists the player's bets, a row for each. Create puts the screen up and then asks OutGameManager
 * for the history; DrawState hands whatever the manager holds to the table, and each row fills
 * itself through Init. A row works out from the bet's raw fields who was backed and how it ended,
 * and keeps the bet so that a later press can replay its match.
 */
namespace Sixways.Game.Summit;

/// <summary>The player's last bets, and what became of them.</summary>
public sealed class UIBetRecording : SummitScreen
{
    private UIEndlessList table = null!;

    public static void Create()
    {
        Create<UIBetRecording>("BetRecordingPanel");
        OutGameManager.Instance.LoadBetHistory();
    }

    protected override void DrawState() =>
        table.Show(OutGameManager.Instance.GetBets(), (OutGameRecordItem row, PeakBetInfoEntity bet) => row.Init(bet));
}

/// <summary>A bet in the history.</summary>
public sealed class OutGameRecordItem : Component
{
    private const int BesideButton = 590, WholeLine = 720;

    private Label msg = null!, timeLab = null!;
    private Badge outcome = null!;
    private Button button = null!;
    private PeakBetInfoEntity data = new();

    public void Init(PeakBetInfoEntity bet)
    {
        data = bet;
        var onAttack = bet.BetId == bet.AttackGpid;
        // IsWin speaks of the attacker, not of the player: below 0 is undecided, above 0 a win for
        // the attack. The bet is won when both sides of the comparison agree, so backing the
        // defence with IsWin 0 (false == false) wins, and backing the attack with IsWin 0 loses.
        bool? isWon = bet.IsWin < 0 ? null : onAttack == bet.IsWin > 0;
        var (key, result) = isWon switch
        {
            null => ("stake_record", LanguageTool.GetText("summit_bet_open")),
            true => ("stake_record_win", LanguageTool.GetText(LanguageConstant.WIN_LAB)),
            false => ("stake_record_lose", LanguageTool.GetText(LanguageConstant.LOSE_LAB)),
        };
        var (attack, defend) = (Label.Plain(bet.AttackName), Label.Plain(bet.DefendName));
        msg.Text = LanguageTool.GetText(key, LanguageTool.GetText(LanguageConstant.OUT_GAME), LanguageTool.GetText($"{bet.GroupName}_game"),
            attack, defend, onAttack ? attack : defend, bet.BetNum, "", bet.WinNum);
        (outcome.Text, outcome.Hue) = (result, isWon switch { null => Hue.Azure, true => Hue.Jade, false => Hue.Ruby });
        timeLab.Text = TimeUtility.GetTimeShortText(bet.CreateAt);
        // The matches of a season are kept until the next one draws its own.
        button.Object.Active = bet.LogId > 0 && bet.CreateAt >= PeakGameManager.Instance.nextStateTime;
        // Reads the button's state, so it has to follow the line that sets it.
        msg.Width = button.Object.Active ? BesideButton : WholeLine;
    }

    private void OnRecord() => button.SendOnce(() => ScoreArenaManager.Instance.Replay($"{data.LogId}"));
}
