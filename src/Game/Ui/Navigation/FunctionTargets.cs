using System.Reflection;

namespace Sixways.Game.Ui;

/// <summary>The screens behind the function ids, found by their attributes.</summary>
internal static class FunctionTargets
{
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    // The functions that lead to a screen. All others are only asked whether they are open.
    private static readonly HashSet<WndType> WithScreen =
    [
        WndType.Suzerain, WndType.Hero, WndType.Knapsack, WndType.Pyx, WndType.DailyTask, WndType.Rank, WndType.Shop, WndType.Mail,
        WndType.Chat, WndType.Copy, WndType.SummonAltar, WndType.KingdomWar, WndType.TrialLand, WndType.BlackMark, WndType.Pub,
        WndType.Guild, WndType.Smithy, WndType.HeroList, WndType.Achieve, WndType.LostCloister, WndType.Mirror, WndType.MagicTower,
        WndType.Friend, WndType.VipPanel, WndType.PlayerInfo, WndType.ArenaStore, WndType.BuyCoin, WndType.SocietyStore,
        WndType.TeamCopy, WndType.Mine, WndType.TrialStory, WndType.ActivityCenter, WndType.WorldBoss, WndType.TeamArena,
        WndType.HeroFragmentExchange, WndType.HeroTrial, WndType.ScoreArena, WndType.RandomCheckpoint, WndType.WildBossList,
        WndType.ChaosStory, WndType.Pandora, WndType.PeakGame, WndType.EquipCall, WndType.ArtifactCall, WndType.ActivityPray,
        WndType.HuntTreasure, WndType.StarBattlefield, WndType.TimeTemple, WndType.DaduruCode, WndType.HuntTreasure2, WndType.Welfare,
        WndType.MainTask, WndType.SevenAchieve, WndType.SevenDayRank, WndType.GrowFeast, WndType.Desire, WndType.Privilege,
        WndType.WarToken, WndType.StarAtlas, WndType.SocietyGift, WndType.SocietyTechnology, WndType.SocietySignIn, WndType.SocietyWar,
        WndType.SocietyStory, WndType.SocietyHouse, WndType.TeamEmbattle, WndType.TeamReady, WndType.WildBossBattle, WndType.OutGame,
        WndType.PeakGameTeam, WndType.StoryRecommend, WndType.Artifact, WndType.Purgatory,
    ];

    private static readonly Dictionary<WndType, MethodInfo> Openers = [], Checks = [];

    static FunctionTargets()
    {
        foreach (var method in typeof(FunctionTargets).Assembly.GetTypes().SelectMany(type => type.GetMethods(Statics)))
        {
            foreach (var mark in method.GetCustomAttributes<FunctionAttribute>())
                Openers.Add(mark.Function, method);
            if (method.GetCustomAttribute<FunctionCheckAttribute>() is { } check)
                Checks.Add(check.Function, method);
        }
    }

    /// <summary>False for a function whose screen this version of the game does not have.</summary>
    public static bool IsAvailable(WndType function) => !WithScreen.Contains(function) || Openers.ContainsKey(function);

    public static JumpResult Open(WndType function, IReadOnlyList<int> values) =>
        Openers.TryGetValue(function, out var opener)
        && Call(opener, opener.GetParameters().Length == 0 ? [] : [values]) is JumpResult result
            ? result
            : JumpResult.Made;

    public static bool Check(WndType function, IReadOnlyList<int> values, bool tip) =>
        !Checks.TryGetValue(function, out var check) || Call(check, [values, tip]) is true;

    private static object? Call(MethodInfo method, object[] arguments) =>
        method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
}
