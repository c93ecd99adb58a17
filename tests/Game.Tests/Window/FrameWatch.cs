using Sixways.Game.Tests.Restless;

namespace Sixways.Game.Tests.Window;

/// <summary>Sits in the game and notes how long a player waits for each frame. Any thread may ask it.</summary>
internal sealed class FrameWatch : Component
{
    /// <summary>In seconds. Somebody who is busy with the game feels it.</summary>
    private const double Hitch = .25;

    private readonly Lock gate = new();
    private List<double> times = [];
    private List<string> hitches = [];
    private string before = "";
    private volatile bool isFightShown;

    /// <summary>Whether something on the screen moves in any case.</summary>
    public bool IsFightShown => isFightShown;

    /// <summary>The frames since the last call, in milliseconds, and those for which a player has waited long.</summary>
    public (List<double> Times, List<string> Hitches) Take()
    {
        lock (gate)
        {
            var taken = (times, hitches);
            (times, hitches) = ([], []);
            return taken;
        }
    }

    protected override void OnFrame()
    {
        var now = $"{SVSceneManager.GetInstance().GetCurrentScene().GetName()} {Walk.Top?.Object.Name}";
        lock (gate)
        {
            times.Add(Clock.WallStep * 1000);
            if (Clock.WallStep > Hitch)
                hitches.Add($"has waited {Clock.WallStep:0.00} s for a frame between {before} and {now}");
        }
        before = now;
        isFightShown = BattleManager.Instance.GameStart() && Clock.Scale > 0 && Walk.Top is FightWnd;
    }
}
