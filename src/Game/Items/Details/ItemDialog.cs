namespace Sixways.Game.Items;

/// <summary>The details of one stack or artifact as a dialog, for what can be done with it outside the bag.</summary>
public sealed class ItemDialog : UIComponent
{
    private const string PATH = "ItemDialog";

    private ItemDetails details = null!;
    private Func<ItemBase> shown = null!;

    public static ItemDialog Create(int itemId) => Create(
        () => new KnapsackItem(itemId, KnapsackManager.Instance.GetItemNum(itemId)), KnapsackManager.ChangeOf(itemId));

    public static ItemDialog Create(ArtifactInfo artifact) => Create(() => artifact, SceneEvent.UPDATE_ARTIFACT_STATUS);

    protected override void DrawState() => details.Show(shown());

    private static ItemDialog Create(Func<ItemBase> shown, string changed)
    {
        var dialog = Create<ItemDialog>(PATH);
        dialog.shown = shown;
        dialog.StaleOn(changed);
        return dialog;
    }
}
