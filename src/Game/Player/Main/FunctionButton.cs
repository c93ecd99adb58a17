namespace Sixways.Game.Player;

/// <summary>Makes a button, a sign or a bare touch area the way to a function, and shows its lock and its red dot.</summary>
public sealed class FunctionButton : Component
{
    private const float PopSeconds = 0.5f, FeastSeconds = 2, FeastScale = 46;

    public WndType function;

    /// <summary>For a way to one of the function's pages. The dot stays with the way to all of them.</summary>
    public int[] values = [];

    /// <summary>A second way to the same place: one dot is enough, at the first.</summary>
    public bool isSecond;

    /// <summary>For what is no button or sign, and so has no dot or lock of its own.</summary>
    public SceneObject? dot, lockBadge;

    private bool wasLocked;

    public bool IsLocked => !GotoFucManager.Instance.IsLevelFull(function);

    public bool IsRed { get; private set; }

    /// <summary>Its lock has gone, and nobody has seen that yet.</summary>
    public bool HasOpened { get; private set; }

    public void DrawLock()
    {
        var level = GotoFucManager.Instance.LockOf(function);
        lockBadge?.Get<Badge>()?.Text = level;
        HasOpened |= wasLocked && !IsLocked;
        wasLocked = IsLocked;
        switch (Object.Get<Pressable>())
        {
            case PlaceSign sign:
                sign.Lock = level;
                break;
            case MenuButton button:
                (button.Locked, button.Lock) = (IsLocked, level);
                break;
        }
    }

    public void DrawDot()
    {
        IsRed = values.Length == 0 && !isSecond && RedDots.Instance.IsLit(function);
        Object.Get<Pressable>()?.Red = IsRed;
        dot?.Active = IsRed;
    }

    /// <summary>A place or button that has just opened jumps for joy.</summary>
    public void Celebrate()
    {
        HasOpened = false;
        if (Object.Get<Pressable>() is not { } button)
            return;
        Transform.LocalScale = default;
        Motion.Scale(Object, Vector3.One, PopSeconds).Ease(Ease.OutBack);
        var feast = SceneObject.Create("feast", Object);
        feast.Transform.LocalScale = new(FeastScale);
        feast.Place = Place.Above(button, Place.WholePanel - 1);
        feast.Add<Particles>().Recipe = "burst_gold";
        feast.Destroy(FeastSeconds);
    }

    protected override void OnStarted()
    {
        ClickListener.Of(Object).SetClick(Open);
        // A way to one page has words of its own.
        if (Object.Get<HoverTip>() is null && Object.Get<Pressable>() is not null)
            Object.Add<HoverTip>().Text = LanguageTool.GetText(GotoFucManager.Instance.GetFunctionConfigOfId((int)function)?.Desc ?? "");
    }

    private void Open(SceneObject pressed)
    {
        // Buttons and signs sound by themselves.
        if (Object.Get<Pressable>() is null)
            AudioManager.Instance.PlaySound("main_btn");
        GotoFucManager.Instance.GotoFunctionOfId(function, values);
    }
}
