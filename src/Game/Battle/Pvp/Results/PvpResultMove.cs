namespace Sixways.Game.Battle;

/// <summary>What a battle has moved: the number before it, and the new one, which runs up or down to where it stands now.</summary>
public sealed class PvpResultMove : Component
{
    private const float Delay = 0.5f, Seconds = 0.9f;

    private Label titleLab = null!, beforeLab = null!, afterLab = null!, sameLab = null!;
    private Sprite sign = null!;
    private PvpMove? move;
    private float age;

    public void Show(PvpMove shown)
    {
        if (move == shown)
            return;
        (move, age) = (shown, 0);
        var hasMoved = shown.From != shown.To;
        (beforeLab.Object.Active, afterLab.Object.Active, sign.Object.Active, sameLab.Object.Active) =
            (hasMoved, hasMoved, hasMoved, !hasMoved);
        (titleLab.Text, beforeLab.Text, sameLab.Text) = (shown.Title, $"{shown.From:N0}", $"{shown.To:N0}");
        sign.SpriteName = shown.IsGain ? "sign_up" : "sign_down";
        Run();
    }

    protected override void OnFrame()
    {
        if (move is null || age >= Delay + Seconds)
            return;
        age += Clock.RealStep;
        Run();
    }

    /// <summary>Fast at first, and slower towards the end.</summary>
    private void Run()
    {
        var left = 1 - Math.Clamp((age - Delay) / Seconds, 0, 1);
        var value = move!.To + (long)((move.From - move.To) * (double)(left * left * left));
        afterLab.Text = $"{value:N0}";
    }
}
