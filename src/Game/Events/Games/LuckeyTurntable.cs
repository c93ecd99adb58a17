namespace Sixways.Game.Events;

/// <summary>
/// A wheel of eight sectors, the first of which is at the top while it rests. It stops on the sector that the server has named.
/// </summary>
public sealed class LuckeyTurntable : Component
{
    private const int Sectors = 8, Turns = 7;
    private const float SectorAngle = 360f / Sectors, SpinSeconds = 4.4f, PauseSeconds = .5f;

    private SceneObject rollBtn = null!;
    private float angle;

    public bool IsDoingAnim { get; private set; }

    /// <summary>From the press until the wheel stands.</summary>
    public bool IsBusy { get; set; }

    /// <summary>The sector below the mark, from 0 to 7.</summary>
    public int Shown => (int)MathF.Round(angle / SectorAngle) % Sectors;

    /// <param name="stopped">Follows when the wheel has stood still for a moment.</param>
    public void OnClickRoll(int index, Action stopped)
    {
        if (IsDoingAnim)
            return;
        IsDoingAnim = true;
        // It turns clockwise, so the sectors come to the top against their order.
        Motion.Number(Object, angle + Turns * 360, index * SectorAngle, SpinSeconds, Turn).Ease(Ease.OutCubic).Then(() =>
        {
            AudioManager.Instance.PlaySound("wheel_stop");
            After(PauseSeconds, End);
        });

        void End()
        {
            IsDoingAnim = false;
            stopped.Call();
        }
    }

    private void Turn(float to)
    {
        if ((int)(angle / SectorAngle) != (int)(to / SectorAngle))
            AudioManager.Instance.PlaySound("wheel_tick");
        angle = to;
        rollBtn.Transform.LocalEuler = new(0, 0, angle % 360);
    }
}
