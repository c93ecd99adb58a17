namespace Sixways.Game.Social;

/// <summary>
/// Lets the lines of the live chat fly over the screens, in ten lanes one below the other: at most 51 at once, whatever waits.
/// </summary>
public sealed class MsgDMCtrl : Component
{
    public const int MostFlying = 51;

    private const string PATH = "MsgDMShowPanel";
    private const int Lanes = 10, AboveScreens = 2000;
    private const float LaneHeight = 30, Gap = 40, FirstPause = .5f;

    private static MsgDMCtrl? instance;

    private readonly Stack<MsgBroadcastItem> idle = [];

    // When the last line of each lane will have left the edge.
    private readonly float[] lanes = new float[Lanes];
    private Panel content = null!;
    private MsgBroadcastItem preItem = null!;
    private float fixTime, createTime = FirstPause;
    private int taken;
    private float now;

    private static DanmakuManager Sky => DanmakuManager.Instance;

    public int Flying { get; private set; }

    public static MsgDMCtrl? Instance => instance.Alive() ? instance : null;

    public static MsgDMCtrl Create()
    {
        if (Instance is { } flying)
            return flying;
        instance = ResourceManager.Instance.Load(PATH)!.Create().Get<MsgDMCtrl>()!;
        UIManager.GetInstance().CreateDefaultLayer(instance.Object, UIManager.GetInstance().curDepth + AboveScreens);
        return instance;
    }

    public void SetContent(bool isShown) => content.Object.Active = isShown;

    protected override void OnFrame()
    {
        // A scene begins without screens. What is said meanwhile waits.
        if (UIManager.GetInstance().PeakUIComponent() is null)
            return;
        var isShown = DanmakuManager.IsCanShowMsgDM();
        SetContent(isShown);
        fixTime += Clock.Step;
        now += Clock.Step;
        if (!isShown || fixTime <= createTime)
            return;
        fixTime = 0;
        if (!Sky.IsOpenMsgDM || Flying >= MostFlying || Sky.GetMsgDM() is not { } line)
            return;
        createTime = NextPause();
        Fly(line);
    }

    /// <summary>Lines of the past come in a swarm, which begins and ends thinly; new ones come as they may.</summary>
    private float NextPause()
    {
        if (Sky.GetMsgLoginDMCount() == 0)
        {
            taken = 0;
            return float.Lerp(FirstPause, GlobalConfig.Instance.heartRate, Random.Shared.NextSingle());
        }
        var place = (float)++taken / Sky.LoginMsgCount * 50 - 25;
        return place * place / 300;
    }

    private void Fly(ChatInfo line)
    {
        // Any free lane, or else the one that will be free first.
        var free = Enumerable.Range(0, Lanes).Where(lane => lanes[lane] <= now).ToArray();
        var lane = free.Length > 0 ? free[Random.Shared.Next(free.Length)] : lanes.IndexOf(lanes.Min());
        var item = idle.TryPop(out var rested) ? rested : preItem.Object.Copy(content.Object).Get<MsgBroadcastItem>()!;
        item.Object.Active = true;
        item.InitWithDM(line, new(Screen.Size.X / 2, -lane * LaneHeight), MsgEnd);
        var start = Math.Max(now, lanes[lane]);
        item.Play(start - now);
        lanes[lane] = start + (item.Length + Gap) / MsgBroadcastItem.Speed;
        Flying++;
    }

    private void MsgEnd(MsgBroadcastItem item)
    {
        Flying--;
        item.Object.Active = false;
        idle.Push(item);
    }
}
