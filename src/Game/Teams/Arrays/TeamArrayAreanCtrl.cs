namespace Sixways.Game.Teams;

/// <summary>
/// Before a fight of the team arena: the captain bans a hero, then everybody sets a line-up of their own. They fight by their order.
/// </summary>
public sealed class TeamArrayAreanCtrl : TeamArrayBaseCtrl
{
    private TeamArrayAreanBanListCtrl banListCtrl = null!;

    protected override IEnumerable<TeamArrayHeroInfo> OnPlan => Mine?.heroInfos ?? [];

    protected override int MostHeroes => Room!.pvpBattleConfig!.MaxHeroNum;

    protected override bool OrderCounts => true;

    protected override (string Title, long End) Phase => IsPlacing
        ? base.Phase
        : ("ban_hero", Room!.beginBanHeroTime + GlobalConfig.Instance.teamBanHeroTimeLimit);

    /// <summary>One at most.</summary>
    public static TeamArrayAreanCtrl Create() => UIManager.Find<TeamArrayAreanCtrl>() ?? Create<TeamArrayAreanCtrl>("TeamAreanArrayPanel");

    protected override void DrawState()
    {
        banListCtrl.Object.Active = Room != null && !IsPlacing;
        if (banListCtrl.Object.Active)
            banListCtrl.InitData();
        base.DrawState();
    }
}

/// <summary>All heroes there are. The captain bans one for both sides, the others may suggest whom.</summary>
public sealed class TeamArrayAreanBanListCtrl : Component
{
    private UIEndlessList heroGrid = null!;
    private Button wantBanBtn = null!, banBtn = null!;
    private int curSelectHero;

    public void InitData()
    {
        heroGrid.Show([.. HeroManager.Instance.GetHeroConfig().Values], (HeroItemCtrl icon, HeroEntity row) =>
        {
            icon.Init(row.Id);
            icon.SetSelect(row.Id == curSelectHero);
            icon.SetBackFun(OnSelectHeroItem);
        });
        banBtn.Object.Active = TeamChapterManager.Instance.isTeamCaptain();
    }

    private void OnSelectHeroItem(HeroItemCtrl icon)
    {
        curSelectHero = icon.mHeroId;
        InitData();
    }

    private void OnWantBan()
    {
        if (curSelectHero != 0)
        {
            var text = LanguageTool.GetText("team_array_arean_want_ban_hero", GameUtil.GetHeroName(curSelectHero));
            wantBanBtn.SendOnce(() => ChatManager.Instance.SendChatMsg(ChatType.Team, text));
        }
    }

    private void OnBan()
    {
        if (curSelectHero == 0)
            WeakTipCtrl.CreateTip("team_array_arena_ban_select_hero_first");
        else
            banBtn.SendOnce(() => new SocketIOCommand(NetProtocol.TEAM_BAN_HERO) { ["heroId"] = curSelectHero }.Send());
    }
}
