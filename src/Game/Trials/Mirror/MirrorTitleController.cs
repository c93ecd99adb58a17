namespace Sixways.Game.Trials;

/// <summary>The titles of the mirror trial, with the scores that earn them and what they add to every hero.</summary>
public sealed class MirrorTitleController : UIComponent
{
    private UIEndlessList lessList = null!;

    private static MirrorManager Mirror => MirrorManager.Instance;

    /// <summary>Opens at the player's own title.</summary>
    public static void Create()
    {
        var window = Create<MirrorTitleController>("MirrorTitlePanel");
        window.DrawNow();
        if (Mirror.GetTitleList().ToList().FindIndex(row => row == Mirror.GetCurrTrialTitleInfo()) is >= 0 and var place)
            window.lessList.RepositionNow(place);
    }

    protected override void DrawState() =>
        lessList.Show(Mirror.GetTitleList(), (MirrorTitleItem item, MirrorTrialTitleEntity row) => item.SetInfo(row));
}
