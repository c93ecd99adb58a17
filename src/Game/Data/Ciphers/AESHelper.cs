using System.Security.Cryptography;
using System.Text;

namespace Sixways.Game.Data;

/// <summary>AES in CBC mode with PKCS#7 padding, under the key of the build settings.</summary>
public static class AESHelper
{
    /// <summary>The form has no place for a vector of its own, so all files share this one.</summary>
    private static ReadOnlySpan<byte> Vector => "Sixways.AES.CBC."u8;

    public static byte[] AESEncrypt(byte[] inputByteArray)
    {
        using var cipher = CreateCipher();
        return cipher.EncryptCbc(inputByteArray, Vector);
    }

    public static byte[] AESDecrypt(byte[] cipherText)
    {
        using var cipher = CreateCipher();
        return cipher.DecryptCbc(cipherText, Vector);
    }

    private static Aes CreateCipher()
    {
        var cipher = Aes.Create();
        cipher.Key = Encoding.UTF8.GetBytes(PlatformMetaData.Instance.EncryptKey);
        return cipher;
    }
}
