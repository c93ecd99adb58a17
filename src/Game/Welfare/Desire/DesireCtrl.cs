/*
 * Lets the player pick one of the rewards of the current wish, save the pick, and claim it once
 * his power reaches the row's value. DrawState rebuilds the screen from the player's wish and its
 * row, while curSelect holds a pick that may not be saved yet. Select changes only that local
 * pick; OnBtn sends it to the server, or asks for the reward if it is saved already.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Welfare;

/// <summary>A wish under the stars: one of three things, once the player's power has grown far enough.</summary>
public sealed class DesireCtrl : UIComponent
{
    private Label title2 = null!, des2 = null!;
    private Progress value1 = null!;
    private SceneObject des1 = null!;
    private DesireOption[] options = [];
    private Button btn = null!, grayBtn = null!;
    private int curSelect, shownWish;

    private static DesireInfo Wish => PlayerManager.Instance.GetDesireInfo();

    private static DesireEntity? Row => PlayerManager.Instance.GetDesire(Wish.id);

    private static int Power => PlayerInfo.Instance.battleSword;

    /// <summary>
    /// Without a row the comparison is with null and gives false.
    /// </summary>
    private static bool IsReached => Power >= Row?.Value;

    /// <summary>
    /// Options count from 1, and 0 means that none is chosen, so an unsaved wish with no pick
    /// doesn't pass as saved.
    /// </summary>
    private bool IsSaved => Wish.item > 0 && Wish.item == curSelect;

    public static DesireCtrl Create()
    {
        var screen = Create<DesireCtrl>("DesirePanel");
        screen.SetWndPanelCloseEvent(screen.Leave);
        return screen;
    }

    protected override void DrawState()
    {
        if (Row is not { } row)
            return;
        // The saved item is taken over only when another wish comes up; on every redraw it would
        // wipe out a pick not yet saved.
        if (shownWish != Wish.id)
            (shownWish, curSelect) = (Wish.id, Wish.item);
        title2.Text = LanguageTool.GetText("desire_title_2", $"{row.Value:N0}");
        value1.Show(Power, row.Value);
        des1.Active = !Wish.IsFulfilled;
        foreach (var (place, option) in options.Index())
            option.Show(row.Choices[place], isChosen: curSelect == place + 1, isAdvised: row.Choices[place].Type == row.Recommend,
                () => Select(place + 1));
        DrawButtons(row);
    }

    private void DrawButtons(DesireEntity row)
    {
        des2.Text = IsSaved && IsReached ? "" : LanguageTool.GetText("desire_desc_2", $"{Math.Max(0, row.Value - Power):N0}");
        // Just one of the two buttons shows. Saved at power 800 of 1000, the gray one stands; at
        // 1000 the button offers the reward; once fulfilled, the gray one is back. Picking another
        // option brings up the button to save it.
        btn.Object.Active = !IsSaved || (IsReached && !Wish.IsFulfilled);
        grayBtn.Object.Active = !btn.Object.Active;
        btn.Text = LanguageTool.GetText(IsSaved ? LanguageConstant.GET_LAB : "save_desire");
        grayBtn.Text = LanguageTool.GetText(Wish.IsFulfilled ? LanguageConstant.GETED_LAB : "saved_desire");
    }

    [Function(WndType.Desire)]
    private static void Open() => Create();

    [ShowsIcon(34)]
    private static EventIcon? ShowIcon() => !PlayerManager.Instance.GetDesireOpen() ? null
        : new("menu_item_57", LanguageTool.GetText("function_name_57"), () => Create())
        { IsRed = RedDots.Instance.IsLit(WndType.Desire) };

    /// <summary>The last wish stays as it was fulfilled.</summary>
    private void Select(int option)
    {
        if (!Wish.IsFulfilled)
            curSelect = option;
        Stale();
    }

    private void OnBtn()
    {
        // With a saved pick this button is visible only when the reward can be claimed, so the
        // power isn't checked again here.
        if (IsSaved)
            btn.SendOnce(() => new SocketIOCommand(NetProtocol.GET_DESIRE_REWARD).Send());
        else if (curSelect == 0)
            WeakTipCtrl.CreateTip("desire_choose_one");
        else
            btn.SendOnce(() => new SocketIOCommand(NetProtocol.SAVE_DESIRE_CHOICE) { ["item"] = curSelect }.Send());
    }

    /// <summary>Nobody leaves the first wish without having wished.</summary>
    private void Leave()
    {
        // Looks at the saved item, not at curSelect: a pick that was never sent still keeps the
        // player here.
        if (Wish is { id: 1, item: 0 })
            WeakTipCtrl.CreateTip("desire_choose_one");
        else
            End();
    }
}

/// <summary>One of the things to wish for.</summary>
public sealed class DesireOption : Component
{
    private Card ground = null!;
    private KnapsackItemCtr icon = null!;
    private Label nameLab = null!;
    private Badge advice = null!;
    private Burst light = null!;

    /// <summary>
    /// Keeps no choice of its own; the screen passes in the state and the callback at each redraw.
    /// </summary>
    public void Show(RewardInfo reward, bool isChosen, bool isAdvised, Action choose)
    {
        icon.Init(reward);
        icon.HideCollider();
        GameUtil.SetItemNameById(nameLab, reward.Type);
        (ground.Chosen, light.Object.Active, advice.Object.Active) = (isChosen, isChosen, isAdvised);
        ground.SetClick(choose);
    }
}
