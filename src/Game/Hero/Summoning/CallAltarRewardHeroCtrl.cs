/*
 * Fills the texts and parts around a summoned hero from one drawn entry. Show switches the whole
 * on with the hero part and the item part off. ShowFragments only adds the item part and leaves
 * the rest as it stands, so Show has to run first, and Hide ends both.
 */
namespace Sixways.Game.Hero;

/// <summary>The words around a hero who stands on the altar.</summary>
public sealed class CallAltarRewardHeroCtrl : Component
{
    private SceneObject rewardHeroPart = null!, rewardItemPart = null!, newLab = null!, closeTipLab = null!,
        speech = null!, shareSpot = null!;
    private Sprite qualitySp = null!, campIcon = null!;
    private Label nameLab = null!, titleLab = null!, memoLab = null!, traitLab = null!, debrisDesLab = null!;
    private KnapsackItemCtr item = null!;
    private SocialBtnController share = null!;

    public void Show(DrawnThing drawn)
    {
        // The entry must carry a hero, since the null is only silenced here and hero.Id below
        // would throw.
        var (hero, quality) = (drawn.Hero!, QualityLook.Of(drawn.Quality));
        Object.Active = rewardHeroPart.Active = true;
        rewardItemPart.Active = false;
        newLab.Active = closeTipLab.Active = speech.Active = shareSpot.Active = drawn.IsNew;
        share.SetHeroShare(hero.Id);
        qualitySp.SpriteName = quality.LettersSprite;
        GameUtil.SetCampSprite(campIcon, hero.Camp);
        (nameLab.Text, nameLab.Colour) = (LanguageTool.GetText(hero.Name), quality.Text.Readable());
        (titleLab.Text, memoLab.Text) = (LanguageTool.GetText(hero.Title), LanguageTool.GetText(hero.Memo));
        traitLab.Text = HeroTraits.OnTheRoad(hero);
        // For a known hero Count is the number of fragments, as DrawnThing.Of sets it; a new hero
        // leaves the line empty.
        debrisDesLab.Text = drawn.IsNew ? "" : LanguageTool.GetText("got_hero_to_debris", drawn.Count);
    }

    /// <summary>In place of a hero who was known already.</summary>
    public void ShowFragments(DrawnThing drawn)
    {
        rewardItemPart.Active = true;
        item.Init(drawn.Item, drawn.Count);
    }

    public void Hide() => Object.Active = false;
}
