namespace Sixways.Game.Hero;

/// <summary>A hero's figure on the dais. It breathes and sways, is turned by a drag, and plays its show action at a tap.</summary>
public sealed class HeroView : Component
{
    private const string Idle = "Leisure", LordShowAction = "Skill_1";
    private const float DegreesAPoint = -20 / 60f, SwayDegrees = 9, SwaySeconds = 7, ArrivalDegrees = 70, ArrivalSeconds = .45f;

    private SceneObject dais = null!;
    private SceneObject? modelObj;
    private (int Model, string ShowAction) shown;
    private float turned, arriving, seconds;

    private Animator? Animator => modelObj?.Get<Animator>();

    public void Show(HeroEntity row) => Show(row.ModelId, row.ShowActionName);

    public void ShowLord() => Show(PlayerManager.Instance.GetCurMainHeroConfig()?.ModelId ?? 0, LordShowAction);

    /// <summary>A figure that stands there already stays as it is.</summary>
    public void Show(int modelId, string showAction)
    {
        var isSame = modelId == shown.Model;
        shown = (modelId, showAction);
        if (isSame)
            return;
        modelObj?.Destroy();
        modelObj = ViewManager.Instance.CreateUIModel(modelId, dais.Find("stand")!, 1, pathName: "HeroView");
        (turned, seconds) = (0, 0);
        Object.StopMotions();
        Motion.Number(Object, ArrivalDegrees, 0, ArrivalSeconds, degrees => arriving = degrees).Ease(Ease.OutQuad);
        if (ViewManager.Instance.GetModelConfigById(modelId)?.HeroViewAudio is [_, ..] voices)
            AudioManager.Instance.PlaySound(voices[Random.Shared.Next(voices.Count)]);
    }

    public void PlayShowAction() => Animator?.Play(shown.ShowAction, restart: false);

    protected override void OnLateFrame()
    {
        if (Animator is not { } animator)
            return;
        if (animator.State == Animator.Rest)
            animator.Play(Idle);
        seconds += Clock.StepOf(Object.Time);
        modelObj!.Transform.LocalEuler = new(0, turned + arriving + SwayDegrees * MathF.Sin(MathF.Tau * seconds / SwaySeconds), 0);
    }

    private void OnDrag(SceneObject zone, Vector2 delta) => turned += delta.X * DegreesAPoint;
}
