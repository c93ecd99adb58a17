namespace Sixways.Game.Hero;

/// <summary>A card of the roster: an owned hero with stars, power and runes, or a stranger with the fragments collected so far.</summary>
public sealed class HeroListItem : Component
{
    private const float DistantAlpha = .7f, GlowAlpha = .55f;

    private Card card = null!;
    private Picture icon = null!;
    private Sprite quality = null!, camp = null!, rankSpr = null!, team = null!;
    private HoverTip teamHint = null!;
    private Label heroName = null!, level = null!, powerVal = null!, recruitLab = null!;
    private SceneObject ownedContent = null!, recruitContent = null!, newObj = null!;
    private HeroStars stars = null!;
    private BaseHeraldryItem[] heraldrys = [];
    private KnapsackItemCtr item = null!;
    private Progress debrisNumLab = null!;
    private HeroEntity mConfig = null!;
    private HeroInfo? mInfo;
    private Action<int>? onVisit;

    private static HeroManager Heroes => HeroManager.Instance;

    /// <param name="isNext">The first of those who call.</param>
    /// <param name="calls">Something can be done for him, and he counts.</param>
    /// <param name="substitute"><see cref="HeroManager.Substitute"/>.</param>
    /// <param name="visited">Gets the hero's id when the card opens its window.</param>
    public void Init(HeroEntity config, bool isNext, bool calls, (HeroInfo, HeroInfo)? substitute, Action<int> visited)
    {
        (mConfig, mInfo, onVisit) = (config, Heroes.GetOwnHero(config.Id), visited);
        card.Object.Name = $"{config.Id}";
        card.Red = isNext || calls;
        card.Chosen = mInfo == null && Heroes.HeroRed(config);
        var isDistant = mInfo == null && !card.Chosen;
        icon.Load(config.Icon);
        (icon.Grey, icon.Alpha) = (isDistant, isDistant ? DistantAlpha : 1);
        quality.SpriteName = QualityLook.Of((int)config.Quality).LettersSprite;
        camp.SpriteName = GameUtil.GetCampSpriteName(config.Camp);
        TeamSign.Show(config.Id, substitute, team, teamHint);
        heroName.Text = LanguageTool.GetText(config.Name);
        heroName.Colour = isDistant ? Palette.Mist : Palette.Ivory;
        var glow = mInfo == null ? Palette.Sky : GameUtil.GetRankSprColor(Math.Max(1, mInfo.grade));
        rankSpr.Colour = glow with { A = isDistant ? 0 : GlowAlpha };
        (ownedContent.Active, recruitContent.Active, newObj.Active) = (mInfo != null, mInfo == null, mInfo?.isNew == true);
        if (mInfo == null)
            DrawFragments(isEnough: !isDistant);
        else
            DrawOwned(mInfo, showsRuneDots: isNext);
    }

    private void DrawOwned(HeroInfo hero, bool showsRuneDots)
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
            slot.Object.Active = index < step?.HeraldryInfo.Count;
            if (slot.Object.Active)
                slot.Init(index, hero, step!.HeraldryInfo[index], step.Grade, GoToRank);
            slot.Red &= showsRuneDots;
        }
    }

    private void DrawFragments(bool isEnough)
    {
        item.Init(mConfig.DebrisId);
        item.HideCollider();
        debrisNumLab.Show(KnapsackManager.Instance.GetItemNum(mConfig.DebrisId), HeroManager.Instance.GetCallNumByDebris(mConfig.Id));
        debrisNumLab.Hue = isEnough ? Hue.Jade : Hue.Azure;
        recruitLab.Text = LanguageTool.GetText(isEnough ? "click_to_recruit" : "no_recruit");
        recruitLab.Colour = isEnough ? Palette.Good : Palette.Mist;
    }

    private void GoToRank() => Visit(HeroPages.Grade);

    private void OnItemClick()
    {
        if (mInfo == null && Heroes.HeroRed(mConfig))
        {
            // He changes his place among the cards.
            onVisit.Call(mConfig.Id);
            card.SendOnce(() => Heroes.Recruit(mConfig.Id));
        }
        else
        {
            Visit(HeroPages.Attributes);
        }
    }

    private void Visit(int page)
    {
        onVisit.Call(mConfig.Id);
        if (mInfo == null)
            HeroDetailPanelCtrl.CreateLookFor(mConfig.Id, showArrows: true);
        else
            HeroDetailPanelCtrl.Create(mInfo, page);
    }
}
