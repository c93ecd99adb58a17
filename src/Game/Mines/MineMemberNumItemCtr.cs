namespace Sixways.Game.Mines;

/// <summary>A page of the mines with the number of guild mates who dig there.</summary>
public sealed class MineMemberNumItemCtr : Component
{
    private Label placeLab = null!, countLab = null!;
    private MineMemberNum info = null!;
    private Action<MineMemberNum> goTo = null!;

    public void Init(MineMemberNum page, Action<MineMemberNum> onGoTo)
    {
        (info, goTo) = (page, onGoTo);
        placeLab.Text = $"{LanguageTool.GetText($"mine_area_{page.Area}")} {page.Page}";
        countLab.Text = $"{page.Num}";
    }

    private void OnGoTo() => goTo(info);
}
