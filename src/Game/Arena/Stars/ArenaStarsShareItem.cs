/*
 * Fills one row of the share list and sends the player's answer to that friend. SetInfo keeps the
 * friend's id for the two button handlers, which both go through Answer.
 */
namespace Sixways.Game.Arena;

/// <summary>A friend with the line-up that would help.</summary>
public sealed class ArenaStarsShareItem : Component
{
    private PlayerHeadCtrl playerHead = null!;
    private Label p_name = null!, society = null!, swordValue = null!;
    private UIEndlessList heroGrid = null!;
    private Button agreeBtn = null!, refuseBtn = null!;
    private string friend = "";

    private static ArenaManager Arena => ArenaManager.Instance;

    public void SetInfo(ArenaRankData data)
    {
        friend = data.GpId;
        playerHead.Init(data.Icon, data.Frame, data.Level);
        (p_name.Text, swordValue.Text) = (Label.Plain(data.PLayerName), $"{data.BattleSword:N0}");
        society.Text = Label.Plain(GameUtil.GetSocietyName(data.Society));
        heroGrid.Show(data.team, (PlayerIconCtr icon, IconData hero) => icon.RefreshIconData(hero));
        // One friend can share the star, so once that is settled neither answer is open in any
        // row.
        agreeBtn.Grey = refuseBtn.Grey = Arena.IsStarsShare();
    }

    private void OnAgree() => Answer(agreeBtn, Arena.AgreeToShare);

    private void OnRefuse() => Answer(refuseBtn, Arena.DeclineToShare);

    private void Answer(Button button, Action<string> answer)
    {
        // Asked again on the click, because the star may have been shared since the row was drawn;
        // then a tip replaces the request.
        if (Arena.IsStarsShare())
            WeakTipCtrl.CreateTip(LanguageConstant.STARS_TASK_SHARE_FINISH);
        else
            button.SendOnce(() => answer(friend));
    }
}
