namespace Sixways.Game.Ui;

/// <summary>The ground of one thing in a list. It answers the pointer only when a click does something.</summary>
public sealed class Card : Pressable
{
    public bool Chosen { get; set => Set(ref field, value); }

    protected override void ComposeBody() => Cover("ground", Chosen ? "ground_chosen" : "ground_card");

    private bool HasHandler => ClickListener.Of(Object).HasClickHandler;

    protected override void OnStarted() => Object.GetOrAdd<PressLook>().Enabled = HasHandler;

    protected override void OnClicked()
    {
        if (HasHandler)
            base.OnClicked();
    }
}
