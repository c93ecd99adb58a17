/*
 * Draws the speaker of a guide step and supplies his name and title as text. Show turns the step's
 * image into a model id, builds an animated figure from it, or falls back to a flat picture if
 * there is none. NameOf and TitleOf are static and read only the step, so a view can fill its
 * labels without the figure.
 */
namespace Sixways.Game.Player;

/// <summary>Who speaks in a guide: the person with the name, sliding in from the side.</summary>
public sealed class GuideSpeaker : Component
{
    public const string MAIN_HERO = "1", MAIN_HERO_1 = "manlord", MAIN_HERO_2 = "wmanlord";

    private const float Scale = 268, SlideSeconds = 0.25f, SlideWay = 420;

    private Widget head = null!;
    private Picture texture = null!;

    /// <summary>Whether the player's lord is Bram.</summary>
    internal static bool IsBram => PlayerManager.Instance.GetMainHeroType() == SuzerainType.BoySuzerain;

    /// <summary>The name under which somebody speaks.</summary>
    public static string NameOf(GuideStepEntity step) =>
        step.SpeakerName != "" ? LanguageManager.GetInstance().GetText(step.SpeakerName)
        : step.Image == MAIN_HERO ? PlayerInfo.Instance.ShownName
        : "";

    /// <summary>Who somebody is, for a player who has never met him.</summary>
    public static string TitleOf(GuideStepEntity step) => step.Image switch
    {
        MAIN_HERO_1 or MAIN_HERO_2 => LanguageTool.GetText("twin_title"),
        _ => HeroOf(step.Image) is { } hero ? LanguageTool.GetText(hero.Title) : "",
    };

    /// <summary>
    /// The slide is left out when the step numbered one lower was a dialog or left question with
    /// the same image, so a person who goes on talking stays put.
    /// </summary>
    public void Show(GuideStepEntity step, bool isLeft) => Show(step.Image, step.Face, isLeft, slidesIn: !SpokeBefore(step));

    /// <param name="slidesIn">False when the same person spoke before.</param>
    public void Show(string speaker, GuideFace face, bool isLeft, bool slidesIn)
    {
        var image = speaker == MAIN_HERO ? IsBram ? MAIN_HERO_1 : MAIN_HERO_2 : speaker;
        // An id of 0 means no model, so person stays null and the picture below gets its turn.
        var person = ModelOf(image) is > 0 and var model
            ? ViewManager.Instance.CreateUIModel(model, head.Object, Scale, pathName: "HeroView")
            : null;
        person?.Get<Animator>()?.Play($"{face}");
        texture.Object.Active = person is null && image != "" && texture.Load(image);
        if (!slidesIn)
            return;
        // The resting place is read before the shift, because the slide has to end there: a left
        // speaker starts 420 to the left of it, a right one 420 to the right.
        var place = Transform.LocalPosition;
        Transform.LocalPosition = place + new Vector3(isLeft ? -SlideWay : SlideWay, 0, 0);
        Motion.Move(Object, place, SlideSeconds).Ease(Ease.OutCubic);
    }

    /// <summary>The same person spoke in the step before.</summary>
    private static bool SpokeBefore(GuideStepEntity step) =>
        BaseGuideDataManager.Instance.GetStepData(
            step.Step - 1) is { Cmd: GuideCmd.LeftDialog or GuideCmd.RightDialog or GuideCmd.LeftQuestion } before
        && before.Image == step.Image;

    /// <summary>
    /// The order of the cases matters: a bare number is taken as the model id itself, before HeroOf
    /// could read it as a hero. So "12" is model 12, while "hero_12" is the model of hero 12, and 0
    /// if no such hero is configured.
    /// </summary>
    private static int ModelOf(string image) => image switch
    {
        MAIN_HERO_1 => ModelOf(SuzerainType.BoySuzerain),
        MAIN_HERO_2 => ModelOf(SuzerainType.GirlSuzerain),
        _ when int.TryParse(image, out var model) => model,
        _ => HeroOf(image)?.ModelId ?? 0,
    };

    /// <summary>
    /// Only what follows the last underscore counts, or the whole text if there is none; null if
    /// that is no number.
    /// </summary>
    private static HeroEntity? HeroOf(string image) =>
        int.TryParse(image.Split('_')[^1], out var hero) ? HeroManager.Instance.GetHeroConfigById(hero) : null;

    private static int ModelOf(SuzerainType lord) => PlayerManager.Instance.GetMainHeroConfigByID((int)lord)?.ModelId ?? 0;
}
