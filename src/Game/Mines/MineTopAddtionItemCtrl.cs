namespace Sixways.Game.Mines;

/// <summary>A guild that digs on the page, and what its members add to each other's output.</summary>
public sealed class MineTopAddtionItemCtrl : Component
{
    private Label societyLab = null!, numLab = null!, additionLab = null!;

    public void SetInfo(MineMemberNum guild)
    {
        (societyLab.Text, numLab.Text) = (Label.Plain(guild.SocietyName), $"{guild.Num}");
        additionLab.Text = $"+{guild.Addition:0.##}%";
    }
}
