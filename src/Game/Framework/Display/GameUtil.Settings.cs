using static BaseEntity.Types;

namespace Sixways.Game.Framework;

public static partial class GameUtil
{
    private static readonly string[] SkillGroups =
        ["skill_type_tower", "skill_type_battle", "skill_type_property", "skill_type_equipmaster"];

    private static GameSettings Settings => GlobalConfig.Instance;

    /// <summary>The money that so many diamonds stand for, rounded up.</summary>
    public static string GetDiamonToMoney(float diamondNum) => ((int)MathF.Ceiling(diamondNum / Settings.currencyToVip)).ToString();

    /// <summary>Combat power. The base that every hero has is taken off for heroes only.</summary>
    public static int GetBattleSword(IReadOnlyDictionary<AttributeType, float> propDic, bool isHero) =>
        CombatPower(propDic.Select(entry => (entry.Key, entry.Value)), isHero);

    public static int GetBattleSword(IReadOnlyDictionary<AttributeType, int> propDic) =>
        CombatPower(propDic.Select(entry => (entry.Key, (float)entry.Value)), withoutBase: true);

    public static int GetBattleSword(IEnumerable<AddBattleProp> propList) =>
        CombatPower(propList.Select(bonus => (bonus.Attr, bonus.Value)), withoutBase: true);

    /// <summary>The name of the group that a skill type belongs to.</summary>
    public static string GetSkillType(int type) =>
        Settings.heroSkillTypes.FindIndex(group => group.Contains(type)) is >= 0 and var place && place < SkillGroups.Length
            ? LanguageTool.GetText(SkillGroups[place])
            : "";

    /// <summary>The mine bonus, in thousandths, of the highest threshold that so many members reach.</summary>
    public static int GetMineAddtion(int number) => Settings.mineNumberAddition.OfMembers(number);

    private static int CombatPower(IEnumerable<(AttributeType Type, float Value)> attributes, bool withoutBase)
    {
        // In single precision and in the weights' order; the cut to a whole number comes last.
        var power = 0f;
        foreach (var weight in Settings.battleSworldAttrParam)
        {
            foreach (var (_, value) in attributes.Where(attribute => attribute.Type == weight.Attr))
                power += value * weight.Value;
        }
        return (int)(power - (withoutBase ? Settings.battleSworldBaseParam : 0));
    }
}
