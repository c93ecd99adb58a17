namespace Sixways.Game.App;

/// <summary>The session's notices as tabs over a sheet of paper. The mark of a new one stays until the board is opened again.</summary>
public sealed class NoticeBoard : Widget
{
    private SceneObject sheet = null!, none = null!;
    private TabRail tabs = null!;
    private Label titleLab = null!, contentLab = null!;
    private ScrollView contentSV = null!;
    private SessionManager.NoticeNode[] notices = [];

    protected override void OnStarted()
    {
        notices = [.. SessionManager.GetInstance().GetNotice().Values];
        sheet.Active = notices.Length > 0;
        none.Active = notices.Length == 0;
        foreach (var notice in notices)
        {
            var texts = LanguageManager.GetInstance();
            tabs.Add(texts.GetText($"notice_type_{notice.Type}", texts.GetText("notice"))).Red = notice.IsNew;
        }
        if (notices.Length > 0)
            OnSelected(0);
    }

    private void OnSelected(int index)
    {
        var notice = notices[index];
        notice.IsNew = false;
        (titleLab.Text, contentLab.Text) = (notice.Title, notice.Content);
        contentSV.Reset();
    }
}
