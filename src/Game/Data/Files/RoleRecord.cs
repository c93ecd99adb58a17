namespace Sixways.Game.Data;

/// <summary>Names the local records that belong to one role: a prefix, the login and the role.</summary>
public static class RoleRecord
{
    /// <param name="form">A prefix, or a form with places for both, such as "likes_{0}_{1}".</param>
    public static string Name(string form)
    {
        var (login, role) = (Safe(SessionManager.GetInstance().GetLoginId()), Safe(PlayerInfo.Instance.GpId));
        return form.Contains("{0}") ? string.Format(form, login, role) : form + login + role;
    }

    // The ids come from a server, and must neither leave the folder nor break a form.
    private static string Safe(string id) =>
        string.Concat(id.Select(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '@' ? letter : '_'));
}
