/*
 * Reads one server entry of a login server reply into fixed properties, and derives from its
 * status the flags, icon name and text that screens show. Only PlayerName and Level can be set
 * afterwards; they are not read from the entry.
 */
namespace Sixways.Game.App;

/// <summary>One game server of the login server's list.</summary>
public sealed class AreaServerInfo(JsonValue json)
{
    public enum Status
    {
        Recommend = 1,
        Fluent = 2,
        Crowd = 3,
        Maintain = 4,
        Deleted = 5,
        Coming = 6,
    }

    public int Id { get; } = json.GetInt("areaId");

    public string Name { get; } = json["areaName"].GetText();

    public string Host { get; } = json.GetString("host");

    public int Port { get; } = json.GetInt("port");

    public string ServerLoc { get; } = json.GetString("serverLoc");

    public Status State { get; } = (Status)json.GetInt("status");

    public int Order { get; } = json.GetInt("order");

    /// <summary>Kept for a store's review; never chosen by default.</summary>
    public bool IsAudit { get; } = json.GetInt("isAudit") != 0;

    public string PlayerName { get; set; } = "";

    public int Level { get; set; }

    public bool IsRecommend => State == Status.Recommend;

    public bool IsFluent => State == Status.Fluent;

    public bool IsCrowd => State == Status.Crowd;

    public bool IsDeleted => State == Status.Deleted;

    /// <summary>
    /// A server without a host counts as under maintenance whatever its status says, since there is
    /// no address to connect to.
    /// </summary>
    public bool IsMaintain => State == Status.Maintain || Host.Length == 0;

    public bool IsChinaServer => ServerLoc == "server_loc_cn";

    public bool IsTWServer => ServerLoc == "server_loc_tw";

    public bool IsUSAServer => ServerLoc == "server_loc_usa";

    /// <summary>
    /// A deleted server is shown as one under maintenance, so status 5 gives "status_maintain" as
    /// its icon. The names in Status thus form part of sprite names and text keys: renaming one
    /// changes both lookups.
    /// </summary>
    private string StatusName => (IsDeleted ? Status.Maintain : State).ToString().ToLowerInvariant();

    public string GetStatusIcon() => $"status_{StatusName}";

    public string GetStatusText() => LanguageTool.GetText($"server_status_{StatusName}");
}
