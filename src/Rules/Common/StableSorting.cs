namespace Sixways.Rules;

/// <summary>Sorting that keeps equal entries in their order, which <see cref="List{T}.Sort()"/> does not.</summary>
public static class StableSorting
{
    public static void StableSort<T>(this List<T> list, Comparison<T> compare)
    {
        var sorted = list.Order(Comparer<T>.Create(compare)).ToArray();
        list.Clear();
        list.AddRange(sorted);
    }
}
