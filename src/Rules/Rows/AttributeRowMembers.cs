using System.Runtime.CompilerServices;
using static BaseEntity.Types;
using AttributeMap = System.Collections.Generic.OrderedDictionary<BaseEntity.Types.AttributeType, BaseEntity.Types.AddBattleProp>;

namespace Sixways.Rules;

/// <summary>
/// The attribute lists of rows as maps in list order, each built on first use and kept as long as its row.
/// A list that names an attribute twice is an error at every use.
/// </summary>
public static class AttributeRowMembers
{
    private static readonly ConditionalWeakTable<IList<AddBattleProp>, AttributeMap> maps = [];

    extension(HeroEntity hero)
    {
        public AttributeMap BaseBattlePropDic => MapOf(hero.BaseBattleProp);
    }

    extension(HeroStarEntity star)
    {
        /// <summary>What each level gives by itself. Its share of all that a hero has shows in his attributes.</summary>
        public IEnumerable<AddBattleProp> WholeGrowth =>
            star.AddLevelBattleProp.Where(gain => (int)gain.Attr < AttributeSet.PercentOffset);
    }

    private static AttributeMap MapOf(IList<AddBattleProp> list) => maps.GetValue(list, entries => entries.Unique(entry => entry.Attr));
}
