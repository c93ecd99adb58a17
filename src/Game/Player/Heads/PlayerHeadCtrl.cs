/*
 * Draws a head, its frame, the level and a robot's mark, all sized from Height, and passes taps
 * on. Create and Init fill the properties, and ComposeBody reads them when the control is drawn.
 * Two callbacks stand side by side: a plain one from SetCallback, and one from Init that receives
 * the IconEntity. Passing null for either keeps the one already set, so neither can be removed
 * that way.
 */
namespace Sixways.Game.Player;

/// <summary>A player's head in its frame, with the level below. Its box is the frame's; the head fills a little over half of it.</summary>
public sealed class PlayerHeadCtrl : Pressable
{
    /// <summary>
    /// Shares of Height: at the default size of 96 the head is 59.52 wide and sits 3.84 below the
    /// middle.
    /// </summary>
    private const float HeadShare = .62f, HeadDrop = .04f;

    private Action? mCallback;
    private Action<IconEntity?>? mCallback1;
    private IconEntity? curIconEntity;

    public PlayerHeadCtrl() => Size = new(96);

    [SpriteName]
    public string Head { get; set => Set(ref field, value); } = "";

    [SpriteName]
    public string Frame { get; set => Set(ref field, value); } = "item_80000";

    public bool IsClick { get; set => Set(ref field, value); }

    public bool Grey { get; set => Set(ref field, value); }

    public bool isRobot { get; private set => Set(ref field, value); }

    /// <summary>
    /// A callback alone does not make the head pressable; IsClick must be true as well.
    /// </summary>
    protected override bool TakesTouches => IsClick;

    protected override Vector2 RedCorner => new Vector2(Height * .3f);

    public static PlayerHeadCtrl Create(SceneObject parent, int icon, int frame, int level, bool isClick = false, Action? callback = null)
    {
        var head = SceneObject.Create("PlayerHeadItem", parent).Add<PlayerHeadCtrl>();
        head.Init(icon, frame, level, isClick);
        head.SetCallback(callback);
        return head;
    }

    /// <param name="level">0 shows none.</param>
    public void Init(int icon, int frame, int level, bool isClick = false, Action<IconEntity?>? callback = null)
    {
        SetHeadSp(icon);
        SetLevel(level);
        (Frame, IsClick, mCallback1) = (GameUtil.GetHeroIconFrame(frame), isClick, callback ?? mCallback1);
    }

    /// <summary>One of the heads to choose from; a tap calls back with its row.</summary>
    public void Init(IconEntity entity, int frame, int level, bool isClick, Action<IconEntity?>? callback)
    {
        // Only this overload stores a row. After an Init with a bare icon number, a tap still
        // hands over the row stored last, or null if there was none.
        curIconEntity = entity;
        Init(entity.Icon, frame, level, isClick, callback);
    }

    public void SetHeadSp(int icon) => SetHeadSp(GameUtil.GetIconString(icon));

    /// <summary>Without a name the picture stays.</summary>
    public void SetHeadSp(string? spName) => Head = string.IsNullOrEmpty(spName) ? Head : spName;

    public void SetLevel(int level) => Text = level == 0 ? "" : $"Lv.{level}";

    public void SetCallback(Action? callback) => mCallback = callback ?? mCallback;

    public void SetRobot(bool robot) => isRobot = robot;

    protected override void ComposeBody()
    {
        var side = Height * HeadShare;
        DrawSquare("ground", "white", 0, -Height * HeadDrop, side).Colour = Palette.Card.Light;
        DrawSquare("head", Head, 0, -Height * HeadDrop, side, Grey);
        Cover("frame", Frame);
        if (isRobot)
            DrawSquare("robot", "icon_auto", -Height * .28f, Height * .26f, Height * .24f);
        // The letters shrink with the box, but not below LeastSize; a Height of 96 asks for 15.36.
        if (Text != "")
            Write("level", Text, Lettering.Count(Math.Max(Lettering.LeastSize, Height * .16f)), 0, -Height * .38f);
    }

    protected override void OnClicked()
    {
        base.OnClicked();
        mCallback.Call();
        // Red goes out only where an entity callback is set; with the plain one alone the dot
        // stays.
        if (mCallback1 == null)
            return;
        mCallback1.Call(curIconEntity);
        Red = false;
    }
}
