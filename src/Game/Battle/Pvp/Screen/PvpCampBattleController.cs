/*
 * Fills two columns with cards and fits the height of the ground to the fuller one. The public
 * methods first fill or clear both columns, then call Show with the number of cards. Each fill
 * destroys the old cards and creates new ones.
 */
namespace Sixways.Game.Battle;

/// <summary>Introduces the two camps: all their players or their guilds before the battle, then the two teams that meet.</summary>
public sealed class PvpCampBattleController : Component
{
    private const string Card = "PvpCampBattleItem";
    private const float CardHeight = 100, BandRim = 50;
    private const int MostCards = 5;

    private SceneObject attackGrid = null!, defendGrid = null!;
    private Widget ground = null!;

    public void InitBeforeBattleCamp(PvpBattleCampInfo attack, PvpBattleCampInfo defend) => Show(
        Math.Max(Fill(attackGrid, attack), Fill(defendGrid, defend)));

    public void InitBattleCamp(PvpBattleCampPlayerInfo attack, PvpBattleCampPlayerInfo defend)
    {
        Fill(attackGrid, [attack]);
        Fill(defendGrid, [defend]);
        Show(1);
    }

    /// <summary>Only the signal to begin.</summary>
    public void ShowStart()
    {
        Clear(attackGrid);
        Clear(defendGrid);
        Show(1);
    }

    private static int Fill(SceneObject column, PvpBattleCampInfo camp)
    {
        // A guild gets a single card in place of its players', so it counts as 1 for the height.
        if (camp.SocietyInfo is not { } guild)
            return Fill(column, [.. camp.PlayerList.Take(MostCards)]);
        Clear(column);
        UIComponent.Create<PvpCampBattleItem>(Card).Put(column, 0).InitSociety(guild);
        return 1;
    }

    private static int Fill(SceneObject column, IReadOnlyList<PvpBattleCampPlayerInfo> players)
    {
        Clear(column);
        // Centres the cards on the column: three stand at 100, 0 and -100, two at 50 and -50,
        // which whole-number division would miss.
        foreach (var (place, player) in players.Index())
            UIComponent.Create<PvpCampBattleItem>(Card).Put(column, ((players.Count - 1) / 2f - place) * CardHeight).InitPlayer(player);
        return players.Count;
    }

    private static void Clear(SceneObject column)
    {
        // Runs over a copy, since destroying a card can change Children.
        foreach (var card in column.Children.ToArray())
            card.Destroy();
    }

    private void Show(int cards)
    {
        ground.Height = (int)(cards * CardHeight + BandRim);
        // Off first, so that an object already shown is activated anew as well.
        Object.Active = false;
        Object.Active = true;
    }
}
