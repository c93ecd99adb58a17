namespace Sixways.Game.Summit;

/// <summary>A team of five in a row, with its power.</summary>
public sealed class OutGameLineUpTeamItem : Component
{
    private Label tittle = null!, hidden = null!;
    private Fact swordNum = null!;
    private PlayerIconCtr[] heroParten = [];

    /// <param name="team">Counted from 0.</param>
    /// <param name="isHidden">Nothing of the team can be seen.</param>
    /// <param name="banned">A hero who has to stay away.</param>
    public void SetTeamInfo(int team, SummitLineUp? lineUp, bool isHidden = false, int banned = 0)
    {
        var heroes = (lineUp?.Team(team) ?? []).Select(hero => hero?.Icon.Id == banned ? null : hero).ToList();
        tittle.Text = LanguageTool.GetText(LanguageConstant.TEAM_WHO, team + 1);
        hidden.Object.Active = isHidden;
        swordNum.Value = isHidden ? LanguageTool.GetText(LanguageConstant.UNKONW) : $"{heroes.Sum(hero => hero?.battleSword ?? 0):N0}";
        foreach (var (place, icon) in heroParten.Index())
            icon.RefreshIconData(isHidden || heroes.ElementAtOrDefault(place) is not { } hero ? new(0, 0, 0, 0) : hero.Icon);
    }

    /// <summary>The player's own team, which others may not see.</summary>
    public void SetOwn(int team, SummitLineUp? lineUp, bool isHidden)
    {
        SetTeamInfo(team, lineUp);
        if (isHidden)
            tittle.Text += $" ({LanguageTool.GetText(LanguageConstant.HIDE)})";
        foreach (var icon in heroParten)
            icon.SetIconState(isActive: !isHidden);
    }
}
