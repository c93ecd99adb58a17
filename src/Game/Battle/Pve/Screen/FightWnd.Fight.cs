namespace Sixways.Game.Battle;

// What the screen shows and offers while the fight runs.
public sealed partial class FightWnd
{
    private const int PlainSpeeds = 2;
    private const float GoldPulse = 1.5f, GoldPulseSeconds = 0.1f, GoldLightSeconds = 0.5f;

    private static readonly float[] Speeds = [1, 1.5f, 1.75f, 2];

    private IconButton speedBtn = null!, selfmotionBattleBtn = null!;
    private SceneObject changeSkillContainer = null!, leftChangeaSkillBtnTip = null!, rightChangeaSkillBtnTip = null!;
    private SceneObject endlessWaveContainer = null!, goldItem = null!, goldEffect = null!;
    private Label endlessWaveLab = null!, endlessCountDownLab = null!, curWaveLab = null!, goldNumLab = null!;
    private Sprite goldIcon = null!;
    private LordPlate lordPlate = null!;
    private WavePlate wavePlate = null!;
    private SkillTally totalContainer = null!;
    private int speedStep, shownSeconds = -1, tempGoldNum;

    private static int SpeedCount => Battle.Rules.IsEndless ? Speeds.Length : PlainSpeeds;

    public EndlessBuffCardPanel endlessBuffCardPanel { get; set; } = null!;

    /// <summary>The point of the screen to which coins and points fly.</summary>
    public Vector2 GoldPoint => Interface.ToScreen(goldIcon.Transform.Position.AsVector2());

    public static string GetCountDownText(float time) => $"{(int)time / 60:00}:{(int)time % 60:00}";

    public void SetSpeedBtnState(float speed)
    {
        Battle.SetBattleTimeScale(speed);
        speedBtn.Kind = speed > 1 ? ButtonKind.Main : ButtonKind.Plain;
        speedBtn.Text = speed > 1 ? $"x{speed}" : LanguageTool.GetText("battle_button_speedup");
    }

    /// <summary>During an aim, the places where it is given up stand in for the buttons.</summary>
    public void ChangeSkill(bool show)
    {
        (changeSkillContainer.Active, stateContainer.Active) = (show, !show && Battle.gameStart);
        ShowChangeSkillTip(open: false, "");
    }

    /// <param name="name">That of the place which the pointer is over.</param>
    public void ShowChangeSkillTip(bool open, string name)
    {
        leftChangeaSkillBtnTip.Active = open && name == "leftChangeaSkillBtn";
        rightChangeaSkillBtnTip.Active = open && name == "rightChangeaSkillBtn";
    }

    public void SetEnemyCount(int skillId, int v, bool selectEnd) => totalContainer.SetEnemyCount(skillId, v, selectEnd);

    public void SetCurSkillId(int skillId) => totalContainer.Begin(skillId);

    public void TotalDamageTip(int skillId, int v) => totalContainer.Add(skillId, v);

    /// <summary>In the cloister: how many strays are alive, and with how many the night is still won.</summary>
    public void SetEndlessCurWaveIndex(int curMonsterCount) =>
        curWaveLab.Text = $"{curMonsterCount}/{GlobalConfig.Instance.endlessCloisterMonsterCountLimit}";

    /// <summary>Coins or points have arrived at the counter.</summary>
    public void SetTrialGlodNum(int v)
    {
        goldNumLab.Text = $"{tempGoldNum += v:N0}";
        goldNumLab.Object.StopMotions();
        Motion.Sequence(
            Motion.Scale(goldNumLab.Object, new(GoldPulse), GoldPulseSeconds),
            Motion.Scale(goldNumLab.Object, Vector3.One, GoldPulseSeconds));
        if (goldEffect.Active)
            return;
        goldEffect.Active = true;
        After(GoldLightSeconds, () => goldEffect.Active = false);
    }

    /// <summary>The hero trial goes on with its next bout, which begins as every fight does: at its usual speed and by hand.</summary>
    public void ClearHeroTrialIntegra()
    {
        Battle.ClearHeroTrialIntegral();
        (tempGoldNum, goldNumLab.Text, canUpHero, speedStep) = (0, "0", true, 0);
        SetSpeedBtnState(Speeds[speedStep]);
        SetAutomatic(false);
        OpenHeroContainer();
    }

    /// <summary>The fight is over: its buttons go, its displays stay until the result.</summary>
    public void ShowEnd()
    {
        stateContainer.Active = changeSkillContainer.Active = false;
        ClosePause();
    }

    /// <summary>One may have opened in the very frame that has decided the fight.</summary>
    public void ClosePause() => UIManager.Find<SettingWnd>()?.End();

    public void HideHud() => hud.Active = false;

    /// <summary>
    /// A running fight is paused, and the line-up is left. While the fight begins, and from its end to the result, there is nothing to
    /// leave.
    /// </summary>
    public override bool GoBack()
    {
        if (canUpHero)
            OnBack();
        else
            OnSetWnd();
        return true;
    }

    /// <summary>Pauses, if the fight runs.</summary>
    public void OnSetWnd()
    {
        if (Battle.GameStart())
            SettingWnd.Create();
    }

    private void SetUpFight()
    {
        var rules = Battle.Rules;
        speedBtn.Lock = GotoFucManager.Instance.LockOf(WndType.PveSpeedUp);
        selfmotionBattleBtn.Lock = GotoFucManager.Instance.LockOf(WndType.AutoBattle);
        selfmotionBattleBtn.Object.Active = !rules.IsByHand && !(rules.IsHeroTrial && GlobalConfig.Instance.heroTrialAutoFightOpen != 0);
        lordPlate.Init(Battle.agentManager.mainHeroAgent);
        (wavePlate.Object.Active, endlessWaveContainer.Active) = (Plan.CountsWaves, rules.IsEndless);
        endlessWaveLab.Text = Plan.Title;
        SetEndlessCurWaveIndex(GameMgr.Instance!.curMonsterCount);
        goldItem.Active = Plan.Gold > 0 || rules.IsHeroTrial;
        if (rules.IsHeroTrial)
            goldIcon.SpriteName = "integral";
        // The first battle begins before its lord has a name.
        RedrawOn(() => lordPlate.Init(Battle.agentManager.mainHeroAgent), SceneEvent.ON_PLAYER_NAME_CHANGE);
        Listen(SceneEvent.ON_MAIN_HERO_BE_ATTACK, arguments => lordPlate.Flash(isDying: (bool)arguments[0]));
    }

    /// <summary>The three buttons of the fight, without the pointer. Two of them would do harm to an aim, which hides them.</summary>
    private void TakeKeys()
    {
        if (Keys.Pressed(Key.Space) && UIManager.GetInstance().PeakUIComponent() is SettingWnd pause)
            pause.End();
        else if (!IsOnTop || !Battle.GameStart())
            return;
        else if (Keys.Pressed(Key.Space))
            OnSetWnd();
        else if (JoystickBase.Current is not null)
            return;
        else if (Keys.Pressed(Key.F))
            ChangeSpeed();
        else if (Keys.Pressed(Key.A) && selfmotionBattleBtn.Object.Active)
            OnSelfmotionBattle();
    }

    private void ShowCountDown(int seconds)
    {
        if (shownSeconds != seconds)
            endlessCountDownLab.Text = GetCountDownText(shownSeconds = seconds);
    }

    private void ChangeSpeed()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.PveSpeedUp, tip: true))
            return;
        speedStep = (speedStep + 1) % SpeedCount;
        SetSpeedBtnState(Speeds[speedStep]);
    }

    private void OnSelfmotionBattle()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.AutoBattle, tip: true))
            return;
        SetAutomatic(!Battle.selfmotionBattle);
    }

    private void SetAutomatic(bool isOn)
    {
        Battle.selfmotionBattle = isOn;
        selfmotionBattleBtn.Kind = isOn ? ButtonKind.Main : ButtonKind.Plain;
    }
}
