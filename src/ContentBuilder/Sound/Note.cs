namespace Sixways.ContentBuilder.Sounds;

/// <summary>
/// A note for an instrument, and its line with the options. Turn is the file's number among those of its recipe. Bound notes follow the one
/// before without a new breath.
/// </summary>
public sealed record Note(Line Line, double Pitch, double Length, double Force, Random Dice, int Turn = 0, bool Bound = false)
{
    /// <summary>Reading an option may throw the dice, so the order of reading is part of the sound.</summary>
    public double this[string option, double otherwise] => Line.Number(option, otherwise, this);

    public (double From, double To) Span(string option, double otherwise) => Line.Span(option, otherwise, this);

    public double[] List(string option) => Line.List(option, this);

    public double Chance(double least, double range) => least + range * Dice.NextDouble();
}
