/*
 * Lets the player pick one hero and hands its id to the caller. Create sorts the heroes once and
 * keeps the callback; each tap changes the selection and redraws, and OnSure closes the screen
 * before it reports the choice.
 */
namespace Sixways.Game.Summit;

/// <summary>All heroes there are, to ban one for the opponent. The player's own come first, the strongest before the others.</summary>
public sealed class UIOutGameBanHero : SummitScreen
{
    private UIEndlessList heroes = null!;
    private List<HeroEntity> rows = [];
    private Action<int>? finishBack;
    private int selected;

    public static void Create(Action<int> finishBack)
    {
        var screen = Create<UIOutGameBanHero>("BanHeroPanel");
        screen.finishBack = finishBack;
        // Heroes whom the player lacks count as -1, so even an owned one with power 0 comes before
        // them.
        screen.rows = [.. HeroManager.Instance.GetHeroConfig().Values
            .OrderByDescending(row => HeroManager.Instance.GetHeroInfoById(row.Id)?.battleSword ?? -1)
            .ThenByDescending(row => row.Quality).ThenByDescending(row => row.Id)];
    }

    protected override void DrawState() => heroes.Show(rows, (HeroItemCtrl icon, HeroEntity row) =>
    {
        icon.SetInfo(row.Id, level: 0, grade: 1, starLevel: 0);
        icon.SetSelect(row.Id == selected);
        icon.SetBackFun(Select);
    });

    private void Select(HeroItemCtrl icon)
    {
        // A second tap on the same hero clears the choice: 12 becomes 0, which OnSure refuses with
        // a tip.
        selected = icon.mHeroId == selected ? 0 : icon.mHeroId;
        Stale();
    }

    private void OnSure()
    {
        if (selected == 0)
            WeakTipCtrl.CreateTip(LanguageConstant.PLEASE_BAN_HERO);
        else
            EndThen(() => finishBack?.Invoke(selected));
    }
}
