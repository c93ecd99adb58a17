/*
 * Draws one entry of a talent list and reports taps on it. The pages' lists call Init for every
 * talent they show, and it sets all that depends on the talent, so an entry can be filled again
 * for another one. A tap hands the icon's skill id to the callback from the latest Init.
 */
namespace Sixways.Game.Hero;

/// <summary>A talent in the list of a grade, with how many of that grade's levels are studied.</summary>
public sealed class HeroTalentItem : Component
{
    private Card card = null!;
    private SkillItem icon = null!;
    private Label nameLab = null!, skillType = null!, levelLab = null!;
    private SceneObject maybeUp = null!;
    private Action<int>? mClickDel;

    /// <param name="clickDel">Gets the talent's skill id.</param>
    public void Init(TalentStudy talent, bool isSelected, Action<int> clickDel)
    {
        mClickDel = clickDel;
        icon.SetInfo(talent.SkillId, isOutType: false, null, -1, talent.Hero.heroId);
        icon.Locked = !talent.IsOpen;
        nameLab.Text = LanguageTool.GetText(talent.Described.Name);
        nameLab.Colour = talent.Studied > 0 ? Palette.Sky : Palette.Mist;
        skillType.Text = GameUtil.GetSkillType((int)SkillManager.Instance.TypeOf(talent.Described));
        levelLab.Text = talent.StudiedText;
        // A talent with nothing left to study is coloured as complete before its studied count is
        // looked at.
        levelLab.Colour = talent.Next == null ? Palette.Good : talent.Studied > 0 ? Palette.Sky : Palette.Mist;
        // The hint describes the level to come, or the talent itself when there is none; a
        // possible rise adds a line on what is missing.
        card.Object.GetOrAdd<HoverTip>().Text = SkillItem.HintOf(talent.Next ?? talent.Described)
            + (talent.IsMaybeUp ? "\n" + LanguageTool.GetText("hero_talent_missing_hint") : "");
        (card.Chosen, card.Red, maybeUp.Active) = (isSelected, talent.IsRed, talent.IsMaybeUp);
    }

    private void OnItemClick() => mClickDel.Call(icon.skillId);
}
