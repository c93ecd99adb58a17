/*
 * Numbers the kinds of guild log entry from 1, so the enum's default value of 0 names none of
 * them.
 */
namespace Sixways.Rules;

/// <summary>What a guild's log tells of.</summary>
public enum SocietyLogType
{
    AddSociety = 1,
    OutSociety = 2,
    ExpelMember = 3,
    ChangeNotice = 4,
    AppointLord = 5,
    AppointViceLord = 6,
    DismissViceLord = 7,
    TechUpLevel = 8,
    SocietyUpLevel = 9,
    SignIn = 10,
    TechAccelerate = 11,
    StoryWarehouseAllot = 12,
    LordChange = 13,
}
