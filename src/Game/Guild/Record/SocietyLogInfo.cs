/*
 * Turns one entry of the guild's log into the day, the name and the sentence that a row displays.
 * Of keeps the entry's details as raw JSON, and Who and What pick from them the fields that belong
 * to the kind. Both build their text anew at each read, so the language and the technology rows
 * must be loaded by then.
 */
namespace Sixways.Game.Guild;

/// <summary>A line of the guild's log. What else it tells depends on its kind, and stays in <paramref name="societyLog"/>.</summary>
public sealed record SocietyLogInfo(string id, long time, SocietyLogType type, JsonValue societyLog)
{
    public static SocietyLogInfo Of(JsonValue json) =>
        new(json.GetString("id"), json.GetLong("time"), (SocietyLogType)json.GetInt("type"), json["logInfo"]);

    /// <summary>"2026.12.5".</summary>
    public string Day => $"{TimeUtility.ConvertIntDateTime(time):yyyy.M.d}";

    /// <summary>Who the line begins with: the one acted upon, the guild, or whoever acted.</summary>
    public string Who => type switch
    {
        SocietyLogType.ExpelMember or SocietyLogType.AppointViceLord or SocietyLogType.DismissViceLord =>
            societyLog["targetName"].GetText(),
        SocietyLogType.SocietyUpLevel => LanguageTool.GetTextOf("society_log_main_{0}", (int)type),
        _ => societyLog["name"].GetText(),
    };

    /// <summary>
    /// Continues the line that Who begins, so the two must agree on whom each kind names:
    /// LordChange starts with the one who acted and puts the target in here.
    /// </summary>
    public string What
    {
        get
        {
            // The key carries the kind's number, not its name, so renumbering SocietyLogType would
            // pick other texts.
            var key = $"society_log_type_{(int)type}";
            // Kinds whose text has gaps get their own case and fill them from the details. SignIn
            // takes its text by status instead of by kind, and StoryWarehouseAllot leaves the name
            // standing alone.
            return type switch
            {
                SocietyLogType.ExpelMember =>
                    LanguageTool.GetText(key, LanguageTool.GetTextOf("society_duty_{0}", societyLog.GetInt("duty"))),
                SocietyLogType.TechUpLevel => LanguageTool.GetText(key, Technology, societyLog.GetInt("techLevel")),
                SocietyLogType.SocietyUpLevel => LanguageTool.GetText(key, societyLog.GetInt("level")),
                SocietyLogType.TechAccelerate =>
                    LanguageTool.GetText(key, Technology, TimeUtility.GetTimeHMS(societyLog.GetInt("speedUpTime"))),
                SocietyLogType.LordChange => LanguageTool.GetText(key, Label.Plain(societyLog["targetName"].GetText())),
                SocietyLogType.SignIn => LanguageTool.GetTextOf("donation_status_{0}", societyLog.GetInt("status")),
                SocietyLogType.StoryWarehouseAllot => "",
                _ => LanguageTool.GetText(key),
            };
        }
    }

    /// <summary>
    /// The row's Name is itself a language key and is translated here. A techId that has no row
    /// doesn't throw.
    /// </summary>
    private string Technology =>
        LanguageTool.GetText(SocietyManager.Instance.Rows.Technologies.GetValueOrDefault(societyLog.GetInt("techId"))?.Name ?? "");
}
