namespace Sixways.Game.Teams;

/// <summary>A hero who waits at the other end of a road.</summary>
public sealed class TeamEmbattleRival : Component
{
    private PlayerIconCtr icon = null!;
    private Label heroName = null!;

    /// <param name="hero">Null for an empty place.</param>
    public void Show(IconData? hero)
    {
        Object.Active = hero != null;
        if (hero == null)
            return;
        icon.RefreshIconData(hero);
        heroName.Text = GameUtil.GetHeroName(hero.Id);
    }
}
