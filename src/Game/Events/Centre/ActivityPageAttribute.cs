namespace Sixways.Game.Events;

/// <summary>
/// Makes a <see cref="ComAct"/> the page of all events of these kinds, in whichever window they have a tab. The others have the page of
/// steps.
/// </summary>
/// <param name="template">Its root carries the class.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ActivityPageAttribute(string template, params EventKind[] kinds) : Attribute
{
    private const string PageOfSteps = "ComActContentObj";

    private static readonly Dictionary<EventKind, string> Pages = (
        from mark in Catalogue.ClassMarks<ActivityPageAttribute>()
        from kind in mark.Kinds
        select (kind, mark.Template)).ToDictionary();

    public string Template => template;

    public IReadOnlyList<EventKind> Kinds => kinds;

    public static string TemplateOf(int eventId) => Pages.GetValueOrDefault(Occasion.KindOf(eventId), PageOfSteps);
}
