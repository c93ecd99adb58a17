/*
 * Plays the result of a draw over the altar's scene and ends with a button for drawing again.
 * Reveal resets the window and starts PlayToTheEnd, which waits for Play and then calls Finish.
 * Play and Finish share laidOut, the index of the next thing to place, so Finish goes on where
 * Play stopped. OnPress only sets isPressed, which counts while a wait made by Press is running.
 * Drawing again goes through the altar's screen, which hands the answer back to Reveal if this
 * window is still open, and End gives the screen its controls back.
 */
namespace Sixways.Game.Hero;

/// <summary>
/// Shows what an altar has given, one thing after the other, and offers to draw again. The whole show is <see cref="Play"/>; however
/// that ends, <see cref="Finish"/> follows, so everything drawn is seen and the window can be closed.
/// </summary>
public sealed class CallAltarRewardCtrl : UIComponent
{
    private const string GUI_PATH = "CallAltarRewardPanel";
    private const float StopAfter = 1.5f, LightSeconds = .7f, StepSeconds = .25f, SingleStepSeconds = .9f;
    /// <summary>
    /// The second number is the hero's whole time, not an addition: fragments follow at 1.2 seconds
    /// and stay for the remaining 2.1.
    /// </summary>
    private const float FragmentsAfter = 1.2f, KnownHeroSeconds = 3.3f;

    /// <summary>A press that was meant for the light must not send the hero away.</summary>
    private const float PressGuard = .5f;

    /// <summary>
    /// The quality from which a hero's light gets the rare sound; it changes nothing else here.
    /// </summary>
    private const int RareQuality = 4, PerRow = 5;

    /// <summary>Between the screen's upper edge and the words below what is drawn.</summary>
    private const float Middle = 49;

    private const float CellWidth = 160, CellHeight = 158;

    private static readonly Vector2 singlePlace = new(0, 106);

    private SceneObject RewardPart = null!, buttons = null!, choices = null!, shareSpot = null!, stopPreludeAnimPart = null!;
    private CallAltarRewardHeroCtrl heroPart = null!;
    private CallAltarRewardItem[] cells = [];
    private PriceButton callBtn = null!;

    private CallAltarPanelController altarScreen = null!;
    private CallAltarSceneManager scene = null!;
    private CallAltarType curDrawType;
    private DrawCountType curDrawCountType;
    private IReadOnlyList<DrawnThing> drawn = [];
    /// <summary>
    /// The outer routine waits for the inner one, so taking over means stopping both.
    /// </summary>
    private Routine? show, play;
    /// <summary>
    /// The prelude flag is not cleared by Reveal, so drawing again in the same window skips the
    /// prelude.
    /// </summary>
    private bool isPressed, isPlayedPreludeAni;
    private int laidOut;

    /// <summary>All has been shown, and the player may go on.</summary>
    public bool IsOver => buttons.Active;

    public static CallAltarRewardCtrl Create(CallAltarPanelController altarScreen, CallAltarSceneManager scene)
    {
        var window = Create<CallAltarRewardCtrl>(GUI_PATH);
        (window.altarScreen, window.scene) = (altarScreen, scene);
        return window;
    }

    /// <summary>Whether it shows what this altar gives.</summary>
    public bool IsOf(CallAltarPanelController altar) => altarScreen == altar;

    /// <summary>Shows these from the first to the last.</summary>
    public void Reveal(CallAltarType altar, DrawCountType count, IReadOnlyList<DrawnThing> things)
    {
        // A draw that comes in the middle of another takes over from it.
        show?.Stop();
        // The waiting routine is stopped before this one, so the end of the old play can't set off
        // Finish for a draw that is being replaced.
        play?.Stop();
        (curDrawType, curDrawCountType) = (altar, count);
        (drawn, laidOut) = (things, 0);
        // Stays hidden through the show and the result; End brings it back.
        altarScreen.ShowCounter(false);
        (RewardPart.Active, buttons.Active, stopPreludeAnimPart.Active) = (false, false, false);
        foreach (var cell in cells)
            cell.Object.Active = false;
        show = Run(PlayToTheEnd());
    }

    public override void BackEnd()
    {
        // During the show, going back counts as a press and can't close the window; once the
        // buttons are there, it closes.
        if (IsOver)
            End();
        else
            OnPress();
    }

    public override void End()
    {
        base.End();
        // The altar's screen may be gone before this window, and then there is nothing to put
        // back.
        if (!altarScreen.Alive())
            return;
        altarScreen.Rest();
        altarScreen.ShowCounter(true);
    }

    protected override void DrawState()
    {
        // Asks again on each redraw, since the last draw may have used up the scrolls and the
        // price then turns to currency.
        CallAltarManager.Instance.GetPrice(curDrawType, curDrawCountType).ShowOn(callBtn);
        callBtn.Text = LanguageTool.GetTextOf(
            curDrawCountType == DrawCountType.Once ? "call_altar_one_btn_type_{0}" : "call_altar_ten_btn_type_{0}",
            CallAltarManager.PageOf(curDrawType));
    }

    /// <summary>
    /// Checked every frame, so the choices come back by themselves when sharing ends.
    /// </summary>
    protected override void OnLateFrame() => choices.Active = !SocialBtnController.IsSharing;

    private IEnumerator<Wait> PlayToTheEnd()
    {
        play = Run(Play());
        yield return Wait.For(play);
        Finish();
    }

    private IEnumerator<Wait> Play()
    {
        // An empty result must skip this branch, because Max has no value for an empty list.
        if (!isPlayedPreludeAni && drawn.Count > 0)
        {
            // Set before the first wait, so a draw that interrupts the prelude doesn't start it
            // anew.
            isPlayedPreludeAni = true;
            var best = drawn.Max(thing => thing.Quality);
            // The altar's screen opens the altar's tab before it calls Reveal, so Hall fits what
            // was drawn. Heroes have no hall and take the trunk's prelude instead.
            if (altarScreen.Hall is { } hall)
            {
                hall.Work(best);
                yield return Wait.RealSeconds(AltarHall.WorkSeconds);
            }
            else
            {
                AudioManager.Instance.PlaySound("callAltar");
                scene.PlayPreludeAnimation(best);
                yield return Wait.RealSeconds(StopAfter);
                stopPreludeAnimPart.Active = true;
                // Waits out the rest of the prelude or until a press. The part for skipping is
                // visible only during this wait.
                yield return Press(CallAltarSceneManager.PreludeSeconds - StopAfter);
                stopPreludeAnimPart.Active = false;
                if (isPressed)
                    AudioManager.Instance.StopSound();
                // A lone thing can appear where an unbroken prelude has left the scene; a skipped
                // prelude or several things need the scene set explicitly.
                if (isPressed || drawn.Count > 1)
                    MakeRoom();
            }
        }
        else
            MakeRoom();
        foreach (var thing in drawn)
        {
            // A hero gets a scene of his own first and is then laid out as a cell like everything
            // else.
            if (thing.Hero is { } hero)
            {
                RewardPart.Active = false;
                scene.ShowLight(thing.Quality);
                AudioManager.Instance.PlaySound(thing.Quality >= RareQuality ? "altar_hero_rare" : "altar_hero");
                yield return Wait.RealSeconds(LightSeconds);
                scene.ShowHero(hero);
                heroPart.Show(thing);
                Speak(hero);
                if (thing.IsNew)
                {
                    // Press clears isPressed when it starts, so a press during this guard is
                    // forgotten. After it, a new hero stays until the player presses; a known one
                    // leaves by time.
                    yield return Wait.RealSeconds(PressGuard);
                    yield return Press();
                }
                else
                {
                    yield return Wait.RealSeconds(FragmentsAfter);
                    scene.RemoveHero();
                    heroPart.ShowFragments(thing);
                    yield return Wait.RealSeconds(KnownHeroSeconds - FragmentsAfter);
                }
                heroPart.Hide();
                MakeRoom();
            }
            RewardPart.Active = true;
            LayOutNext();
            AudioManager.Instance.PlaySound("reward_tip");
            yield return Wait.RealSeconds(drawn.Count == 1 ? SingleStepSeconds : StepSeconds);
        }
    }

    /// <summary>Whatever has not been shown yet is laid out, and the player may go on.</summary>
    private void Finish()
    {
        // Play can end with a hero still on the stage, so he is cleared away before the cells
        // appear.
        heroPart.Hide();
        MakeRoom();
        // Does nothing after a full show, as laidOut has already reached the count.
        while (laidOut < drawn.Count)
            LayOutNext();
        (RewardPart.Active, buttons.Active, stopPreludeAnimPart.Active) = (true, true, false);
        // Sharing is offered only for ten draws at the diamond altar for heroes.
        shareSpot.Active = (curDrawType, curDrawCountType) == (CallAltarType.DiamondCall, DrawCountType.Ten);
        Pointer.EndClick();
    }

    /// <summary>A single thing hovers over the open trunk; ten fill the middle.</summary>
    private void MakeRoom()
    {
        if (drawn.Count > 1)
            scene.TakeTrunkAway();
        else
            scene.ShowOpenTrunk();
    }

    private void LayOutNext()
    {
        // Each row is centred by its own length. Of ten things, index 7 has row 1 and column 2, so
        // x is 160 * (2 - 2) = 0 and y is 49 + 158 * (0.5 - 1) = -30. Of seven, the last row holds
        // two, at x -80 and 80.
        var (rows, row) = ((drawn.Count - 1) / PerRow + 1, laidOut / PerRow);
        var inRow = Math.Min(drawn.Count - row * PerRow, PerRow);
        var place = drawn.Count == 1 ? singlePlace
            : new Vector2(CellWidth * (laidOut % PerRow - (inRow - 1) / 2f), Middle + CellHeight * ((rows - 1) / 2f - row));
        // Things beyond the available cells get no picture but are still counted, or the loop in
        // Finish would not end.
        if (laidOut < cells.Length)
            cells[laidOut].Show(drawn[laidOut], place);
        laidOut++;
    }

    /// <summary>Until the player presses, or so long.</summary>
    private Wait Press(double seconds = double.PositiveInfinity)
    {
        // Without an argument the end is infinite, and only a press finishes the wait.
        var end = Clock.Real + seconds;
        isPressed = false;
        return Wait.Until(() => isPressed || Clock.Real >= end);
    }

    private static void Speak(HeroEntity hero)
    {
        // A missing model, no list or an empty list leaves the hero silent; otherwise one voice is
        // picked at random.
        if (ViewManager.Instance.GetModelConfigById(hero.ModelId)?.HeroViewAudio is [_, ..] voices)
            AudioManager.Instance.PlayGuideSound(voices[Random.Shared.Next(voices.Count)]);
    }

    private void OnPress() => isPressed = true;

    private void OnCallAgain()
    {
        // The price is taken afresh, as the bag may have changed since the button was drawn. If
        // too little is left, no draw is sent.
        var price = CallAltarManager.Instance.GetPrice(curDrawType, curDrawCountType);
        if (KnapsackManager.Instance.IsItemEnoughWithTip(price.Item, price.Count))
            altarScreen.Call(callBtn, curDrawType, curDrawCountType);
    }
}
