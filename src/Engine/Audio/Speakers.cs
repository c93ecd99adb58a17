using Raylib_cs;

namespace Sixways.Engine;

/// <summary>The sound card. Short clips are kept in memory; long and looping ones are streamed.</summary>
internal static class Speakers
{
    private const float LongestKeptClip = 8;
    private const int StreamBufferFrames = 8192;
    private const int FeedMilliseconds = 30;

    private static readonly Dictionary<string, Sound> Kept = [];
    private static Timer? feeder;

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
        feeder = new(_ => Feed(), null, 0, FeedMilliseconds);
    }

    public static void Stop()
    {
        if (feeder == null)
            return;
        feeder.Dispose();
        feeder = null;
        lock (Gate)
            Array.ForEach(Streams.ToArray(), stream => stream.Dispose());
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
        if (loop || clip.Length > LongestKeptClip)
            return Raylib.LoadMusicStream(clip.File) is var music && Raylib.IsMusicValid(music) ? new StreamVoice(music) : null;
        if (!Kept.TryGetValue(clip.File, out var sound))
            Kept[clip.File] = sound = Raylib.LoadSound(clip.File);
        return Raylib.IsSoundValid(sound) ? new KeptVoice(Raylib.LoadSoundAlias(sound)) : null;
    }

    // Asking the library on a machine without any sound system fills the terminal with that system's complaints.
    private static bool MayHaveCard() => !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd")
        || Environment.GetEnvironmentVariable("PULSE_SERVER") != null
        || Directory.Exists($"{Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR")}/pulse");

    private static void Feed()
    {
        lock (Gate)
            Streams.ForEach(static stream => stream.Feed());
    }
}
