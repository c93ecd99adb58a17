namespace Sixways.Game.Social;

/// <summary>Makes a button the way to a picture of this moment, or of a hero, while the game lets its players share.</summary>
public sealed class SocialBtnController : Component
{
    private const int FramesWithoutOverlays = 2;

    private int heroID;

    /// <summary>While a picture is being taken, what flies over the screen stays out of it.</summary>
    public static bool IsTakingPicture { get; private set; }

    /// <summary>From the press until the picture's screen closes: buttons of the screen that is shared are no part of the moment.</summary>
    public static bool IsSharing => IsTakingPicture || UIManager.Find<SocialShareCtrl>() != null;

    /// <summary>In a review build only developers share.</summary>
    private static bool IsOffered => GlobalConfig.Instance.socialShareState > 0
        && (!SessionManager.GetInstance().IsForQA || PlatformMetaData.Instance.isDebugMode);

    static SocialBtnController() => RunState.OnReset(() => IsTakingPicture = false);

    /// <summary>Shares this hero in place of the screen.</summary>
    public void SetHeroShare(int heroId) => heroID = heroId;

    protected override void OnStarted()
    {
        Object.Active = IsOffered;
        ClickListener.Of(Object).SetClick(_ => OnFeed());
    }

    protected override void OnDestroyed() => IsTakingPicture = false;

    private void OnFeed()
    {
        if (HeroManager.Instance.GetHeroConfigById(heroID) is { } hero)
        {
            SocialShareCtrl.OnCreateWithHero(hero);
            return;
        }
        if (IsTakingPicture)
            return;
        IsTakingPicture = true;
        Object.Get<Widget>()?.Alpha = 0;
        FrameTimer.Add(Object, Capture, FramesWithoutOverlays, 1);
    }

    private void Capture() => SocialShareCtrl.TakePicture(OnCaptured, "");

    private void OnCaptured(Texture picture, string file)
    {
        IsTakingPicture = false;
        Object.Get<Widget>()?.Alpha = 1;
        SocialShareCtrl.OnCreate(picture);
    }
}
