namespace Sixways.Game.Battle;

/// <summary>
/// One floating number: it pops, rises, fades, and goes back to the pool. While it stands, further hits of the same skill add up in it.
/// </summary>
public sealed class HarmValueWnd : Component
{
    public const string Path = "GUI/Fight/HarmValueWnd";

    private const float Beat = 0.1f, RiseSeconds = 0.4f, RiseHeight = 54, WordGap = 5, AimHaste = 3;
    private const float SecondsForMore = 0.25f, LongestSum = 2.5f;
    private const int PlainSize = 22, CritSize = 28;

    /// <summary>How large it pops up, and how large it stands while more may come.</summary>
    private const float Pop = 1.8f, Swell = 1.2f;

    /// <summary>Among so many others that it is smaller than this, a number goes without its word: its colour says the same.</summary>
    private const float LeastWithWord = 0.9f;

    private static readonly Vector3 AboveBar = new(0, 0.75f, 0);

    private static readonly Ink Plain = Ink.Of("FFFFFF", "FFFFFF", "262626"), Crit = Ink.Of("FFF08A", "FF941A", "401000");
    private static readonly Ink Bonus = Ink.Of("FFD2BE", "FF5C3C", "36080E"), Reduced = Ink.Of("9CCBFF", "3C96FF", "023479");

    private static readonly Ink Missed = Ink.Of("FFE7A0", "EBA642", "6A3003");

    private static readonly Dictionary<PvpSkillActionType, (Ink Ink, string Sign, string WordKey)> Looks = new()
    {
        [PvpSkillActionType.None] = (Plain, "", ""),
        [PvpSkillActionType.Crit] = (Crit, "", "battle_hurt_crit"),
        [PvpSkillActionType.CureHp] = (Ink.Of("8AFF00", "34C900", "0F5B0D"), "+", ""),
        [PvpSkillActionType.AddAnger] = (Ink.Of("3AF8FF", "0097FF", "0046A4"), "+", ""),
        [PvpSkillActionType.DecHp] = (Bonus, "", ""),
        [PvpSkillActionType.Dodge] = (Missed, "", "battle_hurt_dodge"),
        [PvpSkillActionType.Miss] = (Missed, "", "battle_hurt_miss"),
        [PvpSkillActionType.ResistSkillHarm] = (Missed, "", "battle_hurt_resist"),
        [PvpSkillActionType.AbsorbHarm] = (Reduced, "", "battle_hurt_absorb"),
        [PvpSkillActionType.ReboundHarm] = (Crit, "", "battle_hurt_rebound_harm"),
        [PvpSkillActionType.DamageBouns] = (Bonus, "", "battle_damage_bouns"),
        [PvpSkillActionType.DamageReduce] = (Reduced, "", "battle_damage_reduce"),
        [PvpSkillActionType.physicalDamageBouns] = (Bonus, "", "physical_damage_Bouns"),
        [PvpSkillActionType.physicalDamageReduce] = (Reduced, "", "physical_damage_reduce"),
        [PvpSkillActionType.magicDamageBouns] = (Bonus, "", "magic_damage_bouns"),
        [PvpSkillActionType.magicDamageReduce] = (Reduced, "", "magic_damage_reduce"),
    };

    private HarmEntity harm;

    /// <summary>The point of the field that it belongs to, wherever the camera goes.</summary>
    private Vector3 spot;

    private Vector3 aside;
    private Vector2 plainRoom;
    private float share, clarity, age, sum, lean, sumSeconds, patience, swellSeconds, fadeSeconds, pop, risen;
    private bool isHeld;

    public Label valueLab { get; set; } = null!;

    public Label tipLab { get; set; } = null!;

    public bool IsShown { get; private set; }

    /// <summary>Where it is on the screen now.</summary>
    public Vector3 Place { get; private set; }

    /// <summary>How wide it is, with its word, and how high, at the largest that it still gets.</summary>
    public Vector2 Room => plainRoom * (age < 2 * Beat ? pop : Swell);

    /// <summary>Where it would stand if it were alone.</summary>
    public Vector3 OwnPlace => MapManger.PlaceAbove(spot, harm.offset + AboveBar);

    private float Size => harm.size * share;

    private float RisingFor => age - 3 * Beat - swellSeconds;

    /// <param name="share">How much of its size the others leave it.</param>
    /// <param name="clarity">How much it hides of what it stands on, from 0 to 1.</param>
    public static HarmValueWnd Create(in HarmEntity harm, float share, float clarity)
    {
        var number = Overlay.Take<HarmValueWnd>(Path);
        (number.spot, number.share, number.clarity) = (harm.harmPosition, share, clarity);
        number.Init(harm);
        return number;
    }

    /// <summary>Whether a word stands beside the number.</summary>
    public static bool HasWord(bool isCrit, PvpSkillActionType type) => LookOf(isCrit, type).WordKey != "";

    /// <summary>Whether a further hit adds up in it.</summary>
    public bool Takes(in HarmEntity next) => next.whose != default && next.whose == harm.whose && next.isCrit == harm.isCrit
        && next.damageShowType == harm.damageShowType && RisingFor < 0 && sumSeconds < LongestSum;

    /// <summary>Whether it tells of the same skill of the same attacker.</summary>
    public bool IsOfBlow(HarmSource whose) =>
        whose.SkillId != 0 && harm.whose.SkillId == whose.SkillId && harm.whose.Attacker == whose.Attacker;

    /// <summary>It goes along with whom it belongs to, and swells once more.</summary>
    public void Add(in HarmEntity next)
    {
        spot += next.harmPosition - harm.harmPosition;
        harm = next with { size = MathF.Max(harm.size, next.size) };
        (age, patience) = (MathF.Min(age, 2 * Beat), SecondsForMore);
        Write(sum + next.harmValue);
        Show();
    }

    /// <param name="place">Where it has found room.</param>
    public void StepAside(Vector3 place)
    {
        aside = place - OwnPlace;
        Show();
    }

    /// <summary>It pops up as large as it likes, where that covers nothing.</summary>
    public void PopUp()
    {
        pop = Pop;
        if (!HarmWndManager.Instance.Fits(Place, this))
            pop = Swell;
    }

    internal void End()
    {
        IsShown = false;
        Overlay.Return(Path, Object);
    }

    private void Init(in HarmEntity first)
    {
        (harm, IsShown, age, sumSeconds, patience) = (first, true, 0, 0, 0);
        (pop, risen, isHeld) = (Swell, 0, false);
        (swellSeconds, fadeSeconds) = (harm.isCrit ? 2 * Beat : Beat, harm.damageShowType == PvpSkillActionType.CureHp ? 2 : 1);
        Write(harm.harmValue);
    }

    private void Write(float value)
    {
        sum = value;
        var isCrit = harm.isCrit;
        var (ink, sign, wordKey) = LookOf(isCrit, harm.damageShowType);
        var hasWord = wordKey != "" && (value <= 0 || share >= LeastWithWord);
        valueLab.FontSize = isCrit ? CritSize : PlainSize;
        valueLab.Pivot = hasWord ? Pivot.Left : Pivot.Centre;
        valueLab.Transform.LocalPosition = new(hasWord ? WordGap : 0, 0, 0);
        ink.Write(valueLab, value > 0 ? $"{sign}{MathF.Ceiling(value):N0}" : "");
        tipLab.Pivot = value > 0 ? Pivot.Right : Pivot.Centre;
        // The label is used again and again, and each new pivot moves it.
        tipLab.Transform.LocalPosition = default;
        ink.Write(tipLab, hasWord ? LanguageTool.GetText(wordKey) : "");
        var (number, word) = (value > 0 ? valueLab.Width : 0, hasWord ? tipLab.Width : 0);
        // They meet where the object is, and together stand in the middle.
        (plainRoom, lean) = (new Vector2(number + word, valueLab.FontSize) * Size, hasWord && value > 0 ? (number - word) / 2 * Size : 0);
    }

    protected override void OnFrame()
    {
        // During an aim it runs out: it would hide the strays that are aimed at.
        var step = JoystickBase.Current is null ? Clock.Step : Clock.RealStep * AimHaste;
        sumSeconds += step;
        // Where one hit has followed another, a third may.
        if (RisingFor + step >= 0 && patience > 0)
            patience -= step;
        else
            age += step;
        Show();
    }

    private static (Ink Ink, string Sign, string WordKey) LookOf(bool isCrit, PvpSkillActionType type) =>
        Looks.GetValueOrDefault(isCrit ? PvpSkillActionType.Crit : type, (Plain, "", ""));

    private static float Eased(float from, float to, float share) => float.Lerp(from, to, 1 - MathF.Pow(1 - Math.Clamp(share, 0, 1), 2));

    private void Show()
    {
        var rising = RisingFor;
        if (rising >= RiseSeconds)
        {
            End();
            return;
        }
        var scale = age < Beat ? Eased(0.6f, pop, age / Beat)
            : age < 2 * Beat ? Eased(pop, 1, age / Beat - 1)
            : rising < -Beat ? Eased(1, Swell, (age - 2 * Beat) / swellSeconds)
            : Eased(Swell, 1, rising / Beat + 1);
        Transform.LocalScale = new(scale * Size);
        Rise(Eased(0, RiseHeight, rising / RiseSeconds));
        Transform.LocalPosition = Place - lean * Vector3.UnitX;
        valueLab.Alpha = tipLab.Alpha = clarity * Eased(1, 0, rising / fadeSeconds);
    }

    /// <summary>It rises until it meets another or a hero's face, and fades below that.</summary>
    private void Rise(float height)
    {
        isHeld |= height > 0 && !HarmWndManager.Instance.Fits(PlaceAt(height), this);
        risen = isHeld ? risen : height;
        Place = PlaceAt(risen);
    }

    private Vector3 PlaceAt(float height)
    {
        var place = OwnPlace + aside;
        return place with { Y = MathF.Min(place.Y + height, HarmWndManager.Highest) };
    }

    private sealed record Ink(Colour Top, Colour Bottom, Colour Outline)
    {
        public static Ink Of(string top, string bottom, string outline) =>
            new(Colour.Parse(top), Colour.Parse(bottom), Colour.Parse(outline));

        public void Write(Label label, string text) => (label.Gradient, label.EffectColour, label.Text) = ((Top, Bottom), Outline, text);
    }
}
