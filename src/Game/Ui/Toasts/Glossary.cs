using System.Text.RegularExpressions;

namespace Sixways.Game.Ui;

/// <summary>
/// Explains the word on which the pointer rests, on every screen: a caption such as "Tenacity" or "Power 1,200", or a word that
/// <see cref="Mark"/> has marked in a text. The words stand in <c>content/texts/glossary.tsv</c>. It also tells of the item whose picture
/// lies there, be it a prize, a price or a stock. A <see cref="HoverTip"/> comes first.
/// </summary>
public sealed partial class Glossary : Component
{
    private const string Caption = "glossary_", BattleWord = "battle_word_", ItemSprite = "item_";

    /// <summary>A hand that only trembles still reads.</summary>
    private const float Reach = 14;

    private SceneObject? shown;
    private Widget? explained;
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
        if (!Pointer.Held && Pointer.IsAsking)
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

    /// <summary>0 for what shows no item, such as the pale sign of an empty slot or list.</summary>
    private static int ItemOn(Widget widget) => widget switch
    {
        KnapsackItemCtr icon => icon.itemType,
        Stock stock => stock.Item,
        PriceUnit price => price.Item,
        Sprite { Grey: false, SpriteName: { } name }
            when name.StartsWith(ItemSprite) && int.TryParse(name[ItemSprite.Length..], out var item) => item,
        _ => 0,
    };

    private static bool IsOnTop(Widget widget) => widget.Object.Above<UIComponent>() == UIManager.GetInstance().PeakUIComponent();

    private void Hide()
    {
        Cancel(Explain);
        shown?.Destroy();
        (shown, explained) = (null, null);
    }

    private void Explain()
    {
        var touched = Interface.At(place);
        if (touched?.Get<HoverTip>() is { IsEmpty: false })
            return;
        if (Interface.LabelAt(place) is { } label && IsOnTop(label) && TextAt(label) is { } text)
            Tell(text, label);
        else if (Interface.WidgetAt(place, widget => ShownRows.Item(ItemOn(widget)) != null) is { } picture && IsOnTop(picture)
            && (touched?.Above<Window>() is not { } window || picture.Object.IsWithin(window.Object)))
            Tell(GameUtil.GetItemHint(ItemOn(picture)), picture);
    }

    private string? TextAt(Label label)
    {
        if (label.Object.Parent?.Get<Button>() != null)
            return null;
        var link = label.LinkAt(new(Interface.ToWorld(place), 0));
        return link.StartsWith(BattleWord) ? TextOf(link) : TextOfCaption(label);
    }

    private void Tell(string text, Widget what)
    {
        var point = Interface.ToWorld(place);
        explained = what;
        shown = HoverTip.Tell(text, point - new Vector2(Reach), point + new Vector2(Reach));
    }
}
