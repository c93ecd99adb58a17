/*
 * Keeps a map from table name to entry, whose recorded MD5 decides what a sync downloads. The map
 * is read on first use and again by Init: Read takes the stored or packaged registry, adds the
 * required names and blanks digests that no longer match the record. During a sync, AddConfig and
 * UpdateConfigMD5 change memory only; without a closing Save, those changes are gone after the
 * next Init.
 */
namespace Sixways.Game.Config;

/// <summary>The registry of table files: which ones the client holds, and the digest of each.</summary>
public sealed class VeskDataConfigManager
{
    public const string CONFIG_FILE_NAME = nameof(GameConfigConfigFile);

    private const string TablePrefix = "GameConfig";

    private static readonly string[] RequiredTables =
    [
        "Values", "MainlineTask", "DailyTask", "TaskScoreBox", "AchieveTask", "Function", "MainHero", "PlayerLevel", "MainHeroLevel",
        "TalentLevel", "VipLevel", "PayEvent", "BarTask", "VipItem", "Hero", "HeroStar", "HeroLevel", "HeroFate", "Grade", "Buff",
        "HolyDevice", "HolyDeviceLevel", "Equip", "EquipStrength", "EquipSuitInfo", "EquipStar", "Chapter", "ChapterWave", "Drop",
        "PurgatoryMonster", "Item", "BoxExchange", "Skill", "SkillLevel", "DrawInfo", "DrawReward", "Monster", "MapPath", "StoreGood",
        "Store", "Model", "SocietyLogo", "SocietyLevel", "Technology", "TechnologyLevel", "TechnologySpeedUp", "SocietySignIn",
        "SocietyWarPoint", "Mine", "MineMap", "TrialStory", "TrialStoryWave", "RankReward", "StarBuff", "GuideStep", "GuideTask",
        "SignIn", "AchieveWeek", "LimitTimeExchange", "PermanentActivity", "RechargeBonus", "SingleRecharge",
    ];

    private OrderedDictionary<string, ConfigFileEntity>? entries;

    private static VeskDataManager Files => VeskDataManager.GetInstance();

    private static bool IsUseByteConfig => PlatformMetaData.Instance.isUseByteConfig;

    private static string PathForm => IsUseByteConfig ? VeskDataManager.CONFIG_FILE_FORMAT : VeskDataManager.DEBUG_CONFIG_FILE_FORMAT;

    private OrderedDictionary<string, ConfigFileEntity> Entries => entries ??= Read();

    public static VeskDataConfigManager GetInstance() => Singleton<VeskDataConfigManager>.Instance;

    /// <summary>Differs between builds and between sets of packaged tables: older downloads must not hide newer tables.</summary>
    public static int GetPackagedVersion()
    {
        // A missing packaged registry counts as no bytes, whose checksum 0 leaves versionCode
        // itself as the result.
        var registry = Resources.Load<TextAsset>(string.Format(PathForm, CONFIG_FILE_NAME))?.Bytes ?? [];
        var checksum = new Crc32();
        checksum.Update(registry);
        return PlatformMetaData.Instance.versionCode ^ (int)checksum.Value;
    }

    /// <summary>Rebuilds the registry from the stored file, or else from the packaged one.</summary>
    public void Init() => entries = Read();

    public bool HasConfig(string configName) => Entries.ContainsKey(configName);

    public ConfigFileEntity? GetConfig(string configName) => Entries.GetValueOrDefault(configName);

    public void AddConfig(ConfigFileEntity configFile) => Entries[configFile.ConfigId] = configFile;

    /// <summary>
    /// Changes the entry held in the map, and passes over a name that has none. For a table new to
    /// the client, ConfigFileManager.Sync brings the entry with AddConfig after the download.
    /// </summary>
    public void UpdateConfigMD5(string configName, string md5) => GetConfig(configName)?.ConfigMD5 = md5;

    /// <summary>
    /// Has to run after the downloaded copies are in place. ForgetUnrecordedCopies compares their
    /// write times with that of the registry, so a copy written after it loses its digest at the
    /// next Read.
    /// </summary>
    public void Save()
    {
        var registry = new GameConfigConfigFile { Root = { Entries.Values } };
        Files.WriteData(CONFIG_FILE_NAME, registry, PathForm, IsUseByteConfig ? VeskDataType.Protobuf : VeskDataType.JSON);
    }

    /// <summary>How many parts the current language's texts have.</summary>
    public int GetLanguageLength()
    {
        // The closing underscore keeps a suffix from matching a longer one that begins with it:
        // for EN, a name with EN_1 counts and one with ENG_1 does not.
        var pattern = $"{LanguageManager.CONFIG_FILE_NAME_PREFIX}{LanguageManager.GetInstance().GetLanguageSuffix()}_";
        var count = Entries.Keys.Count(name => name.Contains(pattern, StringComparison.Ordinal));
        WQDebug.LogCG($"[VeskDataConfigManager] GetLanguageLength: {count}");
        return count;
    }

    private static OrderedDictionary<string, ConfigFileEntity> Read()
    {
        // The stored registry goes first because it records the downloads. If neither source gives
        // one, the map holds just the required names.
        var registry = Files.LoadExteralData(CONFIG_FILE_NAME, GameConfigConfigFile.Parser, VeskDataManager.CONFIG_FILE_FORMAT)
            ?? Files.LoadAssetsData(CONFIG_FILE_NAME, GameConfigConfigFile.Parser, PathForm);
        var read = (registry?.Root ?? []).LastWins(entry => entry.ConfigId);
        // TryAdd leaves entries that were read as they are. A table added here, such as
        // GameConfigMine, has no digest yet, so GetDownloadList picks it as soon as a server lists
        // it with one.
        foreach (var name in RequiredTables.Select(table => TablePrefix + table))
            read.TryAdd(name, new ConfigFileEntity { ConfigId = name });
        ForgetUnrecordedCopies(read);
        return read;
    }

    // A copy that is younger than the stored registry came with a sync that was broken off: its digest is not the one on record.
    private static void ForgetUnrecordedCopies(OrderedDictionary<string, ConfigFileEntity> read)
    {
        var ending = PlatformMetaData.Instance.isDebugMode ? VeskDataManager.NORMAL_EXT_FORMAT : VeskDataManager.CRYPT_EXT_FORMAT;
        if (Files.GetWritablePath(VeskDataManager.CONFIG_FOLDER) is not { } folder || !Directory.Exists(folder))
            return;
        // For a file that does not exist this gives a time in the year 1601, so without a stored
        // registry each copy found counts as younger.
        var savedAt = File.GetLastWriteTimeUtc(folder + string.Format(ending, CONFIG_FILE_NAME));
        // An empty digest differs from a listed one, which makes the next sync fetch that table
        // again. Copies without an entry are passed over.
        foreach (var copy in Directory.GetFiles(folder, string.Format(ending, "*")).Where(copy => File.GetLastWriteTimeUtc(copy) > savedAt))
            read.GetValueOrDefault(Path.GetFileNameWithoutExtension(copy))?.ConfigMD5 = "";
    }
}
