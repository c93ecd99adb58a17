using static BaseEntity.Types;

namespace Sixways.Game.Ui;

public enum GiftState { ToCome, Ready, Taken }

/// <summary>
/// What one day, level or step gives: to come, shining while it can be taken, ticked off afterwards. A click takes it, or explains it
/// while there is nothing to take.
/// </summary>
public sealed class GiftCard : Pressable
{
    private const float CaptionRoom = 26, IconShare = .74f;

    private RewardInfo? reward;

    public event Action? Take;

    public GiftState State { get; set => Set(ref field, value); }

    /// <summary>The rare ones: the seventh day, the last step, what is paid for.</summary>
    public bool Golden { get; set => Set(ref field, value); }

    /// <summary>A padlock on the icon: something else is missing than time.</summary>
    public bool Locked { get; set => Set(ref field, value); }

    /// <summary>Says in a word when it can be taken. Where cards stand close together, their light is enough.</summary>
    public bool Tagged { get; set => Set(ref field, value); }

    [SpriteName]
    public string Picture { get; set => Set(ref field, value); } = "";

    public int Quality { get; set => Set(ref field, value); }

    public string Count { get; set => Set(ref field, value); } = "";

    public bool Piece { get; set => Set(ref field, value); }

    private float Room => Height - (Text == "" ? 0 : CaptionRoom);

    public void Show(RewardInfo gift, GiftState state)
    {
        using (Together())
            (reward, State) = (gift, state);
    }

    protected override void ComposeBody()
    {
        var ready = State == GiftState.Ready && !IsOver;
        if (ready)
            Draw("glow", "glow", 0, 0, Width * 1.5f, Height * 1.35f).Colour = Palette.Honey;
        Cover("ground", ready ? "ground_chosen" : Golden ? "ground_tip" : "ground_card");
        if (Text != "")
        {
            var caption = Lettering.Strong(16).In(ready || Golden ? Palette.Honey : Palette.Mist);
            Write("caption", Text, caption, 0, Top - CaptionRoom / 2 - 3, Width - 12);
        }
        var y = Text == "" ? 0 : (Room - Height) / 2 + 2;
        var side = ComposeIcon(y).Width;
        if (reward != null)
            Object.GetOrAdd<HoverTip>().Text = GameUtil.GetItemHint(reward.Type);
        if (State == GiftState.Taken)
            DrawSquare("tick", "sign_check", 0, y, side * .62f);
        else if (Locked)
            DrawSquare("lock", "sign_lock", side * .38f, y + side * .36f, side * .36f);
        if (ready && Tagged)
        {
            var tag = Part<Badge>("tag", 0, Bottom + 6);
            (tag.Hue, tag.Text) = (Hue.Jade, LanguageTool.GetText(LanguageConstant.GET_LAB));
        }
    }

    protected override void OnClicked()
    {
        base.OnClicked();
        if (IsOver)
            return;
        if (State == GiftState.Ready)
        {
            // The second half of a double click would ask what it was.
            Pointer.EndClick();
            Take.Call();
        }
        else
        {
            Object.Child("icon")?.Get<KnapsackItemCtr>()?.ShowDetailPanel();
        }
    }

    private KnapsackItemCtr ComposeIcon(float y)
    {
        var icon = Part<KnapsackItemCtr>("icon", 0, y);
        // The whole card is what one clicks, also when it is the copy of another.
        icon.HideCollider();
        icon.Size = new(MathF.Round(Math.Min(Width, Room) * IconShare));
        if (reward != null)
            icon.Init(reward);
        else
            icon.Show(Picture, Quality, Count, Piece);
        icon.Grey = State == GiftState.Taken;
        return icon;
    }
}
