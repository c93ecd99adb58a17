/*
 * Draws one hero of the roster and answers presses on his card. Init looks up whether the player
 * owns him, fills the parts common to both kinds of card, then hands over to DrawOwned or
 * DrawFragments. The same lookup, kept in mInfo, later decides whether a press opens the detail
 * window or recruits. Either way the hero's id is reported through onVisit first, so that the
 * roster knows which card to return to.
 */
namespace Sixways.Game.Hero;

/// <summary>A card of the roster: an owned hero with stars, power and runes, or one whose fragments can recruit him.</summary>
public sealed class HeroListItem : Component
{
    private const float GlowAlpha = .55f;

    private Card card = null!;
    private Picture icon = null!;
    private Sprite quality = null!, camp = null!, rankSpr = null!;
    private Label heroName = null!, level = null!, powerVal = null!;
    private SceneObject ownedContent = null!, recruitContent = null!, newObj = null!;
    private HeroStars stars = null!;
    private BaseHeraldryItem[] heraldrys = [];
    private KnapsackItemCtr item = null!;
    private Progress debrisNumLab = null!;
    private HeroEntity mConfig = null!;
    /// <summary>
    /// Null while the hero is not owned. It is read only in Init, so a change of ownership shows
    /// after the next Init.
    /// </summary>
    private HeroInfo? mInfo;
    private Action<int>? onVisit;

    private static HeroManager Heroes => HeroManager.Instance;

    /// <param name="visited">Gets the hero's id when the card opens its window.</param>
    public void Init(HeroEntity config, Action<int> visited)
    {
        (mConfig, mInfo, onVisit) = (config, Heroes.GetOwnHero(config.Id), visited);
        card.Object.Name = $"{config.Id}";
        (card.Red, card.Chosen) = (Heroes.HeroRed(config), mInfo == null);
        icon.Load(config.Icon);
        quality.SpriteName = QualityLook.Of((int)config.Quality).LettersSprite;
        camp.SpriteName = GameUtil.GetCampSpriteName(config.Camp);
        heroName.Text = LanguageTool.GetText(config.Name);
        // DrawOwned recolours the name only above grade 0. Without this reset, a card filled again
        // could keep the colour of an earlier grade.
        heroName.Colour = Palette.Ivory;
        // An owned hero of grade 0 gets the colour of grade 1. The alpha is replaced in both
        // cases.
        rankSpr.Colour = (mInfo == null ? Palette.Sky : GameUtil.GetRankSprColor(Math.Max(1, mInfo.grade))) with { A = GlowAlpha };
        (ownedContent.Active, recruitContent.Active, newObj.Active) = (mInfo != null, mInfo == null, mInfo?.isNew == true);
        if (mInfo == null)
            DrawFragments();
        else
            DrawOwned(mInfo);
    }

    private void DrawOwned(HeroInfo hero)
    {
        level.Text = $"Lv.{hero.level}";
        powerVal.Text = $"{hero.battleSword:N0}";
        stars.Level = hero.starLevel;
        if (hero.grade > 0)
            heroName.Colour = GameUtil.GetRankSpr1Color(hero.grade).Readable();
        // Past the last grade, the slots show the runes that completed it.
        var step = Heroes.GetHeroGradeConfigByHeroId(hero.heroId, hero.grade, hero.gradeStep) is { HeraldryInfo.Count: > 0 } present
            ? present
            : Heroes.GetGradeLadder(hero.heroId).LastOrDefault(row => row.HeraldryInfo.Count > 0);
        foreach (var (index, slot) in heraldrys.Index())
        {
            // Without a step the comparison with null is false, which hides the slot. With two
            // runes in the step, slots 0 and 1 show and the rest are hidden.
            slot.Object.Active = index < step?.HeraldryInfo.Count;
            if (slot.Object.Active)
                slot.Init(index, hero, step!.HeraldryInfo[index], step.Grade, GoToRank);
        }
    }

    private void DrawFragments()
    {
        item.Init(mConfig.DebrisId);
        item.HideCollider();
        debrisNumLab.Show(KnapsackManager.Instance.GetItemNum(mConfig.DebrisId), HeroManager.Instance.GetCallNumByDebris(mConfig.Id));
    }

    private void GoToRank() => Visit(HeroPages.Grade);

    private void OnItemClick()
    {
        if (mInfo != null)
        {
            Visit(HeroPages.Attributes);
            return;
        }
        // He changes his place among the cards.
        onVisit.Call(mConfig.Id);
        card.SendOnce(() => Heroes.Recruit(mConfig.Id));
    }

    /// <summary>
    /// Needs an owned hero: OnItemClick checks for one, and GoToRank is handed out only by
    /// DrawOwned.
    /// </summary>
    private void Visit(int page)
    {
        onVisit.Call(mConfig.Id);
        HeroDetailPanelCtrl.Create(mInfo!, page);
    }
}
