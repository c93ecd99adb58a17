using System.Net.NetworkInformation;

namespace Sixways.Game.Net;

/// <summary>The identifiers that envelopes carry.</summary>
public static class PlatformUtility
{
    /// <summary>32 random lower-case hexadecimal digits.</summary>
    public static string GenerateGUID() => Guid.NewGuid().ToString("N");

    /// <summary>The device's id, or a fresh one where it has none. A guest logs in with it, so it is kept out of the log.</summary>
    public static string GetMacAddress() => string.IsNullOrWhiteSpace(Application.DeviceId) ? GenerateGUID() : Application.DeviceId;

    /// <summary>The hardware address of the first network interface that has one; empty when there is none, or no list of them.</summary>
    public static string GetMacAddressExceptAndroid()
    {
        try
        {
            return NetworkInterface.GetAllNetworkInterfaces().Select(card => card.GetPhysicalAddress().ToString())
                .FirstOrDefault(address => address.Trim('0') != "", "");
        }
        catch (Exception failure) when (failure is NetworkInformationException or PlatformNotSupportedException)
        {
            return "";
        }
    }
}
