/*
 * Builds a JSON object and returns its text; a reply repeats its request's operation id, which
 * ties the two together.
 */
namespace Sixways.LocalServer;

/// <summary>The texts of replies and pushes.</summary>
internal static class Replies
{
    public static string To(Envelope request, int status, JsonValue? members = null, IEnumerable<JsonValue>? items = null)
    {
        var reply = new JsonValue
        {
            [NetStatus.OPID] = request.OpId,
            [NetStatus.SC] = status,
            [NetStatus.NOTIFY_LIST] = JsonValue.Array(items ?? []),
        };
        // These come last, so a notify list given to Faults.AnswerWith replaces the one set above.
        foreach (var (key, member) in members?.Members ?? [])
            reply[key] = member;
        return reply.ToJson();
    }

    /// <summary>
    /// Answers no request, so it carries no operation id.
    /// </summary>
    public static string Push(IEnumerable<JsonValue> items) =>
        new JsonValue { [NetStatus.SC] = StatusCode.Success, [NetStatus.NOTIFY_LIST] = JsonValue.Array(items) }.ToJson();
}
