namespace Sixways.Game.Bosses;

/// <summary>The envelopes one at a time: how to open it, or who has got what.</summary>
public sealed class WorldBossRedBagCtr : UIComponent, IEnds
{
    private SceneObject unOpenObj = null!, openObj = null!, nextBtn = null!, lastBtn = null!;
    private Label playerName = null!, redBagMoney = null!, redBagStatus = null!;
    private PlayerHeadCtrl playerIcon = null!;
    private Countdown downTime = null!;
    private PriceButton diamondsBtn_1 = null!, diamondsBtn_2 = null!;
    private UIEndlessList redBagMembers = null!;
    private int sort;

    public long EndTime => Shown?.Envelope.expiredTime ?? 0;

    private static WorldBossManager Boss => WorldBossManager.Instance;

    /// <summary>
    /// Null while the shown envelope's details are still on their way. One that expires stays until the player turns to another.
    /// </summary>
    private WorldBossLookRedBagInfo? Shown => Boss.LookedAt is { Envelope: var envelope } info
        && (envelope.id == Boss.GetWorldBossRedBagIdList().ElementAtOrDefault(sort)
            || envelope.expiredTime <= ServerClock.Now) ? info : null;

    /// <summary>Opens the screen, or lets the open one read the envelopes again.</summary>
    public static WorldBossRedBagCtr Create()
    {
        var screen = UIManager.Find<WorldBossRedBagCtr>() ?? Create<WorldBossRedBagCtr>("WorldBossRedBag");
        screen.RecvInfo();
        return screen;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(SceneEvent.UPDATE_WORLD_BOSS_RED_BAG, _ => RecvInfo());
    }

    protected override void DrawState()
    {
        var count = Boss.GetWorldBossRedBagIdList().Count;
        (nextBtn.Active, lastBtn.Active) = (sort < count - 1, sort > 0);
        (unOpenObj.Active, openObj.Active) = (Shown is { Envelope.isOpen: false }, Shown is { Envelope.isOpen: true });
        if (Shown is not { } info)
            return;
        playerIcon.Head = GameUtil.GetIconString(info.authorIcon);
        playerName.Text = LanguageTool.GetText("world_boss_red_bag_owner", Label.Plain(info.Envelope.authorName));
        redBagStatus.Text = info.GetBagStatus();
        downTime.Count();
        redBagMoney.Text = LanguageTool.GetText("world_boss_red_bag_my_reward", info.myDiamonds);
        redBagMembers.Show(info.logList, (WorldRedBagMemberItem item, WorldBossLookRedBagInfoLog entry) => item.SetInfo(entry));
        Price(diamondsBtn_1, GlobalConfig.Instance.redEnvelopeMiddleCost);
        Price(diamondsBtn_2, GlobalConfig.Instance.redEnvelopeSeniorCost);
    }

    /// <summary>Without a price there is nothing to buy.</summary>
    private static void Price(PriceButton button, IReadOnlyList<BaseEntity.Types.CostInfo> costs)
    {
        button.Object.Active = costs.Count > 0;
        if (costs is [var cost, ..])
            button.Show(cost.Type, cost.Num);
    }

    private void RecvInfo()
    {
        var envelopes = Boss.GetWorldBossRedBagIdList();
        if (envelopes.Count == 0)
        {
            End();
            return;
        }
        // Some may have expired meanwhile.
        sort = Math.Clamp(sort, 0, envelopes.Count - 1);
        Boss.LookAt(envelopes[sort]);
    }

    private void Turn(int step)
    {
        sort += step;
        RecvInfo();
    }

    private void Open(SceneObject button, int type)
    {
        if (Shown is { Envelope: { isOpen: false, id: var id } })
            button.SendOnce(() => Boss.OpenRedBag(id, type, () => GoOnFrom(id)));
    }

    /// <summary>
    /// Opened ones stand behind the others, so the next unopened one takes its place. The last one stays, with all who have got something.
    /// </summary>
    private void GoOnFrom(string id)
    {
        if (!Boss.HasUnOpenRedBag())
            sort = Math.Max(0, Boss.GetWorldBossRedBagIdList().ToList().IndexOf(id));
        RecvInfo();
    }

    private void OnNext() => Turn(1);

    private void OnLast() => Turn(-1);

    private void OnReset() => Turn(0);

    private void OnFree(SceneObject button) => Open(button, 0);

    private void OnMiddle(SceneObject button) => Open(button, 1);

    private void OnSenior(SceneObject button) => Open(button, 2);
}
