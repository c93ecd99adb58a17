namespace Sixways.Game.Ui;

/// <summary>A heavy screen: when it has gone, the assets that nothing uses any more are freed.</summary>
public class UIRootComponent : UIComponent
{
    protected override void DestroyImpl()
    {
        base.DestroyImpl();
        UIManager.GetInstance().UnloadUnusedAssets();
    }
}
