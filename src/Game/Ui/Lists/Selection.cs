namespace Sixways.Game.Ui;

/// <summary>What is chosen in a list that changes while it is seen.</summary>
public static class Selection
{
    /// <summary>The same as before. Once that has gone, the first takes its place.</summary>
    /// <param name="chosen">The key of what was chosen; the default when the player has still to see the first.</param>
    public static T? Keep<T, TKey>(IReadOnlyList<T> list, Func<T, TKey> keyOf, TKey? chosen) where T : class
    {
        var keys = EqualityComparer<TKey>.Default;
        if (list.FirstOrDefault(thing => keys.Equals(keyOf(thing), chosen)) is { } same)
            return same;
        if (!keys.Equals(chosen, default))
            Pointer.EndClick();
        return list.At(0);
    }
}
