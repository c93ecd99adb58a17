namespace Sixways.Game.Tavern;

/// <summary>The free heroes of a camp, one of whom is to go on an errand.</summary>
public sealed class SelectHeroPanel : UIComponent
{
    private const string PATH = "SelectCampHeroPanel";

    private UIEndlessList endlessList = null!;

    public static void Create(IReadOnlyList<HeroInfo> heroes, Action<HeroInfo> select)
    {
        var panel = Create<SelectHeroPanel>(PATH);
        panel.endlessList.Show(heroes, (HeroItemCtrl icon, HeroInfo hero) => icon.Init(hero, 1, _ => panel.EndAfter(() => select(hero))));
    }
}
