using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Sixways.Engine;

public sealed partial class Application
{
    internal const float UsualStep = 1 / 60f;
    private const int RememberedLines = 15;
    private const int ArrivalMilliseconds = 50;

    private readonly Queue<LogLine> lastLines = [];
    private bool driven = true;

    /// <summary>Everything that was logged as an error. A test that expects an error removes it here.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>Touches, types and reads as a person does.</summary>
    public TestPlayer Player => field ??= new(this);

    /// <summary>Runs frames of any length.</summary>
    public void Step(int frames = 1, float seconds = UsualStep)
    {
        for (var frame = 0; frame < frames; frame++)
            RunFrame(seconds, limited: false);
    }

    /// <summary>Runs frames until the condition holds; fails with the open screens and the last log lines.</summary>
    /// <param name="within">Seconds of the game. Other threads get as many by the wall clock, while the game's time stands still.</param>
    public void Until(Func<bool> condition, float within = 5, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var end = Clock.SinceStart + within;
        var wall = Stopwatch.StartNew();
        while (!condition())
        {
            var timeIsLeft = Clock.SinceStart < end;
            if (!timeIsLeft && wall.Elapsed.TotalSeconds > within)
                throw Failure($"Not within {within} s: {what}");
            if (!timeIsLeft || Outside.Busy)
                Outside.AwaitArrival(ArrivalMilliseconds);
            Step(1, timeIsLeft ? UsualStep : 0);
        }
    }

    internal Exception Failure(string what)
    {
        var open = (Interface.Root?.All<Panel>() ?? []).Select(panel => panel.Object.Name).Distinct();
        lock (lastLines)
            return new InvalidOperationException($"{what}\nOpen: {string.Join(", ", open)}\nLog:\n{string.Join('\n', lastLines)}");
    }

    private void Remember(LogLine line)
    {
        lock (lastLines)
        {
            lastLines.Enqueue(line);
            if (lastLines.Count > RememberedLines)
                lastLines.Dequeue();
        }
        if (driven && line.Level == LogLevel.Error)
            Errors.Add(line.Text);
    }
}
