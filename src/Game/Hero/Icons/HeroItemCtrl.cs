using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>A hero's face in the frame of its grade, with quality, level and stars. It takes touches once it has a callback.</summary>
public class HeroItemCtrl : Block
{
    private const float LettersShare = .24f, StarShare = .17f, MarkShare = .34f;

    /// <summary>On a smaller face the level would cover half of it.</summary>
    private const int LeastForLevel = 56;

    private Action<HeroItemCtrl>? backFun;
    private (bool Level, bool Quality, bool Stars) shows = (true, true, true);
    private bool isGrey, isSelected, isOwnedMarked;

    public HeroItemCtrl() => Size = new(88);

    public int mHeroId { get; private set; }

    public int mLevel { get; private set; }

    public int mGrade { get; private set; }

    public int mStarLevel { get; private set; }

    /// <summary>There is something for the hero to do here, which can wait.</summary>
    public bool Red { get; set => Set(ref field, value); }

    public static HeroItemCtrl Create(SceneObject? parent) =>
        SceneObject.Create("HeroItem", parent ?? Interface.EnsureRoot()).Add<HeroItemCtrl>();

    /// <summary>The hero as the player owns it, or else at its beginning.</summary>
    public void Init(int heroId, float scale = 1)
    {
        var hero = HeroManager.Instance.GetHeroInfoById(heroId);
        SetInfo(heroId, hero?.level ?? 1, hero?.grade ?? 1, hero?.starLevel ?? 1, scale);
    }

    public void Init(HeroInfo info, float scale = 1, Action<HeroItemCtrl>? callback = null)
    {
        backFun = callback;
        SetInfo(info.heroId, info.level, info.grade, info.starLevel, scale);
    }

    public void Init(HeroFateCondition condition, float scale = 1, Action<HeroItemCtrl>? callback = null)
    {
        backFun = callback;
        SetInfo(condition.HeroId, 0, condition.Grade, condition.Star, scale);
    }

    /// <param name="level">Below 1 none is shown.</param>
    public void SetInfo(int id, int level, int grade, int starLevel, float scale = 1)
    {
        (mHeroId, mLevel, mGrade, mStarLevel) = (id, level, grade, starLevel);
        Transform.LocalScale = new(scale);
        Refresh();
    }

    public void SetBackFun(Action<HeroItemCtrl>? callback) => Set(ref backFun, callback);

    public void HideProp(bool isShowLv, bool isShowGrade, bool isShowStar, bool isShowHas)
    {
        Set(ref shows, (isShowLv, isShowGrade, isShowStar));
        Set(ref isOwnedMarked, isShowHas);
    }

    /// <summary>Marks the hero when the player owns it at least as far raised as shown, unless <paramref name="isActive"/>.</summary>
    public void SetActiveStatus(bool isActive) => Set(ref isOwnedMarked, !isActive
        && HeroManager.Instance.GetHeroInfoById(mHeroId) is { } hero
        && hero.level >= mLevel && hero.grade >= mGrade && hero.starLevel >= mStarLevel);

    /// <param name="isActive">False shows the hero in grey.</param>
    public void SetIconState(bool isActive) => Set(ref isGrey, !isActive);

    public void SetSelect(bool isSelect) => Set(ref isSelected, isSelect);

    protected override void Compose()
    {
        var hasLevel = shows.Level && mLevel > 0 && Width >= LeastForLevel;
        var face = Part<ItemPicture>("face", 0, 0, Width, Height);
        face.Show(mHeroId == 0 ? "" : GameUtil.GetHeroIcon(mHeroId), mGrade);
        (face.Grey, face.Selected, face.Red, face.Shaded) = (isGrey, isSelected, Red, hasLevel);
        if (shows.Quality && HeroManager.Instance.GetHeroConfigById(mHeroId) is { } row)
            ComposeLetters(QualityLook.Of((int)row.Quality));
        var star = Width * StarShare;
        var hasStars = shows.Stars && mStarLevel > 0;
        if (hasStars)
            Part<HeroStars>("stars", 0, Bottom + star * .2f, Width, star).Level = mStarLevel;
        if (hasLevel)
        {
            var lettering = Lettering.Count(Math.Max(Lettering.LeastSize, star)).FromRight;
            Write("level", $"Lv.{mLevel}", lettering, Right - star * .5f, Bottom + star * (hasStars ? 1.5f : .9f));
        }
        if (isOwnedMarked)
            DrawSquare("owned", "sign_check", Right - star, Top - star, Width * MarkShare);
        ComposeTouch();
    }

    private void ComposeLetters(QualityLook quality)
    {
        var high = Height * LettersShare;
        // The letters stand in the middle of their picture, however few they are.
        var x = Left + high * (.3f + .25f * quality.Letters.Length);
        Draw("quality", quality.LettersSprite, x, Top - high * .6f, 2 * high, high, isGrey);
    }

    private void ComposeTouch()
    {
        if (backFun == null)
        {
            Object.Get<HitBox>()?.Destroy();
            return;
        }
        TakeTouches();
        Object.GetOrAdd<HoverTip>().Text = mHeroId == 0 ? "" : GameUtil.GetHeroName(mHeroId);
        ClickListener.Of(Object).SetClick(_ =>
        {
            AudioManager.Instance.PlaySound("click_btn");
            backFun.Call(this);
        });
    }
}
