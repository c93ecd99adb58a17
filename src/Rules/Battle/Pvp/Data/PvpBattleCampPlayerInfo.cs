using Sixways.Protocol;

namespace Sixways.Rules;

/// <summary>One player's team: heroes by their slots, and a lord; or a wave of one and the same unit.</summary>
public sealed class PvpBattleCampPlayerInfo
{
    public const int SlotsOnARoad = 5, Roads = 3, MiddleRoad = 2;

    // Listed in the order in which the slots were first taken. Units are placed and ranked in this order, so it decides battles.
    private readonly OrderedDictionary<int, PvpCampHeroInfo> heroes = [];

    public PvpBattleCampPlayerInfo(JsonValue team, PvpCampType camp, int index)
    {
        (CampType, Index) = (camp, index);
        GpId = team.GetString("id");
        Name = team.Get("name").GetText();
        Level = team.GetInt("level");
        Icon = team.GetInt("icon");
        IconFrame = team.GetInt("iconFrame");
        BattleSword = team.GetLong("battleSword");
        foreach (var hero in team.Get("teamHeros"))
            Add(new PvpCampHeroInfo(hero, camp));
        if (team.Get("mainHero") is { } lord && !lord.IsNull())
            CampMainHeroInfo = new(lord, team.Get("talentInfo"));
        if (team.Get("wave") is { } wave && !wave.IsNull())
            Add(new PvpBattleWaveInfo(wave));
    }

    /// <summary>The place in the camp's order of teams.</summary>
    public int Index { get; }

    public PvpCampType CampType { get; }

    /// <summary>The player.</summary>
    public string GpId { get; }

    public string Name { get; }

    public int Level { get; }

    public int Icon { get; }

    public int IconFrame { get; }

    /// <summary>The team's combat power.</summary>
    public long BattleSword { get; }

    /// <summary>All heroes of such a team start from the same point of their road, further in front than others.</summary>
    public bool IsSpecialRoad { get; private set; }

    public PvpBattleWaveInfo? BattleWaveInfo { get; private set; }

    /// <summary>The hero record that all units of the wave share.</summary>
    public PvpCampHeroInfo? WaveCampHeroInfo { get; private set; }

    public PvpCampMainHeroInfo? CampMainHeroInfo { get; }

    /// <summary>Whether the player leads the team, or has heroes in it.</summary>
    public bool Has(string gpId) => GpId == gpId || heroes.Values.Any(hero => hero.BelongGpId == gpId);

    /// <summary>The rounds that this team has won.</summary>
    public int KillNum { get; set; }

    public PvpCampHeroInfo? GetCampHeroInfoById(int slot) => heroes.GetValueOrDefault(slot);

    public OrderedDictionary<int, PvpCampHeroInfo> GetHeroInfoDic() => heroes;

    private void Add(PvpCampHeroInfo hero)
    {
        var isOnARoad = hero.Index < SlotsOnARoad * Roads;
        hero.RoadIndex = isOnARoad ? hero.Index / SlotsOnARoad + 1 : MiddleRoad;
        IsSpecialRoad |= !isOnARoad;
        heroes[hero.Index] = hero;
    }

    private void Add(PvpBattleWaveInfo wave)
    {
        BattleWaveInfo = wave;
        heroes[0] = WaveCampHeroInfo = new PvpCampHeroInfo(wave) { RoadIndex = MiddleRoad };
        IsSpecialRoad = true;
    }
}
