namespace Sixways.Game.Hero;

/// <summary>
/// Shows what an altar has given, one thing after the other, and offers to draw again. The whole show is <see cref="Play"/>; however
/// that ends, <see cref="Finish"/> follows, so everything drawn is seen and the window can be closed.
/// </summary>
public sealed class CallAltarRewardCtrl : UIComponent
{
    private const string GUI_PATH = "CallAltarRewardPanel";
    private const float LightSeconds = .7f, StepSeconds = .25f, SingleStepSeconds = .5f;
    private const float FragmentsAfter = 1.2f, KnownHeroSeconds = 3.3f;

    /// <summary>
    /// A press that was meant for the light must not send the hero away, and nobody who is new before he has stood there for a moment.
    /// </summary>
    private const float PressGuard = .5f, GreetingSeconds = 1.4f;

    /// <summary>Buttons come up where the player has just pressed to go on; a second press meant that.</summary>
    private const float AgainGuard = .4f;

    /// <summary>So far a hand drifts that only presses.</summary>
    private const float RestingReach = 24;

    private const int RareQuality = 4, PerRow = 5;

    /// <summary>From the middle of one choice to that of the next.</summary>
    private const float ButtonPitch = 244;

    /// <summary>Between the screen's upper edge and the words below what is drawn.</summary>
    private const float Middle = 49;

    private const float CellWidth = 160, CellHeight = 158;

    private static readonly Vector2 singlePlace = new(0, 106);

    private SceneObject RewardPart = null!, buttons = null!, choices = null!, shareSpot = null!, stopPreludeAnimPart = null!;
    private CallAltarRewardHeroCtrl heroPart = null!;
    private CallAltarRewardItem[] cells = [];
    private Label hopeLab = null!;
    private Button sureBtn = null!, lineUpBtn = null!;
    private PriceButton callBtn = null!, nextBtn = null!;
    private double endedAt;
    private Vector2 restedAt;

    private CallAltarPanelController altarScreen = null!;
    private CallAltarSceneManager scene = null!;
    private CallAltarType curDrawType;
    private DrawCountType curDrawCountType;
    private IReadOnlyList<DrawnThing> drawn = [];
    private Routine? show, play;
    private bool isPressed, isSkipped, isPlayedPreludeAni, hasMoved;
    private int laidOut;

    /// <summary>All has been shown, and the player may go on.</summary>
    public bool IsOver => buttons.Active;

    private bool IsTooSoon => Clock.Real - endedAt <= AgainGuard;

    /// <summary>The altar that still gives something for nothing; null without one.</summary>
    private CallAltarType? NextFree => CallAltarManager.Instance.NextFree(curDrawType);

    /// <summary>The finest of the new heroes, as long as the player has not looked at him.</summary>
    private HeroInfo? ToRaise => drawn.Where(thing => thing.IsNew).OrderByDescending(thing => thing.Quality)
        .Select(thing => HeroManager.Instance.GetOwnHero(thing.Item)).FirstOrDefault(hero => hero is { IsUnmet: true });

    private AltarPrice Price => FewScrolls?.Price ?? CallAltarManager.Instance.GetPrice(curDrawType, curDrawCountType);

    /// <summary>Rather than one by one, or for another price, the next press takes them all.</summary>
    private (int Draws, AltarPrice Price)? FewScrolls => CallAltarManager.Instance.FewScrolls(curDrawType);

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
        play?.Stop();
        if (altar != curDrawType)
        {
            altarScreen.Rest();
            isPlayedPreludeAni = false;
        }
        (curDrawType, curDrawCountType) = (altar, count);
        (drawn, laidOut, isSkipped) = (things, 0, false);
        altarScreen.ShowCounter(false);
        (RewardPart.Active, buttons.Active, stopPreludeAnimPart.Active) = (false, false, true);
        lineUpBtn.Object.Active = drawn.Any(thing => thing.IsNew);
        foreach (var cell in cells)
            cell.Object.Active = false;
        show = Run(PlayToTheEnd());
    }

    public override void BackEnd()
    {
        if (IsOver)
            End();
        else
            Skip();
    }

    public override void End()
    {
        base.End();
        if (!altarScreen.Alive())
            return;
        altarScreen.Rest();
        altarScreen.ShowCounter(true);
    }

    protected override void DrawState()
    {
        Price.ShowOn(callBtn);
        callBtn.Text = FewScrolls is var (together, _)
            ? LanguageTool.GetText("altar_scrolls_together", together)
            : LanguageTool.GetTextOf(
                curDrawCountType == DrawCountType.Once ? "call_altar_one_btn_type_{0}" : "call_altar_ten_btn_type_{0}",
                CallAltarManager.PageOf(curDrawType));
        var toRaise = ToRaise;
        // Nothing golden asks for diamonds from whoever has come for what is free, or with a scroll.
        var chief = toRaise is not null ? lineUpBtn
            : NextFree is not null ? nextBtn
            : Price.Item == KnapsackType.Diamond && CallAltarManager.Instance.IsNewlyDear(curDrawType, curDrawCountType) ? sureBtn
            : callBtn;
        foreach (var button in (ReadOnlySpan<Button>)[callBtn, sureBtn, lineUpBtn])
            button.Kind = button == chief ? ButtonKind.Main : ButtonKind.Plain;
        lineUpBtn.Text = toRaise is null
            ? LanguageTool.GetText("altar_to_line_up")
            : LanguageTool.GetText("altar_to_new_hero", LanguageTool.GetText(toRaise.config.Name));
        nextBtn.Object.Active = NextFree is not null;
        var aside = nextBtn.Object.Active && lineUpBtn.Object.Active ? ButtonPitch / 2 : 0;
        foreach (var (button, x) in new[] { ((Button)nextBtn, -aside), (lineUpBtn, aside) })
            button.Transform.LocalPosition = button.Transform.LocalPosition with { X = x };
        if (NextFree is { } next)
        {
            var (free, draws) = (LanguageTool.GetTextOf("call_altar_feel_btn_type_{0}", CallAltarManager.PageOf(next)),
                CallAltarManager.Instance.FreeDrawsNow(next));
            (nextBtn.Text, nextBtn.Price) = (LanguageTool.GetTextOf("call_altar_type_name_{0}", (int)next),
                draws > 1 ? LanguageTool.GetText("altar_free_together", free, draws) : free);
        }
    }

    protected override void OnLateFrame()
    {
        hasMoved |= Vector2.Distance(Pointer.Position, restedAt) > RestingReach;
        hopeLab.Object.Active = choices.Active = !SocialBtnController.IsSharing;
    }

    private IEnumerator<Wait> PlayToTheEnd()
    {
        play = Run(Play());
        yield return Wait.For(play);
        Finish();
    }

    private IEnumerator<Wait> Play()
    {
        if (!isPlayedPreludeAni && drawn.Count > 0)
        {
            isPlayedPreludeAni = true;
            var best = drawn.Max(thing => thing.Quality);
            if (altarScreen.Hall is { } hall)
            {
                hall.Work(best);
                yield return Beat(AltarHall.WorkSeconds);
            }
            else
            {
                AudioManager.Instance.PlaySound("callAltar");
                scene.PlayPreludeAnimation(best);
                yield return Beat(CallAltarSceneManager.PreludeSeconds);
                if (isPressed || drawn.Count > 1)
                    MakeRoom();
            }
        }
        else
            MakeRoom();
        var hasGreeted = false;
        foreach (var thing in drawn)
        {
            if (thing.Hero is { } hero && (thing.IsNew || !isSkipped))
            {
                RewardPart.Active = false;
                scene.ShowLight(thing.Quality);
                AudioManager.Instance.PlaySound(thing.Quality >= RareQuality ? "altar_hero_rare" : "altar_hero");
                // Whoever skips waits for nobody's entrance but the first.
                if (!(isSkipped && hasGreeted))
                    yield return Beat(LightSeconds);
                scene.ShowHero(hero);
                heroPart.Show(thing);
                stopPreludeAnimPart.Active = !thing.IsNew;
                Speak(hero);
                yield return Wait.RealSeconds(thing.IsNew ? GreetingSeconds : PressGuard);
                if (thing.IsNew)
                {
                    yield return Press();
                    (hasGreeted, stopPreludeAnimPart.Active) = (true, true);
                }
                else
                {
                    yield return Beat(FragmentsAfter - PressGuard);
                    scene.RemoveHero();
                    heroPart.ShowFragments(thing);
                    if (!isSkipped)
                        yield return Beat(KnownHeroSeconds - FragmentsAfter);
                }
                heroPart.Hide();
                MakeRoom();
            }
            RewardPart.Active = true;
            LayOutNext();
            if (isSkipped)
                continue;
            AudioManager.Instance.PlaySound("reward_tip");
            yield return Beat(drawn.Count == 1 ? SingleStepSeconds : StepSeconds);
        }
    }

    /// <summary>Whatever has not been shown yet is laid out, and the player may go on.</summary>
    private void Finish()
    {
        heroPart.Hide();
        MakeRoom();
        while (laidOut < drawn.Count)
            LayOutNext();
        (RewardPart.Active, buttons.Active, stopPreludeAnimPart.Active) = (true, true, false);
        (endedAt, restedAt, hasMoved) = (Clock.Real, Pointer.Position, false);
        shareSpot.Active = (curDrawType, curDrawCountType) == (CallAltarType.DiamondCall, DrawCountType.Ten);
        hopeLab.Text = Hope();
    }

    /// <summary>Of the heroes whose fragments have come and who have not joined yet, the nearest one.</summary>
    private string Hope()
    {
        var (bag, heroes) = (KnapsackManager.Instance, HeroManager.Instance);
        var strangers =
            from thing in drawn
            let row = bag.GetItem_tab(thing.Item)
            where row is { Type: (int)BagType.HeroFragment } && !heroes.IsOwnHero(row.SpecialParam)
            select (Id: row.SpecialParam, Missing: heroes.GetCallNumByDebris(row.SpecialParam) - bag.GetItemNum(thing.Item));
        if (strangers.OrderBy(hero => hero.Missing).FirstOrDefault() is not { Id: > 0 } nearest)
            return "";
        var name = GameUtil.GetHeroName(nearest.Id);
        return nearest.Missing > 0
            ? LanguageTool.GetText("altar_fragments_missing", name, nearest.Missing)
            : LanguageTool.GetText("altar_fragments_enough", name);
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
        var (rows, row) = ((drawn.Count - 1) / PerRow + 1, laidOut / PerRow);
        var inRow = Math.Min(drawn.Count - row * PerRow, PerRow);
        var place = drawn.Count == 1 ? singlePlace
            : new Vector2(CellWidth * (laidOut % PerRow - (inRow - 1) / 2f), Middle + CellHeight * ((rows - 1) / 2f - row));
        if (laidOut < cells.Length)
            cells[laidOut].Show(drawn[laidOut], place);
        laidOut++;
    }

    /// <summary>So long, or until the player presses.</summary>
    private Wait Beat(float seconds)
    {
        var end = Clock.Real + seconds;
        isPressed = false;
        return Wait.Until(() => isPressed || Clock.Real >= end);
    }

    private Wait Press()
    {
        isPressed = false;
        return Wait.Until(() => isPressed);
    }

    private static void Speak(HeroEntity hero)
    {
        if (ViewManager.Instance.GetModelConfigById(hero.ModelId)?.HeroViewAudio is [_, ..] voices)
            AudioManager.Instance.PlayGuideSound(voices[Random.Shared.Next(voices.Count)]);
    }

    private void OnPress() => isPressed = true;

    /// <summary>Passes over all but the heroes who are new: each of them has his moment, and a press ends it.</summary>
    private void Skip() => isSkipped = isPressed = true;

    /// <summary>
    /// Whoever has not moved since the show may have meant to go on, or to draw for free once more. That spends nothing unasked; only coins
    /// and scrolls go where some went before. His hand finds the button where it was.
    /// </summary>
    private void OnCallAgain()
    {
        if (IsTooSoon)
            return;
        var mayMeanAnother = (Price.Item == KnapsackType.Diamond || altarScreen.WasFree) && !hasMoved;
        if (FewScrolls is var (_, scrolls))
            altarScreen.CallForScrolls(callBtn, curDrawType, scrolls, mayMeanAnother);
        else
            altarScreen.CallForPay(callBtn, curDrawType, curDrawCountType, mayMeanAnother);
    }

    /// <summary>All free draws of the next altar. The window stays, and shows what comes, also from another altar.</summary>
    private void OnNext()
    {
        if (IsTooSoon || NextFree is not { } next)
            return;
        altarScreen.CallAllFree(nextBtn, next);
    }

    /// <summary>To the new hero, who has no gear yet, and then to the next battle, where he waits among the others.</summary>
    private void OnLineUp()
    {
        if (IsTooSoon)
            return;
        if (ToRaise is { } hero)
        {
            HeroDetailPanelCtrl.Create(hero, HeroPages.Equipment);
            return;
        }
        End();
        altarScreen.End();
        StoryManager.Instance.GoOn();
    }
}
