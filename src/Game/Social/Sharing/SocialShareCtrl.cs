namespace Sixways.Game.Social;

/// <summary>A picture to share: a moment of the game or a hero, with the player's card on it. It is saved as it is seen.</summary>
public sealed class SocialShareCtrl : UIComponent
{
    private const string GUI_PATH = "SocialSharePanel";

    /// <summary>What the frame shows of the whole screen.</summary>
    private const int Width = 812, Height = 457;

    private Picture baseTex = null!;
    private SceneObject heroBaseObj = null!;
    private HeroView heroView = null!;
    private Sprite qualitySpr = null!;
    private Label nameLab = null!, heroDesc = null!;
    private Button saveBtn = null!;

    public static void OnCreate(Texture picture) => Open().Init(picture);

    public static void OnCreateWithHero(HeroEntity hero) => Open().InitWihtHero(hero);

    /// <summary>Takes the screens as they are. What floats above them for a moment is no part of the picture.</summary>
    internal static void TakePicture(Action<Texture, string> taken, string fileName)
    {
        var stack = UIManager.GetInstance();
        stack.HideFloating();
        CaptureScreen.Instance.Capture(taken, fileName);
        FrameTimer.Add(stack.Object, stack.ShowFloating, 1, 1);
    }

    /// <summary>Where pictures go: the folder of the build settings, or else the one in which this desktop keeps its pictures.</summary>
    internal static string Path()
    {
        var folder = PlatformMetaData.Instance.sharePictureFolder;
        if (folder == "")
            folder = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);
        return folder == "" ? Application.DataPath : folder;
    }

    private static SocialShareCtrl Open() => UIManager.Find<SocialShareCtrl>() ?? Create<SocialShareCtrl>(GUI_PATH);

    private void Init(Texture picture) => (baseTex.Texture, heroBaseObj.Active) = (picture, false);

    private void InitWihtHero(HeroEntity hero)
    {
        var quality = QualityLook.Of((int)hero.Quality);
        heroView.Show(hero);
        qualitySpr.SpriteName = quality.LettersSprite;
        (nameLab.Text, nameLab.Colour) = (LanguageTool.GetText(hero.Name), quality.Text.Readable());
        heroDesc.Text = LanguageTool.GetText("social_share_hero_dialog", HeroManager.Instance.GetHeroInfoList().Count);
    }

    private void OnSave()
    {
        saveBtn.Grey = true;
        TakePicture(OnCaptured, $"{Guid.NewGuid():N}.png");
    }

    private void OnCaptured(Texture screen, string fileName)
    {
        saveBtn.Grey = false;
        var file = System.IO.Path.Combine(Path(), fileName);
        try
        {
            var (width, height) = (screen.Width * Width / Screen.Width, screen.Height * Height / Screen.Height);
            WholeFile.Replace(file, stream =>
                stream.Write(screen.Cut((screen.Width - width) / 2, (screen.Height - height) / 2, width, height).Png()));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The picture stays open, so that nothing is lost by trying again.
            Log.Warn($"The picture could not be saved: {failure.Message}");
            WeakTipCtrl.CreateTip("social_save_failed");
            return;
        }
        GamePlatform.GetInstance().SavePhoto(file);
        EndThen(() => WeakTipCtrl.CreateTip("social_save_success", Path()));
    }
}
