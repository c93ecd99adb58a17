using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>One hero as the server told of it last. Later records change the same object, so screens may keep it.</summary>
public sealed partial class HeroInfo
{
    public const int EquipSlots = 6;

    private const int HeroWeights = 2;

    private readonly OrderedDictionary<int, string> heroEquipInfos = [];
    private readonly Dictionary<int, HeroSkillInfo> skillMap = [];
    private readonly Dictionary<string, int> heraldrys = [];
    private readonly Dictionary<AttributeType, float> heroAttrDict = [], nextStarAttrDict = [];
    private List<int> fates = [];

    public HeroInfo(JsonValue json) => Init(json);

    /// <summary>The hero as it is now, kept for a comparison after a command. It has no listeners.</summary>
    public HeroInfo(HeroInfo info)
    {
        (heroId, level, battleSword, awakenValue) = (info.heroId, info.level, info.battleSword, info.awakenValue);
        (grade, gradeStep, starLevel, starStep) = (info.grade, info.gradeStep, info.starLevel, info.starStep);
        fates = [.. info.fates];
        heroEquipInfos = new(info.heroEquipInfos);
        masterList = new(info.masterList);
        skillMap = new(info.skillMap);
        heroAttrDict = new(info.heroAttrDict);
        heraldrys = new(info.heraldrys);
    }

    public event Action<int>? onLevelChange, onStarLevelChange, onStarStepChange, onBattleSwordChange;

    /// <summary>A record has been applied, or a worn piece has changed.</summary>
    public event Action? onChange;

    public int heroId { get; private set; }

    public int level { get; set => Change(ref field, value, onLevelChange); }

    public int starLevel { get; set => Change(ref field, value, onStarLevelChange); }

    public int starStep { get; set => Change(ref field, value, onStarStepChange); } = -1;

    public int grade { get; set; }

    public int gradeStep { get; set; } = -1;

    /// <summary>Combat power.</summary>
    public int battleSword { get; set => Change(ref field, value, onBattleSwordChange); }

    public int preBattleSword { get; private set; }

    /// <summary>The points with which talents are awakened.</summary>
    public int awakenValue { get; set; }

    /// <summary>The player has not looked at this hero yet.</summary>
    public bool isNew { get; set; }

    /// <summary>Another player's hero, lent for one battle.</summary>
    public bool isAssist { get; set; }

    /// <summary>The weight of gear that the hero can carry.</summary>
    public int weightNegative { get; set; }

    public HeroEntity config => field ??= Heroes.GetHeroConfigById(heroId) ?? throw new KeyNotFoundException($"Hero {heroId} has no row.");

    public int maxStarLevel => Heroes.GetHeroStarConfigsCount(heroId) - 1;

    public int maxStarStep => GlobalConfig.Instance.heroStarStepCount;

    private static HeroManager Heroes => HeroManager.Instance;

    /// <summary>Applies a record; what it leaves out stays as it is.</summary>
    public void Init(JsonValue json)
    {
        heroId = json.GetInt("heroId", heroId);
        grade = json.GetInt("grade", grade);
        gradeStep = json.GetInt("gradeStep", gradeStep);
        Read("fates", list => fates = [.. list.Select(fate => fate.GetInt())]);
        Read("equipInfo", InitEquip);
        Read("skillMap", InitSkillMap);
        Read("heraldrys", InitHeraldry);
        Read("battleProp", list => InitBattleProp(heroAttrDict, list));
        Read("nextStarProp", list => InitBattleProp(nextStarAttrDict, list));
        level = json.GetInt("level", level);
        starLevel = json.GetInt("starLevel", starLevel);
        starStep = json.GetInt("starStep", starStep);
        Read("battleSword", InitBattleSword);
        Read("isNew", seen => isNew = seen.GetInt() == 0);
        awakenValue = json.GetInt("awakenValue", awakenValue);
        weightNegative = EquipManager.Instance.GetWeight(HeroWeights, (int)config.Quality);
        Heroes.UpdateHeroRed();

        void Read(string key, Action<JsonValue> take)
        {
            if (json.HasKey(key))
                take(json[key]);
        }
    }

    public void Refresh(JsonValue json)
    {
        Init(json);
        onChange.Call();
        Heroes.UpdataPyxRed();
    }

    public void EquipAttrChange() => onChange.Call();

    public HeroStarEntity? GetStarConfig() => Heroes.GetHeroStarConfig(heroId, starLevel);

    public IReadOnlyList<int> GetFates() => fates;

    public bool isFates(int fId) => fates.Contains(fId);

    /// <summary>The uuids of the worn pieces by slot.</summary>
    public IReadOnlyDictionary<int, string> GetHeroEquipInfos() => heroEquipInfos;

    public IReadOnlyDictionary<string, int> GetHeraldrys() => heraldrys;

    /// <summary>The rune in a slot, counted from 1; 0 for an empty one.</summary>
    public int GetHeraldrys(int index) => heraldrys.GetValueOrDefault($"{index}");

    /// <summary>The runes that the present step of the grade asks for.</summary>
    public IReadOnlyList<int> GetCurrGradeHeraldry() => Heroes.GetHeroGradeConfigByHeroId(heroId, grade, gradeStep)?.HeraldryInfo ?? [];

    public IReadOnlyDictionary<AttributeType, float> GetHeroAttr() => heroAttrDict;

    public float GetAttrValue(AttributeType type) => heroAttrDict.GetValueOrDefault(type);

    /// <summary>What the next press on the star page makes of an attribute.</summary>
    public float GetNextStarValue(AttributeType type) => nextStarAttrDict.GetValueOrDefault(type);

    private static void Change(ref int field, int value, Action<int>? listeners)
    {
        if (field == value)
            return;
        field = value;
        listeners.Call(value);
    }

    private static void InitBattleProp(Dictionary<AttributeType, float> values, JsonValue attributes)
    {
        foreach (var type in Enum.GetValues<AttributeType>())
            values[type] = 0;
        foreach (var attribute in attributes)
            values[(AttributeType)attribute.GetInt("attr")] = attribute.GetFloat("value");
    }

    private void InitEquip(JsonValue worn)
    {
        heroEquipInfos.Clear();
        foreach (var slot in Enumerable.Range(1, EquipSlots).Where(slot => worn.HasKey($"{slot}")))
            heroEquipInfos[slot] = worn.GetString($"{slot}");
    }

    private void InitHeraldry(JsonValue inlaid)
    {
        heraldrys.Clear();
        foreach (var (slot, rune) in inlaid.Members)
            heraldrys[slot] = rune.GetInt();
    }

    private void InitBattleSword(JsonValue power)
    {
        preBattleSword = battleSword;
        battleSword = power.GetInt();
        if (preBattleSword != 0 && preBattleSword != battleSword)
            NewCombatWnd.Create(battleSword, preBattleSword);
    }
}
