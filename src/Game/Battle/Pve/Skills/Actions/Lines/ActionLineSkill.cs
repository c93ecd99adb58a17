/*
 * The second effect row, if there is one, lies at the aimed depth in the middle of the field and
 * sets the life time. The main effect starts at the left edge and strikes as it crosses.
 */
namespace Sixways.Game.Battle;

/// <summary>An effect crosses the field, over a band that lies there meanwhile.</summary>
public sealed class ActionLineSkill : CrossingAction
{
    protected override void Begin()
    {
        var aimed = object0.Transform.Position;
        if (EffectRow(1) is { } band)
        {
            Take(band, aimed with { X = 0 });
            skillLifeTime = band.LifeTime;
        }
        object0.Transform.Position = AtLeftEdge(aimed);
        object0.Transform.Rotation = ToTheRight;
    }

    protected override void Advance(float deltaTime)
    {
        var place = object0.Transform.Position = StepFrom(object0.Transform.Position, deltaTime);
        StrikeAround(place.OnGround(), deltaTime);
        startTime += deltaTime;
        // A fast crossing still waits until the band's life time is over.
        if (IsOffField(place) && startTime >= skillLifeTime)
            SetEnd();
    }
}
