namespace Sixways.Game.Trials;

/// <summary>The titles of the mirror trial, with the scores that earn them and what they add to every hero.</summary>
public sealed class MirrorTitleController : UIComponent
{
    private UIEndlessList lessList = null!;

    public static void Create() => Create<MirrorTitleController>("MirrorTitlePanel");

    protected override void DrawState() =>
        lessList.Show(MirrorManager.Instance.GetTitleList(), (MirrorTitleItem item, MirrorTrialTitleEntity row) => item.SetInfo(row));
}
