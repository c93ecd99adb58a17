namespace Sixways.Game.Ui;

/// <summary>A block that is pressed: it takes touches, looks pressed while it is held, sounds its click and can carry a red dot.</summary>
public abstract class Pressable : CaptionedBlock
{
    public bool Red { get; set => Set(ref field, value); }

    /// <summary>The sound of its click; empty for none.</summary>
    public string Sound { get; set; } = "click_btn";

    protected bool Held { get; private set => Set(ref field, value); }

    /// <summary>True while the command that it sent is not answered.</summary>
    protected bool Waiting => Object.Get<ClickListener>() is { Waiting: true };

    protected virtual bool TakesTouches => true;

    protected virtual bool ShowsRed => Red;

    /// <summary>The middle of the red dot.</summary>
    protected virtual Vector2 RedCorner => new(Right - 6, Top - 6);

    /// <summary>Sets what a click does, in place of what code has set before.</summary>
    public void SetClick(Action handler) => ClickListener.Of(Object).SetClick(_ => handler.Call());

    protected abstract void ComposeBody();

    protected sealed override void Compose()
    {
        if (TakesTouches)
            TakeTouches();
        else
            Object.Get<HitBox>()?.Destroy();
        ComposeBody();
        if (ShowsRed)
            Part<RedDot>("red", RedCorner.X, RedCorner.Y);
    }

    /// <summary>What is written below the picture takes touches too.</summary>
    protected void ReachDownTo(float foot)
    {
        var box = Object.Get<HitBox>()!;
        box.Centre += new Vector3(0, (Top + foot) / 2, 0);
        box.Size = box.Size with { Y = Top - foot };
    }

    protected override void OnCreated()
    {
        var listener = ClickListener.Of(Object);
        listener.Press += (_, down) => Held = down;
        listener.DragStart += _ => Held = false;
        listener.Clicking += OnClicked;
        listener.Stops = () => Ending.Stops(this);
        listener.WaitingChanged += Refresh;
        // The block moves its own parts; the press look gives its first sprite the shine and the pressed picture.
        Object.GetOrAdd<PressLook>().Sink = 0;
        base.OnCreated();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Held = false;
    }

    /// <summary>Comes before the handlers of the click.</summary>
    protected virtual void OnClicked()
    {
        if (Sound != "")
            AudioManager.Instance.PlaySound(Sound);
    }
}
