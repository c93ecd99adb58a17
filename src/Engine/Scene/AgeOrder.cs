/*
 * Finds a component's place by binary search on its creation serial, so a list must already be in
 * that order.
 */
namespace Sixways.Engine;

/// <summary>Keeps lists of components in the order of their creation.</summary>
internal static class AgeOrder
{
    private static readonly Comparer<Component> Order = Comparer<Component>.Create(Component.ByCreation);

    public static void AddByAge<T>(this List<T> list, T component) where T : Component
    {
        // A component already in the list is not added twice; otherwise the search returns the
        // complement of the insertion index.
        if (list.BinarySearch(component, Order) is < 0 and var missing)
            list.Insert(~missing, component);
    }

    public static void RemoveByAge<T>(this List<T> list, T component) where T : Component
    {
        if (list.BinarySearch(component, Order) is >= 0 and var index)
            list.RemoveAt(index);
    }
}
