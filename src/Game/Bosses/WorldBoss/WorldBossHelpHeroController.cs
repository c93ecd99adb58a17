/*
 * Lets the player pick one hero from the full list and sends it as the one to lend. The choice
 * lives in chosen, which starts as the hero lent now and follows each tap, and reaches the manager
 * only on confirmation.
 */
namespace Sixways.Game.Bosses;

/// <summary>Which hero the player lends to the others.</summary>
public sealed class WorldBossHelpHeroController : UIComponent
{
    private UIEndlessList grid = null!;
    private Button confirmBtn = null!;
    private int chosen;

    private static WorldBossManager Boss => WorldBossManager.Instance;

    public static WorldBossHelpHeroController Create()
    {
        var dialog = Create<WorldBossHelpHeroController>("WorldBossHelpHeroPanel");
        dialog.chosen = Boss.helpHeroId;
        return dialog;
    }

    protected override void DrawState() => grid.Show(HeroManager.Instance.GetHeroInfoList(), (HeroItemCtrl icon, HeroInfo hero) =>
    {
        icon.Init(hero, callback: SelectBack);
        icon.SetSelect(hero.heroId == chosen);
    });

    private void SelectBack(HeroItemCtrl icon)
    {
        chosen = icon.mHeroId;
        Stale();
    }

    private void OnConfirm()
    {
        // An unchanged choice closes the dialog without a request; otherwise End is handed to Lend
        // as its callback.
        if (chosen == Boss.helpHeroId)
            End();
        else
            confirmBtn.SendOnce(() => Boss.Lend(chosen, End));
    }
}
