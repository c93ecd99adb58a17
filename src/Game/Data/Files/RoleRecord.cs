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

/// <summary>
/// A record that this machine keeps for each role. It is read when it is first asked for, and empty when it is missing or damaged.
/// </summary>
/// <param name="form">What <see cref="RoleRecord.Name"/> makes the file's name of.</param>
public sealed class RoleRecord<T>(string form) where T : class, IMessage<T>, new()
{
    private static readonly MessageParser<T> Parser = new(() => new T());

    private T? held;

    private static VeskDataManager Files => VeskDataManager.GetInstance();

    public T Value => held ??= Files.LoadExteralData(RoleRecord.Name(form), Parser, VeskDataManager.DATA_LOG_FORMAT) ?? new();

    public void Save(T value) => Files.WriteData(RoleRecord.Name(form), held = value, VeskDataManager.DATA_LOG_FORMAT);

    /// <summary>Another role may come, with a record of its own.</summary>
    public void Forget() => held = null;
}
