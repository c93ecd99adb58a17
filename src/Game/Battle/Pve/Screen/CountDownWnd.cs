namespace Sixways.Game.Battle;

/// <summary>The seconds that a hero of the trial has left, above its head. They pass only while the fight runs.</summary>
public sealed class CountDownWnd : Component
{
    private const string Path = "GUI/Fight/CountDownWnd";
    private const int LastSeconds = 10;

    private Label countDownLab = null!;
    private Agents hero = null!;
    private Action? callBack;
    private float time;
    private int shown;

    public static void Create(Agents hero, int seconds, Action timeIsUp)
    {
        var clock = Overlay.Take<CountDownWnd>(Path);
        // The first second is counted at once.
        (clock.hero, clock.time, clock.callBack, clock.shown) = (hero, seconds - 1, timeIsUp, -1);
        clock.Transform.Position = MapManger.PlaceAbove(hero.Position, hero.offset);
    }

    protected override void OnFrame()
    {
        if (BattleManager.Instance.GameStart())
            time -= Clock.Step;
        if (time <= 0 || !hero.IsOnField)
        {
            Overlay.Return(Path, Object);
            if (hero.IsOnField)
                callBack.Call();
        }
        else if (shown != (int)MathF.Ceiling(time))
        {
            shown = (int)MathF.Ceiling(time);
            (countDownLab.Text, countDownLab.Colour) = ($"{shown}s", shown > LastSeconds ? Palette.Ivory : Palette.Bad);
        }
    }
}
