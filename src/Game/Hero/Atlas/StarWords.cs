namespace Sixways.Game.Hero;

/// <summary>Finds a place for what each large star gives: beside it, and on no star, no line and no other words.</summary>
/// <param name="taken">What already lies on the page, counted from its middle as the stars are.</param>
public sealed class StarWords(IEnumerable<Box> taken)
{
    private const float Height = 24, Below = 38, Beside = 30;

    private readonly List<Box> taken = [.. taken];

    /// <summary>Where the middle of the words belongs, counted from the star.</summary>
    public Vector2 PlaceFor(Vector2 star, float width)
    {
        var aside = Beside + width / 2;
        var place = ((Vector2[])[new(0, -Below), new(0, Below), new(aside, 0), new(-aside, 0)]).MinBy(place => Covered(BoxAt(place)));
        taken.Add(BoxAt(place));
        return place;

        Box BoxAt(Vector2 place) => Box.Around(star + place, new(width, Height));
    }

    private float Covered(Box words) => taken.Sum(other => words.Intersect(other).Area);
}
