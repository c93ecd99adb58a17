/*
 * Enciphers and deciphers with a new DES object per call, so calls share no state. Text is taken
 * as UTF-8, and the enciphered side is Base64, which the byte overload returns as character bytes.
 * DESDecrypt undoes both steps and needs the same key and vector.
 */
using System.Security.Cryptography;
using System.Text;

namespace Sixways.Game.Data;

/// <summary>DES in CBC mode with PKCS#7 padding, the enciphered side in Base64. Key and vector are eight ASCII characters each.</summary>
public static class CryptUtility
{
    public static string DESEncrypt(string strPlain, string strDESKey, string strDESIV) =>
        Encoding.UTF8.GetString(DESEncrypt(Encoding.UTF8.GetBytes(strPlain), strDESKey, strDESIV));

    public static byte[] DESEncrypt(byte[] inputByteArray, string strDESKey, string strDESIV)
    {
        using var cipher = CreateCipher(strDESKey, strDESIV);
        // Padding adds one to eight bytes: 8 bytes of input become 16 enciphered ones and 24
        // Base64 characters.
        return Encoding.UTF8.GetBytes(Convert.ToBase64String(cipher.EncryptCbc(inputByteArray, cipher.IV)));
    }

    public static string DESDecrypt(string strCipher, string strDESKey, string strDESIV)
    {
        using var cipher = CreateCipher(strDESKey, strDESIV);
        return Encoding.UTF8.GetString(cipher.DecryptCbc(Convert.FromBase64String(strCipher), cipher.IV));
    }

    internal static DES CreateCipher(string key, string vector)
    {
        var cipher = DES.Create();
        cipher.Mode = CipherMode.CBC;
        cipher.Padding = PaddingMode.PKCS7;
        cipher.Key = Encoding.ASCII.GetBytes(key);
        cipher.IV = Encoding.ASCII.GetBytes(vector);
        return cipher;
    }
}
