namespace Sixways.ContentBuilder.Sounds;

/// <summary>The echo of a room: sixteen delays that feed each other, behind eight that blur what comes in.</summary>
public static class Room
{
    private const int Count = 16, Mask = 8191;
    private static readonly int[] Lengths =
        [1283, 1433, 1559, 1601, 1747, 1867, 2003, 2053, 2251, 2399, 2521, 2617, 2797, 2939, 3121, 3307];
    private static readonly int[] Blurs = [113, 131, 229, 251, 409, 383, 661, 709];

    /// <summary>
    /// Adds the echo of one sound to another; it is silent after so many seconds. In a loop a first round only fills the room.
    /// </summary>
    public static Sound Fill(Sound dry, Sound wet, double seconds, bool loop)
    {
        if (!loop)
            dry.Reach(dry.Length + (int)(seconds * Sound.Rate));
        wet.Reach(dry.Length);
        var size = seconds < 1 ? .5 : 1;
        var lines = Lengths.Select(_ => new float[Mask + 1]).ToArray();
        var blurs = Blurs.Select(_ => new float[Mask + 1]).ToArray();
        var feedback = Lengths.Select(length => (float)Math.Pow(10, -3 * length * size / Sound.Rate / seconds)).ToArray();
        var away = new double[Count];
        var soft = new float[Count];
        var heard = new float[Count];
        for (var now = loop ? -dry.Length : 0; now < dry.Length; now++)
        {
            var i = now < 0 ? now + dry.Length : now;
            // Each delay breathes a little, or the echo would ring like a pipe. The breaths fit the loop.
            for (var j = 0; j < Count && i % 16 == 0; j++)
                away[j] = Lengths[j] * size + 10 * Math.Sin(Math.Tau * (2 * j + 25) * i / Math.Max(dry.Length, 60 * Sound.Rate) + j);
            var sum = 0f;
            for (var j = 0; j < Count; j++)
            {
                var whole = (int)away[j];
                var (a, b) = (lines[j][now - whole & Mask], lines[j][now - whole - 1 & Mask]);
                soft[j] += .55f * (a + (float)(away[j] - whole) * (b - a) - soft[j]);
                heard[j] = soft[j] * feedback[j];
                sum += heard[j] * 2 / Count;
            }
            for (var side = 0; side < 2; side++)
            {
                var value = dry[side][i];
                for (var j = side; j < Blurs.Length; j += 2)
                {
                    // A blur passes all tones and only spreads them in time.
                    var kept = blurs[j][now - Blurs[j] & Mask];
                    var through = kept - .68f * value;
                    blurs[j][now & Mask] = value + .68f * through;
                    value = through;
                }
                for (var j = side; j < Count; j += 2)
                {
                    lines[j][now & Mask] = heard[j] - sum + value;
                    if (now >= 0)
                        wet[side][i] += j % 4 < 2 ? heard[j] / 2 : -heard[j] / 2;
                }
            }
        }
        return wet;
    }
}
