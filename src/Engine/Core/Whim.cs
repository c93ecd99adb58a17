namespace Sixways.Engine;

/// <summary>
/// Random numbers for what is only seen, such as blinking. They are separate from <see cref="Chance"/>, so that they don't change a battle.
/// </summary>
public static class Whim
{
    public static float Float(float min, float max) => float.Lerp(min, max, Random.Shared.NextSingle());
}
