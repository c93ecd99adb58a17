using Sixways.Protocol;

namespace Sixways.Rules;

/// <summary>One hero of a team.</summary>
public sealed class PvpCampHeroInfo : PvpSheet
{
    public PvpCampHeroInfo(JsonValue hero, PvpCampType side) : base(hero, hero.Get("skill"))
    {
        CampType = side;
        HeroId = hero.GetInt("heroId");
        Level = hero.GetInt("level");
        StarLevel = hero.GetInt("starLevel");
        Grade = hero.GetInt("grade");
        BattleSword = hero.GetLong("battleSword");
        Index = hero.GetInt("index");
        IsBoss = hero.GetBoolean("isBoss");
        BelongGpId = hero.GetString("gpId");
        Camp = hero.GetInt("camp");
    }

    /// <summary>The hero that every unit of a wave is. It belongs to nobody, and to no side either.</summary>
    public PvpCampHeroInfo(PvpBattleWaveInfo wave) : base(wave) => HeroId = wave.HeroId;

    public PvpCampType CampType { get; }

    public int HeroId { get; }

    public int Level { get; }

    public int StarLevel { get; }

    public int Grade { get; }

    /// <summary>The hero's combat power.</summary>
    public long BattleSword { get; }

    /// <summary>The slot in the team: 0 to 14 on the three roads, five on each.</summary>
    public int Index { get; }

    public int RoadIndex { get; set; }

    /// <summary>A boss waits for its enemies to come within reach.</summary>
    public bool IsBoss { get; }

    /// <summary>The player who is credited with the hero's damage; empty for none.</summary>
    public string BelongGpId { get; } = "";

    /// <summary>The people that the hero is of.</summary>
    public int Camp { get; }

    public int GetSkillLevel(int skillId) => SkillMap.GetValueOrDefault(skillId);
}
