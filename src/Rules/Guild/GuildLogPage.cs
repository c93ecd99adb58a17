namespace Sixways.Rules;

/// <summary>The pages of a guild's log: who has signed in, what the warehouse has given to whom, and all else that happens.</summary>
public enum GuildLogPage { Events, SignIns, Allotments }

public static class GuildLogPages
{
    /// <summary>So many of its latest lines each page keeps, however much the others tell.</summary>
    public const int MostLines = 50;

    public static GuildLogPage Page(this SocietyLogType type) => type switch
    {
        SocietyLogType.SignIn => GuildLogPage.SignIns,
        SocietyLogType.StoryWarehouseAllot => GuildLogPage.Allotments,
        _ => GuildLogPage.Events,
    };
}
