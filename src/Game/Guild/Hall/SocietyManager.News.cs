namespace Sixways.Game.Guild;

// What the banner tells of the guild: a war has begun, the dice are out.
public sealed partial class SocietyManager
{
    private long warToldOf, rollsToldOf;

    /// <summary>The banner that is due, each once: for members who can take part, and have not been there already.</summary>
    public int? TakeNews()
    {
        var navigation = GotoFucManager.Instance;
        if (Info == null)
            return null;
        if (War.IsOpen && warToldOf != War.Start && navigation.IsLevelFull(WndType.SocietyWar)
            && IsOpenAt(GlobalConfig.Instance.societyWarOpenLevel, tip: false))
        {
            warToldOf = War.Start;
            return MessageTopInfo.GuildWar;
        }
        if (GlobalConfig.Instance.societyPotLotTime != "" && CheckWareHouseTime() && rollsToldOf != ServerClock.Calendar.Today
            && navigation.IsLevelFull(WndType.SocietyHouse))
        {
            rollsToldOf = ServerClock.Calendar.Today;
            return MessageTopInfo.WarehouseRoll;
        }
        return null;
    }
}
