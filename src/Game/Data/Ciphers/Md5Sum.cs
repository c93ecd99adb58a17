/*
 * Hashes bytes with MD5; text is hashed as its UTF-8 bytes, so both overloads agree on the same
 * content.
 */
using System.Security.Cryptography;
using System.Text;

namespace Sixways.Game.Data;

/// <summary>MD5 digests as 32 lower-case hexadecimal digits.</summary>
public static class Md5Sum
{
    public static string Encode(string strToEncrypt) => Encode(Encoding.UTF8.GetBytes(strToEncrypt));

    public static string Encode(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));
}
