namespace Sixways.Game.Player;

/// <summary>The person behind a player's head, or a hero, at full height, who stands where the component does.</summary>
public sealed class PlayerFigure : Component
{
    /// <summary>The size of the figure, such as 100.</summary>
    public float modelScale = 100;

    /// <summary>The figure is of gold.</summary>
    public bool isStatue;

    private SceneObject? model;
    private int modelId;

    /// <summary>Whoever stands there already stays as they are.</summary>
    public void Show(int icon) => ShowModel(PlayerManager.Instance.GetModelIdFromIcon(icon));

    public void ShowHero(int heroId) => ShowModel(HeroManager.Instance.GetHeroConfigById(heroId)!.ModelId);

    private void ShowModel(int wanted)
    {
        if (wanted == modelId)
            return;
        model?.Destroy();
        (modelId, model) = (wanted, ViewManager.Instance.CreateUIModel(wanted, Object, modelScale, pathName: "HeroView"));
        foreach (var painted in isStatue ? model?.All<Renderer>() ?? [] : [])
            painted.Tint = Palette.Honey;
    }
}
