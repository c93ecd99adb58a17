using Raylib_cs;

namespace Sixways.Engine;

/// <summary>The sound card. Music, which loops, is streamed. Other clips are kept in memory: the library cuts off a stream's end.</summary>
internal static class Speakers
{
    private const int StreamBufferFrames = 8192;
    private const int FeedMilliseconds = 30;

    private static readonly Dictionary<string, Sound> Kept = [];
    private static readonly ManualResetEventSlim Closing = new();
    private static Thread? feeder;

    /// <summary>Guards the streams, which another thread feeds so that music goes on through a long frame.</summary>
    public static Lock Gate { get; } = new();

    public static List<StreamVoice> Streams { get; } = [];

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
        foreach (var stream in Streams.ToArray())
            stream.Dispose();
        foreach (var sound in Kept.Values)
            Raylib.UnloadSound(sound);
        Kept.Clear();
        Raylib.CloseAudioDevice();
    }

    /// <summary>Null without a sound card, and for a file that can't be played.</summary>
    public static Voice? Open(AudioClip clip, bool loop)
    {
        if (feeder == null)
            return null;
        if (loop)
            return Raylib.LoadMusicStream(clip.File) is var music && Raylib.IsMusicValid(music) ? new StreamVoice(music) : null;
        if (!Kept.TryGetValue(clip.File, out var sound))
            Kept[clip.File] = sound = Raylib.LoadSound(clip.File);
        return Raylib.IsSoundValid(sound) ? new KeptVoice(Raylib.LoadSoundAlias(sound)) : null;
    }

    // Asking the library on a machine without any sound system fills the terminal with that system's complaints.
    private static bool MayHaveCard() => !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd")
        || Environment.GetEnvironmentVariable("PULSE_SERVER") != null
        || Directory.Exists($"{Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR")}/pulse");

    /// <summary>Has a thread of its own, because loading can keep all those of the pool busy for longer than the buffer lasts.</summary>
    private static void Feed()
    {
        while (!Closing.Wait(FeedMilliseconds))
        {
            lock (Gate)
                Streams.ForEach(static stream => stream.Feed());
        }
    }
}
