/*
 * Draws one code of the balcony with its value, its known skills and a red dot, and opens its
 * screen on a click. Init must have had a code before OnClick can run.
 */
namespace Sixways.Game.Hero;

/// <summary>The sign of one code.</summary>
public sealed class DaduruCodeItem : Component
{
    private Label nameLab = null!, skillLab = null!;
    private Progress codeSlider = null!;
    private RedDot redObj = null!;
    private DaduruCodeEntity? mEntity;

    /// <param name="code">Without one there is no sign.</param>
    public void Init(DaduruCodeEntity? code)
    {
        (mEntity, Object.Active) = (code, code != null);
        if (code == null)
            return;
        var (codes, record) = (DaduruCodeMgr.Instance, DaduruCodeMgr.Instance.GetDaduruCodeInfo(code.Id));
        nameLab.Text = LanguageTool.GetText(code.Name);
        codeSlider.Show(record?.codePoint ?? 0, codes.Growth.GetTotalCodeVal(code.Id));
        // Star 0 is already a known skill: with stars below 0, 0 and 2 the count is 2.
        skillLab.Text = LanguageTool.GetText("code_skills_known", code.SkillIds.Count(skill => codes.StarOfSkill(code.Id, skill) >= 0));
        redObj.Object.Active = codes.IsRedByCode(code);
    }

    private void OnClick() => DaduruCodeInfoCtrl.Create(mEntity!);
}
