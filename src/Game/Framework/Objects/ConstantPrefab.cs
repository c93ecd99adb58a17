/*
 * Gathers the load paths of models, effects and battle windows as constants, with no logic of its
 * own. The compiler copies constants into the code that uses them, so an assembly that reads one
 * must be rebuilt after a path changes.
 */
namespace Sixways.Game.Framework;

/// <summary>The paths of the templates that battles load.</summary>
public static class ConstantPrefab
{
    /// <summary>
    /// Paths are relative and carry no file extension. The compiler checks only the constant's
    /// name, so a mistyped path still builds.
    /// </summary>
    public const string Shadow = "ModelPrefabs/Shadow/shadow";
    public const string HpBar = "GUI/Fight/HpBar";
    public const string HarmValueWnd = "GUI/Fight/HarmValueWnd";
    public const string CountDownWnd = "GUI/Fight/CountDownWnd";
    /// <summary>
    /// A constant's name and the last part of its path can differ, so search for both when renaming
    /// an asset.
    /// </summary>
    public const string Energy = "Effect/other/nengliangtiao_effect";
    public const string DieEffect = "Effect/other/die_effect_1";
    public const string EnergyTick = "Effect/other/nengliang_effect_1";
    public const string superReadyEffect = "Effect/other/nuqizhi_yellow_effect";
    public const string specailReadyEffect = "Effect/other/nuqizhi_blue_effect";
    public const string angle = "GUI/Fight/Angle";
    public const string anger = "GUI/Fight/Anger";
    public const string gold = "ModelPrefabs/Other/gold";
    public const string integral = "ModelPrefabs/Other/integral";
    public const string upGrade = "Effect/guaiwu/prefab/1200_sj_effect";
    public const string BuffCard = "GUI/Fight/buffCardItem";
    public const string BeFire = "Effect/other/jinbishilian_shouji_effect";
    public const string Invincible = "Effect/guaiwu/prefab/1200_wudi_effect";
    public const string ContentWnd = "GUI/Fight/ContentWnd";
}
