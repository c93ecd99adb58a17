/*
 * Lays out one spoken line: HeightOf measures it, while SetInfo fills head, name, badge and click,
 * then fits the bubble to the text. Both write to the same mixLabel, so measuring another line
 * replaces the text on show until SetInfo runs again. The time is set apart, by UpdateTime.
 */
namespace Sixways.Game.Social;

/// <summary>A bubble with its speaker. It is as large as its text, and starts at the speaker's side.</summary>
public sealed class ChatItemCtrl : Widget
{
    private const float SideRoom = 32, EdgeRoom = 16, AboveBubble = 32, BelowBubble = 12;

    private PlayerHeadCtrl headCtrl = null!;
    private Badge vipLab = null!;
    private Label nameLab = null!, timeLab = null!;
    private Card contentBg = null!;
    private UIMixLabel mixLabel = null!;
    private ChatInfo? line;
    private float nameAt = float.NaN;

    public float HeightOf(ChatInfo said)
    {
        mixLabel.Text = said.GetMessage();
        return AboveBubble + mixLabel.GetTotalHeight() + EdgeRoom + BelowBubble;
    }

    public void SetInfo(ChatInfo said)
    {
        line = said;
        headCtrl.Init(said.Icon, said.Frame, said.Level, isClick: !said.IsMe);
        nameLab.Text = Label.Plain(said.Name);
        vipLab.Text = GameUtil.GetVipMark(said.VipLevel);
        // The first call keeps the name's resting place, and later ones start from it, so the
        // badge's shift doesn't add up when other lines follow.
        nameAt = float.IsNaN(nameAt) ? nameLab.Transform.LocalPosition.X : nameAt;
        var aside = said.VipLevel > 0 ? vipLab.Width + 6 : 0;
        nameLab.Transform.LocalPosition = nameLab.Transform.LocalPosition with { X = nameAt + (said.IsMe ? -aside : aside) };
        ClickListener.Of(contentBg.Object).SetClick(said is ChatInfoHyperLink offer ? _ => ArenaStarsShareTipsCtr.Create(offer) : null);
        HeightOf(said);
        FitBubble(isRight: said.IsMe);
    }

    public void UpdateTime(ChatInfo said) => timeLab.Text = TimeUtility.GetTimeShortText2(said.Time);

    private void FitBubble(bool isRight)
    {
        var (size, place) =
            (new Vector2(mixLabel.GetMaxWidth() + SideRoom, mixLabel.GetTotalHeight() + EdgeRoom), contentBg.Transform.LocalPosition);
        // Half the growth moves the centre, so the speaker's edge and the top stay put: from 100
        // to 160 wide it goes 30 right, or 30 left for an own line.
        var grown = (size - contentBg.Size) / 2;
        contentBg.Size = size;
        contentBg.Transform.LocalPosition = place + new Vector3(isRight ? -grown.X : grown.X, -grown.Y, 0);
        var text = mixLabel.Transform.LocalPosition;
        mixLabel.Transform.LocalPosition =
            text with { X = contentBg.Transform.LocalPosition.X - size.X / 2 + SideRoom / 2 + mixLabel.Width / 2f };
    }

    private void OnSelectPlayer() => PlayerInfoPanelController.CreateByGpId(line!.Gpid);
}
