/*
 * Finds table rows for the display helpers by id or type. Each lookup goes through Current, which
 * returns the one shared instance, or a fresh one with no tables once GlobalConfig.Instance is
 * another than it was made with. The lookup then loads and indexes its own table if that is still
 * null, and later ones only read the dictionary. A key without a row gives null.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Framework;

/// <summary>
/// The rows that display helpers read, each table at its first use and again whenever the settings have been loaded anew.
/// </summary>
internal sealed class ShownRows(GlobalConfig settings)
{
    private static ShownRows? current;

    private readonly GlobalConfig loadedWith = settings;
    private OrderedDictionary<int, ItemEntity>? items;
    private OrderedDictionary<int, HeroEntity>? heroes;
    private OrderedDictionary<int, MonsterEntity>? strays;
    private OrderedDictionary<int, IconEntity>? heads;
    private OrderedDictionary<int, IconFrameEntity>? headFrames;
    private OrderedDictionary<SocietyLogoType, List<SocietyLogoEntity>>? badgePieces;

    /// <summary>
    /// Replacing the whole instance drops all tables together, so rows of old and new settings
    /// never mix.
    /// </summary>
    private static ShownRows Current => current?.loadedWith == GlobalConfig.Instance ? current : current = new(GlobalConfig.Instance);

    public static ItemEntity? Item(int id) =>
        (Current.items ??= Tables.Load<GameConfigItem>().Root.LastWins(row => row.Id)).GetValueOrDefault(id);

    public static HeroEntity? Hero(int id) =>
        (Current.heroes ??= Tables.Load<GameConfigHero>().Root.LastWins(row => row.Id)).GetValueOrDefault(id);

    public static MonsterEntity? Stray(int id) =>
        (Current.strays ??= Tables.Load<GameConfigMonster>().Root.LastWins(row => row.Id)).GetValueOrDefault(id);

    public static IconEntity? Head(int icon) =>
        (Current.heads ??= Tables.Load<GameConfigIcon>().Root.LastWins(row => row.Icon)).GetValueOrDefault(icon);

    public static IconFrameEntity? HeadFrame(int id) =>
        (Current.headFrames ??= Tables.Load<GameConfigIconFrame>().Root.LastWins(row => row.Id)).GetValueOrDefault(id);

    /// <summary>
    /// The index counts from 0 within the type's group, so a caller's piece 1 is index 0 here.
    /// </summary>
    public static SocietyLogoEntity? BadgePiece(SocietyLogoType type, int index) =>
        (Current.badgePieces ??= Tables.Load<GameConfigSocietyLogo>().Root.Grouped(row => row.Type)).GetValueOrDefault(type)?.At(index);
}
