namespace Sixways.Rules;

/// <summary>What an altar can give, and how likely. A screen shows the chances by which the server draws.</summary>
public sealed class AltarPool
{
    /// <summary>Every so many draws at the Hero Altar surely bring somebody whom the player lacks, while there is anybody.</summary>
    public const int NewcomerEvery = 50;

    /// <summary>
    /// How far apart the lots of free calls lie that come one after the other, in shares of all. No thing is that likely, so none comes
    /// twice running, and none more than twice in five calls.
    /// </summary>
    private const double LeastApart = .385, MostApart = .4;

    /// <summary>How far the lots of ten calls move on from ten to ten, in shares of a tenth: once around takes five tens.</summary>
    private const double LeastOn = .2, MostOn = .21;

    private const int Ten = 10;

    private readonly int allRates, rareRates;
    private readonly ILookup<DrawRewardEntity, DrawRewardEntity> alike;
    private readonly Func<int, ItemEntity?> itemOf;

    internal AltarPool(DrawInfoEntity altar, IReadOnlyList<DrawRewardEntity> rewards, Func<int, ItemEntity?> itemOf)
    {
        (Altar, Rewards, this.itemOf) = (altar, [.. rewards.OrderByDescending(IsRare)], itemOf);
        (allRates, rareRates) = (rewards.Sum(reward => reward.Rate), rewards.Where(IsRare).Sum(reward => reward.Rate));
        var drawn = rewards.Where(reward => reward.Rate > 0).ToList();
        alike = (from reward in drawn from other in drawn where IsAlike(reward, other) select (reward, other))
            .ToLookup(pair => pair.reward, pair => pair.other);
    }

    public DrawInfoEntity Altar { get; }

    /// <summary>The rare ones first, otherwise in the table's order.</summary>
    public IReadOnlyList<DrawRewardEntity> Rewards { get; }

    /// <summary>The share of all draws that give something rare, by luck or because the count has run out.</summary>
    private double RareShare
    {
        get
        {
            var byLuck = (double)rareRates / allRates;
            return Altar.MustRareCount < 1 || rareRates == 0 ? byLuck : byLuck / (1 - Math.Pow(1 - byLuck, Altar.MustRareCount));
        }
    }

    /// <summary>One of these comes at the latest with the altar's sure draw.</summary>
    public static bool IsRare(DrawRewardEntity reward) => reward.IsBdDrop > 0;

    /// <summary>The share of all draws, the sure ones among them, that give this reward to a player: from 0 to 1.</summary>
    /// <param name="owns">Whether the player has a hero.</param>
    public double ChanceOf(DrawRewardEntity reward, Func<int, bool> owns)
    {
        var (byLot, newcomers) = (ByLot(reward, owns), NextNewcomers(owns));
        if (newcomers.Count == 0)
            return byLot;
        // The sure draw keeps whoever is new or rare by luck, and makes a newcomer of all else.
        var isKept = IsRare(reward) || IsNewcomer(reward, owns);
        var others = Rewards.Where(drawn => !IsRare(drawn) && !IsNewcomer(Instead(drawn, owns)[0], owns)).Sum(LotOf);
        var bySureDraw = (isKept ? byLot : 0) + (newcomers.Contains(reward) ? others / newcomers.Count : 0);
        return byLot + (bySureDraw - byLot) / NewcomerEvery;
    }

    /// <summary>Whether the altar still has a hero whom the player lacks, and surely brings one in time.</summary>
    public bool HasNewcomers(Func<int, bool> owns) => NextNewcomers(owns).Count > 0;

    /// <summary>The lot of a newcomer's free call, by that of the one before. In the long run all are as likely as ever.</summary>
    /// <param name="sinceRare">A sure draw needs no lot of all, and leaves the last one.</param>
    public int? FreeLot(Random luck, int? last, int sinceRare) => IsSure(sinceRare + 1) ? last
        : last is { } lot ? MoveOn(luck, lot, allRates, LeastApart, MostApart)
        : luck.Next(allRates);

    /// <summary>
    /// The lots of ten calls at once. Those that bring nothing rare lie a tenth apart, so that all tens are about as good, and a player's
    /// first have the best of it. In the long run all are as likely as ever.
    /// </summary>
    /// <param name="place">Where the ten before lay in their tenths; it becomes the place of these.</param>
    public int[] TenLots(Random luck, ref int? place)
    {
        var tenth = (allRates - rareRates) / Ten;
        var next = place is { } last ? MoveOn(luck, last, tenth, LeastOn, MostOn) : luck.Next((int)(tenth * LeastOn));
        var lots = Enumerable.Range(0, Ten)
            .Select(call => luck.Next(allRates) is var lot && lot < rareRates ? lot : rareRates + call * tenth + next).ToArray();
        luck.Shuffle(lots);
        place = next;
        return lots;
    }

    /// <param name="sinceRare">The draws since the last rare reward; it counts this one.</param>
    /// <param name="sinceNewcomer">The draws since the last sure newcomer; it counts this one.</param>
    /// <param name="owns">Whether the player has a hero.</param>
    /// <param name="lot">That of a free call, or of one of ten; any other draws its own.</param>
    public DrawRewardEntity Draw(Random luck, ref int sinceRare, ref int sinceNewcomer, Func<int, bool> owns, int? lot = null)
    {
        var drawn = ByLot(luck, ref sinceRare, owns, lot);
        var newcomers = NextNewcomers(owns);
        sinceNewcomer = newcomers.Count == 0 ? 0 : sinceNewcomer + 1;
        // A rare reward that has come in this very draw isn't taken back: the newcomer is next.
        if (sinceNewcomer < NewcomerEvery || (IsRare(drawn) && !IsNewcomer(drawn, owns)))
            return drawn;
        sinceNewcomer = 0;
        return IsNewcomer(drawn, owns) ? drawn : newcomers[luck.Next(newcomers.Count)];
    }

    private static int MoveOn(Random luck, int from, int end, double least, double most) =>
        (int)((from + end * (least + luck.NextDouble() * (most - least))) % end);

    private bool IsSure(int sinceRare) => rareRates > 0 && Altar.MustRareCount > 0 && sinceRare >= Altar.MustRareCount;

    private DrawRewardEntity ByLot(Random luck, ref int sinceRare, Func<int, bool> owns, int? lot)
    {
        sinceRare++;
        var left = IsSure(sinceRare) ? luck.Next(rareRates) : lot ?? luck.Next(allRates);
        var drawn = Rewards.First(reward => (left -= reward.Rate) < 0);
        if (IsRare(drawn))
            sinceRare = 0;
        var welcome = Instead(drawn, owns);
        return welcome[luck.Next(welcome.Count)];
    }

    private double ByLot(DrawRewardEntity reward, Func<int, bool> owns) =>
        alike[reward].Sum(drawn => Instead(drawn, owns) is var welcome && welcome.Contains(reward) ? LotOf(drawn) / welcome.Count : 0);

    /// <summary>Those of the lowest quality in which the player lacks anybody.</summary>
    private List<DrawRewardEntity> NextNewcomers(Func<int, bool> owns) => Altar.Id != (int)CallAltarType.DiamondCall ? []
        : [.. Rewards.Where(reward => reward.Rate > 0 && IsNewcomer(reward, owns))
            .GroupBy(reward => itemOf(reward.Id)!.Quality).MinBy(alike => alike.Key) ?? Enumerable.Empty<DrawRewardEntity>()];

    private bool IsNewcomer(DrawRewardEntity reward, Func<int, bool> owns) =>
        itemOf(reward.Id) is { } item && IsHero(item) && !owns(item.Id);

    /// <summary>
    /// Whoever is drawn lets those of the same quality go first who mean more to the player: heroes whom he lacks, and fragments of his
    /// own.
    /// </summary>
    private List<DrawRewardEntity> Instead(DrawRewardEntity drawn, Func<int, bool> owns)
    {
        var welcome = alike[drawn].Where(other => itemOf(other.Id) is { } item
            && (IsHero(item) ? !owns(item.Id) : item.Type == (int)BagType.HeroFragment && owns(item.SpecialParam))).ToList();
        return welcome.Count > 0 ? welcome : [drawn];
    }

    private bool IsAlike(DrawRewardEntity one, DrawRewardEntity other) => one == other
        || (itemOf(one.Id) is { } item && itemOf(other.Id) is { } rival && (IsHero(item) || item.Type == (int)BagType.HeroFragment)
            && (item.Type, item.Quality, one.Num) == (rival.Type, rival.Quality, other.Num));

    private static bool IsHero(ItemEntity item) => item.Type == (int)BagType.Hero;

    private double LotOf(DrawRewardEntity reward) => IsRare(reward)
        ? RareShare * reward.Rate / rareRates
        : (1 - RareShare) * reward.Rate / (allRates - rareRates);
}
