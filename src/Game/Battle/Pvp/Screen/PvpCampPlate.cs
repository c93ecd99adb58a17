namespace Sixways.Game.Battle;

/// <summary>The player or the wave that fights for a camp at the moment, with how many of the camp are left.</summary>
public sealed class PvpCampPlate : Component
{
    private const float TrailASecond = 0.25f;

    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, sword = null!;
    private Badge left = null!;
    private SceneObject power = null!;
    private Sprite health = null!, trail = null!;

    public void Show(PvpTeamFace face, int teamsLeft)
    {
        face.Draw(head);
        (nameLab.Text, sword.Text, power.Active) = (face.Name, face.Line, face.HasPower);
        left.Text = teamsLeft > 1 ? $"x{teamsLeft}" : "";
    }

    /// <summary>How much of the health of all its heroes is left.</summary>
    public void ShowHealth(float share)
    {
        health.Fill = share;
        trail.Fill = trail.Fill > share ? MathF.Max(share, trail.Fill - TrailASecond * Clock.Step) : share;
    }
}
