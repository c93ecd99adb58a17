/*
 * Counts passes of the timer list instead of seconds, and calls back in whichever of the two
 * delegate forms was stored.
 */
namespace Sixways.Game.Framework;

/// <summary>The callback of a frame timer, with its arguments.</summary>
public delegate void FrameCall(object[] obj);

public delegate void FrameCallNull();

/// <summary>One frame timer.</summary>
internal sealed class FrameInfo : TimerRecord<FrameInfo>
{
    private int frames, framesWaited, allCount, firings;

    public void Start(int everyFrames, int count) => (frames, framesWaited, allCount, firings) = (everyFrames, 0, count, 0);

    public override void Advance(float deltaTime)
    {
        if (++framesWaited < frames)
            return;

        framesWaited = 0;
        // Set before the calls, so that a last callback which throws is still dropped; a count of
        // 0 fires once.
        IsRemove = allCount >= 0 && ++firings >= allCount;
        (Callback as FrameCallNull)?.Invoke();
        (Callback as FrameCall)?.Invoke(Param);
    }
}
