namespace Sixways.LocalServer;

/// <summary>
/// What hostile peers make a server say. However many there are, each kind of line is written once a minute, and else counted.
/// </summary>
internal sealed class PeerLog(Action<string> log, TimeProvider time)
{
    private static readonly TimeSpan Quiet = TimeSpan.FromMinutes(1);

    private readonly Dictionary<string, (long Since, int More)> said = [];

    /// <param name="kind">The line without what the peer has chosen in it.</param>
    public void Say(string kind, string detail = "")
    {
        lock (said)
        {
            var isKnown = said.TryGetValue(kind, out var last);
            if (isKnown && time.GetElapsedTime(last.Since) < Quiet)
            {
                said[kind] = last with { More = last.More + 1 };
                return;
            }
            said[kind] = (time.GetTimestamp(), 0);
            log(kind + detail + (last.More > 0 ? $" So it was {last.More} times since the last such line." : ""));
        }
    }
}
