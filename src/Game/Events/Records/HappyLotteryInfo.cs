namespace Sixways.Game.Events;

/// <summary>The player's board in the lottery of cards.</summary>
public sealed class HappyLotteryInfo
{
    private readonly List<int> lotteryInfo = [], pickUpInfo = [], chooseRewards = [];

    /// <summary>Whether the server has told of the board since the login.</summary>
    public bool IsLoadInfo { get; private set; }

    /// <summary>For each card the id of its prize; 0 while it lies face down, below 0 for one that holds nothing.</summary>
    public IReadOnlyList<int> GetLotteryInfo() => lotteryInfo;

    public IReadOnlyList<int> GetPickUpInfo() => pickUpInfo;

    public IReadOnlyList<int> GetChooseRewards() => chooseRewards;

    public bool IsPickUp(int index) => pickUpInfo.Contains(index);

    /// <summary>The prizes have been chosen, and the cards are laid out.</summary>
    public bool IsChooseReward() => chooseRewards.Count > 0;

    internal void Load(JsonValue data)
    {
        Refill(lotteryInfo, data, "lotteryInfo");
        Refill(pickUpInfo, data, "pickUpInfo");
        Refill(chooseRewards, data, "chooseRewards");
        IsLoadInfo = true;
    }

    private static void Refill(List<int> list, JsonValue data, string key)
    {
        if (!data.HasKey(key))
            return;
        list.Clear();
        list.AddRange(data[key].Select(number => number.GetInt()));
    }
}
