/*
 * Fixes a 32-digit hexadecimal id and a name at construction; builders made within the same second
 * share the name.
 */
namespace Sixways.Game.Framework;

/// <summary>A fresh identity with a provisional name.</summary>
public sealed class IDBuilder
{
    public const string kNamePrefix = "P00";

    private readonly string id = Guid.NewGuid().ToString("N");
    private readonly string name = kNamePrefix + WQUtility.GetStandardFileTime();

    public string GetID() => id;

    public string GetTempName() => name;
}
