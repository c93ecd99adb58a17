/*
 * Keeps the clock, the counter and the goal line of the fight window up to date. SetUpClock
 * chooses by the battle's rules what is visible; ShowClock then refreshes it. In an endless battle
 * the counter holds strays and is set through SetEndlessCurWaveIndex, otherwise it holds living
 * heroes and is counted here. The shown fields remember what was last drawn, so that labels
 * change, and the clock ticks, only on a new value.
 */
namespace Sixways.Game.Battle;

// How long the fight still lasts, who is left, and what counts.
public sealed partial class FightWnd
{
    private const string Tick = "wheel_tick", Strays = "menu_item_30", Heroes = "menu_item_2";
    private const int LastSeconds = 10;
    private const float TickSwell = 1.3f, SwellSeconds = 0.08f, RestSeconds = 0.3f;

    private SceneObject endlessWaveContainer = null!, counted = null!;
    private Sprite countedIcon = null!;
    private Label endlessCountDownLab = null!, curWaveLab = null!, endlessGoalLab = null!;
    private int shownSeconds = -1, shownHeroes = -1;
    private bool isShownSettled;

    private static int MostAtTheBell => GlobalConfig.Instance.endlessCloisterMonsterCountLimit;

    /// <summary>
    /// Fractions are cut off, and minutes run on past an hour: 125.9 gives 02:05, 3700 gives 61:40.
    /// </summary>
    public static string GetCountDownText(float time) => $"{(int)time / 60:00}:{(int)time % 60:00}";

    public void SetEndlessCurWaveIndex(int curMonsterCount)
    {
        curWaveLab.Text = $"{curMonsterCount}/{MostAtTheBell}";
        ShowEndlessGoal(curMonsterCount);
    }

    /// <summary>Red while there are so many strays that the bell would end the night in defeat, which is not lost before.</summary>
    private void ShowEndlessGoal(int strays)
    {
        var most = MostAtTheBell;
        isShownSettled = Battle.IsSettled;
        // Too many strays outweigh a settled battle. With a limit of 50, 53 strays report 3 too
        // many, while exactly 50 still pass.
        endlessGoalLab.Text = strays > most ? LanguageTool.GetText("cloister_too_many", strays - most)
            : isShownSettled ? LanguageTool.GetText("cloister_settled")
            : LanguageTool.GetText("cloister_goal", most);
        curWaveLab.Colour = endlessGoalLab.Colour = strays > most ? Palette.Bad : Palette.Ivory;
    }

    private void SetUpClock()
    {
        var rules = Battle.Rules;
        (endlessWaveContainer.Active, counted.Active) = (rules.HasClock, !rules.HasWorldBoss);
        (countedIcon.SpriteName, endlessGoalLab.Text) = (rules.IsEndless ? Strays : Heroes, Plan.Goal);
        // Has to follow the line that writes Plan.Goal, since it replaces that text with the goal
        // for the present count.
        if (rules.IsEndless)
            SetEndlessCurWaveIndex(GameMgr.Instance!.curMonsterCount);
    }

    private void ShowClock()
    {
        if (!Battle.Rules.IsEndless)
            ShowHeroes(Battle.agentManager.agentHeroList.Count(static hero => !hero.IsDie()));
        else if (Battle.IsSettled != isShownSettled)
            ShowEndlessGoal(GameMgr.Instance!.curMonsterCount);
        // Rounded up, so 0.4 seconds still show as 1, and 0 appears only once the time has run
        // out.
        if (GameMgr.Instance?.SecondsLeft is { } left)
            ShowCountDown((int)MathF.Ceiling(MathF.Max(0, left)));
    }

    private void ShowHeroes(int count)
    {
        if (shownHeroes != count)
            (curWaveLab.Text, curWaveLab.Colour) = ($"{shownHeroes = count}", count > 1 ? Palette.Ivory : Palette.Bad);
    }

    /// <summary>Nobody misses the last seconds in which a fight can be won: each is heard, and swells.</summary>
    private void ShowCountDown(int seconds)
    {
        if (shownSeconds == seconds)
            return;
        shownSeconds = seconds;
        // Without a text for the end the clock simply stays at 00:00.
        var isUp = seconds == 0 && Battle.Rules.TimeIsUpKey != "";
        endlessCountDownLab.Text = isUp ? LanguageTool.GetText(Battle.Rules.TimeIsUpKey) : GetCountDownText(seconds);
        var isPressing = seconds <= LastSeconds && !Battle.Rules.HasStandingBoss && !Battle.IsSettled;
        endlessCountDownLab.Colour = isUp || isPressing ? Palette.Bad : Palette.Honey;
        if (Battle.Rules.HasStandingBoss)
            endlessGoalLab.Text = isUp ? Plan.Goal : LanguageTool.GetText("standing_boss_patience");
        // At 0 there is no tick: it sounds from 10 down to 1.
        if (seconds == 0 || !isPressing)
            return;
        AudioManager.Instance.PlaySound(Tick);
        // Ends a swell that may still be running, so that two never pull at the label's scale
        // together.
        endlessCountDownLab.Object.StopMotions();
        Motion.Sequence(
            Motion.Scale(endlessCountDownLab.Object, new(TickSwell), SwellSeconds),
            Motion.Scale(endlessCountDownLab.Object, Vector3.One, RestSeconds));
    }
}
