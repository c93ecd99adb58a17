/*
 * Create looks the hero up and hands it to Present, which fills the popup and stores the count of
 * doubles. From then on OnTap drives it: a count above 0 makes the first tap swap the hero part
 * for the item part, and once the fragments show, the next tap ends the popup and passes on
 * DequeueFunc.
 */
namespace Sixways.Game.Hero;

/// <summary>Presents a hero who has joined. One who is owned already turns into fragments at the first tap.</summary>
public sealed class NewHeroPanelCtrl : UIComponent
{
    private const string GUI_PATH = "NewHeroPanel";
    private const float GreetingDelay = .5f, TransSeconds = 1, ShareDelay = 3;

    private HeroView heroView = null!;
    private SceneObject rewardHeroPart = null!, rewardItemPart = null!, newLab = null!, shareSpot = null!;
    private Sprite qualitySp = null!, campIcon = null!, occupation = null!;
    private Label nameLab = null!, titleLab = null!, memoLab = null!, traitLab = null!, debrisDesLab = null!;
    private KnapsackItemCtr item = null!;
    private SocialBtnController share = null!;
    private HeroEntity? row;
    private int doubles;

    /// <param name="doubles">How often somebody who is owned already has come; 0 for a new hero.</param>
    public static NewHeroPanelCtrl Create(int heroId, int doubles = 0)
    {
        var popup = Create<NewHeroPanelCtrl>(GUI_PATH);
        popup.row = HeroManager.Instance.GetHeroConfigById(heroId);
        // An id without a config row still yields a popup, but with the hero part hidden and
        // doubles left at 0.
        popup.rewardHeroPart.Active = popup.row != null;
        if (popup.row != null)
            popup.Present(popup.row, doubles);
        return popup;
    }

    /// <summary>
    /// Going back takes the same path as a tap, so it cannot skip the turn into fragments.
    /// </summary>
    public override void BackEnd() => OnTap();

    private void Present(HeroEntity hero, int times)
    {
        doubles = times;
        newLab.Active = times == 0;
        var quality = QualityLook.Of((int)hero.Quality);
        heroView.Show(hero);
        share.SetHeroShare(hero.Id);
        qualitySp.SpriteName = quality.LettersSprite;
        GameUtil.SetCampSprite(campIcon, hero.Camp);
        GameUtil.SetHeroOccupation(occupation, hero.Type);
        (nameLab.Text, nameLab.Colour) = (LanguageTool.GetText(hero.Name), quality.Text.Readable());
        (titleLab.Text, memoLab.Text) = (LanguageTool.GetText(hero.Title), LanguageTool.GetText(hero.Memo));
        traitLab.Text = HeroTraits.OnTheRoad(hero);
        AudioManager.Instance.PlaySound("HighTip");
        After(GreetingDelay, heroView.PlayShowAction);
        After(ShareDelay, () => shareSpot.Active = true);
    }

    /// <summary>Who is owned already turns into fragments, which takes a moment, or until the next tap.</summary>
    private void OnTap()
    {
        if (doubles > 0)
        {
            // The count must be read before the next line clears it, which keeps a second tap from
            // converting again. The row is set here, since only Present raises doubles.
            var fragments = HeroManager.AsFragments(row!, doubles);
            (doubles, rewardHeroPart.Active, rewardItemPart.Active) = (0, false, true);
            debrisDesLab.Text = LanguageTool.GetText("got_hero_to_debris", fragments.Num);
            item.Init(fragments);
            item.HideCollider();
            After(TransSeconds, ShowFragments);
        }
        else if (rewardItemPart.Active && !item.Object.Active)
            ShowFragments();
        else
            EndThen(GotoFucManager.Instance.DequeueFunc);
    }

    /// <summary>
    /// Runs from the timer or from an earlier tap; when both happen, the second call changes
    /// nothing.
    /// </summary>
    private void ShowFragments() => item.Object.Active = true;
}
