/*
 * Shows the effect files shipped under models/Effect as a searchable list of buttons and hands the
 * chosen name to the callback given to Create. The names are read from disk once, on first use,
 * and every later picker shares them.
 */
namespace Sixways.Game.Tools;

/// <summary>All effects of the game by their names; what is typed narrows the list.</summary>
public sealed class EffectPicker : UIComponent
{
    private const string GUI_PATH = "EffectPicker", Folder = "models", Root = "Effect";

    private static readonly Lazy<string[]> Names = new(ReadNames);

    private Field searchInput = null!;
    private UIEndlessList grid = null!;
    private Action<string> chosen = null!;

    public static void Create(Action<string> chosen) => Create<EffectPicker>(GUI_PATH).chosen = chosen;

    protected override void OnStarted()
    {
        searchInput.Input.Focused = true;
        Redraw();
    }

    private static string[] ReadNames()
    {
        var folder = Path.Combine(PackagedTables.ShippedContent, Folder);
        return
        [
            .. Directory.GetFiles(Path.Combine(folder, Root), "*.xml", SearchOption.AllDirectories)
                .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/')).Order(),
        ];
    }

    private void Redraw() => grid.Show(
        [.. Names.Value.Where(name => name.Contains(searchInput.Value.Trim(), StringComparison.OrdinalIgnoreCase))],
        (Button button, string name) =>
        {
            // The button leaves out "Effect/", but the callback gets the full name:
            // "Effect/fire/ball" is shown as "fire/ball".
            button.Text = name[(Root.Length + 1)..];
            button.SetClick(() => EndThen(() => chosen(name)));
        });
}
