/*
 * SetInfo writes a member's record into the labels of one row, and sets each of them anew on every
 * call.
 */
namespace Sixways.Game.Guild;

/// <summary>A member in the overview of sign-ins.</summary>
public sealed class SocietySignInLookItem : Component
{
    private Label nameLab = null!, todayLab = null!, totalLab = null!, jewelLab = null!, goldLab = null!, freeLab = null!;

    public void SetInfo(SocietySignInLookInfo member)
    {
        nameLab.Text = Label.Plain(member.name);
        // The status number completes the text's key, so status 2 reads society_sign_in_type_2.
        todayLab.Text = LanguageTool.GetTextOf("society_sign_in_type_{0}", (int)member.signInStatus);
        todayLab.Colour = member.signInStatus == SocietySignInStatus.none ? Palette.Mist : Palette.Good;
        (totalLab.Text, jewelLab.Text, goldLab.Text, freeLab.Text) =
            ($"{member.totalCount}", $"{member.Jewel}", $"{member.Gold}", $"{member.Free}");
    }
}
