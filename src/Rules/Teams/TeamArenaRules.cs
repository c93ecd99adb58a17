using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>What the settings say of one of the two team arenas.</summary>
/// <param name="Free">Fights of a day that cost nothing.</param>
/// <param name="Prices">Of each further one.</param>
/// <param name="DoubleTime">The window in which a victory pays twice.</param>
/// <param name="CompanyAdd">What each companion adds to the reward.</param>
public sealed record TeamArenaRules(int Level, int Free, List<int> Prices, List<RewardInfo> Reward, List<int> DoubleTime, float CompanyAdd)
{
    public static TeamArenaRules Of(GameSettings settings, int play) => play == PvpPlayId.TeamArena5V5
        ? new(settings.TeamArena5v5OpenLevel, settings.teamArena5v5FreeCount, settings.teamArena5v5BattleCost,
            settings.teamArena5v5WinReward, settings.teamArena5v5DoubleScoreTime, settings.teamArena5v5GamerAddRatio)
        : new(settings.TeamArena3v3OpenLevel, settings.teamArena3v3FreeCount, settings.teamArena3v3BattleCost,
            settings.teamArena3v3WinReward, settings.teamArena3v3DoubleScoreTime, settings.teamArena3v3GamerAddRatio);
}
