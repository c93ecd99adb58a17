namespace Sixways.ContentBuilder.Sounds;

/// <summary>A note as it stands in a score; start and length are in bars.</summary>
internal sealed record WrittenNote(Line Part, string Instrument, int Key, double Start, double Force)
{
    /// <summary>Sums of shares of a bar miss their moment by less than this.</summary>
    public const double Tolerance = 1e-6;

    public double Length { get; set; }

    public bool EndsAt(double moment) => Math.Abs(Start + Length - moment) < Tolerance;
}
