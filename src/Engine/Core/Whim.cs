namespace Sixways.Engine;

/// <summary>
/// Random numbers for what is only seen. They are apart from <see cref="Chance"/>, so that a battle's luck doesn't
/// depend on whose portrait blinks beside it.
/// </summary>
public static class Whim
{
    public static float Float(float min, float max) => float.Lerp(min, max, Random.Shared.NextSingle());
}
