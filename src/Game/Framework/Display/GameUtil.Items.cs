/*
 * Gives the names, icons, colours and descriptions of items and equipment, and the captions of
 * tasks, suits and opening days. Item methods find the row by id in ShownRows and translate the
 * text keys that it holds; the caption methods make a key from a number. What an unknown item
 * yields differs by method: an empty text, the word "null" or quality 1. Check this before
 * replacing one method with another.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Framework;

public static partial class GameUtil
{
    /// <summary>A sprite name that draws nothing.</summary>
    public const string NoSprite = "null";

    /// <summary>
    /// An item with this icon counts as a fragment whatever its type.
    /// </summary>
    private const string FragmentIcon = "item_60015_2";

    /// <summary>
    /// The value becomes part of the text key in GetMagicTowerPassCondition, so renumbering a
    /// member changes the text that is looked up.
    /// </summary>
    public enum MagicTowerPassConditionType { EneyDie = 1 }

    public static bool IsHeroKanpsackItem(int id) => KnapsackType.IsHero(id);

    /// <summary>True for fragments, whose frame is a diamond.</summary>
    public static bool IsDebris(ItemEntity? config) => config is { Type: 2 or 3 or 6 or 17 } or { Icon: FragmentIcon };

    /// <summary>
    /// An unknown item counts as quality 1, whose colour is white; 0 would select the red first row
    /// of the quality table.
    /// </summary>
    public static int GetItemQuality(int itemType) => ShownRows.Item(itemType)?.Quality ?? 1;

    public static Colour GetItemQualityColor(int id) => GetQualityColor(GetItemQuality(id));

    public static string GetItemIconOfId(int id) => ShownRows.Item(id)?.Icon ?? NoSprite;

    /// <summary>
    /// For an unknown item the word "null" goes through the text look-up as a key, whereas
    /// GetItemDesById returns it as it is.
    /// </summary>
    public static string GetItemNameById(int id) => LanguageTool.GetText(ShownRows.Item(id)?.Name ?? "null");

    /// <summary>The name in the markup of its quality; empty for an unknown item.</summary>
    public static string GetItemNameHasColor(int id) =>
        ShownRows.Item(id) is { } item ? $"[{GetQualityColorStr(item.Quality)}]{LanguageTool.GetText(item.Name)}[-]" : "";

    /// <summary>The name, and below it what the item holds or is for: the first line of what its tip tells.</summary>
    public static string GetItemHint(int id) =>
        GetItemDesById(id).Split('\n') is [var use, _, ..] ? $"{GetItemNameById(id)}\n{use}" : GetItemNameById(id);

    /// <summary>Items with their numbers in one line, such as a price or what a chest holds.</summary>
    public static string GetItemList(IEnumerable<(int Type, int Num)> items) =>
        string.Join(", ", items.Select(item => $"{GetItemNameById(item.Type)} x{item.Num:N0}"));

    /// <summary>
    /// Keeps only type and number of each reward, so both overloads share one format.
    /// </summary>
    public static string GetItemList(IEnumerable<RewardInfo> rewards) => GetItemList(rewards.Select(reward => (reward.Type, reward.Num)));

    /// <summary>
    /// The text may have several lines; GetItemHint shows the first one only if another follows.
    /// </summary>
    public static string GetItemDesById(int id) => ShownRows.Item(id) is { } item ? LanguageTool.GetText(item.Desc) : "null";

    /// <summary>
    /// Gives an empty text for an unknown id, and for zero or less without a look-up, so an empty
    /// slot can be passed in.
    /// </summary>
    public static string GetEquipNameOfId(int id) => id > 0 && ShownRows.Item(id) is { } item ? LanguageTool.GetText(item.Name) : "";

    public static string GetEquipIntensifyLv(int lv) => "Lv." + lv;

    public static string GetEquipTypeName(int type) => LanguageTool.GetText("equip_type_" + type);

    public static string GetEquipMaterName(int type) => LanguageTool.GetTextOf(LanguageConstant.EQUIP_MATER_NAME, type);

    public static string GetEquipQualityName(int quality) => LanguageTool.GetText("equip_quality_name_type_" + quality);

    /// <summary>
    /// English needs a space between the quality and the type; in other languages the two are
    /// joined directly.
    /// </summary>
    public static string GetEquipQualityName(int quality, int type) =>
        GetEquipQualityName(quality) + (LanguageManager.GetInstance().IsEnglish ? " " : "") + GetEquipTypeName(type);

    public static string GetSuitCountName(int suitCount) => LanguageTool.GetText("suit_count_name", suitCount);

    public static string GetSuitName(int suitId) => LanguageTool.GetText("suit_name_" + suitId);

    /// <summary>
    /// Each state uses its own numbers: Doing shows the current and target values, UnCondition only
    /// the opening level, and Complete none. Any other state gives an empty text.
    /// </summary>
    public static string GetTaskStateFormat(TaskState state, int curValue, int targetValue, int openLv) => state switch
    {
        TaskState.Complete => LanguageTool.GetText("task_state_complete"),
        TaskState.Doing => LanguageTool.GetText("task_state_doing", curValue, targetValue),
        TaskState.UnCondition => LanguageTool.GetText("task_state_uncondition", openLv),
        _ => "",
    };

    public static string GetMagicTowerPassCondition(MagicTowerPassConditionType type) =>
        type == MagicTowerPassConditionType.EneyDie ? LanguageTool.GetText(LanguageConstant.MAGIC_TOWER_PASS_CONDITION + (int)type) : "";

    public static string SetOpenWeek(int week) => LanguageTool.GetTextOf(LanguageConstant.TEAM_COPY_OPEN_TIME, week);

    /// <summary>
    /// Days keep the order of the list, with a space between them; a null list gives an empty text.
    /// </summary>
    public static string SetOpenWeek(IEnumerable<int>? weekList) => string.Join(' ', weekList?.Select(SetOpenWeek) ?? []);
}
