namespace Sixways.Game.Guild;

/// <summary>The player's guild. The server decides everything in it; this follows.</summary>
public sealed class SocietyInfo
{
    private readonly OrderedDictionary<string, SocietyMemberInfo> members = [], applicants = [];
    private readonly JsonValue settings;

    public SocietyInfo(JsonValue document)
    {
        settings = document;
        foreach (var member in document["members"].Select(json => new SocietyMemberInfo(json)))
            members[member.GpId] = member;
        foreach (var applicant in document["applyInfo"].Select(json => new SocietyMemberInfo(json)))
            applicants[applicant.GpId] = applicant;
        UpdateAssets(document["bagInfo"]);
    }

    public string ID => settings.GetString("id");

    public string Name => settings["name"].GetText();

    public SocietyBadge Badge => SocietyBadge.Of(settings);

    public SocietyMemberInfo? Lord => Members.GetValueOrDefault(settings.GetString("lord"));

    public string LordName => Lord?.Name ?? settings["lordName"].GetText();

    /// <summary>What everybody reads.</summary>
    public string Notice => settings["notice"].GetText();

    /// <summary>What only members read.</summary>
    public string InNotice => settings["inNotice"].GetText();

    public SocietyJoinStatus JoinStatus => (SocietyJoinStatus)settings.GetInt("joinStatus");

    public long SwordLimit => settings.GetLong("swordLimit");

    public int LevelLimit => settings.GetInt("levelLimit");

    public long TotalSword => members.Values.Sum(member => member.BattleSword);

    public int SocietyRank => settings.GetInt("societyRank");

    /// <summary>What today's sign-ins have added up to; chests open by it.</summary>
    public int SocietyActiveValue => settings.GetInt("societyActiveValue");

    public int signInCount => settings.GetInt("signInCount");

    /// <summary>By the player's id.</summary>
    public IReadOnlyDictionary<string, SocietyMemberInfo> Members => members;

    public IReadOnlyDictionary<string, SocietyMemberInfo> ApplyInfo => applicants;

    /// <summary>All the experience that the guild has ever had.</summary>
    public long Experience { get; private set; }

    /// <summary>Experience that is lost again doesn't lower it.</summary>
    public int Level { get; private set; }

    /// <summary>Experience above that of the present level, and from there to the next; 0 at the top.</summary>
    public (long Reached, long Needed) Exp => Rows.Level(Level + 1) is { } next && Rows.Level(Level) is { } own
        ? (Math.Max(0, Experience - own.Exp), next.Exp - own.Exp)
        : default;

    private static GuildRows Rows => SocietyManager.Instance.Rows;

    public int GetMaxNumberNum() => Rows.Level(Level)?.MaxMemberCount ?? 0;

    /// <summary>Takes what has changed, and leaves out what is null.</summary>
    public void UpdateInfo(JsonValue changes)
    {
        foreach (var (name, value) in changes.Members.Where(change => !change.Value.IsNull()))
            settings[name] = value;
    }

    public void UpdateAssets(JsonValue assets, bool isGain = true)
    {
        foreach (var asset in assets.Where(asset => asset.GetInt("type") == KnapsackType.SocietyExp))
            Experience += isGain ? asset.GetLong("num") : -asset.GetLong("num");
        if (isGain)
            Level = Math.Max(Level, Rows.LevelOf(Experience));
    }

    public void AddMember(SocietyMemberInfo member) => members[member.GpId] = member;

    public void RemoveMember(string gpId) => members.Remove(gpId);

    public void AddApply(SocietyMemberInfo applicant) => applicants[applicant.GpId] = applicant;

    public void RemoveApply(string gpId) => applicants.Remove(gpId);

    public void RemoveApplyAll() => applicants.Clear();
}
