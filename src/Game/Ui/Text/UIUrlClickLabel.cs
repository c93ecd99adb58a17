namespace Sixways.Game.Ui;

/// <summary>Stands on a label that takes touches, and calls back for a tap on one of its links.</summary>
public sealed class UIUrlClickLabel : Component
{
    private readonly Dictionary<string, Action<string>> dic = [];

    private Label ContentLab => Object.Get<Label>()!;

    public void Init(string content) => ContentLab.Text = content;

    public void AddDel(string key, Action<string> del) => dic[key] = del;

    protected override void OnCreated() => ClickListener.Of(Object).Click += _ => OnClick();

    private void OnClick()
    {
        var key = ContentLab.LinkAt(new(Interface.PointerPoint, 0));
        dic.GetValueOrDefault(key).Call(key);
    }
}
