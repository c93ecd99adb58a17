namespace Sixways.Game.Hero;

/// <summary>The dialog in which an amulet is picked that keeps the level of a try that fails.</summary>
public sealed class ArtifactAmuletChooseCtrl : UIComponent
{
    private UIEndlessList itemTable = null!;
    private Action<int>? selectItemBack;

    public static ArtifactAmuletChooseCtrl Create(List<ArtifactAmuletEntity> amulets, Action<int> chosen)
    {
        var dialog = Create<ArtifactAmuletChooseCtrl>("ArtifactAmuletChoosePanel");
        dialog.selectItemBack = chosen;
        dialog.itemTable.Show(amulets, (ArtifactAmuletItem row, ArtifactAmuletEntity amulet) =>
            row.Init(amulet, isChosen: false, dialog.OnSelectItem));
        return dialog;
    }

    private void OnSelectItem(int amuletId)
    {
        selectItemBack.Call(amuletId);
        End();
    }

    private void OnHelp() => HelpController.Create("help_desc_artifact_amulet_choose");
}
