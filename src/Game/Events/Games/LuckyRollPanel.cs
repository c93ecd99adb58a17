/*
 * Runs the die game: it shows the rolls left and the prizes by kind, sells further rolls and plays
 * out a result. OnRoll sends a command if a roll is left and offers one for sale otherwise. isBusy
 * holds the screen from the sending until the die has come to rest or the command has failed, so
 * that the list does not give away the prize early. All counts and prices are read from the
 * event's state on each use; the panel itself keeps only that flag.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Events;

/// <summary>A die where six roads meet. Each of its prizes comes once.</summary>
public sealed class LuckyRollPanel : UIComponent, IEnds
{
    private const int Id = OperateEvenType.LuckyRollActivity;

    private LuckyRollRewardListItem[] tiers = [];
    private Label timeLab = null!, rollTimesLab = null!;
    private LuckyDie die = null!;
    private Button rollBtn = null!;
    private IconButton addTimesBtn = null!;
    private bool isBusy;

    public long EndTime => State.EndTime;

    private static ActivityManager Manager => ActivityManager.Instance;

    private static FestivalActReceiveState State => Manager.GetFestivalAct(Id);

    /// <summary>The price of the next roll; after the last one that is for sale, still that one's.</summary>
    public static int GetRollCost() =>
        State.costList.AtOrLast(State.finishCount > 0 ? State.costList.Count - State.finishCount : State.costList.Count);

    public static LuckyRollPanel Create() =>
        UIManager.FindSeen<LuckyRollPanel>() is { IsClosed: false } open ? open : Create<LuckyRollPanel>("LuckyRollPanel");

    /// <summary>
    /// Greys the buttons first and then stops while a roll runs, so the counts and won prizes stay
    /// as they were until Free.
    /// </summary>
    protected override void DrawState()
    {
        (rollBtn.Grey, addTimesBtn.Grey) = (isBusy, State.finishCount < 1);
        if (isBusy)
            return;
        timeLab.Text = $"{LanguageTool.GetText("act_time")} {TimeUtility.GetFromToString(State.BeginTime, State.EndTime)}";
        rollTimesLab.Text = $"{LanguageTool.GetText("act_508_roll_times")}{State.CurrentValue}/{State.costList.Count}";
        // Kinds and tiers are paired by position; whichever list is longer has its rest left out.
        foreach (var (kind, tier) in State.targets.Zip(tiers))
            tier.Show(kind);
    }

    private void OnRoll()
    {
        if (isBusy)
            return;
        if (State.CurrentValue > 0)
        {
            rollBtn.SendOnce(() =>
            {
                // Set inside SendOnce, right before the command; OnResult or the failure callback
                // must lead to Free, or no further roll is possible.
                isBusy = true;
                new SocketIOCommand(this, NetProtocol.LUCKY_ROLL_OPEN, OnResult, _ => Free()).Send();
            });
        }
        else if (State.finishCount > 0)
            OnAddTimes();
        else
            WeakTipCtrl.CreateTip("lucky_roll_has_no_times");
    }

    private void OnResult(JsonValue reply)
    {
        // Without roll info there is nothing to play, so the panel is freed at once and no prize
        // is told.
        if (GameUtil.GetServerJsonToData(reply, NetCall.LUCKY_ROLL_OPEN_INFO) is not { } result)
        {
            Free();
            return;
        }
        var gear = result.GetInt("gear");
        // The result is held back until the die has stopped; its gear picks both the sprite of the
        // die and the title of the tip.
        die.Roll(gear, () =>
        {
            Free();
            RewardTip.Create(RewardTip.TransformToReward(result["rewardInfo"]));
            WeakTipCtrl.CreateTip($"act_508_reward_title_{gear}");
        });
    }

    private void Free()
    {
        // The flag falls before Stale, so that the next drawing gets past the busy check and shows
        // the new state.
        isBusy = false;
        Stale();
    }

    private void OnAddTimes()
    {
        // finishCount is the number of rolls that can still be bought.
        if (State.finishCount < 1)
        {
            WeakTipCtrl.CreateTip("lucky_roll_count_not_enough");
            return;
        }
        // The price follows from the rolls already bought: with five prices and two purchases
        // left, GetRollCost takes index 5 - 2 = 3, the fourth price.
        CostConfirmDlg.Create(
            KnapsackType.Diamond, GetRollCost(),
            () => rollBtn.SendOnce(() => new SocketIOCommand(this, NetProtocol.BUY_LUCKY_ROLL_TIMES).Send()),
            context: LanguageTool.GetText("act_508_add_roll_times_dialog", State.finishCount));
    }

    [ShowsIcon(43)]
    private static EventIcon? ShowRoll() => !Manager.CheckFestivalActOpen(Id)
        ? null
        : new($"activity_page_{Id}", LanguageTool.GetText($"act_tab_{Id}"), () => Create())
        { IsRed = State.CurrentValue > 0 };
}

/// <summary>One kind of prizes.</summary>
public sealed class LuckyRollRewardListItem : Component
{
    private Sprite icon = null!;
    private Label title = null!;
    private Burst light = null!;
    private UIEndlessList rewardList = null!;

    public void Show(FestivalTargets kind)
    {
        icon.SpriteName = LuckyDie.ColourOf(kind.Gear);
        title.Text = LanguageTool.GetText($"act_508_reward_title_{kind.Gear}");
        // Only gear 0 gets the light; ColourOf gives it the golden sprite, as it does for each
        // gear other than 1, 2 and 3.
        light.Object.Active = kind.Gear == 0;
        // The best prize sets the quality, and an item without a table row counts as 1: qualities
        // 3, 5 and an unknown one give 5.
        light.Quality = kind.rewardItem.Max(prize => KnapsackManager.Instance.GetItem_tab(prize.Type)?.Quality ?? 1);
        // receiveInfo counts prizes from 1 and the list from 0, so the first prize is won when
        // receiveInfo holds 1.
        rewardList.Show([.. kind.rewardItem.Index()], (LuckyRollRewardItem item, (int Index, RewardInfo Item) prize) =>
            item.Show(prize.Item, kind.receiveInfo.Contains(prize.Index + 1)));
    }
}

public sealed class LuckyRollRewardItem : Component
{
    private KnapsackItemCtr icon = null!;
    private SceneObject recObj = null!;

    public void Show(RewardInfo prize, bool isWon)
    {
        icon.Init(prize);
        icon.Grey = recObj.Active = isWon;
    }
}
