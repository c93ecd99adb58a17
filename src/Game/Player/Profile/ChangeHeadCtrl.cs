/*
 * Lets the player try on a picture and a frame, and sends the two together only when the button is
 * pressed. The fields icon and frame hold the choice, which begins with what is worn. A selection
 * changes one of them and calls Stale, and DrawState draws the open tab, the preview, the model
 * and the time left from both.
 */
namespace Sixways.Game.Player;

/// <summary>The choice of the player's picture and its frame. A hero's picture comes with the hero.</summary>
public sealed class ChangeHeadCtrl : UIComponent
{
    private const string GUI_PATH = "ChangeHeadPanel";
    private const int HeadsTab = 0;
    private const float ModelScale = 96;

    private SubTabs tabs = null!;
    private UIEndlessList lords = null!, heads = null!, frames = null!;
    private PlayerHeadCtrl preview = null!;
    private SceneObject headsPage = null!, modelPos = null!;
    private Label timeLimit = null!;
    private Button changeHeadBtn = null!;
    private SceneObject? model;
    /// <summary>
    /// modelId is the model last asked for, 0 before the first; icon and frame are the choice,
    /// which may differ from what is worn.
    /// </summary>
    private int modelId, icon, frame;

    private static PlayerInfo Me => PlayerInfo.Instance;

    private static PlayerManager Manager => PlayerManager.Instance;

    /// <summary>
    /// Without a frame above 0 in the record, the start frame counts as worn.
    /// </summary>
    private static int WornFrame => Me.HeadFrame > 0 ? Me.HeadFrame : KnapsackType.StartIconFrame;

    public static void Create() => Create<ChangeHeadCtrl>(GUI_PATH);

    /// <summary>A hero has joined whose picture the player has not been shown.</summary>
    [Lights(WndType.PlayerInfo, SceneEvent.ON_HERO_CHANGE)]
    public static bool HasNewHead() => Me.headRed.Count > 0;

    protected override void OnCreated()
    {
        base.OnCreated();
        (icon, frame) = (Me.Icon, WornFrame);
        // The time left shrinks without any selection, so it is written anew each second.
        Repeat(1, 1, ShowTimeLeft);
    }

    protected override void DrawState()
    {
        // Time may run out for a frame while it is looked at.
        if (!Me.IsUnlockIconFrame(frame))
            frame = WornFrame;
        (headsPage.Active, frames.Object.Active) = (tabs.Index == HeadsTab, tabs.Index != HeadsTab);
        if (tabs.Index == HeadsTab)
            ShowHeads();
        else
            ShowFrames();
        preview.Init(icon, frame, level: 0);
        ShowModel(Manager.GetModelIdFromIcon(icon));
        ShowTimeLeft();
    }

    private static bool IsOwned(IconEntity heroHead) => HeroManager.Instance.IsOwnHero(heroHead.UnlockValue);

    private void ShowHeads()
    {
        lords.Show([.. Manager.GetPlayerHeadSuzerainByType(Manager.GetMainHeroSexType()).Values],
            (Card card, IconEntity row) => ShowHead(card, row, isOwned: true));
        // True sorts after false, so the descending order puts owned heroes first; the sort is
        // stable and keeps the given order within both groups.
        List<IconEntity> heroes = [.. Manager.GetPlayerHeadHero().Values.OrderByDescending(IsOwned)];
        heads.Show(heroes, (Card card, IconEntity row) => ShowHead(card, row, IsOwned(row)));
        // FindIndex gives -1 when the chosen picture is not a hero's, and OpenAt receives that as
        // it is.
        heads.OpenAt(heroes.FindIndex(row => row.Icon == icon));
    }

    private void ShowHead(Card card, IconEntity row, bool isOwned)
    {
        var head = card.Object.Below<PlayerHeadCtrl>()!;
        head.Init(row.Icon, KnapsackType.StartIconFrame, level: 0);
        (head.Grey, card.Chosen, card.Red) = (!isOwned, row.Icon == icon, Me.headRed.Contains(row.UnlockValue));
        // The card of a hero not owned gets an empty action, so a click changes neither the choice
        // nor the red marks.
        card.SetClick(isOwned ? () => OnSelected(row) : () => { });
    }

    private void ShowFrames()
    {
        // False sorts before true, so unlocked frames lead, each group by Id: of 1, 3, 5 and 7
        // with 3 and 7 unlocked, the order is 3, 7, 1, 5.
        var rows = Manager.GetIconFrameDic().Values.OrderBy(row => (!Me.IsUnlockIconFrame(row.Id), row.Id)).ToList();
        frames.Show(rows, (PlayerHeadFrameItem item, IconFrameEntity row) =>
        {
            item.Init(row, OnSelectIconFrame);
            item.OnSelectHeadFrame(row.Id == frame);
        });
        frames.OpenAt(rows.FindIndex(row => row.Id == frame));
    }

    private void ShowModel(int wanted)
    {
        // DrawState also comes here after a change of tab or frame; the model is built again only
        // when the picture calls for another one.
        if (wanted == modelId)
            return;
        model?.Destroy();
        (modelId, model) = (wanted, ViewManager.Instance.CreateUIModel(wanted, modelPos, ModelScale, pathName: "HeroView"));
    }

    private void ShowTimeLeft() => timeLimit.Text = TimeUtility.Countdown(Me.LimitTime(frame) - ServerClock.Now);

    private void OnSelected(IconEntity row)
    {
        icon = row.Icon;
        // Choosing the picture is enough to clear its mark, even if it is never sent; HasNewHead
        // turns false with the last one.
        Me.headRed.Remove(row.UnlockValue);
        Stale();
    }

    private void OnSelectIconFrame(PlayerHeadFrameItem item)
    {
        frame = item.GetIconFrameEntity!.Id;
        Stale();
    }

    /// <summary>
    /// A pair equal to the record's sends nothing and only shows a tip. Otherwise both values go
    /// out in one request, and OnChanged ends the panel before the tip of success.
    /// </summary>
    private void OnClickChangeHead()
    {
        if ((icon, frame) == (Me.Icon, Me.HeadFrame))
            WeakTipCtrl.CreateTip("using_head_no_change");
        else
            changeHeadBtn.SendOnce(() => Me.SendChangeHeadMsg(icon, frame, OnChanged));
    }

    private void OnChanged(JsonValue reply) => EndThen(() => WeakTipCtrl.CreateTip("change_head_succed"));
}
