namespace Sixways.Game.Ui;

/// <summary>A heavy screen, which may have music of its own: when it has gone, the assets that nothing uses any more are freed.</summary>
public class UIRootComponent : UIComponent
{
    /// <summary>What plays until the screen closes; null for the scene's own music.</summary>
    public virtual string? Music => null;

    public override void End()
    {
        base.End();
        if (Music is not null)
            SVSceneManager.GetInstance().PlayMusic();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Music is not null)
            AudioManager.Instance.SetMusic(Music);
    }

    protected override void DestroyImpl()
    {
        base.DestroyImpl();
        UIManager.GetInstance().UnloadUnusedAssets();
    }
}
