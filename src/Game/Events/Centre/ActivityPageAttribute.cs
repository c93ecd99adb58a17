using System.Reflection;

namespace Sixways.Game.Events;

/// <summary>
/// Makes a <see cref="ComAct"/> the page of these events, in whichever window they have a tab. An event that no class names has the page
/// of steps.
/// </summary>
/// <param name="template">Its root carries the class.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ActivityPageAttribute(string template, params int[] events) : Attribute
{
    private const string PageOfSteps = "ComActContentObj";

    private static readonly Dictionary<int, string> Pages = (
        from type in typeof(ActivityPageAttribute).Assembly.GetTypes()
        let mark = type.GetCustomAttribute<ActivityPageAttribute>()
        where mark != null
        from id in mark.Events
        select (id, mark.Template)).ToDictionary();

    public string Template => template;

    public IReadOnlyList<int> Events => events;

    public static string TemplateOf(int eventId) => Pages.GetValueOrDefault(eventId, PageOfSteps);
}
