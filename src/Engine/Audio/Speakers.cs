using Raylib_cs;

namespace Sixways.Engine;

/// <summary>The sound card. Music, which loops, is streamed. Other clips are kept in memory: the library cuts off a stream's end.</summary>
internal static class Speakers
{
    private const int StreamBufferFrames = 8192;
    private const int FeedMilliseconds = 30, FadeMilliseconds = 10;

    /// <summary>A minute and a half; a card's sound takes 8 bytes a frame.</summary>
    private const int MostKeptFrames = 4_000_000;

    private static readonly Dictionary<string, KeptSound> Kept = [];
    private static readonly List<Voice> Voices = [];
    private static readonly ManualResetEventSlim Closing = new();
    private static Thread? feeder;
    private static int uses;

    /// <summary>Guards the voices, which another thread feeds so that music goes on through a long frame.</summary>
    public static Lock Gate { get; } = new();

    public static void Start()
    {
        if (MayHaveCard())
            Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("There is no sound card; the game goes on in silence.");
            return;
        }
        Raylib.SetAudioStreamBufferSizeDefault(StreamBufferFrames);
        Closing.Reset();
        feeder = new(Feed) { Name = "Music", IsBackground = true };
        feeder.Start();
    }

    public static void Stop()
    {
        if (feeder == null)
            return;
        Closing.Set();
        feeder.Join();
        feeder = null;
        Voices.ForEach(static voice => voice.Release());
        Voices.Clear();
        foreach (var kept in Kept.Values)
            Raylib.UnloadSound(kept.Sound);
        Kept.Clear();
        Raylib.CloseAudioDevice();
    }

    /// <summary>Null without a sound card, and for a file that can't be played.</summary>
    /// <param name="from">The second at which music begins; other clips are heard whole.</param>
    public static Voice? Open(AudioClip clip, bool loop, double from)
    {
        if (feeder == null || (loop ? Stream(clip, from) : (Voice?)Keep(clip)) is not { } voice)
            return null;
        lock (Gate)
            Voices.Add(voice);
        return voice;
    }

    private static StreamVoice? Stream(AudioClip clip, double from) =>
        Raylib.LoadMusicStream(clip.File) is var music && Raylib.IsMusicValid(music) ? new(music, (float)from) : null;

    private static KeptVoice? Keep(AudioClip clip)
    {
        if (!Kept.TryGetValue(clip.File, out var kept))
        {
            Kept[clip.File] = kept = new(clip.File);
            DropOldest();
        }
        kept.LastUse = ++uses;
        return Raylib.IsSoundValid(kept.Sound) ? new(kept) : null;
    }

    private static void DropOldest()
    {
        var frames = Kept.Values.Sum(static kept => (long)kept.Sound.FrameCount);
        var silent = Kept.Where(static entry => entry.Value is { Voices: 0, LastUse: > 0 }).OrderBy(static entry => entry.Value.LastUse);
        foreach (var (file, kept) in silent.ToList())
        {
            if (frames <= MostKeptFrames)
                return;
            frames -= kept.Sound.FrameCount;
            Raylib.UnloadSound(kept.Sound);
            Kept.Remove(file);
        }
    }

    // Asking the library on a machine without any sound system fills the terminal with that system's complaints.
    private static bool MayHaveCard() => !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd")
        || Environment.GetEnvironmentVariable("PULSE_SERVER") != null
        || Directory.Exists($"{Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR")}/pulse");

    /// <summary>On its own thread, because loading can keep the thread pool busy for longer than the buffer lasts.</summary>
    private static void Feed()
    {
        for (var pause = FeedMilliseconds; !Closing.Wait(pause);)
        {
            lock (Gate)
            {
                Voices.ForEach(static voice => voice.Feed(FadeMilliseconds / 1000f));
                Voices.RemoveAll(static voice => voice.Gone);
                pause = Voices.Exists(static voice => voice.Fading) ? FadeMilliseconds : FeedMilliseconds;
            }
        }
    }
}
