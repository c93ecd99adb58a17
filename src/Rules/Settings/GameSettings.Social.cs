/*
 * Holds the limits, times and switches for friends, chat, on-screen comments and sharing, read
 * once from `values` during construction. The level limits for chat and for on-screen comments are
 * separate settings, and only the latter has a start value here.
 */
using static BaseEntity.Types;

namespace Sixways.Rules;

public partial class GameSettings
{
    public int friendLimit { get; } = values.Int(1);
    public int recvEnergyLimit { get; } = values.Int(1);
    public int chatLimitTime { get; } = values.Int(604800);
    public int chatContentMaxCount { get; } = values.Int(30);
    public int chatEasyMsgShowTime { get; } = values.Int();
    public int chatHeartBeatsFaster { get; } = values.Int();
    public int danmuMaxCount { get; } = values.Int();
    /// <summary>
    /// The key is danmuChatCost, so this price belongs with the danmu settings around it.
    /// </summary>
    public List<CostInfo> msgDMCost { get; } = values.Costs(key: "danmuChatCost");
    public int danmuLevelLimit { get; } = values.Int(50);
    public int socialShareState { get; } = values.Int(1);
    public int chatLevelLimit { get; } = values.Int();
    public int sorveloSocialSwitch { get; } = values.Int();
    public List<int> sorveloSdkLevelDot { get; } = values.Ints();
}
