using System.Text.RegularExpressions;
using static BaseEntity.Types;

namespace Sixways.Game.Framework;

public static partial class GameUtil
{
    /// <summary>The percentage form of an attribute has the number of its flat form plus this.</summary>
    public const int PercentForm = AttributeSet.PercentOffset;

    private const int MaterialsOfAGroup = 4;
    private const float SmallAmount = 10;

    private static readonly EquipMaterial[] ArmourOfOccupation =
        [EquipMaterial.heavyArmor, EquipMaterial.lightArmour, EquipMaterial.lockingNail, EquipMaterial.skinNail];

    /// <summary>The value as the player reads it: a plain amount, a percentage or a rate, with <paramref name="point"/> decimals.</summary>
    public static string GetAttributeValue(int type, float value, int point) => type switch
    {
        10 or 11 or (>= 13 and <= 17) or (>= 31 and <= 36) or (>= 41 and <= 46) => GetPercentString(value, 1000, point),
        (int)AttributeType.HpRecover => FixedPoint(value, point) + "/S",
        > PercentForm => GetPercentString(value, 100, point),
        _ => FixedPoint(value, point),
    };

    public static string GetAttributeValue(AttributeType type, float value, int point) => GetAttributeValue((int)type, value, point);

    /// <summary>
    /// The same with the fraction that the player would miss: 2.4% is more than 1.5%, while half a point more of a large amount is nothing.
    /// </summary>
    public static string GetAttributeAmount(AttributeType type, float value)
    {
        var whole = GetAttributeValue(type, value, 0);
        return !char.IsDigit(whole[^1]) ? WithoutZeros(GetAttributeValue(type, value, 2))
            : Math.Abs(value) < SmallAmount ? WithoutZeros(GetAttributeValue(type, value, 1))
            : $"{long.Parse(whole):N0}";
    }

    /// <summary>12.50% as 12.5%, and 12.00% as 12%.</summary>
    public static string WithoutZeros(string amount) => ZerosOfAFraction().Replace(amount, "");

    [GeneratedRegex(@"\.0+(?!\d)|(?<=\.\d+)0+(?!\d)")]
    private static partial Regex ZerosOfAFraction();

    /// <summary>The shown number alone. Unlike the text, it leaves the bonuses against camps in thousandths.</summary>
    public static float GetAttributeValue_2(AttributeType type, float value) => (int)type switch
    {
        10 or 11 or (>= 13 and <= 17) => value / 1000 * 100,
        > PercentForm => value / 100 * 100,
        _ => value,
    };

    /// <summary>What a strengthening bonus makes of a base value.</summary>
    public static float GetAttributeValue(float baseVlaue, AttributeType type, float value) => (int)type switch
    {
        > PercentForm => value / 100 * baseVlaue,
        >= 10 and <= 17 => value / 1000 * baseVlaue,
        _ => baseVlaue + value,
    };

    public static string GetIntensifyValue(AttributeType type, float value) =>
        value > 0 ? LanguageTool.GetText("intensify_value", GetAttributeValue(type, value, 2)) : "";

    public static string GetMasterAttrDesc(AttributeType type, float value, int point) =>
        value > 0 ? LanguageTool.GetText("equip_tips_master_attr", GetAttributeValue(type, value, point)) : "";

    public static string GetAttributeText(int type) => LanguageTool.GetText("attribute_type_" + type);

    public static string GetAttributeText(AttributeType type) => GetAttributeText((int)type);

    /// <summary>The pattern of the icon names is itself a text, whose key holds the braces.</summary>
    public static string GetAttributeImgName(AttributeType type) => LanguageTool.GetText(LanguageConstant.ATTRIBUTE_ICON_FORMAT, (int)type);

    /// <summary>Knows the attributes up to the defence bonus, with a first letter of either case.</summary>
    public static AttributeType GetAttributeByName(string? name) =>
        name is [var first, .. var rest] && name.All(char.IsAsciiLetter)
        && Enum.TryParse<AttributeType>(char.ToUpperInvariant(first) + rest, out var type) && type <= AttributeType.DefenseBonus
            ? type
            : default;

    public static string GetAttrSmallIcon(int type) => GetAttrSmallIcon((AttributeType)type);

    public static string GetAttrSmallIcon(AttributeType attrType) => attrType switch
    {
        AttributeType.Defence => "SHJC_fangyu",
        AttributeType.Dodge => "SHJC_shanbi",
        AttributeType.Hit => "SHJC_mingzhong",
        AttributeType.Crit => "SHJC_baoji",
        AttributeType.Tenacity => "SHJC_jianren",
        AttributeType.SkillRate => "SHJC_jinengchufa",
        AttributeType.MaxHpPer => "SHJC_shengming",
        AttributeType.AttackPer => "SHJC_gongji",
        _ => "",
    };

    public static float CalculateEquipIntensifyValue(int intensifyLv, float propValue, float growthValue) =>
        propValue * growthValue * (intensifyLv - 1);

    /// <summary>The material that a weapon or armour attribute belongs to.</summary>
    public static EquipMaterial GetEquipMaterial(int attrType) =>
        attrType < 2 * PercentForm ? (EquipMaterial)GearGrowth.MaterialOf((AttributeType)attrType) : EquipMaterial.none;

    /// <summary>The material that a hero of this occupation masters in the weapon slot (1) or the armour slot (2).</summary>
    public static EquipMaterial GetEquipMaterial(int Occupation, int pos) => (Occupation, pos) switch
    {
        ( >= 1 and <= MaterialsOfAGroup, 1) => (EquipMaterial)Occupation,
        ( >= 1 and <= MaterialsOfAGroup, 2) => ArmourOfOccupation[Occupation - 1],
        _ => EquipMaterial.none,
    };

    /// <summary>1 for a weapon material, 2 for an armour material, else 0.</summary>
    public static int GetMasterType(int materialType) => (EquipMaterial)materialType switch
    {
        >= EquipMaterial.sword and <= EquipMaterial.dagger => 1,
        >= EquipMaterial.heavyArmor and <= EquipMaterial.skinNail => 2,
        _ => 0,
    };

    public static bool IsMasterTypeEqual(int materialType_1, int materialType_2) =>
        GetMasterType(materialType_1) == GetMasterType(materialType_2);
}
