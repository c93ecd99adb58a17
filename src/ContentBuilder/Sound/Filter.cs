namespace Sixways.ContentBuilder.Sounds;

/// <summary>
/// A filter whose frequency may move while it runs. It gives what lies above, around or below that; with a high q it is a resonance.
/// </summary>
internal struct Filter
{
    /// <summary>A filter with a changing frequency is updated after so many samples.</summary>
    public const int SamplesPerTuning = 16;

    private const double LowestHertz = 15, HighestHertz = 20000;

    private float damping, bandKept, crossing, lowTaken;
    private float bandState, lowState;

    public Filter(double hertz, double q) => Tune(hertz, q);

    public void Tune(double hertz, double q)
    {
        var pace = Math.Tan(Math.PI * Math.Clamp(hertz, LowestHertz, HighestHertz) / Sound.Rate);
        damping = (float)(1 / q);
        bandKept = (float)(1 / (1 + pace * (pace + damping)));
        crossing = (float)(pace * bandKept);
        lowTaken = (float)(pace * pace * bandKept);
    }

    public float High(float value) => Run(value).High;

    public float Band(float value) => Run(value).Band;

    public float Low(float value) => Run(value).Low;

    private (float High, float Band, float Low) Run(float value)
    {
        var rest = value - lowState;
        var band = bandKept * bandState + crossing * rest;
        var low = lowState + crossing * bandState + lowTaken * rest;
        bandState = 2 * band - bandState;
        lowState = 2 * low - lowState;
        return (value - damping * band - low, damping * band, low);
    }
}
