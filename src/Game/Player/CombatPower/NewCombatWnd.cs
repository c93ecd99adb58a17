namespace Sixways.Game.Player;

/// <summary>Counts a combat power to its new value above all screens, and goes by itself. There is one at a time.</summary>
public sealed class NewCombatWnd : Component
{
    private const string combatPathName = "NewCombatWnd";
    private const int AboveScreens = 100, CountFrames = 20;
    private const float PulseSeconds = 0.05f, BeatSeconds = 0.1f, OpenSeconds = 0.25f, DriftSeconds = 0.5f, HoldSeconds = 0.7f;
    private const float Swell = 1.2f, ArrowWay = 4, DifferenceWay = 8;

    /// <summary>What stays free at its sides, and how small it may get.</summary>
    private const float Margin = 8, Smallest = 0.6f;

    private static NewCombatWnd? wnd;

    private SceneObject battleIcon = null!;
    private Tip valueBg = null!;
    private Sprite battleTip = null!;
    private Label battleValueLab = null!, incrementValueLab = null!;
    private long shownValue, curBattleValue, step;
    private bool beginChange;

    /// <summary>Meanwhile the uppermost line is its own: what is said there comes back afterwards.</summary>
    public static bool IsCounting => wnd.Alive();

    public static void Create(int curValue, int preValue)
    {
        Hide();
        wnd = UIComponent.Create<NewCombatWnd>(combatPathName);
        var stack = UIManager.GetInstance();
        stack.CreateDefaultLayer(wnd.Object, stack.curDepth + AboveScreens);
        wnd.Init(curValue, preValue);
    }

    /// <summary>For whoever needs the uppermost line.</summary>
    public static void Hide()
    {
        if (wnd.Alive())
            wnd.Object.DestroyNow();
    }

    protected override void OnFrame()
    {
        FindPlace();
        if (!beginChange)
            return;
        shownValue += Math.Clamp(curBattleValue - shownValue, -step, step);
        ShowValue();
        if (shownValue == curBattleValue)
            End();
    }

    private void Init(int curValue, int preValue)
    {
        (curBattleValue, shownValue) = (curValue, preValue);
        step = Math.Max(1, (long)Math.Round(Math.Abs(curBattleValue - shownValue) / (double)CountFrames));
        FindPlace();
        valueBg.Transform.LocalScale = new(0, 1, 1);
        Motion.Sequence(
            Motion.Scale(battleIcon, new(Swell * Swell), PulseSeconds),
            Motion.Scale(battleIcon, Vector3.One, PulseSeconds),
            Motion.Pause(BeatSeconds),
            Motion.Scale(valueBg.Object, Vector3.One, OpenSeconds)).Then(BeginCount);
    }

    /// <summary>
    /// In the middle, on a page with a title between that and the stocks, and no larger than there is room. The page may change
    /// meanwhile.
    /// </summary>
    private void FindPlace()
    {
        if (UIManager.GetInstance().TopPage is not { TopGap: var (left, right) })
            return;
        var size = left == right ? 1 : Math.Clamp((right - left - Margin) / valueBg.Width, Smallest, 1);
        var middle = valueBg.Transform.LocalPosition;
        Transform.LocalScale = new(size);
        Transform.LocalPosition = new((left + right) / 2 - middle.X * size, middle.Y * (1 - size), 0);
    }

    private void BeginCount()
    {
        var difference = curBattleValue - shownValue;
        var up = difference >= 0 ? 1 : -1;
        beginChange = battleTip.Object.Active = true;
        ShowValue();
        Motion.Scale(battleValueLab.Object, new(Swell), BeatSeconds);
        incrementValueLab.Colour = up > 0 ? Palette.Good : Palette.Bad;
        battleTip.SpriteName = up > 0 ? "sign_up" : "sign_down";
        Motion.Height(battleTip.Object, battleTip.Transform.LocalPosition.Y + up * ArrowWay, DriftSeconds);
        incrementValueLab.Text = $"{difference:+#,0;-#,0}";
        Motion.Height(incrementValueLab.Object, incrementValueLab.Transform.LocalPosition.Y + DifferenceWay, DriftSeconds);
    }

    private void ShowValue() => battleValueLab.Text = $"{shownValue:N0}";

    private void End()
    {
        beginChange = false;
        Motion.Sequence(
            Motion.Scale(battleValueLab.Object, Vector3.One, BeatSeconds),
            Motion.Pause(HoldSeconds),
            Motion.Fade(Object, 0, OpenSeconds)).Then(Object.Destroy);
    }
}
