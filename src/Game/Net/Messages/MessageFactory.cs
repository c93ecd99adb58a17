namespace Sixways.Game.Net;

/// <summary>Tells what a received line is.</summary>
public static class MessageFactory
{
    /// <summary>Never fails: a line that cannot be decoded gives an <see cref="ErrorMessage"/>.</summary>
    public static Message Deserialize(string line)
    {
        if (line.Length == 0)
            return new ErrorMessage("Message is a null message");
        if (line.StartsWith(WireWords.BattleFrame, StringComparison.Ordinal))
            return new BattleMessage(line);
        try
        {
            return ZipUtility.UnZip(line) switch
            {
                WireWords.HeartbeatAnswer => new NoopMessage(),
                var text when text.Contains('{') => JSONMessage.Deserialize(text),
                var text => new TimeMessage(text),
            };
        }
        catch (FormatException failure)
        {
            return new ErrorMessage(failure.Message);
        }
    }
}
