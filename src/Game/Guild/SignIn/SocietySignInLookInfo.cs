/*
 * Of turns one member's JSON into a record, and its CountOf picks each kind's total out of
 * signInInfo by status number.
 */
namespace Sixways.Game.Guild;

/// <summary>A member's sign-ins: today's kind, and how many of each kind ever.</summary>
public sealed record SocietySignInLookInfo(string name, SocietySignInStatus signInStatus, int totalCount, int Free, int Gold, int Jewel)
{
    public static SocietySignInLookInfo Of(JsonValue json)
    {
        return new(
            json["name"].GetText(), (SocietySignInStatus)json.GetInt("signInStatus"), json.GetInt("totalCount"),
            CountOf(SocietySignInStatus.signIn), CountOf(SocietySignInStatus.goldSignIn), CountOf(SocietySignInStatus.jewelSignIn));

        // A kind without an entry counts 0; if several entries share a status, the first one wins.
        int CountOf(SocietySignInStatus kind) =>
            json["signInInfo"].FirstOrDefault(entry => entry.GetInt("status") == (int)kind)?.GetInt("count") ?? 0;
    }
}
