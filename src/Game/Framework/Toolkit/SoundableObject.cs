namespace Sixways.Game.Framework.Quil;

/// <summary>Plays overlapping sounds on one object, adding a source whenever all are busy.</summary>
public sealed class SoundableObject(SceneObject obj)
{
    private readonly List<AudioSource> sources = [];

    public bool isPlaying => sources.Exists(source => source.IsPlaying);

    /// <param name="dimension">0 plays flat, 1 from the object's place.</param>
    public void PlaySound(AudioClip? clip, float pitch = 1, bool abortBefore = false, bool loop = false, float dimension = 0)
    {
        if (clip is null)
            return;
        if (abortBefore)
            Stop();
        if (sources.Find(source => !source.IsPlaying) is not { } free)
            sources.Add(free = obj.Add<AudioSource>());
        (free.Clip, free.Pitch, free.Loop, free.Spatial, free.PlayOnActivated) = (clip, pitch, loop, dimension, false);
        free.Play();
    }

    public void Stop()
    {
        foreach (var source in sources)
        {
            source.Stop();
            source.Clip = null;
        }
    }
}
