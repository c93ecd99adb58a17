namespace Sixways.Game.Battle;

/// <summary>A fan in front of the caster.</summary>
public sealed class JoystickSector() : JoystickFront(AreaShape.Sector)
{
    protected override void InitSomething()
    {
        AimMarks.ShowAhead(Marks.sector, rangSize.X, rangSize.X);
        Marks.sector.Degrees = rangSize.Y;
    }
}
