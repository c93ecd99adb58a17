using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>What the rows of wishes and tokens tell besides their fields.</summary>
public static class WelfareRows
{
    extension(DesireEntity wish)
    {
        /// <summary>The three rewards to choose from; choice 1 is the first.</summary>
        public IReadOnlyList<RewardInfo> Choices => [.. new[] { wish.Reward1, wish.Reward2, wish.Reward3 }.Select(choice => choice[0])];
    }

    /// <summary>A war token opens with the feature whose progress it counts.</summary>
    public static WndType FunctionOf(int warToken) => warToken switch
    {
        1 => WndType.WarToken,
        2 => WndType.TimeTemple,
        _ => WndType.StarAtlas,
    };
}
