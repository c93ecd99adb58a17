namespace Sixways.Game.Battle;

/// <summary>Carries one hero with the pointer and sets it down: on a base, in another's place, or back in the row.</summary>
public sealed class FightCreatHeroControl
{
    private const string RangePath = "GUI/Fight/attackRangeObj";
    private const string FreeBasePath = "GUI/Fight/freeBase";
    private const string PlacedSound = "main_btn";

    /// <summary>In units of the screen. A press that goes less far moves nobody.</summary>
    private const float LeastDrag = 12;

    private const float Lift = 0.6f, EffectSeconds = 0.8f, StoneWidth = 1.2f;

    private static readonly string[] BaseLayer = [TagType.TAG_TYPE_TOWERBOTTOM], HeroLayer = [TagType.TAG_TYPE_HERO];
    private static readonly string[] GroundLayer = [TagType.TAG_TYPE_MAPGROUND];

    private AgentHero? agent;
    private TowerBottom? home;
    private SceneObject? carried, freeMarks;
    private GroundMark range = null!;
    private Action? callBack;

    /// <summary>The bases that take a hero of the player's.</summary>
    public static IEnumerable<TowerBottom> Bases => Builder.towerBottomDic.Values.Where(bottom => bottom.Object.Active);

    /// <summary>The ids of the player's own heroes who stand. Whoever is lent may bear the name of one who doesn't.</summary>
    public static List<int> PlacedHeroes =>
        [.. LineUp().Where(static stone => stone is { HeroId: not 0, IsLent: false }).Select(static stone => stone.HeroId)];

    public static int PlacedCount => Bases.Count(bottom => bottom.curHeroGpId is not null);

    public bool IsCarrying => agent is not null;

    /// <summary>The hero leaves his place, or the row.</summary>
    public bool IsUnderWay => IsCarrying && (home is null || HasMoved());

    private static BattleManager Battle => BattleManager.Instance;

    private static GameMgr Builder => GameMgr.Instance!;

    public static void RenewPlaced()
    {
        Battle.agentManager.ForgetRosterAgents();
        foreach (var bottom in Bases)
        {
            if (Battle.agentManager.FindAgentById(bottom.curHeroGpId) is not AgentHero { isAssist: false } old)
                continue;
            old.Controller.ClearHero();
            CreatHero(Battle.agentManager.GetRosterAgent(old.id)!, bottom);
        }
    }

    /// <summary>Why the hero may not stand there; null when it may.</summary>
    public static string? LimitHero(AgentHero hero, TowerBottom bottom)
    {
        var plan = Battle.plan;
        if (plan.BarredHeroes.Contains(hero.id))
            return LanguageTool.GetText(Battle.Rules.BarredKeys.Refusal);
        var replaced = Builder.battleHeros[bottom.towerBottomId];
        if (plan.Rule?.Refuses(hero.id, replaced, PlacedHeroes) is { } refusal)
            return refusal;
        return bottom.curHeroGpId is null && PlacedCount >= plan.MostHeroes
            ? LanguageTool.GetText("hero_trial_battle_count_tip", plan.MostHeroes)
            : null;
    }

    /// <param name="dropped">Runs once when the hero is let go, wherever that is.</param>
    public void InitItem(AgentHero hero, Action dropped)
    {
        (agent, callBack, home) = (hero, dropped, hero.isBattle ? hero.Controller.preTowerBottom : null);
        if (home is not null)
            hero.Controller.ClearHero();
        carried = PveResources.Load(RangePath)!.Create(Builder.Object);
        range = carried.Below<GroundMark>()!;
        range.Transform.LocalScale = new(hero.Reach);
        hero.CreateLikeness(carried)?.Transform.LocalPosition = new(0, Lift, 0);
        MarkFreeBases(isShown: true);
        Carry(Target());
    }

    public void Update()
    {
        if (agent is not { } hero)
            return;
        var isMoveBack = home is not null && HasMoved() && Interface.At(Pointer.Position)?.Tag == TagType.TAG_TYPE_BACK_HAUL;
        var target = isMoveBack ? null : Target();
        FightWnd.Instance!.MoveBack(Pointer.Held && home is not null && HasMoved(), isMoveBack);
        if (Pointer.Held)
        {
            Carry(target);
            return;
        }
        var before = LineUp();
        if (home is not null)
            before[home.towerBottomId] = (hero.id, hero.isAssist);
        Clear();
        if (!isMoveBack)
            Drop(hero, target);
        if (!before.SequenceEqual(LineUp()))
            BattleCommands.Current.SendLineUp();
        callBack.Call();
    }

    /// <summary>Lets the bases on which nobody stands beckon.</summary>
    public void MarkFreeBases(bool isShown)
    {
        freeMarks?.Destroy();
        if (!isShown)
            return;
        freeMarks = SceneObject.Create(nameof(freeMarks), Builder.Object);
        foreach (var bottom in Bases.Where(static bottom => bottom.curHeroGpId is null))
            PveResources.Load(FreeBasePath)!.Create(freeMarks).Transform.Position = bottom.Transform.Position;
    }

    /// <summary>Takes the carried figure and all marks off the map.</summary>
    public void Clear()
    {
        carried?.Destroy();
        MarkFreeBases(isShown: false);
        agent = null;
    }

    /// <summary>Who stands on each base; a lent hero and one's own may be of the same name.</summary>
    private static (int HeroId, bool IsLent)[] LineUp() =>
        [.. Builder.battleHeros.Select((heroId, place) => (heroId, Battle.assistHeroAgent?.towerBottomId == place))];

    private static bool HasMoved() => Pointer.Total.Length() >= LeastDrag;

    private static Hit? Under(string[] layer) => Physics.Ray(Camera.Main!.Ray(Pointer.Position), MouseClickListener.RayLength, layer);

    private static void CreatHero(AgentHero hero, TowerBottom bottom)
    {
        Builder.CreatObj(hero.TakeBase(bottom.towerBottomId));
        Builder.battleHeros[bottom.towerBottomId] = hero.id;
    }

    /// <summary>
    /// A mere tap on a hero's head does not move it to the base behind. Whoever is under the pointer is meant, not the base that he hides,
    /// unless it is free and seen through him.
    /// </summary>
    private TowerBottom? Target()
    {
        if (home is not null && !HasMoved())
            return home;
        var stone = Under(BaseLayer)?.Object.Get<TowerBottom>();
        return stone is { curHeroGpId: null } && stone != home && IsOn(stone) ? stone
            : Under(HeroLayer)?.Object.Get<AgentHeroController>()?.preTowerBottom ?? stone;
    }

    /// <summary>The pointer is over the stone itself, not only near it.</summary>
    private static bool IsOn(TowerBottom bottom) => Under(GroundLayer) is { } ground
        && Vector3.Distance(bottom.Transform.Position.OnGround(), ground.Point) < StoneWidth;

    /// <summary>Over a base the figure stands on it already, so that the ring shows what it would reach from there.</summary>
    private void Carry(TowerBottom? target)
    {
        if ((target?.Transform.Position ?? Under(GroundLayer)?.Point) is { } place)
            carried!.Transform.Position = place;
        range.Tint = target is null || LimitHero(agent!, target) is not null ? Palette.Bad : Palette.Good;
    }

    /// <summary>The pointer is over a stone that looks free, but waits for somebody who comes during the fight.</summary>
    private static bool IsKeptForGuest() => Builder.towerBottomDic.Values.Any(static bottom => !bottom.Object.Active && IsOn(bottom));

    /// <summary>Whoever stood there takes the carried hero's old place, on its base or in the row.</summary>
    private void Drop(AgentHero hero, TowerBottom? target)
    {
        if (target is not null && LimitHero(hero, target) is { } refusal)
        {
            WeakTipCtrl.Create(refusal);
            target = null;
        }
        else if (target is null && Interface.At(Pointer.Position) is null && IsKeptForGuest())
        {
            WeakTipCtrl.CreateTip("battle_base_for_guest");
        }
        target ??= home;
        if (target is null)
            return;
        var standing = Battle.agentManager.FindAgentById(target.curHeroGpId) as AgentHero;
        standing?.Controller.ClearHero();
        CreatHero(hero, target);
        if (standing is not null && home is not null)
            CreatHero(standing, home);
        AudioManager.Instance.PlaySound(PlacedSound);
        CalculateManager.LoadEntity(CommonEffects.Energy, hero.Position)?.Lasts(EffectSeconds);
    }
}
