using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>The lost cloister's closing hours, what its waves pay, and what it earns while its lord is away.</summary>
public static class CloisterIncome
{
    public static bool IsClosed(GameSettings settings, ServerCalendar now) =>
        settings.endlessCloisterCdArea is [_, _, _, _] window && now.IsOpen(window, days: default);

    /// <summary>The row of a wave: past the table's end they go round through all but its first few.</summary>
    public static EndlessCloisterWaveEntity? RowOf(GameSettings settings, IReadOnlyList<EndlessCloisterWaveEntity> waves, int wave)
    {
        var first = Math.Clamp(settings.limitCloisterWave, 0, Math.Max(0, waves.Count - 1));
        return waves.Count == 0 ? null
            : waves[wave <= waves.Count ? Math.Max(0, wave - 1) : first + (wave - first - 1) % (waves.Count - first)];
    }

    /// <summary>
    /// What a wave pays: as its row says, and a little more in each further pass through the table. Those passes begin with the second row.
    /// </summary>
    public static IReadOnlyList<RewardInfo> OfWave(IReadOnlyList<EndlessCloisterWaveEntity> waves, int wave) => wave < 1 || waves.Count == 0
        ? []
        :
        [
            .. waves[wave <= waves.Count ? wave - 1 : wave % waves.Count].RewardInfo.Select(gain =>
                new RewardInfo { Type = gain.Type, Num = (int)MathF.Floor(gain.Add * ((wave - 1) / waves.Count) + gain.Num) }),
        ];

    /// <summary>What the highest wave makes the cloister earn; null before the first one is passed.</summary>
    public static EndlessCloisterDropEntity? TierOf(IReadOnlyList<EndlessCloisterDropEntity> tiers, int highWave) =>
        highWave == 0 ? null : tiers.LastOrDefault(tier => tier.MinWave <= highWave);

    /// <summary>The seconds for which it has earned; it stops when its chests are full.</summary>
    public static long Seconds(GameSettings settings, long since, long now) =>
        Math.Clamp(now - since, 0, settings.endlessCloisterMaxHookTime);

    public static bool IsSteady(EndlessCloisterDrop gain) => gain.RewardType == 1;

    /// <summary>How much of something that comes steadily is earned in so many seconds.</summary>
    /// <param name="begun">What the last collection has left of a piece that wasn't whole yet.</param>
    public static (long Whole, long Begun) Earned(GameSettings settings, EndlessCloisterDrop gain, long seconds, long begun) =>
        Math.DivRem(gain.Num * seconds + begun, Math.Max(1, settings.endlessCloisterMaxHookTime));
}
