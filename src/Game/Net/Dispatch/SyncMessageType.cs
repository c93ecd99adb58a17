namespace Sixways.Game.Net;

/// <summary>The "type" of a message in the push <see cref="NetCall.ON_SYNC_MESSAGE"/>. Those of chat lines are their chat types.</summary>
public enum SyncMessageType
{
    WorldChat = 1,
    SystemChat = 2,
    PrivateChat = 3,
    SocietyChat = 4,
    TeamChat = 5,
    Marquee = 6,
    MarqueesChanged = 7,
    PurchaseCompleted = 11,
    NewMail = 14,
    Danmaku = 18,
    StarShareTask = 20,
    StarsShareChat = 22,
    WildBossKilled = 23,
    TopBanner = 24,
    WildBossStatue = 25,
    PeakGameState = 26,
    PrivilegeGiftsChanged = 30,
}
