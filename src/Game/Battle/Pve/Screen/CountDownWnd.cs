namespace Sixways.Game.Battle;

/// <summary>The seconds that a hero of the trial has left, above its head. They pass only while the fight runs.</summary>
public sealed class CountDownWnd : Component
{
    private const string Path = "GUI/Fight/CountDownWnd";
    private const int LastSeconds = 10;

    private Label countDownLab = null!;
    private Agents hero = null!;
    private Action? callBack;
    private int shown;

    public float SecondsLeft { get; private set; }

    public static CountDownWnd Create(Agents hero, int seconds, Action timeIsUp)
    {
        var clock = Overlay.Take<CountDownWnd>(Path);
        (clock.hero, clock.SecondsLeft, clock.callBack, clock.shown) = (hero, seconds, timeIsUp, -1);
        clock.Transform.Position = MapManger.PlaceAbove(hero.Position, hero.offset);
        return clock;
    }

    protected override void OnFrame()
    {
        if (BattleManager.Instance.GameStart())
            SecondsLeft -= Clock.Step;
        if (SecondsLeft <= 0 || !hero.IsOnField)
        {
            Overlay.Return(Path, Object);
            if (hero.IsOnField)
                callBack.Call();
        }
        else if (shown != (int)MathF.Ceiling(SecondsLeft))
        {
            shown = (int)MathF.Ceiling(SecondsLeft);
            (countDownLab.Text, countDownLab.Colour) = ($"{shown}s", shown > LastSeconds ? Palette.Ivory : Palette.Bad);
        }
    }
}
