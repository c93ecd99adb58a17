namespace Sixways.Game.Player;

/// <summary>What the red dot of a function mostly tells of: the town lets only the most urgent one call.</summary>
internal static class Urges
{
    public static Urge Of(WndType function) => function switch
    {
        WndType.Mail when MailManager.Instance.HasGoods() => Urge.Prize,
        WndType.DailyTask or WndType.Achieve or WndType.Welfare or WndType.ActivityCenter or WndType.Copy
            or WndType.LostCloister => Urge.Prize,
        WndType.SummonAltar when CallAltarManager.Instance.HasFreeDraw() => Urge.Prize,
        WndType.Pub when PlayerManager.Instance.GetBarTaskInfos().Exists(task => task.IsFinished)
            || RedDots.Instance.IsLit(WndType.Pandora) => Urge.Prize,
        WndType.Guild when SocietyManager.Instance.HasPrize() => Urge.Prize,
        WndType.TrialLand when TrialLandManager.Instance.HasPrize() => Urge.Prize,
        WndType.TrialLand or WndType.SummonAltar or WndType.Pub or WndType.Guild or WndType.Friend or WndType.Mine => Urge.Today,
        WndType.HeroList or WndType.Suzerain or WndType.Knapsack or WndType.Smithy
            or WndType.Pyx or WndType.StarAtlas or WndType.DaduruCode => Urge.Growth,
        // Each message is new, and calls until it is read.
        WndType.Chat => Urge.Here,
        _ => Urge.News,
    };
}
