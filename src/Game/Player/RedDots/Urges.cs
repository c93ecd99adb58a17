namespace Sixways.Game.Player;

/// <summary>What the red dot of a function mostly tells of: the town lets only the most urgent one call.</summary>
internal static class Urges
{
    public static Urge Of(WndType function) => function switch
    {
        WndType.Mail when MailManager.Instance.HasGoods() => Urge.Prize,
        // A scroll calls until he has looked in.
        WndType.SummonAltar or WndType.DailyTask or WndType.Achieve or WndType.Welfare or WndType.ActivityCenter or WndType.Copy
            or WndType.LostCloister => Urge.Prize,
        WndType.Pub when PlayerManager.Instance.GetBarTaskInfos().Exists(task => task.IsFinished)
            || RedDots.Instance.IsLit(WndType.Pandora) => Urge.Prize,
        WndType.Guild when SocietyManager.Instance.HasPrize() => Urge.Prize,
        WndType.TrialLand when TrialLandManager.Instance.HasPrize() => Urge.Prize,
        WndType.TrialLand or WndType.Pub or WndType.Guild or WndType.Friend or WndType.Mine or WndType.Rank => Urge.Today,
        WndType.Pyx when HallowsManager.Instance.OnlyPurifies => Urge.Growth,
        _ when function.Strengthens() => Urge.Strength,
        _ when function.IsForGrowth() => Urge.Growth,
        // Each message is new, and calls until it is read.
        WndType.Chat or WndType.Mail => Urge.Here,
        _ => Urge.News,
    };
}
