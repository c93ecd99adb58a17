/*
 * Fills one row of the enemy list from a MineOccupyInfo, and hands that same record to the panel's
 * callback when the button is pressed.
 */
namespace Sixways.Game.Mines;

/// <summary>Somebody to whom the player owes a visit.</summary>
public sealed class MineEnemyItem : Component
{
    private Badge kindLab = null!;
    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, societyLab = null!, swordLab = null!, placeLab = null!, timeLab = null!;
    private Button button = null!;
    private MineOccupyInfo info = null!;
    private Action<MineOccupyInfo> visit = null!;

    public void Init(MineOccupyInfo enemy, Action<MineOccupyInfo> onVisit)
    {
        (info, visit) = (enemy, onVisit);
        // Any type other than Occupied is shown as a robbery.
        var isConquest = enemy.Type == MineOccupyInfo.Occupied;
        (kindLab.Text, kindLab.Hue) =
            (LanguageTool.GetText(isConquest ? "mine_occupy" : "mine_rob"), isConquest ? Hue.Ruby : Hue.Amber);
        head.Init(enemy.Player.Icon, enemy.Player.Frame, enemy.Player.Level);
        (nameLab.Text, societyLab.Text) = (Label.Plain(enemy.Player.Name), enemy.Player.SocietyText);
        swordLab.Text = enemy.Player.SwordText;
        placeLab.Text = enemy.Mine?.TitleInTwoLines ?? LanguageTool.GetText("none");
        timeLab.Text = TimeUtility.GetTimeShortText2(enemy.CreateAt);
        // The button makes the same call either way: the panel's Visit takes the enemy off the
        // list, and goes on to a mine only if there is one.
        button.Text = LanguageTool.GetText(enemy.Mine is null ? "mail_del_btn" : "goto_lab");
    }

    private void OnBtn() => visit(info);
}
