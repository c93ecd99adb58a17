/*
 * Shows one fate of a hero and lets the player activate it. Init can be called again with another
 * hero or fate: it keeps both for the later click and reuses the icons it already has. IsMet
 * decides the look of each single condition, while CanActivate decides about the button for the
 * fate as a whole.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>One fate: the heroes that it asks for, what it gives, and the button that activates it.</summary>
public sealed class HeroFateItem : Component
{
    private Card bgStatus = null!;
    private Label fateName = null!, needs = null!, bonuses = null!;
    private Grid heroGrid = null!;
    private List<HeroItemCtrl> heroItems = [];
    private Button button = null!;
    private SceneObject activeMark = null!;
    private HeroInfo mInfo = null!;
    private HeroFateEntity mConfig = null!;

    public void Init(HeroInfo info, HeroFateEntity config, Action<HeroItemCtrl> fun)
    {
        (mInfo, mConfig) = (info, config);
        var isActive = info.isFates(config.FateId);
        fateName.Text = LanguageTool.GetText(config.Name);
        // The first icon is the pattern, so the list must hold at least one. With one icon and
        // three conditions, two copies are added; they stay for later calls.
        while (heroItems.Count < config.Condition.Count)
            heroItems.Add(heroItems[0].Object.Copy(heroGrid.Object).Get<HeroItemCtrl>()!);
        foreach (var (place, icon) in heroItems.Index())
        {
            // Icons left over from a fate with more conditions are hidden, and must not reach the
            // index below.
            icon.Object.Active = place < config.Condition.Count;
            if (place >= config.Condition.Count)
                continue;
            icon.Init(config.Condition[place], 1, fun);
            icon.SetIconState(HeroManager.Instance.IsMet(config.Condition[place]));
        }
        // Comes after the loop, when it is settled which icons are active.
        heroGrid.Arrange();
        // Beside several faces there is no room for words; each face shows its own stars and grade.
        needs.Object.Active = config.Condition.Count == 1;
        needs.Text = string.Join('\n', config.Condition.Select(Wording));
        bonuses.Text = string.Join('\n', config.AddBattleProp.Select(
            bonus => $"{GameUtil.GetAttributeText(bonus.Attr)} +{GameUtil.GetAttributeAmount(bonus.Attr, bonus.Value)}"));
        // Bonuses of a fate that isn't active yet are shown too, but pale.
        bonuses.Colour = isActive ? Palette.Good : Palette.Mist;
        bgStatus.Chosen = isActive;
        button.Object.Active = info.CanActivate(config);
        activeMark.Active = isActive;
    }

    private static string Wording(HeroFateCondition condition)
    {
        // A condition with 0 stars takes the wording without stars, though the star count is
        // passed along either way.
        var key = condition.Star > 0 ? "hero_fate_needs_stars" : "hero_fate_needs";
        var text = LanguageTool.GetText(key, GameUtil.GetHeroName(condition.HeroId), condition.Grade, condition.Star);
        return WidgetUtility.GetTextWithColor(HeroManager.Instance.IsMet(condition) ? Palette.Ivory : Palette.Bad, text);
    }

    private void OnActivate()
    {
        // Asked again at the click, because the hero may have changed since Init showed the
        // button.
        if (mInfo.CanActivate(mConfig))
            button.SendOnce(() => HeroManager.Instance.ActivateFate(mInfo, mConfig.FateId, OnActivated));
        else
            WeakTipCtrl.CreateTip("condition_not_enough");
    }

    /// <summary>
    /// Lists the fate's own bonuses, so the two states of the hero are not compared here as they
    /// are after a change of gear.
    /// </summary>
    private void OnActivated(HeroInfo before, HeroInfo after) =>
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("grow_show_fate_unlock"), mConfig.AddBattleProp);
}
