/*
 * A card that is first hung into a column by Put and then filled as either a player or a guild.
 * Put returns the card, so that its creator can chain the two calls.
 */
namespace Sixways.Game.Battle;

/// <summary>One player or guild of a camp.</summary>
public sealed class PvpCampBattleItem : Component
{
    private SceneObject playerObj = null!, societyObj = null!, swordObj = null!;
    private PlayerHeadCtrl head = null!;
    private SocietyIconCtrl societyIconCtrl = null!;
    private Badge leftLab = null!;
    private Label playerNameLab = null!, swordLab = null!, societyNameLab = null!, societyLevelLab = null!, societyLordNameLab = null!;

    public PvpCampBattleItem Put(SceneObject column, float height)
    {
        Object.SetParent(column, Keep.Local);
        Transform.LocalPosition = new(0, height, 0);
        return this;
    }

    /// <summary>
    /// Leaves playerObj and societyObj as they are, so it needs a card on which InitSociety has not
    /// run. A wave has no power: its swordObj is switched off, and its line holds the hero's name.
    /// </summary>
    public void InitPlayer(PvpBattleCampPlayerInfo player)
    {
        var face = PvpTeamFace.Of(player);
        face.Draw(head);
        (playerNameLab.Text, swordLab.Text, swordObj.Active) = (face.Name, face.Line, face.HasPower);
    }

    /// <param name="left">How many of its players still stand, once that is known.</param>
    public void InitSociety(PvpBattleCampSocietyInfo guild, int? left = null)
    {
        // Only null empties the badge; 0 is still written out as a count.
        leftLab.Text = left is null ? "" : $"{LanguageTool.GetText("left_num")}: {left}";
        (playerObj.Active, societyObj.Active) = (false, true);
        societyIconCtrl.Badge = new(guild.Icon, guild.IconBg, guild.Frame, guild.FrameBg);
        societyNameLab.Text = Label.Plain(guild.Name);
        societyLevelLab.Text = LanguageTool.GetText(LanguageConstant.LEVEL_FORMAT, guild.SocietyLevel);
        societyLordNameLab.Text = $"{LanguageTool.GetText("key_society_duty_2")}: {Label.Plain(guild.LordName)}";
    }
}
