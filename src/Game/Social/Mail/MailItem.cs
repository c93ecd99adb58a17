namespace Sixways.Game.Social;

/// <summary>A letter on the counter: sealed until it is read, with a dot until its parcel is taken.</summary>
public sealed class MailItem : Component
{
    private const string Opened = "yj_dakai", Sealed = "yj_weidu";

    private Card card = null!;
    private Sprite icon = null!;
    private Label titleLab = null!, timeLab = null!;
    private RedDot red = null!;
    private string id = "";
    private Action<string>? backFun;

    public void SetInfo(MailDataItem mail, bool isSelected, Action<string> callback)
    {
        (id, backFun, card.Chosen) = (mail.Id, callback, isSelected);
        (titleLab.Text, timeLab.Text) = (mail.Title, TimeUtility.GetDateText(mail.Created));
        icon.SpriteName = mail.IsRead ? Opened : Sealed;
        red.Object.Active = mail.HasGoodsNoRecv;
    }

    private void OnClick() => backFun.Call(id);
}
