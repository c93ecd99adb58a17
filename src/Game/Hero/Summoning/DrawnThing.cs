namespace Sixways.Game.Hero;

/// <summary>One entry of what an altar has given. A hero who was known already has come as fragments.</summary>
public sealed record DrawnThing(int Item, int Count, HeroEntity? Hero = null, bool IsNew = false)
{
    private const int KnownHero = 2;

    public int Quality => (int?)Hero?.Quality ?? GameUtil.GetItemQuality(Item);

    /// <summary>The results of a draw's reply; null when it has none.</summary>
    public static List<DrawnThing>? AllOf(JsonValue reply) =>
        GameUtil.GetServerJsonToData(reply, NetCall.ON_CALL_ALTAR) is { } results ? [.. results.Select(Of)] : null;

    private static DrawnThing Of(JsonValue entry)
    {
        var (item, isKnown) = (entry.GetInt("itemType"), entry.GetInt("type") == KnownHero);
        var isHero = isKnown || KnapsackManager.Instance.GetItemBagType(item) == (int)BagType.Hero;
        if (!isHero || HeroManager.Instance.GetHeroConfigById(item) is not { } hero)
            return new(item, entry.GetInt("itemNum"));
        if (!isKnown)
            return new(hero.Id, 1, hero, IsNew: true);
        var fragments = HeroManager.AsFragments(hero);
        return new(fragments.Type, fragments.Num, hero);
    }
}
