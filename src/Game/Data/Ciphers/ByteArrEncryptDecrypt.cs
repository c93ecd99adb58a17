namespace Sixways.Game.Data;

/// <summary>Scrambles bytes in place with a repeating table; doing it twice restores them. It hides from a glance, no more.</summary>
public sealed class ByteArrEncryptDecrypt
{
    private static readonly int[] Table =
        [173, 38, 241, 92, 7, 199, 114, 61, 226, 149, 83, 20, 187, 104, 250, 45, 138, 211, 69, 30, 164, 121, 233, 54, 157, 12];

    /// <summary>A range that leaves the array, or an empty key, fails before any byte has changed.</summary>
    public void Encode(byte[] buff, int offset, int[] Key, int keyoffset, int len)
    {
        if (len < 1)
            return;
        ArgumentOutOfRangeException.ThrowIfZero(Key.Length);
        ArgumentOutOfRangeException.ThrowIfNegative(keyoffset);
        var range = buff.AsSpan(offset, len);
        for (var place = 0; place < len; place++)
            range[place] ^= (byte)Key[((long)keyoffset + place) % Key.Length];
    }

    public void Decode(byte[] buff, int offset, int[] Key, int keyoffset, int len) => Encode(buff, offset, Key, keyoffset, len);

    public byte[]? EncryptBytes(byte[]? data)
    {
        if (data is not null)
            Encode(data, 0, Table, 0, data.Length);
        return data;
    }

    public byte[]? DecrypteBytes(byte[]? data) => EncryptBytes(data);
}
