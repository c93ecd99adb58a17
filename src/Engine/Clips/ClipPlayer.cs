namespace Sixways.Engine;

/// <summary>Plays one clip at a time on its object's branch.</summary>
public sealed class ClipPlayer : Component
{
    private readonly List<Clip> clips = [];
    [NotCopied] private Clip? playing;
    [NotCopied] private int plays;
    private int firstFrame;
    private int eventsDone;
    private float position;
    private float speed;

    public event Action? Finished;

    /// <summary>Plays the first clip from its beginning whenever the object is switched on.</summary>
    public bool PlayOnActivated { get; set; }

    /// <summary>Overrides the object's time.</summary>
    public TimeKind? Time { get; set; }

    public bool IsPlaying => playing != null;

    public IEnumerable<Clip> Clips => clips;

    /// <summary>Adds a clip, in place of one with the same name.</summary>
    public void Add(Clip clip)
    {
        if (clips.FindIndex(old => old.Name == clip.Name) is >= 0 and var index)
            clips[index] = clip;
        else
            clips.Add(clip);
    }

    /// <summary>Plays the named clip or the first; a negative speed runs it from its end. An unknown name changes nothing.</summary>
    public void Play(string? clip = null, float speed = 1)
    {
        if (Dead || Named(clip) is not { } found)
            return;
        (playing, this.speed, position, eventsDone, firstFrame) = (found, speed, speed < 0 ? found.Length : 0, 0, Clock.Frame);
        plays++;
        Show(found);
    }

    public void Stop()
    {
        playing = null;
        plays++;
    }

    /// <summary>0 for an unknown clip.</summary>
    public float Length(string? clip = null) => Named(clip)?.Length ?? 0;

    protected override void OnActivated()
    {
        if (PlayOnActivated)
            Play();
    }

    protected override void OnDeactivated() => Stop();

    protected override void OnMotion()
    {
        if (playing is not { } clip || Clock.Frame == firstFrame)
            return;
        var play = plays;
        var reached = position + Clock.StepOf(Time ?? Object.Time) * speed;
        var over = speed < 0 ? reached <= Clock.Tolerance : reached >= clip.Length - Clock.Tolerance;
        position = !over ? reached : speed < 0 ? 0 : clip.Length;
        Show(clip);
        CallEvents(clip, play);
        if (!over || play != plays)
            return;
        if (clip is { Loop: true, Length: > 0 })
        {
            (position, eventsDone) = ((reached - position) % clip.Length + (clip.Length - position), 0);
            return;
        }
        playing = null;
        Finished.Call();
    }

    private Clip? Named(string? name) => clips.Find(clip => name == null || clip.Name == name);

    private void Show(Clip clip)
    {
        for (var i = 0; i < clip.Tracks.Count; i++)
            clip.Tracks[i].Show(Object, position);
    }

    /// <summary>A called method may play or stop, which ends this play's events.</summary>
    private void CallEvents(Clip clip, int play)
    {
        while (play == plays && eventsDone < clip.Events.Count)
        {
            var next = clip.Events[speed < 0 ? clip.Events.Count - 1 - eventsDone : eventsDone];
            if (speed < 0 ? next.At < position : next.At > position + Clock.Tolerance)
                return;
            eventsDone++;
            Calls.ByName(Object, next.Call);
        }
    }
}
