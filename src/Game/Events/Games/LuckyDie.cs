namespace Sixways.Game.Events;

/// <summary>The die tumbles along the road for as long as its sound runs, and comes to rest in the light of the prize's kind.</summary>
public sealed class LuckyDie : Component
{
    private const float RollSeconds = 3.2f, RestSeconds = .8f, Way = 300, Height = 150;
    private const int Hops = 5, Turns = 4;

    private SceneObject die = null!, light = null!;
    private Sprite kind = null!;

    /// <summary>The sprite that stands for a kind of prizes.</summary>
    public static string ColourOf(int gear) => gear switch { 1 => "yj_purple", 2 => "yj_blue", 3 => "yj_grenn", _ => "yj_golden" };

    public void Roll(int gear, Action stopped)
    {
        Object.Active = true;
        light.Active = kind.Object.Active = false;
        AudioManager.Instance.PlaySound("lucky_roll_effect");
        die.Transform.LocalPosition = new(-Way, 0, 0);
        Motion.Number(die, Turns * 360, 0, RollSeconds, angle => die.Transform.LocalEuler = new(0, 0, angle % 360)).Ease(Ease.OutCubic);
        Motion.Jump(die, Vector3.Zero, RollSeconds, Height, Hops).Ease(Ease.OutQuad).Then(() =>
        {
            kind.SpriteName = ColourOf(gear);
            light.Active = kind.Object.Active = true;
            After(RestSeconds, () =>
            {
                Object.Active = false;
                stopped.Call();
            });
        });
    }
}
