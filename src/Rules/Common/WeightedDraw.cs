namespace Sixways.Rules;

/// <summary>The one way in which rows are drawn by weight.</summary>
public static class WeightedDraw
{
    /// <summary>
    /// Takes the first row at which the sum of the weights reaches the roll. So the first row has one chance more than its weight and
    /// the last one less, and without any weight the first is drawn.
    /// </summary>
    /// <param name="roll">Given the sum of all weights, gives a number from 0 to below it.</param>
    public static T? DrawByWeight<T>(this IReadOnlyList<T> rows, Func<T, int> weightOf, Func<int, int> roll) where T : class
    {
        var total = rows.Sum(weightOf);
        var left = total > 0 ? roll(total) : 0;
        return rows.FirstOrDefault(row => (left -= weightOf(row)) <= 0);
    }
}
