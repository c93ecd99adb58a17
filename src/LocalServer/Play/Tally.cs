namespace Sixways.LocalServer;

/// <summary>
/// Something that quests and achievements count as it happens, declared as a static field of the feature in which it does. The numbers
/// stand in the sheet <c>counters</c>; a quest whose number nobody declares is passed over.
/// </summary>
public sealed class Tally(int counter)
{
    public int Counter => counter;
}

/// <summary>
/// Marks <c>static long Method(Player)</c>, which reads a counter off the player as he is now: a level, a number of heroes.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CountsAttribute(int counter) : Attribute
{
    public int Counter => counter;
}
