using System.Diagnostics;

namespace Sixways.Game.App;

/// <summary>Loads the managers of all features, and clears them when the player leaves. A new one is found by itself.</summary>
public sealed class GameModuleManager : Singleton<GameModuleManager>
{
    private const int Complete = 100;

    /// <summary>For so long a frame may load, and the bar still moves evenly.</summary>
    private static readonly TimeSpan FrameBudget = TimeSpan.FromMilliseconds(12);

    private static readonly Func<object?>[] All =
        [.. Catalogue.Kinds<IBaseManager>().Except([typeof(LanguageManager)]).Select(Catalogue.InstanceOf)];

    private bool wasLoaded;

    /// <summary>A manager failed during the last loading; those after it were not loaded.</summary>
    public bool IsError { get; private set; }

    /// <summary>Every manager of the game: those with a fixed place, then all others.</summary>
    public static IReadOnlyList<IBaseManager> Managers => [.. InOrder.Union(All.Select(manager => (IBaseManager)manager()!))];

    /// <summary>A later one may read the tables of an earlier one while it loads.</summary>
    private static IEnumerable<IBaseManager> InOrder =>
    [
        LanguageManager.GetInstance(), GlobalConfig.Instance, TaskManager.Instance, GotoFucManager.Instance, PlayerManager.Instance,
        HeroManager.Instance, EquipManager.Instance, StoryManager.Instance, KnapsackManager.Instance, SkillManager.Instance,
        CallAltarManager.Instance, ArenaManager.Instance, MonsterManager.Instance, ShopManager.Instance, ViewManager.Instance,
        SocietyManager.Instance, ChatManager.Instance, TrialLandManager.Instance, RankManager.Instance, MagicTowerManager.Instance,
        MirrorManager.Instance, LostCloisterManager.Instance, ActivityManager.Instance, MailManager.Instance,
        AssistTowerManager.Instance, TeamChapterManager.Instance, PvpBattleLogManager.Instance, MineManager.Instance,
        WorldBossManager.Instance, FriendManager.Instance, HeroTrialManager.Instance, ScoreArenaManager.Instance,
        PeakGameManager.Instance, OutGameManager.Instance, RandomCheckpointManager.Instance, PlayerPowerRepManager.Instance,
        WildBossManager.Instance, ArtifactManager.Instance, PubManager.Instance, LordPowerManager.Instance, ElevenMallDataMgr.Instance,
        ChaosStoryManager.Instance, HuntTreasureMgr.Instance, HuntTreasureMgr2.Instance, StarBattlefieldMgr.Instance,
        StarAtlasMgr.Instance, CampTrialMgr.Instance, DaduruCodeMgr.Instance, WarTokenMgr.Instance,
    ];

    /// <summary>Loads in each frame as many managers as fit into it, and stops at the first that fails.</summary>
    /// <param name="progress">Gets the share that is done, from 0 to 100.</param>
    public IEnumerator<Wait> LoadConfigs(Action<int>? progress = null)
    {
        (IsError, wasLoaded) = (false, true);
        var managers = Managers;
        progress?.Invoke(0);
        var frame = Stopwatch.StartNew();
        foreach (var (index, manager) in managers.Index())
        {
            if (!Attempt(manager.Init))
            {
                IsError = true;
                yield break;
            }
            progress?.Invoke((index + 1) * Complete / managers.Count);
            if (frame.Elapsed < FrameBudget)
                continue;
            yield return Wait.Frame;
            frame.Restart();
        }
    }

    /// <summary>Drops the player's state from every manager. The texts stay: the login screen needs them.</summary>
    public void Clear()
    {
        if (!wasLoaded)
            return;
        foreach (var manager in Managers.Where(manager => manager is not LanguageManager))
            Attempt(manager.Clear);
    }

    private static bool Attempt(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception failure)
        {
            Log.Error($"[GameModuleManager] {failure}");
            return false;
        }
    }
}
