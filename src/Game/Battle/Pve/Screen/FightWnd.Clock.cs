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

    public static string GetCountDownText(float time) => $"{(int)time / 60:00}:{(int)time % 60:00}";

    /// <summary>Red while there are so many strays that the bell would end the night in defeat, which is not lost before.</summary>
    public void SetEndlessCurWaveIndex(int curMonsterCount)
    {
        var most = GlobalConfig.Instance.endlessCloisterMonsterCountLimit;
        curWaveLab.Text = $"{curMonsterCount}/{most}";
        endlessGoalLab.Text = curMonsterCount > most
            ? LanguageTool.GetText("cloister_too_many", curMonsterCount - most)
            : LanguageTool.GetText("cloister_goal", most);
        curWaveLab.Colour = endlessGoalLab.Colour = curMonsterCount > most ? Palette.Bad : Palette.Ivory;
    }

    private void SetUpClock()
    {
        var rules = Battle.Rules;
        (endlessWaveContainer.Active, counted.Active) = (rules.HasClock, !rules.HasWorldBoss);
        (countedIcon.SpriteName, endlessGoalLab.Text) = (rules.IsEndless ? Strays : Heroes, Plan.Goal);
        if (rules.IsEndless)
            SetEndlessCurWaveIndex(GameMgr.Instance!.curMonsterCount);
    }

    private void ShowClock()
    {
        if (!Battle.Rules.IsEndless)
            ShowHeroes(Battle.agentManager.agentHeroList.Count(static hero => !hero.IsDie()));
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
        var isUp = seconds == 0 && Battle.Rules.TimeIsUpKey != "";
        endlessCountDownLab.Text = isUp ? LanguageTool.GetText(Battle.Rules.TimeIsUpKey) : GetCountDownText(seconds);
        endlessCountDownLab.Colour = isUp || (seconds <= LastSeconds && !Battle.Rules.HasStandingBoss) ? Palette.Bad : Palette.Honey;
        if (Battle.Rules.HasStandingBoss)
            endlessGoalLab.Text = isUp ? Plan.Goal : LanguageTool.GetText("standing_boss_patience");
        if (seconds is 0 or > LastSeconds || Battle.Rules.HasStandingBoss)
            return;
        AudioManager.Instance.PlaySound(Tick);
        endlessCountDownLab.Object.StopMotions();
        Motion.Sequence(
            Motion.Scale(endlessCountDownLab.Object, new(TickSwell), SwellSeconds),
            Motion.Scale(endlessCountDownLab.Object, Vector3.One, RestSeconds));
    }
}
