namespace Sixways.Rules;

/// <summary>The ways in which rows are indexed. Every map lists its keys in the order of their first row.</summary>
public static class Keyed
{
    /// <summary>Of rows with one key, the first counts.</summary>
    public static OrderedDictionary<TKey, TRow> FirstWins<TKey, TRow>(this IEnumerable<TRow> rows, Func<TRow, TKey> keyOf)
        where TKey : notnull
    {
        var map = new OrderedDictionary<TKey, TRow>();
        foreach (var row in rows)
            map.TryAdd(keyOf(row), row);
        return map;
    }

    /// <summary>Of rows with one key, the last counts, in the first one's place.</summary>
    public static OrderedDictionary<TKey, TRow> LastWins<TKey, TRow>(this IEnumerable<TRow> rows, Func<TRow, TKey> keyOf)
        where TKey : notnull
    {
        var map = new OrderedDictionary<TKey, TRow>();
        foreach (var row in rows)
            map[keyOf(row)] = row;
        return map;
    }

    /// <summary>A repeated key is an error that names the row type and the key.</summary>
    public static OrderedDictionary<TKey, TRow> Unique<TKey, TRow>(this IEnumerable<TRow> rows, Func<TRow, TKey> keyOf)
        where TKey : notnull
    {
        var map = new OrderedDictionary<TKey, TRow>();
        foreach (var row in rows)
        {
            if (!map.TryAdd(keyOf(row), row))
                throw new InvalidDataException($"Two rows of {typeof(TRow).Name} have the key {keyOf(row)}.");
        }
        return map;
    }

    /// <summary>The rows of each key, in file order.</summary>
    public static OrderedDictionary<TKey, List<TRow>> Grouped<TKey, TRow>(this IEnumerable<TRow> rows, Func<TRow, TKey> keyOf)
        where TKey : notnull
    {
        var map = new OrderedDictionary<TKey, List<TRow>>();
        foreach (var row in rows)
        {
            var key = keyOf(row);
            if (!map.TryGetValue(key, out var group))
                map.Add(key, group = []);
            group.Add(row);
        }
        return map;
    }

    /// <summary>Rows by two keys; of rows with the same two, the last counts, in the first one's place.</summary>
    public static OrderedDictionary<TOuter, OrderedDictionary<TInner, TRow>> Nested<TOuter, TInner, TRow>(
        this IEnumerable<TRow> rows, Func<TRow, TOuter> outer, Func<TRow, TInner> inner)
        where TOuter : notnull where TInner : notnull => rows.Grouped(outer).Mapped(group => group.LastWins(inner));

    /// <summary>The row at a position counted from 0, or null outside the list.</summary>
    public static TRow? At<TRow>(this IReadOnlyList<TRow> rows, int position) where TRow : class =>
        position >= 0 && position < rows.Count ? rows[position] : null;

    /// <summary>A price by purchases made: past the end the last entry, and the type's default for an empty list.</summary>
    public static T? AtOrLast<T>(this IReadOnlyList<T> entries, int position) =>
        entries.Count == 0 ? default : entries[Math.Clamp(position, 0, entries.Count - 1)];

    /// <summary>The same keys, with something made of each value.</summary>
    public static OrderedDictionary<TKey, TTo> Mapped<TKey, TFrom, TTo>(this OrderedDictionary<TKey, TFrom> map, Func<TFrom, TTo> change)
        where TKey : notnull
    {
        var mapped = new OrderedDictionary<TKey, TTo>(map.Count);
        foreach (var (key, value) in map)
            mapped.Add(key, change(value));
        return mapped;
    }
}
