/*
 * Turns the numbers of qualities, grades, camps and custom colours into colours, markup digits and
 * frame sprites. Each kind has a fixed table whose row position is the number itself, so the order
 * of rows must not change. The methods pick a row through RowOf, which swaps a number outside the
 * table for a fallback row instead of throwing, and then take one column. Hero name colours alone
 * come from a switch.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Framework;

public static partial class GameUtil
{
    // By quality; the first row serves every quality that has none.
    private static readonly (string Text, string Top, string Bottom, string Stone, string StoneFrame, string StoneIcon)[] Qualities =
    [
        ("FF0000", "ffffff", "ffffff", "ffffff", "YX_fw_white", "ffffff"),
        ("FFFFFF", "f9fafb", "777f96", "6d6f9a", "YX_fw_white", "817198"),
        ("30D300", "7dea00", "22890c", "76cb00", "YX_fw_green", "38a50a"),
        ("009CFF", "00a5fb", "004276", "007eff", "YX_fw_blue", "0b62ac"),
        ("BA01FF", "b700fb", "5c007b", "f600ff", "YX_fw_purple", "a400b0"),
        ("FF9C00", "febf46", "aa6501", "df8011", "YX_fw_yellow", "c67c03"),
        ("FF0000", "f90040", "75001b", "e90000", "YX_fw_red", "c30806"),
        ("FF0000", "f90040", "75001b", "e90000", "YX_fw_07", "c741ff"),
        ("FF0000", "f90040", "75001b", "e90000", "YX_fw_08", "ffffff"),
    ];

    // By grade; the last row serves all further ones.
    private static readonly (Colour Badge, Colour Inner)[] Grades =
    [
        (Colour.Bytes(56, 79, 121), Colour.Bytes(72, 98, 147)),
        (Colour.Bytes(154, 184, 218), Colour.Bytes(157, 205, 253)),
        (Colour.Bytes(50, 158, 87), Colour.Bytes(71, 204, 76)),
        (Colour.Bytes(38, 100, 208), Colour.Bytes(86, 138, 224)),
        (Colour.Bytes(161, 61, 176), Colour.Bytes(227, 64, 249)),
        (Colour.Bytes(205, 107, 29), Colour.Bytes(237, 145, 10)),
    ];

    /// <summary>
    /// Rows stand in the order of CostomColor, whose value is the index. The closing white row
    /// belongs to no member and serves values outside the enum, so a new colour goes before it.
    /// </summary>
    private static readonly (Colour Strong, Colour Pale)[] CustomColours =
    [
        (Colour.Bytes(146, 208, 109), Colour.Parse("e7fde5")),
        (Colour.Bytes(100, 188, 234), Colour.Parse("d1e7fb")),
        (Colour.Bytes(202, 84, 84), Colour.Parse("ffd6ce")),
        (Colour.Bytes(137, 84, 202), Colour.Parse("e6d8ff")),
        (Colour.White, Colour.White),
    ];

    /// <summary>
    /// By camp number, 0 to 6; the white first row also serves numbers outside that range.
    /// </summary>
    private static readonly string[] CampColours = ["FFFFFF", "E0F4FF", "FFD634", "74DE1E", "00A2FF", "8400FF", "B91010"];

    /// <summary>
    /// The values index CustomColours: a fifth member without a row of its own would get 4, the
    /// white fallback row.
    /// </summary>
    public enum CostomColor { green, blue, red, purple }

    /// <summary>Six hexadecimal digits, for markup.</summary>
    public static string GetQualityColorStr(int quality) => RowOf(Qualities, quality, 0).Text;

    /// <summary>
    /// Quality 3 gives 009CFF, a blue. Quality 0, a negative one or 9 and above give the red of the
    /// first row, not the white of quality 1.
    /// </summary>
    public static Colour GetQualityColor(int quality) => Colour.Parse(GetQualityColorStr(quality));

    /// <summary>
    /// Relies on the enum's values being row numbers of Qualities.
    /// </summary>
    public static Colour GetQualityColor(HeroQuality quality) => GetQualityColor((int)quality);

    public static Colour GetGradienTopColor(int quality) => Colour.Parse(RowOf(Qualities, quality, 0).Top);

    public static Colour GetGradienBottomColor(int quality) => Colour.Parse(RowOf(Qualities, quality, 0).Bottom);

    public static Colour GetStoneBg1Color(int quality) => Colour.Parse(RowOf(Qualities, quality, 0).Stone);

    public static string GetStoneBg2(int quality) => RowOf(Qualities, quality, 0).StoneFrame;

    public static Colour GetStoneIconColor(int quality) => Colour.Parse(RowOf(Qualities, quality, 0).StoneIcon);

    /// <summary>
    /// Separate from the Qualities table, so a change there does not reach hero names. Values other
    /// than C, B, A and S share the orange of the last arm.
    /// </summary>
    public static Colour GetHeroNameQualityColor(HeroQuality quality) => quality switch
    {
        HeroQuality.C => Colour.White,
        HeroQuality.B => Colour.Bytes(58, 211, 38),
        HeroQuality.A => Colour.Bytes(26, 157, 252),
        HeroQuality.S => Colour.Bytes(184, 1, 251),
        _ => Colour.Bytes(253, 155, 38),
    };

    /// <summary>
    /// Grades count from 0. From 5 on they get the last row, and so does a negative grade.
    /// </summary>
    public static Colour GetRankSprColor(int grade) => RowOf(Grades, grade, ^1).Badge;

    public static Colour GetRankSpr1Color(int grade) => RowOf(Grades, grade, ^1).Inner;

    public static Colour GetCostomColor(CostomColor color) => RowOf(CustomColours, (int)color, ^1).Strong;

    public static Colour GetLableCostomColor(CostomColor color) => RowOf(CustomColours, (int)color, ^1).Pale;

    public static Colour GetCampColor(int camp) => Colour.Parse(RowOf(CampColours, camp, 0));

    /// <summary>
    /// The fallback is an Index so that ^1 still means the last row after rows are added. The table
    /// must not be empty, as the fallback row is read without a check.
    /// </summary>
    private static T RowOf<T>(T[] rows, int number, Index otherwise) =>
        number >= 0 && number < rows.Length ? rows[number] : rows[otherwise];
}
