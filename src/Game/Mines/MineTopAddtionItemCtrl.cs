namespace Sixways.Game.Mines;

/// <summary>A guild that digs on the page, and what its members add to each other's output.</summary>
public sealed class MineTopAddtionItemCtrl : Component
{
    private Fact societyLab = null!;
    private Label additionLab = null!;

    public void SetInfo(MineMemberNum guild)
    {
        (societyLab.Text, societyLab.Value) = (Label.Plain(guild.SocietyName), LanguageTool.GetText("mine_mates_here", guild.Num));
        additionLab.Text = $"+{guild.Addition:0.##}%";
    }
}
