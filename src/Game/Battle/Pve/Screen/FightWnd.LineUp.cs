namespace Sixways.Game.Battle;

// The row of the heroes that can still be placed.
public sealed partial class FightWnd
{
    private const float SlideSeconds = 0.3f, SlideWay = 180;

    /// <summary>Where the rule's mark stands, as a share of the way up to a hero's bar.</summary>
    private const float BelowFeet = 0.28f;

    private const float SeenThrough = 0.5f;
    private const int BesideRule = 16;

    private readonly FightCreatHeroControl fightCreatHeroControl = new();
    private UIEndlessList heroes = null!;
    private SceneObject lineUpBar = null!, heroContainer = null!, allPlaced = null!, moveBackIcon = null!, moveBackTip = null!;
    private Tip ruleTip = null!;
    private Label ruleLab = null!;
    private SceneObject? marks;

    /// <summary>The row has come in.</summary>
    private bool hasRow;

    /// <summary>How many more heroes the player could place: those who may stand, as far as there are free milestones.</summary>
    private static int RoomForMore()
    {
        var free = FightCreatHeroControl.Bases.Where(bottom => bottom.curHeroGpId is null).ToList();
        return free.Count == 0 ? 0 : Math.Min(free.Count, Unplaced().Count(hero => FightCreatHeroControl.LimitHero(hero, free[0]) is null));
    }

    /// <summary>Shows the line-up's controls, with the row sliding in. Nothing happens once the start is pressed.</summary>
    public void OpenHeroContainer()
    {
        if (!canUpHero)
            return;
        NewCombatWnd.Hide();
        stateContainer.Active = hud.Active = false;
        topContainer.Active = lineUpBar.Active = true;
        Refill();
        if (hasRow)
            return;
        hasRow = true;
        lineUpBar.StopMotions();
        lineUpBar.Transform.LocalPosition = new(0, -SlideWay, 0);
        Motion.Move(lineUpBar, default, SlideSeconds);
    }

    /// <summary>The player has picked a hero up, from the row or from a base. The row gives way to the map.</summary>
    public void OnSelected(AgentHero hero)
    {
        if (!canUpHero || fightCreatHeroControl.IsCarrying)
            return;
        fightCreatHeroControl.InitItem(hero, OpenHeroContainer);
        MakeRoom();
    }

    /// <summary>For a mere click on somebody who stands, the row stays.</summary>
    private void MakeRoom()
    {
        if (!hasRow || !fightCreatHeroControl.IsUnderWay)
            return;
        lineUpBar.Active = hasRow = false;
        marks?.Destroy();
    }

    /// <summary>The player may have raised or recruited heroes meanwhile: all are set up anew, each where it stood.</summary>
    public void RenewHeroes()
    {
        if (!canUpHero)
            return;
        FightCreatHeroControl.RenewPlaced();
        OpenHeroContainer();
    }

    /// <param name="open">The place where a hero is sent back is shown.</param>
    /// <param name="moveBack">The pointer is over it.</param>
    public void MoveBack(bool open, bool moveBack)
    {
        (moveBackIcon.Active, moveBackTip.Active) = (open, moveBack);
        // Whom the pointer carries stands behind it.
        moveBackIcon.Get<Window>()!.Alpha = moveBack ? SeenThrough : 1;
    }

    /// <summary>The strongest first; in the hero trial, those with the most time. Whom a guide is about to present is left out.</summary>
    private static List<AgentHero> Unplaced()
    {
        var own = HeroManager.Instance.GetHeroInfoList()
            .Where(hero => Plan.HasTimeFor(hero.heroId))
            .OrderByDescending(hero => (Plan.HeroSeconds.GetValueOrDefault(hero.heroId, hero.battleSword),
                GameUtil.GetHeroQualityNum(hero.heroId), hero.level, hero.heroId))
            .Select(hero => Battle.agentManager.GetRosterAgent(hero.heroId));
        return
        [
            .. own.Prepend(Battle.assistHeroAgent).OfType<AgentHero>()
                .Where(hero => !hero.isBattle && !BaseGuideDataManager.Instance.NeedHide(hero.id)),
        ];
    }

    private void Refill()
    {
        InitHeros();
        fightCreatHeroControl.MarkFreeBases(RoomForMore() > 0);
    }

    private void InitHeros()
    {
        var unplaced = Unplaced();
        var canScroll = unplaced.Count * heroes.Cell.X > heroes.Width;
        heroes.Show(unplaced, (FightHeroIcon icon, AgentHero hero) => icon.Init(hero, canScroll));
        // An empty row would only hide the road's end.
        (heroContainer.Active, allPlaced.Active) = (unplaced.Count > 0, unplaced.Count == 0);
        ShowRule();
    }

    /// <summary>What the mode asks of the line-up, and below each hero what the rule sees in it.</summary>
    private void ShowRule()
    {
        ruleLab.Text = Plan.Rule?.Text ?? "";
        ruleTip.Width = (int)ruleLab.TextSize.X + 2 * BesideRule;
        if (Plan.Rule is not { } rule)
            return;
        startBtn.Grey = rule.Lacks(FightCreatHeroControl.PlacedHeroes) is not null;
        marks?.Destroy();
        marks = SceneObject.Create(nameof(marks), Battle.HpParent);
        foreach (var hero in Battle.agentManager.agentHeroList)
        {
            var mark = PveResources.Load(ConstantPrefab.ContentWnd)!.Create(marks).Get<ContentWnd>()!;
            mark.Init(rule.Mark(hero.id));
            mark.Transform.Position = MapManger.PlaceAbove(hero.Position, -hero.offset * BelowFeet);
        }
    }

    private void CloseHeroContainer()
    {
        marks?.Destroy();
        topContainer.Active = lineUpBar.Active = hasRow = false;
        fightCreatHeroControl.Clear();
    }
}
