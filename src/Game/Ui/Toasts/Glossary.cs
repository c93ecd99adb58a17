using System.Text.RegularExpressions;

namespace Sixways.Game.Ui;

/// <summary>
/// Explains the word on which the pointer rests, on every screen: a caption such as "Tenacity" or "Power 1,200", or a word that
/// <see cref="Mark"/> has marked in a text. The words stand in <c>content/texts/glossary.tsv</c>. A <see cref="HoverTip"/> comes first.
/// </summary>
public sealed partial class Glossary : Component
{
    private const string Caption = "glossary_", BattleWord = "battle_word_";

    /// <summary>A hand that only trembles still reads.</summary>
    private const float Reach = 14;

    private SceneObject? shown;
    private Label? explained;
    private Vector2 place;

    /// <summary>The text of a skill or of anything like it. Each word of battle is marked where it stands first.</summary>
    public static string Mark(string text)
    {
        var marked = new HashSet<string>();
        return Word().Replace(text, word =>
            KeyOf(word.Value) is { } key && marked.Add(key) ? $"[url={key}]{word.Value}[/url]" : word.Value);
    }

    protected override void OnFrame()
    {
        if (shown != null && explained is not { ActiveAndEnabled: true })
            Hide();
        if (!Pointer.Held && Vector2.Distance(place, Pointer.Position) < (shown == null ? 1 : Reach))
            return;
        place = Pointer.Position;
        Hide();
        // What only comes to lie under a pointer that rests where it has clicked wasn't asked for.
        if (!Pointer.Held && place != Pointer.LastRelease.Place)
            After(HoverTip.RestSeconds, Explain, TimeKind.Real);
    }

    /// <summary>Attack speed is a word of its own.</summary>
    [GeneratedRegex("[A-Za-z]+( speed)?")]
    private static partial Regex Word();

    private static string? TextOf(string key) => LanguageManager.GetInstance().FindText(key);

    /// <summary>"Stuns" is explained as "stun".</summary>
    private static string? KeyOf(string word)
    {
        var key = BattleWord + word.ToLowerInvariant().Replace(' ', '_');
        return TextOf(key) != null ? key : key is [.. var singular, 's'] && TextOf(singular) != null ? singular : null;
    }

    /// <summary>A caption counts without its figures. Elsewhere than among attributes, "Defence" may be a place's.</summary>
    private static string? TextOfCaption(Label label)
    {
        var words = string.Join('_', Word().Matches(label.Shown).Select(word => word.Value.ToLowerInvariant()));
        return TextOf(Caption + words) ?? (label.Object.Parent?.Get<AttributeLine>() == null ? null : TextOf(BattleWord + words));
    }

    private void Hide()
    {
        Cancel(Explain);
        shown?.Destroy();
        (shown, explained) = (null, null);
    }

    private void Explain()
    {
        if (Interface.At(place)?.Get<HoverTip>() is { Text: not "" } || Interface.LabelAt(place) is not { } label
            || label.Object.Parent?.Get<Button>() != null || label.Object.Above<UIComponent>() != UIManager.GetInstance().PeakUIComponent())
            return;
        var point = Interface.ToWorld(place);
        var link = label.LinkAt(new(point, 0));
        if ((link.StartsWith(BattleWord) ? TextOf(link) : TextOfCaption(label)) is not { } text)
            return;
        explained = label;
        shown = HoverTip.Tell(text, point - new Vector2(Reach), point + new Vector2(Reach));
    }
}
