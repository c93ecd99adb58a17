using System.Reflection;
using System.Xml;

namespace Sixways.Engine;

/// <summary>What all templates share: the game's look-ups, and the check.</summary>
public static class Templates
{
    /// <summary>The text of a key, null for an unknown one. Without this look-up, keys are shown as they are.</summary>
    public static Func<string, string?>? Texts { get; set; }

    /// <summary>The path of an asset's short name, null for a name that is to be taken as it is.</summary>
    public static Func<string, string?>? Names { get; set; }

    /// <summary>The sound of all clicks without one of their own; <c>&lt;playSound/&gt;</c> keeps a button silent.</summary>
    public static string? ClickSound { get; set; }

    /// <summary>Reads every template, or those below one folder, and lists what is wrong with them.</summary>
    public static IReadOnlyList<TemplateFault> Check(string? folder = null) =>
    [
        .. Resources.Files(".xml").Where(file => folder == null || file.StartsWith(Path.GetFullPath(folder), StringComparison.Ordinal))
            .SelectMany(CheckFile).Distinct().OrderBy(fault => fault.File, StringComparer.Ordinal).ThenBy(fault => fault.Line),
    ];

    internal static Asset? Load(Type kind, string name) =>
        (Names?.Invoke(name) is { } path ? Resources.Load(kind, path) : null) ?? Resources.Load(kind, name);

    private static List<TemplateFault> CheckFile(string file)
    {
        try
        {
            var plan = new TemplatePlan(new(file));
            foreach (var piece in plan.Pieces)
            {
                piece.Settings.ForEach(setting => CheckName(piece, setting));
                foreach (var unset in WidgetFields(piece).Where(field => !plan.Sets(piece, field)))
                    piece.Fault($"{piece.Type.Name}.{unset.Name} is not bound (declare it nullable if it may stay so)");
            }
            return plan.Faults;
        }
        catch (XmlException fault)
        {
            return [new(file, fault.LineNumber, fault.Message)];
        }
    }

    private static void CheckName(Piece piece, Setting setting)
    {
        if (setting.Is("key") && Members.SlotOf(piece.Type, "key") == null && Texts != null && Texts(setting.Value) == null)
            setting.Fault($"there is no text '{setting.Value}'");
        var named = Members.SlotOf(piece.Type, setting.Name)?.Member.GetCustomAttribute<NameAttribute>();
        if (named != null && setting.Value != "" && !named.Exists(setting.Value))
            setting.Fault($"there is no {named.Kind} '{setting.Value}'");
    }

    private static IEnumerable<FieldInfo> WidgetFields(Piece piece) => piece.IsOfEngine ? [] : piece.Type.GetFields().Where(field =>
        field.FieldType.IsAssignableTo(typeof(IRectangular))
        && new NullabilityInfoContext().Create(field).ReadState == NullabilityState.NotNull);
}
