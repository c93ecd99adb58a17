/*
 * Forms the entrance to the summit, with one door for the score match and one for the knockout.
 * The jump functions and the door handlers check the season's state before they open anything, and
 * answer with a tip otherwise. Drawing is split: DrawState sets what depends on the season's step
 * and on the last overlord, while Count, run by a timer, keeps the countdown and the locks of both
 * doors current.
 */
namespace Sixways.Game.Summit;

/// <summary>The summit: two doors, of which one is open, and the last overlord between them.</summary>
public sealed class UIPeakGame : SummitScreen
{
    private const string PATH = "PeakGamePanel";

    private PictureCard scoreDoor = null!, outDoor = null!;
    private Badge inScoreGame = null!, inOutGame = null!;
    private Button scoreGameBtn = null!, outGameBtn = null!, noScoreGame = null!, noOutGame = null!;
    private SceneObject overlord = null!;
    private PlayerFigure statue = null!;
    private Label overlordName = null!, session = null!;

    /// <summary>Of the score match. Empty once it is over, even if the server has yet to tell of the next step.</summary>
    private static string TimeLeft =>
        Season.gameState == PeakGameState.ScoreGame ? TimeUtility.Countdown(Season.nextStateTime - ServerClock.Now) : "";

    /// <summary>The names of the functions lead here, whatever the season's step.</summary>
    [Function(WndType.PeakGame), Function(WndType.PeakGameTeam), Function(WndType.ScoreArena)]
    private static JumpResult Open()
    {
        if (Season.gameState != PeakGameState.NoGame)
        {
            Create<UIPeakGame>(PATH);
            return JumpResult.Made;
        }
        WeakTipCtrl.CreateTip(LanguageConstant.NO_GAME_TIME);
        return JumpResult.Refused;
    }

    [Function(WndType.OutGame)]
    private static JumpResult OpenKnockout()
    {
        // The check shows the tip itself, so a refusal needs nothing more here.
        if (!IsKnockoutOn([], tip: true))
            return JumpResult.Refused;
        // Made is returned at once, though the knockout screen appears only when its own request
        // has been answered.
        UIOutGame.Create();
        return JumpResult.Made;
    }

    [FunctionCheck(WndType.OutGame)]
    private static bool IsKnockoutOn(IReadOnlyList<int> values, bool tip) =>
        WeakTipCtrl.Unless(Season.IsKnockout, LanguageConstant.NO_OUT_GAME, tip);

    public override void OnResume()
    {
        base.OnResume();
        Stale();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        OutGameManager.Instance.LoadOverLordInfo();
        Repeat(0, 1, Count);
    }

    protected override void DrawState()
    {
        // Relies on the order of the enum: steps with a higher value than ScoreGame switch to the
        // knockout door. The badge there is stricter, and is missing in the OverLord step.
        var isOutGame = Season.gameState > PeakGameState.ScoreGame;
        (scoreGameBtn.Object.Active, noOutGame.Object.Active, inScoreGame.Object.Active) = (!isOutGame, !isOutGame, !isOutGame);
        (outGameBtn.Object.Active, noScoreGame.Object.Active, inOutGame.Object.Active) =
            (isOutGame, isOutGame, Season.IsKnockout && Season.gameState != PeakGameState.OverLord);
        (scoreDoor.Red, outDoor.Note) = (ScoreArenaManager.Instance.IsShowRed(), isOutGame ? StepName(Season.gameState) : "");
        DrawStatue(OutGameManager.Instance.LastOverlord);
    }

    /// <summary>
    /// The number of the step is part of the text key, so a step with the value 3 needs a text
    /// summit_step_3.
    /// </summary>
    internal static string StepName(PeakGameState step) => LanguageTool.GetText($"summit_step_{(int)step}");

    /// <summary>Each door says what time has to do with it.</summary>
    private void Count()
    {
        // Read once so that both doors agree. With time left the score door shows it and the
        // knockout is locked; with an empty text the score door is locked and the knockout's lock
        // is lifted.
        var left = TimeLeft;
        (scoreDoor.Note, scoreDoor.Lock) = (left, left == "" ? LanguageTool.GetText("summit_next_season") : "");
        outDoor.Lock = left == "" ? "" : LanguageTool.GetText("summit_after_score_match");
    }

    private void DrawStatue(Overlord? last)
    {
        overlord.Active = last != null;
        if (last == null)
            return;
        overlordName.Text = Label.Plain(last.Player.name);
        // Two titles are enough here, because DrawState passes in nobody but the last overlord.
        session.Text = LanguageTool.GetText(last.IsCurrent ? LanguageConstant.THIS_OVERLORD : LanguageConstant.LAST_OVERLORD);
        statue.Show(last.Player.icon);
    }

    private void OnScoreGame()
    {
        // Asked again at the press, since the time may have run out since the last count.
        if (TimeLeft != "")
            ScoreArenaCtrl.Create();
        else
            WeakTipCtrl.CreateTip(LanguageConstant.NO_SCORE_GAME);
    }

    private void OnOutGame()
    {
        // Passes this screen along as the door, so that an answer arriving after the player has
        // left opens nothing. A cancelled knockout gets a tip of its own.
        if (Season.IsKnockout)
            UIOutGame.Create(this);
        else
            WeakTipCtrl.CreateTip(Season.gameState == PeakGameState.Cancel
                ? LanguageConstant.NO_OUT_GAME_PEOPLE
                : LanguageConstant.NO_OUT_GAME);
    }

    private void OnOverlord() => UIGloriousTip.Create();
}
