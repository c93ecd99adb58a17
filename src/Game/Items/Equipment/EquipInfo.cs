using static BaseEntity.Types;

namespace Sixways.Game.Items;

/// <summary>One owned piece of gear. A push refills it in place, so whoever holds it sees the new values.</summary>
public sealed class EquipInfo : ItemBase
{
    public string uuid = "";

    /// <summary>1 until it is strengthened.</summary>
    public int intensifyLv;
    public int starLv;

    /// <summary>Star experience: over all stars, within the current one, and the size of the current step (0 at the last star).</summary>
    public long starExp, currExp, upLevelExp;

    /// <summary>The hero who wears it, or 0.</summary>
    public int userId;
    public int devourProgress, devourStage;

    /// <summary>An empty row when the table has none.</summary>
    public EquipEntity config = new();
    public ItemEntity? i_config;
    public EquipStarEntity? starConfig;
    public EquipDevourEntity? devourConfig;

    /// <summary>Its power.</summary>
    public int swordVal;
    public int weight;

    public EquipInfo(JsonValue record) => SetValue(record);

    public GearAttributes Attributes { get; private set; } = null!;

    /// <summary>Whether the wearer's mastery raises it.</summary>
    public bool isMaster => Attributes.IsMastered;

    public GearProgress Progress => new(id, intensifyLv, starLv, devourStage);

    /// <summary>The red dot of a worn piece: it can be raised, or a better one lies in the bag.</summary>
    public bool isRed => userId > 0 && (isEquipForging || isEquipBetter);

    public bool isEquipForging =>
        GotoFucManager.Instance.IsLevelFull(WndType.Smithy)
        && (Manager.CanStrength(this) || Manager.CanUpgrade(this) || Manager.CanDevourNextLevel(this));

    /// <summary>The bag holds a finer one for its wearer.</summary>
    public bool isEquipBetter => Wearer?.GetEquipByPartType(config.Type, isAddMyEquip: false) != null;

    /// <summary>Its row names the fragments that reach it; null at the last stage, and for a piece that cannot devour.</summary>
    public EquipDevourEntity? NextStage => Manager.GetEquipDevourEntity(id, devourStage + 1);

    private static EquipManager Manager => EquipManager.Instance;

    /// <summary>The piece as it is now, which later pushes do not reach.</summary>
    public EquipInfo Snapshot() => (EquipInfo)MemberwiseClone();

    public void SetValue(JsonValue record)
    {
        (uuid, id, userId) = (record.GetString("id"), record.GetInt("equipId"), record.GetInt("userId"));
        (intensifyLv, starLv, starExp) = (record.GetInt("level"), record.GetInt("star"), record.GetLong("starExp"));
        (devourProgress, devourStage) = (record.GetInt("devourProgress"), record.GetInt("devourStage"));
        currExp = Manager.GetEquipStarExp(id, starExp, starLv);
        upLevelExp = Manager.GetUpLevelExp(id, starLv);
        config = Manager.GetEquipConfigOfId(id) ?? new();
        i_config = KnapsackManager.Instance.GetItem_tab(id);
        starConfig = Manager.GetEquipStarConfig(id, starLv);
        if (starConfig == null)
            WQDebug.Log("starconfig -----------------:" + id);
        devourConfig = Manager.GetEquipDevourEntity(id, devourStage);
        weight = Manager.Growth.WeightOf(config.Quality);
        isEquip = true;
        CalculateAttr();
        Wearer?.EquipAttrChange();
    }

    /// <summary>Reckons attributes and power anew; the wearer calls it when its masteries have changed.</summary>
    public void CalculateAttr()
    {
        Attributes = AttributesAt(Progress);
        swordVal = Attributes.Power(GlobalConfig.Instance.battleSworldAttrParam);
    }

    /// <summary>What it would have if it were raised so far, with its wearer's mastery.</summary>
    public GearAttributes AttributesAt(GearProgress progress) => Manager.Growth.OfPiece(progress, Wearer?.LearnedSkills);

    /// <summary>Of higher quality, or of the same and more power.</summary>
    public bool Beats(EquipInfo other) => (GetQuality(), swordVal).CompareTo((other.GetQuality(), other.swordVal)) > 0;

    public float GetAttrDicByType(AttributeType attr) => Attributes.Total.GetValueOrDefault(attr);

    public float GetMasterAttrDicByType(AttributeType attr) => Attributes.Mastery.GetValueOrDefault(attr);

    /// <summary>The totals of its base attributes, then what its stars give.</summary>
    public override IReadOnlyList<AddBattleProp> GetAttr() =>
    [
        .. config.BaseBattleProp.Select(entry => new AddBattleProp { Attr = entry.Attr, Value = GetAttrDicByType(entry.Attr) }),
        .. Attributes.Stars.Where(entry => entry is { Key: not 0, Value: > 0 }).OrderBy(entry => entry.Key)
            .Select(entry => new AddBattleProp { Attr = entry.Key, Value = entry.Value }),
    ];

    /// <summary>The experience that is missing to the next star; 0 at the last one.</summary>
    public long GetNextUpStarExp() => upLevelExp == 0 ? 0 : upLevelExp - currExp;

    public override int GetQuality() => i_config?.Quality ?? 0;

    public override int GetBagType() => i_config?.Type ?? 0;

    public override string GetUuid() => uuid;

    public override int GetUserId() => userId;

    public override int GetLevel() => intensifyLv;

    public override int GetStars() => starLv;

    public override int GetWorth() => swordVal;
}
