/*
 * Shows one skill of a code with its stars and the value that the next star needs, and leads to
 * raising or resetting it. Init reads the manager and draws everything, and is called again after
 * a reset, so the item needs no help from its screen to show the new star.
 */
namespace Sixways.Game.Hero;

/// <summary>A skill of a code, with the value that its next star asks for.</summary>
public sealed class DaduruCodeSkillItem : Component
{
    private SkillPicture skillIcon = null!;
    private Label skillNameLab = null!, contentLab = null!;
    private Stars skillStarLab = null!;
    private Button btn = null!;
    private IconButton forgetBtn = null!;
    private int codeId, skillId;

    private static DaduruCodeMgr Codes => DaduruCodeMgr.Instance;

    public void Init(int code, int skill)
    {
        (codeId, skillId) = (code, skill);
        var star = Codes.StarOfSkill(code, skill);
        // Null at the top star; the text then says so and the button is hidden.
        var next = Codes.Growth.Skills.GetValueOrDefault((skill, star + 1));
        (skillIcon.Picture, skillIcon.Locked) = ($"daduru_code_skill_{skill}", star < 0);
        skillNameLab.Text = LanguageTool.GetText($"daduru_code_skill_{skill}");
        (skillStarLab.Lit, skillStarLab.Of) =
            (Math.Max(0, star), Codes.Growth.Skills.Keys.Where(key => key.SkillId == skill).Max(key => key.Star));
        contentLab.Text = next == null ? LanguageTool.GetText("had_max_star")
            : LanguageTool.GetText(star < 0 ? "code_val_reach_active_format" : "code_val_reach_upgrade_format", next.CodePoint);
        contentLab.Colour = next == null || Codes.GetDaduruCodeInfo(code)?.codePoint >= next.CodePoint ? Palette.Good : Palette.Mist;
        btn.Object.Active = next != null;
        btn.Text = LanguageTool.GetText(star < 0 ? "fate_attr_activation" : "upstage");
        // Grey looks at the value alone, while Red needs the materials too. With a value of 300
        // and 500 asked it is grey; with 500 but too few materials it is neither grey nor red. No
        // record counts as 0.
        btn.Grey = (Codes.GetDaduruCodeInfo(code)?.codePoint ?? 0) < next?.CodePoint;
        btn.Red = Codes.IsSkillRed(code, skill);
    }

    /// <summary>Not while the code is being reset, which takes the value that the skill asks for.</summary>
    private void OnBtn() => btn.SendOnce(() => CodeActiveAndUpCtrl.Create(codeId, skillId));

    private void OnRest()
    {
        // The star is checked before the wait, so a skill that was not learned gets its own
        // message. Without a record the comparison with null below would be false and let it
        // through.
        if (Codes.StarOfSkill(codeId, skillId) < 0)
            WeakTipCtrl.CreateTip("not_active_skill_can_not_reset");
        else if (Codes.GetDaduruCodeInfo(codeId)?.WaitOfSkill(skillId) > ServerClock.Now)
            WeakTipCtrl.CreateTip("not_reset_for_reset_in_cooling");
        else
            ConfirmDlg.CreateTwo(
                OnResetAgreed, null, LanguageTool.GetText("notice"),
                LanguageTool.GetText("reset_code_skill_content_format",
                    TimeUtility.GetTimeText(GlobalConfig.Instance.resetDaduruCodeSkillCdTime)));
    }

    private void OnResetAgreed() => forgetBtn.SendOnce(() => Codes.ResetSkill(codeId, skillId, OnReset));

    private void OnReset() => Init(codeId, skillId);
}
