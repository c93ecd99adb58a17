/*
 * Keeps the clock and the live particles of one effect, while the emitters in its kind stay
 * unchanged and can be shared. Each call of Advance moves the particles, drops the spent ones and
 * then adds what the emitters owe for the new age. Births depend on the effect's age and the
 * counts in born, so one long step catches up on several. Restart puts clock, place, particles and
 * counts back together.
 */
using System.Runtime.InteropServices;

namespace Sixways.Engine.Battle;

/// <summary>An effect under way. Its owner places it and passes the time on to it.</summary>
internal sealed class RunningEffect(EffectKind kind)
{
    /// <summary>Sprites of a crowd differ in size, speed and life by this much.</summary>
    private const float Variety = 0.3f;

    /// <summary>Just above 1, so that a full spread never cancels the way exactly.</summary>
    private const float Overspread = 1.01f;

    /// <summary>
    /// How many each emitter has borne so far, by its index; the count is also the number handed to
    /// the next newborn.
    /// </summary>
    private readonly int[] born = new int[kind.Emitters.Length];
    private readonly List<Particle> particles = [];
    private Vector3? lastPlace;

    public EffectKind Kind => kind;
    public float Age { get; private set; }
    public bool Ended => Age >= kind.Length && particles.Count == 0;
    /// <summary>
    /// A view into the list's own storage, so changes through it stick; adding to the list may move
    /// that storage, so fetch it anew afterwards.
    /// </summary>
    public Span<Particle> Particles => CollectionsMarshal.AsSpan(particles);

    public void Restart()
    {
        Age = 0;
        // Without this, a replay elsewhere would strew its first sprites across the gap from the
        // old place.
        lastPlace = null;
        particles.Clear();
        Array.Clear(born);
    }

    public void Advance(float seconds, in Matrix4x4 placement)
    {
        Age += seconds;
        var scale = StageSpace.ScaleOf(placement);
        var kept = 0;
        foreach (ref var particle in Particles)
        {
            Move(ref particle, seconds, scale);
            // Survivors close up towards the front; kept never passes the one being read, so none
            // is overwritten unread. Lasting ones ignore their own life and go when the effect's
            // length is reached.
            if (particle.Emitter.Lasting ? Age < kind.Length : particle.Age < particle.Life)
                particles[kept++] = particle;
        }
        CollectionsMarshal.SetCount(particles, kept);

        var trail = (lastPlace ?? placement.Translation) - placement.Translation;
        lastPlace = placement.Translation;
        for (var i = 0; i < born.Length; i++)
        {
            var emitter = kind.Emitters[i];
            // A fraction already counts: 4 sprites over 1 second give 1.2 at age 0.3, so two are
            // born by then.
            for (var due = emitter.Due(MathF.Min(Age, kind.Length)); born[i] < due; born[i]++)
                particles.Add(Born(emitter, born[i], Age, placement, trail));
        }
    }

    private static void Move(ref Particle particle, float seconds, float scale)
    {
        var emitter = particle.Emitter;
        particle.Age += seconds;
        // Followers are scaled later with their effect; others move in the stage's space, so their
        // fall is scaled here.
        particle.Speed.Y -= emitter.Fall * seconds * (emitter.Follows ? 1 : scale);
        particle.Position += particle.Speed * seconds;
        particle.Angle += emitter.Spin * seconds;
        if (emitter.Orbit == 0)
            return;
        var turn = emitter.Orbit * seconds;
        // An orbit makes an emitter follow, so this turns about the effect's own upright axis.
        particle.Position = Vector3.Transform(particle.Position, Matrix4x4.CreateRotationY(float.DegreesToRadians(turn)));
        if (emitter.Solid != null)
            particle.Angle += turn;
    }

    private static Particle Born(Emitter emitter, int number, float age, in Matrix4x4 effect, Vector3 trail)
    {
        var placement = emitter.PlaceIn(effect);
        var dice = Random.Shared;
        // Solid pieces stand in order: a wall has no gaps.
        var inOrder = emitter.Lasting || (emitter.Solid != null && emitter.Rate == 0);
        // What walks along the ground in a row keeps its distances.
        var alike = inOrder || emitter is { Count: 1, Rate: 0 } or { Flat: true, Follows: true, Spread: 0, Speed: > 0 };
        var vary = alike ? 1 : float.Lerp(1 - Variety, 1 + Variety, dice.NextSingle());
        // The random place runs from -0.5 to Count - 0.5, which AngleAt spreads over the whole
        // arc: 45 to 135 degrees for an arc of 90.
        var place = inOrder ? number : emitter.PlaceOf(number, age) ?? dice.NextSingle() * emitter.Count - 0.5f;
        var angle = float.DegreesToRadians(emitter.AngleAt(place));
        var ahead = emitter.Ahead + emitter.Long * (inOrder || emitter.Over > 0 ? (float)number / emitter.Count : dice.NextSingle());
        var (sin, cos) = MathF.SinCos(angle);
        var start = new Vector3(cos * emitter.Radius + emitter.Aside, emitter.Height, sin * emitter.Radius + ahead);
        var round = Vector3.Normalize(new Vector3(dice.NextSingle(), dice.NextSingle(), dice.NextSingle()) - new Vector3(0.5f));
        var speed = Vector3.Normalize(emitter.Way + round * emitter.Spread * Overspread) * emitter.Speed * vary;
        // What a flying effect sheds is strewn along the way it came, or its tail would be a row of beads.
        var behind = emitter.Rate > 0 ? trail * dice.NextSingle() : default;
        return new()
        {
            Emitter = emitter,
            Life = emitter.Life * vary,
            Size = vary,
            Position = emitter.Follows ? start : Vector3.Transform(start, placement) + behind,
            Speed = emitter.Follows ? speed : Vector3.TransformNormal(speed, placement),
            Angle = emitter.Solid != null ? SolidPiece.FacingOf(emitter, angle, placement)
                : emitter.Upright || emitter.Flat ? emitter.Turn
                : float.RadiansToDegrees(angle),
            Puppet = emitter.Solid is { } figure ? new(figure) : null,
        };
    }
}
