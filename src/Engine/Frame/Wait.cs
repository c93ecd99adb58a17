namespace Sixways.Engine;

/// <summary>Work that goes on over several frames and that a routine can wait for.</summary>
public interface IPending
{
    bool Done { get; }
}

/// <summary>What a routine waits for before its next stretch.</summary>
public readonly struct Wait
{
    /// <summary>Until the next frame.</summary>
    public static Wait Frame => default;

    /// <summary>Until the next physics step.</summary>
    public static Wait Physics => new() { Special = Stage.Physics };

    /// <summary>Until the picture is finished.</summary>
    public static Wait EndOfFrame => new() { Special = Stage.EndOfFrame };

    internal Stage? Special { get; private init; }
    internal float Length { get; private init; }
    internal TimeKind? Time { get; private init; }
    internal Func<bool>? Condition { get; private init; }

    /// <summary>Seconds of the object's time, or of the one given.</summary>
    public static Wait Seconds(float seconds, TimeKind? time = null) => new() { Length = seconds > 0 ? seconds : 0, Time = time };

    public static Wait RealSeconds(float seconds) => Seconds(seconds, TimeKind.Real);

    /// <summary>Until a routine, load or request has ended in any way; not at all when it has, or is null.</summary>
    public static Wait For(IPending? work) => Until(() => work == null || work.Done);

    public static Wait Until(Func<bool> condition) => new() { Condition = condition };
}
