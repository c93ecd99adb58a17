namespace Sixways.Game.Ui;

/// <summary>
/// The base of every screen. It stands on the stack from its creation until <see cref="End"/>; its template sets the flags.
/// </summary>
public partial class UIComponent : Component
{
    private const float FadeSeconds = 0.4f, ScaleSeconds = 0.25f;

    /// <summary>Keeps the open and close actions when a caller asks to drop them.</summary>
    public bool isOpenAni;
    public UIAniAction? openAction, closeAction;

    /// <summary>The main screen, under all others.</summary>
    public bool isBasePanel;
    public bool isCloseUnderPanel, isCloseUnderAllPanel;
    public bool isHideUnderPanel, isHideUnderAllPanel;

    /// <summary>Chat lines that fly over the screen and the broadcast stay away while this screen is on top.</summary>
    public bool isShowDM;

    /// <summary>They fly over this page too, unlike over others that want to be read.</summary>
    public bool isForCrowds;

    public bool isFade, isOpenScale, isWith3D;

    /// <summary>A veil dims what lies below; with <see cref="isCloseOnMask"/> a tap on it closes the screen.</summary>
    public bool isWithMask, isCloseOnMask;

    /// <summary>Its veil only takes touches: what lies below is still to be looked at.</summary>
    public bool isVeilClear;

    /// <summary>
    /// Seconds before a tap on the veil counts: the second press of a double click does not close what the first has opened.
    /// </summary>
    public float veilRests = .4f;

    /// <summary>Models that are hidden and shown with the screen.</summary>
    public SceneObject[] modelList = [];

    private readonly List<(string Message, SystemDelegate.WithParams Listener)> heard = [];
    private readonly List<Action> unheard = [];
    private GUIEvent events = null!;
    private Panel? maskPanel;
    private bool isMask;
    private bool isEnding, drawsOnlyOnMessages;
    private int drawn = -1;
    private ScreenOrders? unansweredBelow;

    /// <summary>The screen has begun to close.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>Opens a screen, or makes any other template whose root carries a <typeparamref name="T"/>.</summary>
    public static T Create<T>(string name) where T : Component
    {
        var stack = UIManager.GetInstance();
        var z = stack.GetCurrentZ();
        var template = ResourceManager.Instance.Load(name) ?? throw new InvalidOperationException($"There is no template {name}.");
        var made = template.Create(stack.GetUIAnchor());
        made.Active = true;
        made.Transform.LocalPosition = new(0, 0, z);
        made.Name = UIManager.NameOf(made);
        return made.Get<T>() ?? throw new InvalidOperationException($"The template {name} carries no {typeof(T).Name}.");
    }

    /// <summary>Whether no other screen stands over it.</summary>
    protected bool IsOnTop => UIManager.GetInstance().PeakUIComponent() == this;

    /// <summary>Closes the screen; a second call does nothing.</summary>
    public virtual void End()
    {
        if (IsClosed || !this.Alive())
            return;
        events.TrigerEvent(GUIEvent.END);
        IsClosed = true;
        StopListening();
        DisableTouch();
        var stack = UIManager.GetInstance();
        stack.PopUIComponent(this);
        // On the stack's own object, so that a screen that is switched off closes as well.
        stack.Run(EndImpl(stack));
        WQMsgDispatcher.FireMsg(SceneEvent.UI_CLOSE);
        unheard.ToList().ForEach(TellOnce);
    }

    public virtual void BackEnd() => End();

    /// <summary>What the back key does to the top screen. False where there is no way back, and so nothing was closed.</summary>
    public virtual bool GoBack()
    {
        if (isBasePanel)
            return false;
        if (Object.Below<CloseMark>() is { } mark)
            Interface.Click(mark.Object);
        else
            BackEnd();
        return true;
    }

    /// <summary>Leaves at once: no close action, and nobody is told but the stack.</summary>
    public void CloseImmediately()
    {
        UIManager.GetInstance().PopUIComponent(this);
        DestroyImpl();
    }

    /// <summary>The screen is the top one again.</summary>
    public virtual void OnResume() => events.TrigerEvent(GUIEvent.ON_RESUME);

    public virtual bool IsMaskInput() => isMask;

    public void SetIsMaskInput(bool flag)
    {
        isMask = flag;
        UIManager.GetInstance().SetIsMaskInput(flag);
    }

    public Panel? GetMaskPanel() => maskPanel;

    public void AddEventListener(string eventName, Action<SceneObject> listener, string id) =>
        events.AddEventListener(eventName, listener, id);

    public void RemoveEventListener(string eventName, string id) => events.RemoveEventListener(eventName, id);

    public void ResetEventCache() => events = new(Object);

    public void ClearLabel() => WQUtility.ClearLabel(Object);

    public void PlayOpenAnimScale()
    {
        var tween = Tween.Of<ScaleTween>(Object);
        (tween.From, tween.To, tween.Seconds) = (Vector3.Zero, Vector3.One, ScaleSeconds);
        tween.ToStart();
        tween.Play();
    }

    public void CloseOpenAnim() => Drop(ref openAction);

    public void CloseCloseAnim() => Drop(ref closeAction);

    /// <summary>A screen that goes with its scene is never closed, and must not live on in the dispatcher.</summary>
    protected override void OnDestroyed() => StopListening();

    /// <summary>A subclass calls this first: it puts the screen on the stack.</summary>
    protected override void OnCreated()
    {
        var stack = UIManager.GetInstance();
        ResetEventCache();
        Object.GetOrAdd<Panel>();
        if (isFade)
            FadeIn();
        if (isOpenScale)
            PlayOpenAnimScale();
        MakeRoom(stack);
        if (isWndPanel)
            AddFrame();
        if (isBasePanel)
            stack.SetBasePanel(this);
        unansweredBelow = WaitingButton.UnansweredOn(stack.PeakUIComponent());
        stack.PushUIComponent(this);
        new Action(PostStart).Call();
        openAction?.OnPanelStart();
        Run(NextFrameStep());
        if (isWithMask)
            AddMask(stack);
        ScreenMotion.Enter(this);
    }

    protected virtual void PostStart() => events.TrigerEvent(GUIEvent.POST_START);

    /// <summary>One frame after the creation, or after the open action.</summary>
    protected virtual void NextFrame() => events.TrigerEvent(GUIEvent.NEXT_FRAME);

    protected virtual void NextSecFrame() => events.TrigerEvent(GUIEvent.NEXT_SEC_FRAME);

    protected virtual void OnMaskClick()
    {
        if (!isCloseOnMask)
            return;
        AudioManager.Instance.PlaySound("close_btn");
        BackEnd();
    }

    protected virtual void DestroyImpl()
    {
        ScreenMotion.Leave();
        events.TrigerEvent(GUIEvent.DESTROY_IMPL);
        events.RemoveAllListener();
        StopListening();
        Object.Destroy();
        UIManager.GetInstance().DestroyMaskLayer(maskPanel);
    }

    /// <summary>Closes the screen and then calls back. Only the first closing press counts, so nothing is spent twice.</summary>
    protected void EndThen(Action? then)
    {
        if (IsClosed)
            return;
        End();
        Answer(then);
    }

    /// <summary>Calls back while the screen still stands, then closes it. Only the first closing press counts.</summary>
    protected void EndAfter(Action? first)
    {
        if (IsClosed || isEnding)
            return;
        isEnding = true;
        Answer(first);
        End();
    }

    /// <summary>
    /// For what a show tells at its end: whoever closes the screen before hears it at once. Each of several shows tells its own.
    /// </summary>
    protected internal Action OrWhenClosed(Action tell)
    {
        unheard.Add(tell);
        return () => TellOnce(tell);
    }

    /// <summary>
    /// Draws all that follows from the managers: once a frame at most, after the creation, a <see cref="Stale()"/>, a reply or a push.
    /// </summary>
    protected virtual void DrawState() { }

    protected internal void Stale() => drawn = -1;

    /// <summary>
    /// A screen that takes long to draw leaves replies alone, and is drawn once in a frame that has brought these messages.
    /// </summary>
    protected void StaleOn(params ReadOnlySpan<string> messages)
    {
        drawsOnlyOnMessages = true;
        RedrawOn(Stale, messages);
    }

    /// <summary>Draws at once what can't wait for the next frame.</summary>
    protected void DrawNow()
    {
        Stale();
        DrawIfStale();
    }

    internal void DrawIfStale()
    {
        var now = drawsOnlyOnMessages ? 0 : NetReceiveManager.Changes;
        if (drawn == now || IsClosed)
            return;
        drawn = now;
        new Action(DrawState).Call();
    }

    /// <summary>Hears a message of the dispatcher until the screen closes.</summary>
    protected void Listen(string message, SystemDelegate.WithParams listener)
    {
        heard.Add((message, listener));
        WQMsgDispatcher.RegisterMsg(message, listener);
    }

    /// <summary>Redraws at each of these messages until the screen closes.</summary>
    protected void RedrawOn(Action redraw, params ReadOnlySpan<string> messages)
    {
        foreach (var message in messages)
            Listen(message, _ => Redraw(redraw));
    }

    /// <summary>
    /// For questions: each day has prices and counts of its own, and what was asked yesterday may no longer be there to be done.
    /// </summary>
    protected void EndWithTheDay() => RedrawOn(BackEnd, SceneEvent.NEW_DAY_UPDATE);

    private void Answer(Action? chosen) => WaitingButton.AnswerQuestion(unansweredBelow, () => chosen.Call());

    private void Redraw(Action redraw)
    {
        // Closing all screens at once tells none of them.
        if (this.Alive())
            redraw();
        else
            StopListening();
    }

    private void StopListening()
    {
        heard.ForEach(entry => WQMsgDispatcher.RemoveMsg(entry.Message, entry.Listener));
        heard.Clear();
    }

    private void Drop(ref UIAniAction? action)
    {
        if (isOpenAni)
            return;
        action?.Destroy();
        action = null;
    }

    private void FadeIn()
    {
        var tween = Tween.Of<FadeTween>(Object);
        (tween.From, tween.To, tween.Seconds) = (0, 1, FadeSeconds);
        tween.ToStart();
        tween.Play();
    }

    private void MakeRoom(UIManager stack)
    {
        if (isCloseUnderAllPanel)
            stack.CloseAllUI();
        if (isCloseUnderPanel && stack.GetUICount() >= 2)
            Run(DelayCloseUI(stack.PeakUIComponent()!));
        if (isHideUnderPanel)
            stack.HideUnderUI();
        if (isHideUnderAllPanel)
            stack.HideAllUI(null);
    }

    private void AddMask(UIManager stack)
    {
        maskPanel = stack.CreateMaskLayer(GetPanel(), isVeilClear);
        maskPanel.Transform.LocalPosition = new(0, 0, GetZ());
        var veil = ClickListener.Of(maskPanel.Object.Below<Veil>()!.Object);
        After(veilRests, () => veil.SetClick(_ =>
        {
            if (stack.PeakUIComponent() == this)
                OnMaskClick();
        }), TimeKind.Real);
    }

    private static IEnumerator<Wait> DelayCloseUI(UIComponent below)
    {
        yield return Wait.Frame;
        below.End();
    }

    private IEnumerator<Wait> NextFrameStep()
    {
        yield return openAction.Alive() ? Wait.For(Run(openAction.Execute())) : Wait.Frame;
        new Action(NextFrame).Call();
        yield return Wait.Frame;
        new Action(NextSecFrame).Call();
    }

    private IEnumerator<Wait> EndImpl(UIManager stack)
    {
        if (closeAction.Alive())
            yield return Wait.For(Run(closeAction.Execute()));
        if (stack.IsBasePanel() && SVSceneManager.LeaveBattleForMain())
            yield break;
        if (isHideUnderPanel || isHideUnderAllPanel)
            stack.ShowAllUI();
        yield return Wait.Frame;
        if (this.Alive())
            DestroyImpl();
    }

    private void TellOnce(Action tell)
    {
        if (unheard.Remove(tell))
            tell.Call();
    }
}
