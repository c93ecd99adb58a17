namespace Sixways.Rules;

/// <summary>Where a talent counts: on the road (PvE), between camps (PvP), or as a plain bonus.</summary>
public enum TalentType
{
    NONE = 0,
    PROPERTY = 1,
    TOWER_PVE = 2,
    TOWER_PVP = 3,
    EQUIP_EXCEL = 4,
    PVP_PVE_COMMON = 5,
    ASSIST_TOWER = 6,
}
