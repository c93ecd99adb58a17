namespace Sixways.Game.Ui;

/// <summary>Lets the rows of the list, grid or table that it stands on fly in one after another, a frame after it starts.</summary>
public sealed class UIListItemAnim : Component
{
    public enum Direction { rightToLeft, leftToRight, downToUp, upToDown }

    private static readonly Vector2[] Sides = [Vector2.UnitX, -Vector2.UnitX, -Vector2.UnitY, Vector2.UnitY];

    private static readonly Curve Entry = new(
        new(0, 0, 1.337492f, 1.337492f), new(0.6313297f, 0.8443982f, 1.032428f, 1.032428f),
        new(0.9035912f, 1.042431f, 0.1436221f, 0.1436221f), new(1, 1, -0.4401201f, -0.4401201f));

    public Direction dir;
    public TweenStyle playStyle;
    public Curve animationCurve = Entry, animationAlpha = Entry;
    public bool destroyOnEnd = true;
    public bool isTweenAlpha, isSetOffset;
    public float offset;
    public float duration = 0.4f, delyAdd = 0.05f;

    private Action? mFinishDel;
    private bool isAboutToStart;

    private IEnumerable<SceneObject> Rows =>
        Object.Get<UIEndlessList>()?.Rows ?? Object.Get<Arrangement>()?.Items ?? Object.Children.Where(child => child.Active);

    private Panel? Sheet => Object.Get<UIEndlessList>()?.ScrollView.Panel;

    /// <summary>Is called when the last row has arrived.</summary>
    public void SetFinishDel(Action finished) => mFinishDel = finished;

    public void Replay() => Run(PlayAnim());

    protected override void OnStarted() => Replay();

    /// <summary>Hiding ends the routine, perhaps in its first frame: the list is unseen then, and its rows stay in their places.</summary>
    protected override void OnDeactivated()
    {
        Sheet?.Alpha = 1;
        if (isAboutToStart && this.Alive())
            Finish();
    }

    private Vector3 JudgeDirPos()
    {
        var view = Object.Get<UIEndlessList>()?.Size ?? Object.Above<Panel>()!.Size;
        return new(Sides[(int)dir] * (isSetOffset && offset != 0 ? new(offset) : view), 0);
    }

    private IEnumerator<Wait> PlayAnim()
    {
        // Unseen until they stand at their start: else they would flash up in their places for one frame.
        Sheet?.Alpha = 0;
        isAboutToStart = true;
        yield return Wait.Frame;
        isAboutToStart = false;
        Sheet?.Alpha = 1;
        var (away, count) = (JudgeDirPos(), 0);
        foreach (var row in Rows)
            FlyIn(row, away, delyAdd * ++count);
        Cancel(Finish);
        if (count > 0)
            After(delyAdd * count + duration, Finish);
    }

    private void FlyIn(SceneObject row, Vector3 away, float delay)
    {
        var place = row.Get<MoveTween>() is { Enabled: true } flying ? flying.To : row.Transform.LocalPosition;
        var move = Tween.Of<MoveTween>(row);
        (move.From, move.To) = (place + away, place);
        Play(move, animationCurve, delay);
        if (!isTweenAlpha)
            return;
        if (row.Get<Panel>() == null && row.Get<Widget>() == null)
            row.Add<Widget>().Size = Vector2.Zero;
        var fade = Tween.Of<FadeTween>(row);
        (fade.From, fade.To) = (0, 1);
        Play(fade, animationAlpha, delay);
    }

    private void Play(Tween tween, Curve curve, float delay)
    {
        (tween.Style, tween.Curve, tween.Seconds, tween.Delay, tween.RemoveAtEnd) = (playStyle, curve, duration, delay, destroyOnEnd);
        tween.ToStart();
        tween.Play();
    }

    private void Finish()
    {
        isAboutToStart = false;
        mFinishDel.Call();
    }
}
