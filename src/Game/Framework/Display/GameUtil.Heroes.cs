/*
 * Builds the names, sprite names, text keys and star markup with which heroes, camps and lords are
 * shown. Methods that take a hero, head or frame id look up its row in ShownRows and fall back to
 * a plain value when there is none; the others only join a number to a prefix or pattern. Nothing
 * is stored, so each call looks up its row or text again. RowOf, GetCampColor and NoSprite come
 * from the same partial class.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Framework;

public static partial class GameUtil
{
    /// <summary>Labels draw these sequences as stars.</summary>
    public const string WhiteStar = "hxx|", YellowStar = "xx|", RedStar = "redxx|", YellowRedStar = "yredxx|";
    /// <summary>
    /// Patterns of text keys; GetHeroAbility passes the chosen one to the text look-up with each
    /// id.
    /// </summary>
    public const string heroPosition = "hero_position_{0}", heroSpecial = "hero_special_{0}", heroRecommend = "hero_recommend_{0}";

    private const int StarsInARow = 5;
    private const string PlainHeadFrame = "item_80000";

    /// <summary>
    /// From lowest to highest, indexed by the rank that GetStarString works out; its length caps
    /// that rank.
    /// </summary>
    private static readonly string[] StarsByRank = [WhiteStar, YellowStar, RedStar, YellowRedStar];
    /// <summary>
    /// The position is the hero's Quality value, while Number is a different scale: quality 3 is
    /// "a" with 7. Row 0 answers for unknown heroes.
    /// </summary>
    private static readonly (string Name, int Number)[] HeroQualities =
        [("none", 1), ("c", 5), ("b", 6), ("a", 7), ("s", 8), ("ss", 9), ("sss", 10)];

    /// <summary>
    /// Only joins prefix and id; whether such a hero exists is not checked.
    /// </summary>
    public static string GetHeroIcon(int userId) => LanguageConstant.HERO_HEAD_ICON + userId;

    /// <summary>The sprite of a player's chosen head.</summary>
    public static string GetIconString(int icon) => ShownRows.Head(icon)?.FileName ?? GetHeroIcon(icon);

    public static string GetHeroIconFrame(int frameId) => ShownRows.HeadFrame(frameId)?.Pic ?? PlainHeadFrame;

    /// <summary>Strays who fight among heroes have names, too.</summary>
    public static string GetHeroName(int heroId) =>
        (ShownRows.Hero(heroId)?.Name ?? ShownRows.Stray(heroId)?.Name) is { } name ? LanguageTool.GetText(name) : "";

    public static string GetHeroQuality(int userId) => QualityOfHero(userId).Name;

    /// <summary>
    /// Gives the table's Number, not the raw Quality of the hero's row; 1 for an unknown hero.
    /// </summary>
    public static int GetHeroQualityNum(int heroId) => QualityOfHero(heroId).Number;

    public static string GetHeroQualityTxt(int quality) => LanguageTool.GetText("hero_quality_" + quality);

    public static string GetHeroQualityByOccupation(int quality) => "heroQuality_" + quality;

    /// <summary>The letter of an ability's score from 0 to 100.</summary>
    public static string GetHeroAbilityQuality(int value) => value switch
    {
        < 0 or > 100 => "",
        <= 25 => "C",
        <= 50 => "B",
        <= 75 => "A",
        _ => "S",
    };

    public static string GetHeroPosition(IEnumerable<int>? list) => GetHeroAbility(list, heroPosition);

    public static string GetHeroSpecial(IEnumerable<int>? list) => GetHeroAbility(list, heroSpecial);

    public static string GetHeroRecommend(IEnumerable<int>? list) => GetHeroAbility(list, heroRecommend);

    /// <summary>
    /// A null list gives an empty text.
    /// </summary>
    public static string GetHeroAbility(IEnumerable<int>? list, string key) =>
        string.Join('/', list?.Select(id => LanguageTool.GetTextOf(key, id)).SkipWhile(text => text == "") ?? []);

    public static string GetTalentSkillNameByID(int talentSkillId) => LanguageTool.GetText("talent_skill_" + talentSkillId);

    public static string GetHerOccupationIcon(HeroType type) => "YX_sx_" + (int)type;

    public static string GetHeroOccupationName(HeroType type) => LanguageTool.GetTextOf(LanguageConstant.HERO_TYPE, (int)type);

    /// <summary>A camp's name as a caption.</summary>
    public static string GetHeroCampName(int camp) => LanguageTool.GetTextOf(LanguageConstant.HERO_CAMP, camp);

    /// <summary>A camp's name within a sentence, where some take an article.</summary>
    public static string GetCampName(int camp, bool isSetColorCode = false)
    {
        var name = LanguageTool.GetTextOf("hero_camp_in_text_{0}", camp);
        // The colour opens with its hexadecimal digits in brackets and ends at [-]; a camp outside
        // the colour table is written in white.
        return isSetColorCode ? $"[{GetCampColor(camp).Hex}]{name}[-]" : name;
    }

    public static string GetCampSpriteName(int camp) => "camp_" + camp;

    /// <summary>The sprite of the small camp mark.</summary>
    public static string SetHeroCamp(int camp) => "ZY_" + camp;

    /// <summary>
    /// An unknown hero gets the sprite that draws nothing, not a mark with a made-up camp.
    /// </summary>
    public static string SetHeroCampById(int heroId) => ShownRows.Hero(heroId) is { } hero ? SetHeroCamp(hero.Camp) : NoSprite;

    public static string GetSocietyName(string? name) =>
        string.IsNullOrEmpty(name) ? LanguageTool.GetText(LanguageConstant.NO_SOCIETY) : name;

    /// <summary>At most five stars: from the sixth on, each turns one into a star of the next colour.</summary>
    public static string GetStarString(int star)
    {
        // Must come first: for these counts the rank below would be 0, and the row before it does
        // not exist. Zero or fewer stars give an empty text.
        if (star <= StarsInARow)
            return GetColorStarString(star, WhiteStar);
        // Taking one off first keeps a full row in its own rank: 6 and 10 both give 1, and 11
        // gives 2. The cap holds everything from 16 on at 3.
        var rank = Math.Min((star - 1) / StarsInARow, StarsByRank.Length - 1);
        // For 7 stars, rank 1 leaves 2 raised: two yellow stars, then three white. For 23, the
        // rank stays 3 and the 8 left over are cut to 5, so no lower star follows.
        var raised = Math.Min(star - rank * StarsInARow, StarsInARow);
        return GetColorStarString(raised, StarsByRank[rank]) + GetColorStarString(StarsInARow - raised, StarsByRank[rank - 1]);
    }

    /// <summary>
    /// Enumerable.Repeat throws on a negative count, hence the floor of 0.
    /// </summary>
    public static string GetColorStarString(int star, string starSign) => string.Concat(Enumerable.Repeat(starSign, Math.Max(star, 0)));

    /// <summary>The key, not the text, of a lord's title.</summary>
    public static string GetMainHeroLevelNameFormat(int knight) => string.Format(LanguageConstant.MAIN_HERO_KNIGHT, knight);

    /// <summary>
    /// A missing hero makes the quality null, then 0; a quality beyond the table also ends at row
    /// 0, so callers need no check.
    /// </summary>
    private static (string Name, int Number) QualityOfHero(int heroId) =>
        RowOf(HeroQualities, (int?)ShownRows.Hero(heroId)?.Quality ?? 0, 0);
}
