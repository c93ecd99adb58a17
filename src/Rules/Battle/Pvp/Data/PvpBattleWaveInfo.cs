using Sixways.Protocol;

namespace Sixways.Rules;

/// <summary>A defending team whose units come one after another, all of them alike.</summary>
public sealed class PvpBattleWaveInfo(JsonValue wave) : PvpSheet(wave, wave.Get("skill"))
{
    public int HeroId { get; } = wave.GetInt("heroId");

    public int TotalNum { get; } = wave.GetInt("totalNum");

    /// <summary>Seconds from one unit to the next.</summary>
    public int IntervalTime { get; } = wave.GetInt("intervalTime");
}
