using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>Presents a hero who has joined. One who is owned already turns into fragments at the first tap.</summary>
public sealed class NewHeroPanelCtrl : UIComponent
{
    private const string GUI_PATH = "NewHeroPanel";
    private const float GreetingDelay = .5f;

    private HeroView heroView = null!;
    private SceneObject rewardHeroPart = null!, rewardItemPart = null!;
    private Sprite qualitySp = null!, campIcon = null!, occupation = null!;
    private Label newLab = null!, nameLab = null!, titleLab = null!, memoLab = null!, traitLab = null!, debrisDesLab = null!;
    private KnapsackItemCtr item = null!;
    private SocialBtnController share = null!;
    private HeroEntity? row;
    private int doubles;

    /// <param name="doubles">How often somebody who is owned already has come; 0 for a new hero.</param>
    public static NewHeroPanelCtrl Create(int heroId, int doubles = 0)
    {
        var popup = Create<NewHeroPanelCtrl>(GUI_PATH);
        popup.row = HeroManager.Instance.GetHeroConfigById(heroId);
        popup.rewardHeroPart.Active = popup.row != null;
        if (popup.row != null)
            popup.Present(popup.row, doubles);
        return popup;
    }

    public override void BackEnd() => OnTap();

    private void Present(HeroEntity hero, int times)
    {
        doubles = times;
        newLab.Text = LanguageTool.GetText(times == 0 ? "hero_joins" : "hero_is_here");
        var quality = QualityLook.Of((int)hero.Quality);
        heroView.Show(hero);
        share.SetHeroShare(hero.Id);
        qualitySp.SpriteName = quality.LettersSprite;
        GameUtil.SetCampSprite(campIcon, hero.Camp);
        GameUtil.SetHeroOccupation(occupation, hero.Type);
        (nameLab.Text, nameLab.Colour) = (LanguageTool.GetText(hero.Name), quality.Text.Readable());
        (titleLab.Text, memoLab.Text) = (LanguageTool.GetText(hero.Title), LanguageTool.GetText(hero.Memo));
        traitLab.Text = times > 0 ? Fragments(times).Text : HeroTraits.OnTheRoad(hero);
        AudioManager.Instance.PlaySound("HighTip");
        After(GreetingDelay, heroView.PlayShowAction);
    }

    /// <summary>What somebody turns into who is owned already.</summary>
    private (RewardInfo Goods, string Text) Fragments(int times)
    {
        var goods = HeroManager.AsFragments(row!, times);
        return (goods, LanguageTool.GetText("hero_fragments_come", goods.Num, LanguageTool.GetText(row!.Name)));
    }

    private void OnTap()
    {
        if (doubles == 0)
        {
            EndThen(GotoFucManager.Instance.DequeueFunc);
            return;
        }
        (var fragments, debrisDesLab.Text) = Fragments(doubles);
        (doubles, rewardHeroPart.Active, rewardItemPart.Active) = (0, false, true);
        item.Init(fragments);
        item.HideCollider();
        // The next tap closes the page, and the fragments have not been seen yet.
        Pointer.EndClick();
    }
}
