namespace Sixways.Game.Ui;

/// <summary>Turns its object in like a card, from its edge to its face: when it is shown, and whenever it is told.</summary>
public sealed class CardFlip : Component
{
    private const float Seconds = 0.3f, Dip = 0.9f;

    private Motion? turning;

    public void Play()
    {
        turning?.Stop();
        Turn(0);
        turning = Motion.Number(Object, 0, 1, Seconds, Turn).Ease(Ease.Linear).In(TimeKind.Real);
    }

    protected override void OnActivated() => Play();

    private void Turn(float share)
    {
        var size = float.Lerp(Dip, 1, share);
        Transform.LocalScale = new(size * MathF.Sin(share * MathF.PI / 2), size, 1);
    }
}
