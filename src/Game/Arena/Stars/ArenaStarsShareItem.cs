namespace Sixways.Game.Arena;

/// <summary>A friend with the line-up that would help.</summary>
public sealed class ArenaStarsShareItem : Component
{
    private PlayerHeadCtrl playerHead = null!;
    private Label p_name = null!, society = null!, swordValue = null!;
    private UIEndlessList heroGrid = null!;
    private Button agreeBtn = null!, refuseBtn = null!;
    private string friend = "";

    public void SetInfo(ArenaRankData data)
    {
        friend = data.GpId;
        playerHead.Init(data.Icon, data.Frame, data.Level);
        (p_name.Text, swordValue.Text) = (Label.Plain(data.PLayerName), $"{data.BattleSword:N0}");
        society.Text = Label.Plain(GameUtil.GetSocietyName(data.Society));
        heroGrid.Show(data.team, (PlayerIconCtr icon, IconData hero) => icon.RefreshIconData(hero));
    }

    private void OnAgree() => agreeBtn.SendOnce(() => ArenaManager.Instance.AgreeToShare(friend));

    private void OnRefuse() => refuseBtn.SendOnce(() => ArenaManager.Instance.DeclineToShare(friend));
}
