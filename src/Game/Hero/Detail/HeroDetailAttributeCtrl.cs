/*
 * Draws the attributes, traits and skills of the hero in the window, owned or not. The chosen tab
 * of kinds filters both the traits and the skills. A click on a skill only stores its place and
 * opens the tips panel; DrawSkills fills that panel during a draw.
 */
namespace Sixways.Game.Hero;

/// <summary>The first page: what the hero is good at in tower battles and in duels, and with which skills.</summary>
public sealed class HeroDetailAttributeCtrl : HeroPage
{
    private HeroAttribute[] heroAttributes = [];
    private SkillItem[] skillItems = [];
    private SubTabs kinds = null!;
    private Button attrInfoBtn = null!;
    private HeroTraits abilityObj = null!;
    private SceneObject heroAttrObj = null!;
    private SkillTipsCtr tipsObj = null!;
    private int picked;

    public override void Draw()
    {
        var (row, hero) = (Window.Config, Window.mInfo);
        // Tabs count from 0 and kinds from 1: the first tab shows the skills for which
        // isBattleSkill returns 1.
        var type = kinds.Index + 1;
        // An owned hero gives its own values; otherwise the row's base values stand in, with 0 for
        // a type the row doesn't list.
        foreach (var line in heroAttributes)
            line.Show(hero?.GetAttrValue(line.Type) ?? row.BaseBattlePropDic.GetValueOrDefault(line.Type)?.Value ?? 0);
        HeroTraits.DrawKinds(kinds);
        attrInfoBtn.Object.Active = hero != null;
        abilityObj.Show(row, type);
        DrawSkills([.. row.SkillIds.Where(skill => SkillManager.Instance.isBattleSkill(skill) == type)], hero);
    }

    private void DrawSkills(List<int> skills, HeroInfo? hero)
    {
        foreach (var (place, item) in skillItems.Index())
        {
            item.Object.Active = place < skills.Count;
            if (place >= skills.Count)
                continue;
            item.SetInfo(skills[place], isOutType: true, SkillItemClick, hero?.grade ?? -1, hero?.heroId ?? 0, isAddLevel: true);
            item.SetSkillTypeStatus(true);
            // The picked place outlives a change of tab or hero, so it is held within the list:
            // with picked at 4 and three skills, place 2 is marked.
            item.Selected = tipsObj.IsOpen && place == Math.Min(picked, skills.Count - 1);
            if (item.Selected)
                tipsObj.SetInfo(hero?.heroId ?? 0, item.skillId, item.tipsLevel);
        }
    }

    private void SkillItemClick(int skillId, int skillLevel)
    {
        picked = Array.FindIndex(skillItems, item => item.skillId == skillId);
        tipsObj.Open();
    }

    private void OnKind()
    {
        // The panel is closed before drawing, because DrawSkills marks and fills according to
        // tipsObj.IsOpen.
        Window.PlayBackAnim();
        Draw();
    }

    private void OnAttrInfo(SceneObject button, bool isHeld) => (heroAttrObj.Active, abilityObj.Object.Active) = (isHeld, !isHeld);
}
