namespace Sixways.ContentBuilder.Sounds;

/// <summary>The frequencies that a wooden body, a bell or a throat makes louder. floor is what is left of all others.</summary>
internal sealed class Body(Note note)
{
    private readonly double[] peaks = note.List("body");
    private readonly double floor = note["floor", .35], narrow = note["narrow", 4];

    public double At(double hertz) =>
        peaks.Length == 0 ? 1 : floor + peaks.Sum(peak => 1 / (1 + Math.Pow(narrow * (hertz / peak - peak / hertz), 2)));
}
