namespace Sixways.ContentBuilder.Sounds;

/// <summary>
/// A filter whose frequency may move while it runs. It gives what lies above, around or below that; with a high q it is a resonance.
/// </summary>
internal struct Filter
{
    private float a1, a2, a3, k, one, two;

    public Filter(double hertz, double q) => Tune(hertz, q);

    public void Tune(double hertz, double q)
    {
        var g = Math.Tan(Math.PI * Math.Clamp(hertz, 15, 20000) / Sound.Rate);
        k = (float)(1 / q);
        a1 = (float)(1 / (1 + g * (g + k)));
        (a2, a3) = ((float)(g * a1), (float)(g * g * a1));
    }

    public float High(float value) => Run(value).High;
    public float Band(float value) => Run(value).Band;
    public float Low(float value) => Run(value).Low;

    private (float High, float Band, float Low) Run(float value)
    {
        var rest = value - two;
        var (band, low) = (a1 * one + a2 * rest, two + a2 * one + a3 * rest);
        (one, two) = (2 * band - one, 2 * low - two);
        return (value - k * band - low, k * band, low);
    }
}
