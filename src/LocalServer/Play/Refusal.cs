using System.Diagnostics.CodeAnalysis;

namespace Sixways.LocalServer;

/// <summary>Ends a command with a status. Whatever the command has changed so far is undone.</summary>
/// <param name="concerned">The id of what is refused, for the few statuses with which a client goes on by itself.</param>
public sealed class Refusal(int status, string concerned = "") : Exception($"Refused with status {status}.")
{
    public int Status => status;

    public string Concerned => concerned;

    public static void Unless([DoesNotReturnIf(false)] bool allowed, int status)
    {
        if (!allowed)
            throw new Refusal(status);
    }

    public static void If([DoesNotReturnIf(true)] bool refused, int status) => Unless(!refused, status);
}
