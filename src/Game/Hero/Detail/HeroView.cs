namespace Sixways.Game.Hero;

/// <summary>A hero on the dais of its quality. It arrives, idles, looks after a drag, and plays its show action at a tap.</summary>
public sealed class HeroView : Component
{
    private const string Arrival = "Enter", Idle = "Leisure", Greeting = "Show", Joy = "Joy", LordShowAction = "Skill_1";
    private const int LordQuality = 0;
    private const float DegreesAPoint = .5f, WidestTurn = 70, ReturnSpeed = 3, SecondsToGreeting = 14, LightAlpha = .42f;

    private Sprite light = null!, dais = null!;
    private SceneObject stand = null!;
    private SceneObject? modelObj;
    private (int Model, string ShowAction) shown;
    private float turned;

    /// <summary>The figure has been clicked, beside its own answer.</summary>
    public event Action? Clicked;

    private Animator? Animator => modelObj?.Get<Animator>();

    public void Show(HeroEntity row) => Show(row.ModelId, row.ShowActionName, (int)row.Quality);

    /// <summary>Somebody who has not joined stands in the shade.</summary>
    public void SetShade(bool shaded) => modelObj?.Shade(shaded);

    public void ShowLord() => ShowLord(PlayerManager.Instance.GetCurMainHeroConfig()?.ModelId ?? 0);

    public void ShowLord(int modelId) => Show(modelId, LordShowAction, LordQuality);

    public void PlayShowAction() => Animator?.Play(shown.ShowAction, restart: false);

    /// <summary>For all that makes the hero stronger.</summary>
    public void Rejoice() => Animator?.Play(Joy, restart: false);

    protected override void OnStarted() => Repeat(SecondsToGreeting, SecondsToGreeting, Greet);

    protected override void OnLateFrame()
    {
        if (Animator is not { } animator)
            return;
        if (animator.State == Animator.Rest)
            animator.Play(Idle);
        turned *= MathF.Exp(-ReturnSpeed * Clock.StepOf(Object.Time));
        modelObj!.Transform.LocalEuler = new(0, turned, 0);
    }

    /// <summary>A figure that stands there already stays as it is.</summary>
    private void Show(int modelId, string showAction, int quality)
    {
        var look = QualityLook.Of(quality);
        dais.SpriteName = look.DaisSprite;
        light.Colour = (quality == LordQuality ? Palette.Sky : look.Frame.Body).WithAlpha(LightAlpha);
        var isSame = modelId == shown.Model;
        shown = (modelId, showAction);
        if (isSame)
            return;
        // What another hero has gained is no news of this one.
        if (modelObj is not null)
            GrowShowTipsCtr.HidePanel();
        modelObj?.Destroy();
        modelObj = ViewManager.Instance.CreateUIModel(modelId, stand, 1, pathName: "HeroView");
        Animator?.Play(Arrival);
        if (ViewManager.Instance.GetModelConfigById(modelId)?.HeroViewAudio is [_, ..] voices)
            AudioManager.Instance.PlaySound(voices[Random.Shared.Next(voices.Count)]);
    }

    private void Greet()
    {
        if (Animator?.State == Idle)
            Animator.Play(Greeting);
    }

    private void OnClick()
    {
        PlayShowAction();
        Clicked.Call();
    }

    private void OnDrag(SceneObject zone, Vector2 delta) => turned = Math.Clamp(turned + delta.X * DegreesAPoint, -WidestTurn, WidestTurn);
}
