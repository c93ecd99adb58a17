using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>Plays the states of a figure. Lengths and events are the same with and without a window.</summary>
public sealed class Animator : Component
{
    /// <summary>The state that a figure begins in and returns to.</summary>
    public const string Rest = "Stand";

    private const float UsualFade = 0.12f;

    /// <summary>Between two pastimes, in seconds.</summary>
    private const float ShortestRest = 4, LongestRest = 9;

    [NotCopied] private readonly List<(string Clip, float Seconds, string Method)> events = [];
    [NotCopied] private FigureKind? kind;
    [NotCopied] private float fadeLength, fadeLeft;
    [NotCopied] private bool begun;
    [NotCopied] private float restLeft = ShortestRest;

    /// <summary>The figure whose clips it plays.</summary>
    public string ClipSet
    {
        get;
        set
        {
            (field, kind) = (value, null);
            Begin(Rest, 0);
        }
    } = "";

    public IReadOnlyList<string> Clips => Kind?.States ?? [];

    [field: NotCopied]
    public string State { get; private set; } = Rest;

    /// <summary>Seconds that the state takes at speed 1.</summary>
    public float StateLength => Kind?.Length(State) ?? 0;

    public float Speed { get; set; } = 1;

    /// <summary>A state that it plays now and then while it rests; empty for none.</summary>
    public string Pastime { get; set; } = "";

    /// <summary>Whether a painted face looks worried, whatever the figure does.</summary>
    public bool Suffers { get; set; }

    /// <summary>The time that it follows instead of its object's.</summary>
    public TimeKind? Time { get; set; }

    /// <summary>Whether it starts with "Stand" again when its object is switched on.</summary>
    public bool PlayOnActivated { get; set; } = true;

    /// <summary>How far the state has come, in seconds at speed 1.</summary>
    [field: NotCopied]
    internal float Seconds { get; private set; }

    internal int StatesBegun { get; private set; }

    internal float ShareOfLastPose => fadeLeft > 0 ? fadeLeft / fadeLength : 0;

    internal FigureKind? Kind => kind ??= PackagedRecipes.Figure(ClipSet);

    /// <summary>Counts at once. A state that the figure lacks changes nothing.</summary>
    public void Play(string state, bool restart = true)
    {
        if (Kind?.Clip(state) != null && (restart || state != State))
            Begin(state, UsualFade);
    }

    /// <summary>Goes over to another state during a share of the present one's length.</summary>
    public void CrossFade(string state, float share)
    {
        if (Kind?.Clip(state) != null && state != State)
            Begin(state, share * StateLength);
    }

    /// <summary>Calls a method of the object's components whenever this animator passes that moment of the clip.</summary>
    public void AddEvent(string clip, float seconds, string method)
    {
        if (!events.Contains((clip, seconds, method)))
            events.Add((clip, seconds, method));
    }

    /// <summary>A flag bears the name of a state: on, the figure enters it; off, it leaves it.</summary>
    public void SetFlag(string name, bool on)
    {
        if (on || name == State)
            Play(on ? name : Rest, restart: false);
    }

    protected override void OnDeactivated()
    {
        if (PlayOnActivated && !Object.ActiveInTree)
            Begin(Rest, 0);
    }

    protected override void OnMotion()
    {
        var step = Clock.StepOf(Time ?? Object.Time);
        if (step <= 0 || Kind?.Clip(State) is not { } clip)
            return;

        if (Pastime != "" && State == Rest && (restLeft -= step) <= 0)
        {
            restLeft = Whim.Float(ShortestRest, LongestRest);
            Play(Pastime);
            return;
        }
        fadeLeft -= step;
        var from = begun ? Seconds : -1;
        var playing = StatesBegun;
        begun = true;
        Seconds += step * MathF.Max(0, Speed);
        RaiseEvents(clip, from, Seconds);
        if (playing != StatesBegun || Seconds < clip.Length)
            return;

        if (clip.Loops)
        {
            Seconds %= clip.Length;
            RaiseEvents(clip, -1, Seconds);
        }
        else if (!clip.Stays)
        {
            Begin(Rest, UsualFade);
        }
    }

    private void Begin(string state, float fade)
    {
        State = state;
        Seconds = 0;
        begun = false;
        // A figure that was not shown yet has no pose to fade from.
        fadeLength = fadeLeft = Object is { ActiveInTree: true } ? fade : 0;
        StatesBegun++;
    }

    /// <summary>An event may play another state or add events; those of the old state are then not raised.</summary>
    private void RaiseEvents(PoseClip clip, float after, float upTo)
    {
        var playing = StatesBegun;
        for (var i = 0; i < events.Count && playing == StatesBegun; i++)
        {
            var moment = MathF.Min(events[i].Seconds, clip.Length);
            if (events[i].Clip == State && moment > after && moment <= upTo)
                Calls.ByName(Object, events[i].Method);
        }
    }
}
