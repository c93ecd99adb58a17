using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>Offers fragments of every hero whose quality has a price; only those of one's own can be had.</summary>
public sealed class HeroExchangeController : Component
{
    private UIEndlessList endLess = null!;

    private static HeroManager Heroes => HeroManager.Instance;

    public void Draw()
    {
        var offers = Heroes.GetHeroConfig().Values.Where(row => Heroes.GetHeroExchangeEntity((int)row.Quality)?.BuyInfo.Count > 0);
        endLess.Show([.. offers.OrderByDescending(RankOf)], (HeroExchangeItem item, HeroEntity row) => item.SetInfo(row));
    }

    private static (bool, bool, HeroQuality) RankOf(HeroEntity row)
    {
        var isOwned = Heroes.IsOwnHero(row.Id);
        var isPaid = KnapsackManager.Instance.IsCostEnough(Heroes.GetHeroExchangeEntity((int)row.Quality)!.BuyInfo);
        return (isOwned, isOwned && isPaid, row.Quality);
    }
}
