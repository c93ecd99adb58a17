namespace Sixways.Rules;

/// <summary>How a member has signed in today. The sign-in table has a row for each kind, in this order.</summary>
public enum SocietySignInStatus
{
    none = 0,
    signIn = 1,
    goldSignIn = 2,
    jewelSignIn = 3,
}
