using System.Diagnostics;
using System.Text.RegularExpressions;
using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Window;

/// <summary>
/// An evening of somebody who sits before the window, with mouse and keys, by the clock on the wall. He fights, looks at pages and
/// pauses; he moves and resizes the window, fills the screen, and has other things to do in between. He complains when the window doesn't
/// answer, stands still or shows what isn't so.
/// </summary>
internal sealed partial class Evening : IDisposable
{
    private const int StepsAway = 25, MostUnanswered = 3, UsualWidth = 960, UsualHeight = 540;

    /// <summary>All in seconds. The longest ones are for a machine that has other work to do.</summary>
    private const double Glance = .2, DoubleClick = .6, Habit = .7, Patience = 3, LongestStill = 5, LongestAnswer = 15, LongestFrame = 20;

    /// <summary>Shares of a picture: how little changes on a screen at rest, and how much must differ to be another picture.</summary>
    private const float AtRest = .01f, LeastWrong = .1f;

    /// <summary>How far off a press may be, in units of the screen: the window's pixels can be twice as large.</summary>
    private const float Precision = 3;

    private readonly Random dice;
    private readonly Action<string> tell;
    private readonly Dictionary<string, int> done = [];
    private readonly Stopwatch watch = Stopwatch.StartNew();
    private readonly List<string> errors = [];
    private readonly Action[] interruptions;
    private readonly Desktop desktop;
    private readonly byte[][] pictures = [[], []];
    private int sinceTown, timesWrong, unanswered;
    private (ulong Picture, double Since) still;

    /// <param name="tell">Hears what he does.</param>
    public Evening(int luck, Action<string> tell)
    {
        (dice, this.tell) = (new(luck), tell);
        Await(() => Loom.Current != null && Application.HasWindow, () => "The game opens no window.");
        desktop = new("Sixways");
        Frames = Ask(() =>
        {
            Log.Written += Listen;
            var seat = SceneObject.Create("Seat").Add<FrameWatch>();
            seat.Object.SurvivesScenes = true;
            return seat;
        });
        interruptions = [Resize, Move, Minimise, FillScreen, LookElsewhere, OrderSupplies];
    }

    public FrameWatch Frames { get; }

    /// <exception cref="ComplaintException">He has met what no player should meet.</exception>
    public void Play(TimeSpan length, Action afterEach)
    {
        for (var end = watch.Elapsed + length; watch.Elapsed < end; afterEach())
        {
            Act(Ask(Sight.Now));
            lock (errors)
                Check(errors.Count == 0, () => string.Join('\n', errors));
        }
        desktop.Close();
    }

    public void Dispose() => desktop.Dispose();

    private void Listen(LogLine line)
    {
        lock (errors)
        {
            if (line.Level == LogLevel.Error)
                errors.Add(line.Text);
        }
    }

    private void Act(Sight sight)
    {
        sinceTown = sight.Place == Place.Page ? sinceTown + 1 : 0;
        if (sight.Place == Place.Between)
            Rest(Glance);
        else if (sight.Place != Place.Gate && dice.Next(20) == 0)
            interruptions[dice.Next(interruptions.Length)]();
        else if (sight.Hero is { } hero && dice.Next(4) > 0)
            Drag(hero.From, hero.To);
        else if (sight.Place == Place.Fight && dice.Next(5) > 0)
            Rest(1 + 2 * dice.NextDouble());
        else if (sinceTown > StepsAway || sight.Touches.Count == 0 || dice.Next(12) == 0)
            Strike("Escape");
        else
            Press(Choose(sight.Touches), mustAnswer: sight.Place != Place.Gate);
        if (sight.Place is not (Place.Between or Place.Fight) && dice.Next(3) == 0)
            CompareWindow();
    }

    /// <summary>What he has done least, and rather a fight than anything else.</summary>
    private Touch Choose(IReadOnlyList<Touch> touches)
    {
        if (dice.Next(3) > 0 && touches.Where(touch => Fight().IsMatch(touch.Name)).ToList() is { Count: > 0 } fights)
            touches = fights;
        var least = touches.Min(touch => done.GetValueOrDefault(touch.Kind));
        var chosen = touches.Where(touch => done.GetValueOrDefault(touch.Kind) == least).ToList();
        var touch = chosen[dice.Next(chosen.Count)];
        done[touch.Kind] = least + 1;
        return touch;
    }

    /// <param name="mustAnswer">Whether the picture should change by it. A tab that is chosen already may stay as it is.</param>
    private void Press(Touch touch, bool mustAnswer)
    {
        tell($"presses {touch.Path}");
        desktop.Point(InWindow(touch.Point));
        Rest(Glance);
        var before = desktop.See(view => view.Fingerprint);
        Drag(touch.Point, touch.Point);
        if (touch.IsGrey)
            return;
        for (var end = watch.Elapsed.TotalSeconds + Patience; IsUnchanged() && watch.Elapsed.TotalSeconds < end;)
            Rest(Glance);
        unanswered = mustAnswer && IsUnchanged() ? unanswered + 1 : 0;
        Check(unanswered < MostUnanswered, () => $"Nothing answers presses any more, the last of them on {touch.Path}.");

        bool IsUnchanged() => desktop.See(view => view.Fingerprint) == before;
    }

    /// <summary>Presses at one point of the screen and lets go at another. The game must hear of it, at the right place.</summary>
    private void Drag(Vector2 from, Vector2 to)
    {
        const int Steps = 8;
        const double Moment = .03;
        const float DoubleClickReach = 30;
        var before = Ask(() => Pointer.LastRelease);
        // Where he has just closed a window, the game takes a further press for a habit.
        if (Vector2.Distance(from, before.Place) < DoubleClickReach)
            Rest(Habit);
        desktop.Point(InWindow(from));
        Rest(Moment);
        desktop.Press();
        for (var step = 1; step <= Steps && from != to; step++)
        {
            Rest(Moment);
            desktop.Point(InWindow(Vector2.Lerp(from, to, (float)step / Steps)));
        }
        Rest(Moment);
        desktop.Release();
        Await(() => Ask(() => Pointer.LastRelease) != before, () => $"The game has not heard that the mouse was pressed at {from}.");
        var heard = Ask(() => Pointer.LastRelease).Place;
        Check(Vector2.Distance(heard, to) < Precision, () => $"He has let go at {to}, and the game thinks at {heard}.");
        Rest(DoubleClick);
    }

    private void Strike(string key)
    {
        tell($"strikes {key}");
        desktop.Strike(key);
        Rest(.5);
    }

    private void Resize()
    {
        var (width, height) = (dice.Next(Screen.Width / 2, Screen.Width), dice.Next(Screen.Height / 2, Screen.Height));
        tell($"makes the window {width} by {height}");
        desktop.MoveTo(0, 0);
        desktop.Resize(width, height);
        Rest(1);
    }

    private void Move()
    {
        desktop.Resize(UsualWidth, UsualHeight);
        desktop.MoveTo(dice.Next(Screen.Width - UsualWidth), dice.Next(Screen.Height - UsualHeight));
        tell($"moves the window to {desktop.Place}");
        Rest(1);
    }

    private void Minimise()
    {
        tell("minimises the window");
        desktop.Minimise();
        Thread.Sleep(dice.Next(500, 4000));
        desktop.Restore();
        still = default;
        Rest(1);
    }

    private void FillScreen() => Strike("F11");

    private void LookElsewhere()
    {
        tell("looks elsewhere");
        desktop.Focus(isHere: false);
        Rest(2);
        desktop.Focus(isHere: true);
    }

    /// <summary>An evening takes more stamina than a day has.</summary>
    private void OrderSupplies()
    {
        Strike("F1");
        desktop.Type("give 10000 100");
        Strike("Return");
        Strike("F1");
    }

    /// <summary>Time goes by, and he looks at the window.</summary>
    private void Rest(double seconds)
    {
        for (var end = watch.Elapsed.TotalSeconds + seconds; watch.Elapsed.TotalSeconds < end;)
        {
            Thread.Sleep(TimeSpan.FromSeconds(Math.Clamp(end - watch.Elapsed.TotalSeconds, 0, Glance)));
            if (seconds >= Glance)
                LookWhetherItMoves();
        }
    }

    private void LookWhetherItMoves()
    {
        var (picture, now) = (desktop.See(view => view.Fingerprint), watch.Elapsed.TotalSeconds);
        if (picture != still.Picture || !Frames.IsFightShown)
            still = (picture, now);
        Check(now - still.Since < LongestStill, () => $"The picture of a fight has stood still for {now - still.Since:0.0} s.");
    }

    /// <summary>
    /// Once the screens are at rest, the window shows them. The picture against which he holds it is drawn with whatever it takes, which
    /// mends a window that has stopped; but then that stops again at the next change.
    /// </summary>
    private void CompareWindow()
    {
        var before = desktop.See(view => view.Copy(ref pictures[0]));
        Rest(Glance);
        Texture? due = null;
        var seen = Ask(() =>
        {
            Application.Capture(picture => due = picture);
            return desktop.See(view => view.Copy(ref pictures[1]));
        });
        Await(() => due != null, () => "The picture that was asked for never comes.");
        var picture = new Picture(seen);
        var isWrong = picture.Differences(new(before)) < AtRest && picture.Differences(new(due!)) > LeastWrong;
        timesWrong = isWrong ? timesWrong + 1 : 0;
        if (timesWrong < 2)
            return;
        File.WriteAllBytes(Path.Combine(EveningTests.Folder, "seen.png"), seen.Png());
        File.WriteAllBytes(Path.Combine(EveningTests.Folder, "due.png"), due!.Png());
        throw new ComplaintException($"The window does not show the screens: see the pictures in {EveningTests.Folder}.");
    }

    private Vector2 InWindow(Vector2 point)
    {
        var (_, _, width, height) = desktop.Place;
        var scale = MathF.Min((float)width / Screen.Width, (float)height / Screen.Height);
        var corner = (new Vector2(width, height) - Screen.Size * scale) / 2;
        // The last row of pixels lies above the window's lower edge.
        var pixel = corner + new Vector2(point.X, Screen.Height - point.Y) * scale;
        return Vector2.Clamp(Vector2.Round(pixel), Vector2.Zero, new(width - 1, height - 1));
    }

    /// <summary>Asks on the game's own thread.</summary>
    private static T Ask<T>(Func<T> question)
    {
        var answer = new TaskCompletionSource<T>();
        Loom.QueueOnMainThread(() =>
        {
            try
            {
                answer.SetResult(question());
            }
            catch (Exception fault)
            {
                answer.SetException(fault);
            }
        });
        Check(answer.Task.Wait(TimeSpan.FromSeconds(LongestFrame)), () => $"The game has had no frame for {LongestFrame} s.");
        return answer.Task.Result;
    }

    private static void Await(Func<bool> condition, Func<string> complaint)
    {
        const int Milliseconds = 10;
        for (var waited = Stopwatch.StartNew(); !condition(); Thread.Sleep(Milliseconds))
            Check(waited.Elapsed.TotalSeconds < LongestAnswer, complaint);
    }

    private static void Check(bool holds, Func<string> complaint)
    {
        if (!holds)
            throw new ComplaintException(complaint());
    }

    [GeneratedRegex("^(battle|fight|challenge|start|trial|timeTrial|playerGame|saveEmbattle|oneEmbattle|demonMonster)Btn$")]
    private static partial Regex Fight();
}
