namespace Sixways.Game.Trials;

/// <summary>One side of the mirror: who stands there, and how strong.</summary>
public sealed class MirrorBattleItem : Component
{
    private const float ModelScale = 140;

    private readonly List<HeroItemCtrl> friends = [];
    private Label matrix_text = null!, level_lab = null!, battleValue = null!;
    private HeroStars starLv = null!;
    private SceneObject heroPos = null!;
    private SceneObject? heroObj;
    private int shownModel;

    /// <param name="caption">The key of what stands over the figure.</param>
    /// <param name="helpers">Ids of the heroes who come along.</param>
    public void SetInfo(string caption, HeroEntity hero, int level, int stars, long power, IReadOnlyList<int> helpers)
    {
        matrix_text.Text = LanguageTool.GetText(caption);
        level_lab.Text = LanguageTool.GetText(LanguageConstant.LEVEL_FORMAT, level);
        (starLv.Level, battleValue.Text) = (stars, $"{power:N0}");
        foreach (var (place, icon) in friends.Index())
        {
            icon.Object.Active = place < helpers.Count;
            if (place < helpers.Count)
                icon.Init(helpers[place]);
        }
        if (shownModel == hero.ModelId)
            return;
        shownModel = hero.ModelId;
        heroObj?.Destroy();
        heroObj = ViewManager.Instance.CreateUIModel(hero.ModelId, heroPos, ModelScale, pathName: "HeroView");
    }
}
