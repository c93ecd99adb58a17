namespace Sixways.Game.Framework;

/// <summary>The texts of the chosen language by key, and the names that are offered for a lord.</summary>
public sealed class LanguageManager : IBaseManager
{
    public const string CONFIG_FILE_NAME_PREFIX = "GameConfigLanguage";
    public const int FAMILY_NAME_TYPE = 0, BOY_NAME_TYPE = 1, GIRL_NAME_TYPE = 2;
    public const string LANGUAGE_SUFFIX_ZH_CN = "_zh", LANGUAGE_SUFFIX_TW = "_tw", LANGUAGE_SUFFIX_EN = "_en", LANGUAGE_SUFFIX_VN = "_vn";
    public const string LANGUAGE_ZH_CN = "zh", LANGUAGE_TW = "tw", LANGUAGE_EN = "en";
    public const int ChineseCode = 6, EnglishCode = 10, SimplifiedChineseCode = 40, TraditionalChineseCode = 41;

    private static readonly string[] DigitKeys =
        ["zero_num", "one_num", "two_num", "three_num", "four_num", "five_num", "six_num", "seven_num", "eight_num", "nine_num"];

    private readonly Dictionary<string, string> texts = [];
    private readonly List<string> allNames = [];
    private readonly List<string>[] namesByType = [[], [], []];
    private readonly string[] digitWords = ["0", "1", "2", "3", "4", "5", "6", "7", "8", "9"];
    private Dictionary<string, string>? frozenTexts;
    private string suffix = LANGUAGE_SUFFIX_ZH_CN;

    public bool IsEnglish => suffix == LANGUAGE_SUFFIX_EN;

    public static LanguageManager GetInstance() => Singleton<LanguageManager>.Instance;

    /// <summary>The language code of a system's language name such as "zh_TW.UTF-8".</summary>
    public static int CodeOf(string systemLanguage) => systemLanguage.ToLowerInvariant().Split('_', '-', '.') switch
    {
        ["zh", "tw" or "hk" or "mo" or "hant", ..] => TraditionalChineseCode,
        ["zh", "cn" or "sg" or "hans", ..] => SimplifiedChineseCode,
        ["zh", ..] => ChineseCode,
        _ => EnglishCode,
    };

    /// <summary>
    /// Chooses the language from the build settings or the device. The next <see cref="Init"/> loads it, or English when the game has no
    /// texts in it.
    /// </summary>
    public void FetchLanguage() => suffix = GetLanguageSuffix(PlatformMetaData.Instance.GetLanguage());

    public string GetLanguageSuffix(int languageCode) => languageCode switch
    {
        TraditionalChineseCode => LANGUAGE_SUFFIX_TW,
        SimplifiedChineseCode => LANGUAGE_SUFFIX_ZH_CN,
        ChineseCode => PlatformMetaData.Instance.isSimpleChinese ? LANGUAGE_SUFFIX_ZH_CN : LANGUAGE_SUFFIX_TW,
        _ => LANGUAGE_SUFFIX_EN,
    };

    public string GetLanguageSuffix() => suffix;

    /// <summary>The language as commands name it: "zh", "tw" or "en".</summary>
    public string GetLanguage() => suffix.TrimStart('_');

    public bool IsChinese() => suffix == LANGUAGE_SUFFIX_ZH_CN;

    public bool IsForeignLanguages() => !IsChinese();

    /// <summary>Sets the suffix and saves it in the application record. The next <see cref="Init"/> loads it.</summary>
    public void SetLanguage(string languageName)
    {
        suffix = languageName;
        ApplicationManager.GetInstance().SetLanguage(languageName);
        ApplicationManager.GetInstance().Save();
    }

    public void Init()
    {
        Clear();
        if (VeskDataConfigManager.GetInstance().GetLanguageLength() == 0)
            suffix = LANGUAGE_SUFFIX_EN;
        var parts = VeskDataConfigManager.GetInstance().GetLanguageLength();
        for (var part = 1; part <= parts; part++)
        {
            var table = VeskDataManager.GetInstance()
                .LoadData($"{CONFIG_FILE_NAME_PREFIX}{suffix}_{part}", GameConfigLanguage.Parser, VeskDataManager.CONFIG_FILE_FORMAT);
            foreach (var row in table?.Root ?? [])
                Add(row);
        }
        for (var digit = 0; digit < digitWords.Length; digit++)
            digitWords[digit] = GetText(DigitKeys[digit], digitWords[digit]);
    }

    public void Clear()
    {
        texts.Clear();
        allNames.Clear();
        Array.ForEach(namesByType, names => names.Clear());
    }

    /// <summary>The text of exactly this key, or the key itself when there is none.</summary>
    public string GetText(string? key) => key is null ? "" : (frozenTexts ?? texts).GetValueOrDefault(key, key);

    public string GetText(string key, string defaultText) => texts.GetValueOrDefault(key, defaultText);

    /// <summary>The text of exactly this key, or null.</summary>
    public string? FindText(string key) => (frozenTexts ?? texts).GetValueOrDefault(key);

    public string GetRandomName(SuzerainType type) => GetText(GetRandomNameKey(namesByType[FAMILY_NAME_TYPE])) + GetRandomLastName(type);

    public string GetRandomLastName(SuzerainType type) =>
        GetText(GetRandomNameKey(namesByType[type == SuzerainType.BoySuzerain ? BOY_NAME_TYPE : GIRL_NAME_TYPE]));

    /// <summary>The key, not the text, of any name.</summary>
    public string GetRandomSingleName() => GetRandomNameKey(allNames);

    public string GetRandomNameKey(IReadOnlyList<string> keys) => keys.Count == 0 ? "" : keys[Chance.Int(0, keys.Count)];

    /// <summary>Answers from a copy of the present texts until <see cref="StopPreData"/>, while the tables are loaded anew.</summary>
    public void UsePreData() => frozenTexts = new Dictionary<string, string>(texts);

    public void StopPreData() => frozenTexts = null;

    /// <summary>The text with its digits written as words.</summary>
    public string GetNums(string nums)
    {
        for (var digit = 0; digit < digitWords.Length; digit++)
            nums = nums.Replace(digit.ToString(), digitWords[digit]);
        return nums;
    }

    private void Add(LanguageEntity row)
    {
        if (row.Key.Length == 0 || !texts.TryAdd(row.Key, JsonUtility.UnEscapeJavascriptString(row.Name)))
            return;
        if (row.Type is < FAMILY_NAME_TYPE or > GIRL_NAME_TYPE)
            return;
        allNames.Add(row.Key);
        namesByType[row.Type].Add(row.Key);
    }
}
