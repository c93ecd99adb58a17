namespace Sixways.Game.App;

/// <summary>Loads the managers of all features, and clears them when the player leaves. A new one is found by its base class.</summary>
public sealed class GameModuleManager : Singleton<GameModuleManager>
{
    private const int Complete = 100;

    private static readonly Func<object?>[] Others =
    [
        .. Catalogue.Kinds<IBaseManager>().Except([typeof(LanguageManager), typeof(GlobalConfig), typeof(SkillManager)])
            .Select(Catalogue.InstanceOf),
    ];

    private bool wasLoaded;

    /// <summary>A manager failed during the last loading; those after it were not loaded.</summary>
    public bool IsError { get; private set; }

    /// <summary>Every manager of the game, with those in front whose tables the others read while they load.</summary>
    public static IReadOnlyList<IBaseManager> Managers =>
        [LanguageManager.GetInstance(), GlobalConfig.Instance, SkillManager.Instance, .. Others.Select(manager => (IBaseManager)manager()!)];

    /// <summary>Loads one manager a frame, and stops at the first that fails.</summary>
    /// <param name="progress">Gets the share that is done, from 0 to 100.</param>
    public IEnumerator<Wait> LoadConfigs(Action<int>? progress = null)
    {
        (IsError, wasLoaded) = (false, true);
        var managers = Managers;
        progress?.Invoke(0);
        foreach (var (index, manager) in managers.Index())
        {
            if (!Attempt(manager.Init))
            {
                IsError = true;
                yield break;
            }
            progress?.Invoke((index + 1) * Complete / managers.Count);
            yield return Wait.Frame;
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
