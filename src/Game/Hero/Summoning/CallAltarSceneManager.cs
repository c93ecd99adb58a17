namespace Sixways.Game.Hero;

/// <summary>The place of the summons: six stones, a trunk that somebody knocks at from inside, and whoever steps out of it.</summary>
public sealed class CallAltarSceneManager : Component
{
    /// <summary>When the trunk bursts open, counted from the start of the prelude.</summary>
    public const float PreludeSeconds = 2.86f;

    private const string Waiting = "Idle", Opened = "Open", Prelude = "zhaohuan_effect_a", Arrival = "hero";
    private const string HeroIdle = "Leisure", HeroGreeting = "Show";

    private Animator box = null!;
    private SceneObject modelParent = null!, preludeEffect = null!, unpreludeEffect = null!, unpreludeEffect2 = null!;
    private Particles leak = null!;
    private SceneObject? hero;

    private ClipPlayer Clips => Object.Get<ClipPlayer>()!;

    /// <summary>Puts everything back: the trunk is closed, and waits.</summary>
    public void HideOrDisplay()
    {
        ClearEffect();
        Clips.Play(Waiting);
        ShowTrunk(Waiting);
    }

    /// <summary>The trunk stands open in the middle, and whoever stepped out of it has gone.</summary>
    public void ShowOpenTrunk()
    {
        ClearEffect();
        Clips.Play(Waiting);
        ShowTrunk(Opened);
    }

    /// <summary>What lay in it takes up its place.</summary>
    public void TakeTrunkAway()
    {
        ClearEffect();
        Clips.Play(Waiting);
        box.Object.Active = false;
    }

    /// <summary>The stones wake, and their lights fly into the trunk.</summary>
    /// <param name="quality">What shines through its cracks before it opens.</param>
    public void PlayPreludeAnimation(int quality)
    {
        HideOrDisplay();
        leak.Tint = QualityLook.Of(quality).Frame.Light;
        preludeEffect.Active = true;
        Clips.Play(Prelude);
        box.Play(Prelude);
    }

    /// <summary>A light in the colour of the quality, and nobody in it yet.</summary>
    public void ShowLight(int quality)
    {
        ClearEffect();
        if (!box.Object.Active)
            ShowTrunk(Opened);
        ShowOnly(unpreludeEffect, quality);
    }

    /// <summary>The hero steps out of the light.</summary>
    public void ShowHero(HeroEntity row)
    {
        ShowOnly(unpreludeEffect2, (int)row.Quality);
        hero = ViewManager.Instance.CreateUIModel(row.ModelId, modelParent, 1, pathName: "HeroView");
        hero?.Get<Animator>()?.Play(HeroGreeting);
        Clips.Play(Arrival);
    }

    /// <summary>The hero has become fragments.</summary>
    public void RemoveHero()
    {
        hero?.Destroy();
        hero = null;
    }

    protected override void OnStarted() => HideOrDisplay();

    protected override void OnLateFrame()
    {
        if (hero?.Get<Animator>() is { State: Animator.Rest } animator)
            animator.Play(HeroIdle);
    }

    private static void ShowOnly(SceneObject effects, int quality)
    {
        effects.Active = true;
        foreach (var effect in effects.Children)
            effect.Active = effect.Name == $"{quality}";
    }

    private void ShowTrunk(string state)
    {
        box.Object.Active = true;
        box.Play(state);
    }

    private void ClearEffect()
    {
        RemoveHero();
        (preludeEffect.Active, unpreludeEffect.Active, unpreludeEffect2.Active) = (false, false, false);
    }
}
