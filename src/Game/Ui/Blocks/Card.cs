namespace Sixways.Game.Ui;

/// <summary>
/// The ground of one thing in a list. It answers the pointer only when a click on it does something, and leaves the touch to its
/// parent when that is what is clicked.
/// </summary>
public class Card : Pressable
{
    public bool Chosen { get; set => Set(ref field, value); }

    private bool HasHandler => ClickListener.Of(Object).HasClickHandler;

    private bool ParentIsClicked => Object.Parent is { } row && row.Get<HitBox>() != null && row.Get<ClickListener>() != null;

    protected override bool TakesTouches => HasHandler || !ParentIsClicked;

    protected virtual bool IsLit => Chosen;

    protected override void ComposeBody() => Cover("ground", IsLit ? "ground_chosen" : "ground_card");

    /// <summary>By now the screen's code has set its handlers.</summary>
    protected override void OnStarted()
    {
        Object.GetOrAdd<PressLook>().Enabled = HasHandler;
        Refresh();
    }

    protected override void OnClicked()
    {
        if (HasHandler)
            base.OnClicked();
    }
}
