/*
 * Fills the hall's first page from the SocietyInfo that Draw is handed, and turns clicks into
 * calls to other windows and managers. Draw writes each label anew and keeps nothing between
 * calls, so it can be repeated after every change. The player's right to edit comes from
 * SocietyManager, not from the info.
 */
namespace Sixways.Game.Guild;

/// <summary>The hall's first page: the badge above the lord's chair, and what the guild says.</summary>
public sealed class SocietyInformationCtrl : Component
{
    private SocietyIconCtrl societyIcon = null!;
    private Label noticeLab = null!, internalNoticeLab = null!, nameLab = null!;
    private Badge levelLab = null!;
    private Progress expBar = null!;
    private Fact lordLab = null!, memberLab = null!, swordLab = null!, rankLab = null!;
    private Button settingBtn = null!;

    public void Draw(SocietyInfo info)
    {
        // Read once, so that the badge and the settings button cannot disagree within one drawing.
        var isOfficer = SocietyManager.Instance.IsOfficer;
        (societyIcon.Badge, societyIcon.CanClick, settingBtn.Object.Active) = (info.Badge, isOfficer, isOfficer);
        noticeLab.Text = Label.Plain(info.Notice == "" ? LanguageTool.GetText(LanguageConstant.SOCIETY_NO_NOTIFY) : info.Notice);
        internalNoticeLab.Text = Label.Plain(
            info.InNotice == "" ? LanguageTool.GetText(LanguageConstant.SOCIETY_NO_NOTIFY) : info.InNotice);
        (nameLab.Text, levelLab.Text) = (Label.Plain(info.Name), $"Lv.{info.Level}");
        // Without a next level to fill, Exp is null or Needed is 0; then the bar stands at 1 with
        // the text for a full level, and Show is not given a zero to divide by.
        if (info.Exp is { Needed: > 0 } exp)
            expBar.Show(exp.Reached, exp.Needed);
        else
            (expBar.Value, expBar.Text) = (1, LanguageTool.GetText(LanguageConstant.SOCIETY_LEVEL_FULL));
        (lordLab.Value, memberLab.Value) = (Label.Plain(info.LordName), $"{info.Members.Count}/{info.GetMaxNumberNum()}");
        (swordLab.Value, rankLab.Value) = ($"{info.TotalSword:N0}", $"{info.SocietyRank}");
    }

    private void OnSettings() => SocietyCreateWnd.Create();

    private void OnRank() => GotoFucManager.Instance.GotoFunctionOfId(WndType.Rank, RankType.SocietyRank);

    /// <summary>
    /// Leave checks the lord's case and asks for confirmation itself, so nothing is asked here.
    /// </summary>
    private void OnWithdraw() => SocietyManager.Instance.Leave();

    private void OnBadge() => SocietyCreateWnd.CreateBadge();
}
