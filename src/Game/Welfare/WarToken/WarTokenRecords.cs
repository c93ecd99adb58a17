namespace Sixways.Game.Welfare;

/// <summary>
/// How far the player is with a token, how many luxury editions of it this server's players have bought, and the present grade.
/// </summary>
public sealed record WarTokenData(int currValue, int boughtCount, int grade);

/// <summary>What the player has taken and bought. The server tells of each only once, or again.</summary>
public sealed class WarTokenInfo
{
    private readonly HashSet<int> recvItems = [], boughtItems = [], recvWelfareItems = [];

    public bool IsRecv(int step) => recvItems.Contains(step);

    public bool IsBought(int orderType) => boughtItems.Contains(orderType);

    public bool IsRecvWelfare(int gift) => recvWelfareItems.Contains(gift);

    internal void Add(JsonValue told)
    {
        recvItems.UnionWith(told["recvItems"].Select(id => id.GetInt()));
        boughtItems.UnionWith(told["boughtItems"].Select(type => type.GetInt()));
        recvWelfareItems.UnionWith(told["recvWelfareItems"].Select(id => id.GetInt()));
    }

    internal void Clear()
    {
        recvItems.Clear();
        boughtItems.Clear();
        recvWelfareItems.Clear();
    }
}
