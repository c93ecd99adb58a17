namespace Sixways.Game.Guild;

/// <summary>A member who has helped the guild's studies, with the minutes that it saved.</summary>
public sealed class AccelerLogItemCtr : Component
{
    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, timeLab = null!;

    /// <param name="days">The minutes are those of a usual day; 0 shows all of them.</param>
    public void SetInfo(JsonValue helper, long days)
    {
        head.Init(helper.GetInt("icon"), helper.GetInt("iconFrame"), level: 0);
        nameLab.Text = Label.Plain(helper["name"].GetText());
        var minutes = helper.GetLong("speedUp") / 60;
        timeLab.Text = days > 0
            ? LanguageTool.GetText(LanguageConstant.SOCIETY_TECHNOLOGY_SPEED_UP_TIME, minutes / days)
            : $"{minutes:N0} {LanguageTool.GetText("minute_text")}";
    }
}
