namespace Sixways.Game.Ui;

/// <summary>
/// A bar of points with the chests that it opens. The chests stand evenly, the last one larger, and the bar fills from one to the
/// next, so that scores lying close together never cover each other.
/// </summary>
public sealed class ScoreTrack : CaptionedBlock
{
    private const float BarHeight = 18, ChestSide = 52, LastShare = 1.3f, ChestLift = 15, ScoreRoom = 84;

    private IReadOnlyList<TaskScoreBoxEntity> boxes = [];
    private Func<int, bool>? isTaken;

    /// <summary>A chest to be opened was clicked: its id. One whose score is not reached shows what it holds instead.</summary>
    public event Action<int>? Opened;

    public int Score { get; set => Set(ref field, value); }

    /// <summary>The scores that open the chests, rising.</summary>
    public int[] Marks { get; set => Set(ref field, value); } = [];

    /// <summary>How many chests are open, from the left; <see cref="Show"/> asks for each one instead.</summary>
    public int Taken { get; set => Set(ref field, value); }

    /// <summary>A chest that was opened still tells what it held.</summary>
    public bool ShowsOpened { get; set; }

    public Hue Hue { get; set => Set(ref field, value); } = Hue.Amber;

    private float Start => Left + (Text == "" ? 0 : ScoreRoom);

    private float Line => Top - ChestSide * LastShare;

    /// <summary>How much of the bar is full: each chest's share counts for the points between it and the one before.</summary>
    private float Filled
    {
        get
        {
            var reached = Marks.Count(mark => mark <= Score);
            if (reached == Marks.Length)
                return 1;
            var from = reached == 0 ? 0 : Marks[reached - 1];
            return (reached + (float)(Score - from) / Math.Max(1, Marks[reached] - from)) / Marks.Length;
        }
    }

    /// <param name="taken">Whether the chest of an id is open.</param>
    public void Show(int score, IReadOnlyList<TaskScoreBoxEntity> chests, Func<int, bool> taken)
    {
        using (Together())
            (boxes, isTaken, Score, Marks) = (chests, taken, score, [.. chests.Select(chest => chest.TargetScore)]);
    }

    protected override void Compose()
    {
        if (Text != "")
        {
            var middle = Left + ScoreRoom / 2 - 6;
            Write("score", $"{Score:N0}", Lettering.Count(28).In(Palette.Honey), middle, Line + 22, ScoreRoom - 12);
            Write("caption", Text, Lettering.Body(15), middle, Line - 2, ScoreRoom - 12);
        }
        var bar = Part<Progress>("bar", (Start + Right) / 2, Line, Right - Start, BarHeight);
        (bar.Hue, bar.Value) = (Hue, Filled);
        for (var place = 0; place < Marks.Length; place++)
            ComposeChest(place);
    }

    private void ComposeChest(int place)
    {
        var last = place == Marks.Length - 1;
        var side = last ? ChestSide * LastShare : ChestSide;
        var x = last ? Right - side / 2 : Start + (Right - Start - ChestSide) * (place + 1) / Marks.Length;
        var chest = Part<BoxItemController>($"chest{place}", x, Line + ChestLift + (side - ChestSide) / 2, side, side);
        if (place < boxes.Count)
            chest.Init(LookOf(place), boxes[place]);
        else
            chest.Init(LookOf(place), place, $"{Marks[place]:N0}");
        chest.SetDel(_ => OnChest(place));
        chest.Object.GetOrAdd<HoverTip>().Text = place >= boxes.Count ? "" : GameUtil.GetItemList(boxes[place].RewardInfo);
    }

    private void OnChest(int place)
    {
        if (place >= boxes.Count)
        {
            Opened.Call(place);
            return;
        }
        var state = StateOf(place);
        if (state == BoxItemController.Reached && !Ending.Stops(this))
            Opened.Call(boxes[place].Id);
        else if (state == BoxItemController.Short || (state == BoxItemController.Claimed && ShowsOpened))
            ShowRewardCtrl.Create(boxes[place].RewardInfo, LanguageTool.GetText("box_show"), showBtn: 1)
                .SetButtonLab(LanguageTool.GetText("dialog_button_back"));
    }

    /// <summary>A chest that can't be opened any more doesn't shine.</summary>
    private int LookOf(int place) =>
        StateOf(place) is var state && state == BoxItemController.Reached && IsOver ? BoxItemController.Short : state;

    private int StateOf(int place)
    {
        var taken = place < boxes.Count ? isTaken!(boxes[place].Id) : place < Taken;
        return taken ? BoxItemController.Claimed : Marks[place] <= Score ? BoxItemController.Reached : BoxItemController.Short;
    }
}
