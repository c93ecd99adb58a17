using System.Diagnostics.CodeAnalysis;

namespace Sixways.LocalServer;

/// <summary>Ends a command with a status. Whatever the command has changed so far is undone.</summary>
public sealed class Refusal(int status) : Exception($"Refused with status {status}.")
{
    public int Status => status;

    public static void Unless([DoesNotReturnIf(false)] bool allowed, int status)
    {
        if (!allowed)
            throw new Refusal(status);
    }

    public static void If([DoesNotReturnIf(true)] bool refused, int status) => Unless(!refused, status);
}
