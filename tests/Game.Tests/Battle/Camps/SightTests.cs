/*
 * Plays whole battles of several kinds and looks at every frame for fighters who leave the screen
 * or lie under a part of the interface, and for health bars cut off at its sides. Boxes of bodies
 * come from the camera, boxes of widgets from the interface, and both are brought to the same
 * screen coordinates before they are compared. Faults are collected with their frame number and
 * judged together at the end.
 */
namespace Sixways.Game.Tests.Battle.Camps;

/// <summary>Whoever fights between camps is seen from his bar down to his feet, from the first step to the last.</summary>
public sealed class SightTests : IDisposable
{
    private const float Stride = 0.05f;
    private const int MostFrames = 3000;

    /// <summary>What a body without its weapon takes up beside the feet, as a share of its height.</summary>
    private const float HalfABody = 0.3f;

    /// <summary>
    /// Each name is sought under the screen's object, then under its topObj, and must exist in one
    /// of them. Inactive parts cover nothing.
    /// </summary>
    private static readonly string[] Covers =
        ["attackPlayer", "defendPlayer", "timeLab", "attackIconGrid", "defendIconGrid", "attackCall", "defendCall", "rightGrid"];

    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(PvpPlayId.Arena, 5000)]
    [InlineData(PvpPlayId.Arena, 10, 3)]
    [InlineData(PvpPlayId.Mirror, 200)]
    [InlineData(PvpPlayId.TeamStory, 200)]
    [InlineData(PvpPlayId.TeamArena3V3, 300)]
    [InlineData(PvpPlayId.PeakGame, 300)]
    [InlineData(PvpPlayId.SocietyWar, 100, 3)]
    public void NobodyIsCutOffOrCovered(int play, int rank, int speed = 1)
    {
        game.Console($"camp {play} {rank}");
        game.AwaitScene();
        PvpBattleController.Instance!.SetTimeScale(speed);
        List<string> faults = [];
        List<float> zooms = [];
        for (var frame = 0; frame < MostFrames && UIManager.Find<PvpBattleResultController>() is null; frame++)
        {
            game.App.Step(1, Stride);
            // The screen may be absent in a frame while no result is shown yet; such frames count
            // neither for faults nor for the zoom.
            if (PvpBattleController.Instance is not { } screen)
                continue;
            zooms.Add(Camera.Main!.Zoom);
            var covers = CoversOn(screen).ToList();
            foreach (var unit in PvpScheduler.Instance!.View.Players.Where(IsFighting).Select(player => player.Ctrl!))
            {
                var seen = SeenOf(unit);
                if (!Screen.Whole.Contains(seen) || covers.Exists(seen.Overlaps))
                    faults.Add($"{frame}: {unit.Player.Player.ID} at {seen}");
            }
            faults.AddRange(CutBars().Select(bar => $"{frame}: a bar at {bar}"));
        }
        Assert.Empty(faults);
        // Keeps the camera from passing the checks by standing far off: on average it must stay
        // this near.
        Assert.InRange(zooms.Average(), 1.25, 1.8);
    }

    /// <summary>Over whoever stands on the screen, and be it a lord at its edge.</summary>
    private static IEnumerable<Box> CutBars() =>
        from player in PvpScheduler.Instance!.View.Players
        where player is { IsDead: false, Ctrl.Object.Active: true }
        let feet = Camera.Main!.WorldToScreen(player.Ctrl!.Transform.Position).X
        where feet > 0 && feet < Screen.Width
        let bar = Legibility.BoxOf(player.Ctrl!.HpBar.health).Moved(Screen.Size / 2)
        where bar.X < 0 || bar.Right > Screen.Width
        select bar;

    /// <summary>
    /// Lords are left out here, though CutBars does look at their bars.
    /// </summary>
    private static bool IsFighting(PvpActionPlayer player) => player is { IsDead: false, IsLord: false, Ctrl.Object.Active: true };

    /// <summary>
    /// The box is upright over the feet and ignores how far the head leans aside. With feet at 100
    /// and head at 200 it reaches 30 to each side, so it is 60 wide and 100 high.
    /// </summary>
    private static Box SeenOf(PvpActionController unit)
    {
        var (feet, head) = (Camera.Main!.WorldToScreen(unit.Transform.Position).AsVector2(), Camera.Main.WorldToScreen(unit.Overhead));
        var aside = new Vector2((head.Y - feet.Y) * HalfABody, 0);
        return Box.Between(feet - aside, feet with { Y = head.Y } + aside);
    }

    /// <summary>All that is drawn there, but shades and glows.</summary>
    private static IEnumerable<Box> CoversOn(PvpBattleController screen) =>
        from part in Covers
        let cover = screen.Object.Find(part) ?? screen.Object.Find($"topObj/{part}")
        where cover!.Active
        from widget in cover.All<Widget>()
        where widget is Label or Sprite { SpriteName: not "glow" }
        select Legibility.BoxOf(widget).Moved(Screen.Size / 2);
}
