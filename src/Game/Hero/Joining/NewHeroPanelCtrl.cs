namespace Sixways.Game.Hero;

/// <summary>Presents a hero who has joined. One who is owned already turns into fragments at the first tap.</summary>
public sealed class NewHeroPanelCtrl : UIComponent
{
    private const string GUI_PATH = "NewHeroPanel";
    private const float GreetingDelay = .5f;

    private HeroView heroView = null!;
    private SceneObject rewardHeroPart = null!, rewardItemPart = null!, newLab = null!;
    private Sprite qualitySp = null!, campIcon = null!, occupation = null!;
    private Label nameLab = null!, titleLab = null!, memoLab = null!, traitLab = null!, debrisDesLab = null!;
    private KnapsackItemCtr item = null!;
    private SocialBtnController share = null!;
    private HeroEntity? row;
    private bool isTransStone;

    public static NewHeroPanelCtrl Create(int heroId, bool isTrans)
    {
        var popup = Create<NewHeroPanelCtrl>(GUI_PATH);
        popup.row = HeroManager.Instance.GetHeroConfigById(heroId);
        popup.rewardHeroPart.Active = popup.row != null;
        if (popup.row != null)
            popup.Present(popup.row, isTrans);
        return popup;
    }

    public override void BackEnd() => OnTap();

    private void Present(HeroEntity hero, bool isTrans)
    {
        (isTransStone, newLab.Active) = (isTrans, !isTrans);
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
    }

    private void OnTap()
    {
        if (!isTransStone)
        {
            EndThen(GotoFucManager.Instance.DequeueFunc);
            return;
        }
        var count = GlobalConfig.Instance.heroDebrisTransCount.AtOrLast((int)row!.Quality);
        (isTransStone, rewardHeroPart.Active, rewardItemPart.Active) = (false, false, true);
        item.Init(row.DebrisId, count);
        item.HideCollider();
        debrisDesLab.Text = LanguageTool.GetText("got_hero_to_debris", count);
    }
}
