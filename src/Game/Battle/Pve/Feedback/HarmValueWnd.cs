/*
 * Shows one HarmEntity as a number, a word or both, floating over the map. Create takes a pooled
 * piece and hands it the entity, Init writes texts, colours and time spans from the look that
 * LookOf picks, and Show works out scale, place and opacity from the age alone. OnFrame advances
 * the age and calls Show until the rise is over, when Show gives the piece back. As pieces are
 * used again, Init sets anew what the last use left in labels and timers.
 */
namespace Sixways.Game.Battle;

/// <summary>One floating number: it pops, rises, fades, and goes back to the pool.</summary>
public sealed class HarmValueWnd : Component
{
    public const string Path = "GUI/Fight/HarmValueWnd";

    private const float Beat = 0.1f, RiseSeconds = 0.4f, RiseHeight = 54, WordGap = 5, AimHaste = 3;
    private const int PlainSize = 22, CritSize = 28;

    /// <summary>Whatever is higher would be cut off.</summary>
    private const float Highest = Screen.Height / 2f - 30;

    private static readonly Vector3 AboveBar = new(0, 0.5f, 0);

    private static readonly Ink Plain = Ink.Of("FFFFFF", "FFFFFF", "383838"), Crit = Ink.Of("FFDB4C", "FF6600", "751E00");
    private static readonly Ink Bonus = Ink.Of("FF8A5C", "FF3000", "572121"), Reduced = Ink.Of("9CCBFF", "3C96FF", "023479");

    private static readonly Ink Missed = Ink.Of("FFE7A0", "EBA642", "6A3003");

    private static readonly Dictionary<PvpSkillActionType, (Ink Ink, string Sign, string WordKey)> Looks = new()
    {
        [PvpSkillActionType.None] = (Plain, "", ""),
        [PvpSkillActionType.Crit] = (Crit, "", "battle_hurt_crit"),
        [PvpSkillActionType.CureHp] = (Ink.Of("8AFF00", "34C900", "0F5B0D"), "+", ""),
        [PvpSkillActionType.AddAnger] = (Ink.Of("3AF8FF", "0097FF", "0046A4"), "+", ""),
        [PvpSkillActionType.DecHp] = (Ink.Of("FF9C5A", "FF3000", "572121"), "", ""),
        [PvpSkillActionType.Dodge] = (Missed, "", "battle_hurt_dodge"),
        [PvpSkillActionType.Miss] = (Missed, "", "battle_hurt_miss"),
        [PvpSkillActionType.ResistSkillHarm] = (Missed, "", "battle_hurt_resist"),
        [PvpSkillActionType.AbsorbHarm] = (Missed, "", "battle_hurt_absorb"),
        [PvpSkillActionType.ReboundHarm] = (Crit, "", "battle_hurt_rebound_harm"),
        [PvpSkillActionType.DamageBouns] = (Bonus, "", "battle_damage_bouns"),
        [PvpSkillActionType.DamageReduce] = (Reduced, "", "battle_damage_reduce"),
        [PvpSkillActionType.physicalDamageBouns] = (Bonus, "", "physical_damage_Bouns"),
        [PvpSkillActionType.physicalDamageReduce] = (Reduced, "", "physical_damage_reduce"),
        [PvpSkillActionType.magicDamageBouns] = (Bonus, "", "magic_damage_bouns"),
        [PvpSkillActionType.magicDamageReduce] = (Reduced, "", "magic_damage_reduce"),
    };

    private HarmEntity harm;
    private float age, swellSeconds, fadeSeconds;

    public Label valueLab { get; set; } = null!;

    public Label tipLab { get; set; } = null!;

    public static void Create(in HarmEntity harm)
    {
        var number = Overlay.Take<HarmValueWnd>(Path);
        // Has to be set before Init, which ends in Show, and that reads place and size from it.
        number.harm = harm;
        number.Init(harm.harmValue, harm.isCrit, harm.damageShowType);
    }

    /// <summary>Whether a word stands beside the number.</summary>
    public static bool HasWord(bool isCrit, PvpSkillActionType type) => LookOf(isCrit, type).WordKey != "";

    private void Init(float value, bool isCrit, PvpSkillActionType skillActionType)
    {
        var (ink, sign, wordKey) = LookOf(isCrit, skillActionType);
        var hasWord = wordKey != "";
        valueLab.FontSize = isCrit ? CritSize : PlainSize;
        // With a word the two share the middle: the word ends there and the number begins 5 to the
        // right. Alone, either is centred.
        valueLab.Pivot = hasWord ? Pivot.Left : Pivot.Centre;
        valueLab.Transform.LocalPosition = new(hasWord ? WordGap : 0, 0, 0);
        // Rounded up, so that a harm of 0.2 reads 1 and not 0. A value of 0 or less leaves only
        // the word.
        ink.Write(valueLab, value > 0 ? $"{sign}{MathF.Ceiling(value):0}" : "");
        tipLab.Pivot = value > 0 ? Pivot.Right : Pivot.Centre;
        // The label is used again and again, and each new pivot moves it.
        tipLab.Transform.LocalPosition = default;
        ink.Write(tipLab, hasWord ? LanguageTool.GetText(wordKey) : "");
        (age, swellSeconds, fadeSeconds) = (0, isCrit ? 2 * Beat : Beat, skillActionType == PvpSkillActionType.CureHp ? 2 : 1);
        // Puts the piece in its first pose at once, or it would keep the scale, place and opacity
        // of its last use until the next frame.
        Show();
    }

    /// <summary>Ends all that stand on the screen.</summary>
    public static void TakeAway()
    {
        foreach (var number in BattleManager.Instance.HpParent.All<HarmValueWnd>())
            Overlay.Return(Path, number.Object);
    }

    /// <summary>
    /// Outside an aim the age follows the game's clock and stands still with it. During an aim it
    /// runs at three times real time, so a plain number's 0.8 seconds pass in about 0.27.
    /// </summary>
    protected override void OnFrame()
    {
        // During an aim it runs out: it would hide the strays that are aimed at.
        age += JoystickBase.Current is null ? Clock.Step : Clock.RealStep * AimHaste;
        Show();
    }

    /// <summary>
    /// A critical hit overrides the type, and a type without an entry looks like a plain number.
    /// </summary>
    private static (Ink Ink, string Sign, string WordKey) LookOf(bool isCrit, PvpSkillActionType type) =>
        Looks.GetValueOrDefault(isCrit ? PvpSkillActionType.Crit : type, (Plain, "", ""));

    /// <summary>
    /// Fast at first, then slower: half the time covers three quarters of the way. The clamp lets
    /// Show pass a share below 0 before a phase begins, or above 1 after it.
    /// </summary>
    private static float Eased(float from, float to, float share) => float.Lerp(from, to, 1 - MathF.Pow(1 - Math.Clamp(share, 0, 1), 2));

    private void Show()
    {
        // Seconds since the rise began, negative while the number still pops. A plain one rises
        // from an age of 0.4 to 0.8, a critical one, which swells for longer, from 0.5 to 0.9.
        var rising = age - 3 * Beat - swellSeconds;
        if (rising >= RiseSeconds)
        {
            Overlay.Return(Path, Object);
            return;
        }
        // For a plain number: 0.6 to 1.8 until an age of 0.1, back to 1 until 0.2, up to 1.2 until
        // 0.3, and 1 from 0.4 on.
        var scale = age < Beat ? Eased(0.6f, 1.8f, age / Beat)
            : age < 2 * Beat ? Eased(1.8f, 1, age / Beat - 1)
            : rising < -Beat ? Eased(1, 1.2f, (age - 2 * Beat) / swellSeconds)
            : Eased(1.2f, 1, rising / Beat + 1);
        Transform.LocalScale = new(scale * harm.size);
        var place = MapManger.PlaceAbove(harm.harmPosition, harm.offset + AboveBar);
        Transform.LocalPosition = place with { Y = MathF.Min(place.Y + Eased(0, RiseHeight, rising / RiseSeconds), Highest) };
        // The piece goes back before it has faded fully: after 0.4 seconds of rising the opacity
        // is down to 0.36, or to 0.64 for CureHp with its slower fade.
        valueLab.Alpha = tipLab.Alpha = Eased(1, 0, rising / fadeSeconds);
    }

    private sealed record Ink(Colour Top, Colour Bottom, Colour Outline)
    {
        public static Ink Of(string top, string bottom, string outline) =>
            new(Colour.Parse(top), Colour.Parse(bottom), Colour.Parse(outline));

        public void Write(Label label, string text) => (label.Gradient, label.EffectColour, label.Text) = ((Top, Bottom), Outline, text);
    }
}
