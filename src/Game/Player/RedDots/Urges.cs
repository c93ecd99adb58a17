namespace Sixways.Game.Player;

/// <summary>
/// What the red dot of a function mostly tells of. In town only what wants to be taken and would be missed tomorrow is red, so that the
/// player sees when he is done.
/// </summary>
internal static class Urges
{
    public static Urge Of(WndType function) => function switch
    {
        WndType.DailyTask or WndType.Welfare or WndType.ActivityCenter or WndType.LostCloister => Urge.Prize,
        WndType.Achieve or WndType.Copy => Urge.Kept,
        WndType.Mail when MailManager.Instance.HasGoods() => Urge.Prize,
        WndType.SummonAltar when CallAltarManager.Instance.HasFreeDraw() => Urge.Prize,
        WndType.Friend when FriendManager.Instance.CanRecvStrength() => Urge.Prize,
        WndType.Pub when PlayerManager.Instance.GetBarTaskInfos().Exists(task => task.IsFinished)
            || RedDots.Instance.IsLit(WndType.Pandora) => Urge.Prize,
        // Heroes who stay at home tonight bring nothing, and the boss goes when his hours are over.
        WndType.Guild or WndType.Pub or WndType.WorldBoss => Urge.Today,
        WndType.Pyx when HallowsManager.Instance.OnlyPurifies => Urge.Growth,
        _ when function.Strengthens() => Urge.Strength,
        _ when function.IsForGrowth() => Urge.Growth,
        _ => Urge.News,
    };
}
