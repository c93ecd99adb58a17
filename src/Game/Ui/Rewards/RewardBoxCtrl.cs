namespace Sixways.Game.Ui;

/// <summary>
/// A chest with its caption below: shut, shining and shaking while it can be taken, or open. One without a caption then says that it
/// can be opened.
/// </summary>
public class RewardBoxCtrl : Pressable
{
    private const float ShakeEvery = 1.6f, ShakeSeconds = 0.5f, ShakeDegrees = 9, ShakeSpeed = 30;

    private Sprite? chest;

    /// <summary>It was pressed while it could be taken. Otherwise it may only have turned to another chest, which stands open.</summary>
    private bool isBeingOpened;

    public RewardBoxCtrl() => Size = new(64);

    protected bool IsOpen { get; private set => Set(ref field, value); }

    protected bool IsReady { get; private set => Set(ref field, value); }

    public void Init(Action callBack) => SetClick(callBack);

    public void SetBoxState(bool isGotReward, bool isAnim)
    {
        if (isGotReward && isBeingOpened)
            AudioManager.Instance.PlaySound("BoxOpen");
        isBeingOpened &= isAnim;
        (IsOpen, IsReady) = (isGotReward, isAnim);
    }

    protected override void OnClicked()
    {
        base.OnClicked();
        isBeingOpened = IsReady;
    }

    protected override void ComposeBody()
    {
        if (IsReady)
            DrawSquare("glow", "glow", 0, 0, Height * 2).Colour = Palette.Honey;
        chest = DrawSquare("chest", IsOpen ? "TY_bx_fb_open" : "TY_bx_gb", 0, 0, Height);
        chest.Transform.LocalRotation = Quaternion.Identity;
        if (Text == "" && IsReady)
        {
            var word = Part<Badge>("word", 0, Bottom + 4);
            (word.Hue, word.Text) = (Hue.Jade, LanguageTool.GetText("open_box_btn_lab"));
        }
        if (Text == "")
            return;
        Write("caption", Text, Lettering.Count(16).In(IsReady ? Palette.Honey : Palette.Ivory), 0, Bottom - 8);
        ReachDownTo(Bottom - 18);
    }

    protected override void OnMotion()
    {
        if (!IsReady || chest == null)
            return;
        var age = (float)(Clock.SinceStart % ShakeEvery);
        var degrees = ShakeDegrees * Math.Max(0, 1 - age / ShakeSeconds) * MathF.Sin(age * ShakeSpeed);
        chest.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(degrees));
    }
}
