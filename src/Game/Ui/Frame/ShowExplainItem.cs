namespace Sixways.Game.Ui;

/// <summary>An explanation page: a picture and three sentences, whose texts it finds by its index.</summary>
public sealed class ShowExplainItem : Component
{
    private const string SHOW_EXPLAIN_ITEM_DESC = "show_explain_desc_{0}_{1}";

    public int index = -1;

    private DialogFrame frame = null!;
    private Label tip = null!;
    private Label[] descList = [];

    protected override void OnStarted()
    {
        if (index == -1)
            return;
        frame.Text = LanguageTool.GetText($"ExplainItemTitle_{index}");
        tip.Text = LanguageTool.GetText($"ExplainItemTip_{index}");
        foreach (var (place, label) in descList.Index())
            label.Text = LanguageTool.GetText(string.Format(SHOW_EXPLAIN_ITEM_DESC, index, place));
    }
}
