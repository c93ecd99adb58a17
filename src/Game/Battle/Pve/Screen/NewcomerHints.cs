namespace Sixways.Game.Battle;

/// <summary>
/// Shows the next step before a battle, one at a time, and to a new player more of them: raise the heroes, start, cast a skill.
/// </summary>
public sealed class NewcomerHints : Component
{
    /// <summary>The first road ends about here.</summary>
    private const int LastLevelOfLessons = 9;

    private const int FightsToLearn = 2;

    /// <summary>In seconds of battle. Before that the hero himself may speak up, or the player may do it unasked.</summary>
    private const float UntilAsked = 2.5f;

    /// <summary>So long it stands there that a skill can be pulled.</summary>
    private const float PullSeconds = 7;

    /// <summary>From the middle of the last button to that of the words below it.</summary>
    private const float WordsBelowButton = 78;

    private static readonly Vector3 Chest = new(0, 1, 0);

    /// <summary>The player has gone where the hand points, and so knows the way. From then on the red dot must do.</summary>
    private static bool hasFollowed;

    /// <summary>In how many fights the player has cast; he is asked until he does it by himself.</summary>
    private static int fightsWithCasts;

    /// <summary>The player has pulled a skill onto somebody, or has read that he can.</summary>
    private static bool knowsPulling;

    private SceneObject placeHint = null!, growHint = null!, growWords = null!, startHint = null!, castHint = null!,
        aimHint = null!, pullHint = null!, casterHand = null!;
    private float readySeconds, pullSeconds;
    private bool teachesCasting, tellsOfPulling, asksToPlace, asksToGrow, asksToStart;

    static NewcomerHints() => RunState.OnReset(() => (hasFollowed, fightsWithCasts, knowsPulling) = (false, 0, false));

    private static BattleManager Battle => BattleManager.Instance;

    /// <summary>Where this device keeps it.</summary>
    private static string PullingKey => RoleRecord.Name("pulledSkill_");

    private static bool IsStory => Battle.battleType == BattleType.PveInstance;

    /// <summary>The hand's words stand below the buttons of which it shows one.</summary>
    public void StandBelow(SceneObject lastButton)
    {
        var words = growWords.Transform;
        var below = growHint.Transform.ToLocal(lastButton.Transform.Position).Y - WordsBelowButton;
        words.LocalPosition = words.LocalPosition with { Y = below };
    }

    /// <param name="isComplete">No more heroes can be placed.</param>
    public void ShowLineUp(bool isComplete, IEnumerable<HeroInfo> placed)
    {
        var level = PlayerInfo.Instance.Level;
        asksToPlace = !isComplete;
        asksToGrow = IsStory && isComplete && level <= LastLevelOfLessons && !hasFollowed && placed.Any(CanGrowAtOnce);
        asksToStart = IsStory && isComplete && level == 1 && !asksToGrow;
    }

    public void HideLineUp() => asksToPlace = asksToGrow = asksToStart = false;

    public void OnHeroes() => hasFollowed |= asksToGrow;

    /// <summary>
    /// As long as there is no automatic battle, the first fights ask for a cast. Whoever only ever clicks is told once on the
    /// first road that he can aim: when a boss is in somebody's reach. Later he has won a hundred battles his own way.
    /// </summary>
    public void BeginFight()
    {
        teachesCasting = IsStory && fightsWithCasts < FightsToLearn && !GotoFucManager.Instance.IsLevelFull(WndType.AutoBattle);
        knowsPulling = Preferences.Get(PullingKey) != "";
        (tellsOfPulling, pullSeconds) = (IsStory && Battle.plan.BossId > 0 && PlayerInfo.Instance.Level <= LastLevelOfLessons, 0);
    }

    public static void OnPulled()
    {
        if (!knowsPulling)
            Preferences.Set(PullingKey, "1");
        knowsPulling = true;
    }

    public void OnCast()
    {
        fightsWithCasts += teachesCasting ? 1 : 0;
        teachesCasting = false;
    }

    protected override void OnLateFrame()
    {
        // Somebody speaks at a time: a guide, or the hints.
        var isQuiet = !GuideManager.Instance.IsGuiding();
        placeHint.Active = asksToPlace && isQuiet && GameMgr.Instance is not { ShowsRecommended: true };
        (growHint.Active, startHint.Active) = (asksToGrow && isQuiet, asksToStart && isQuiet);
        var isAiming = JoystickBase.Current is not null;
        var caster = teachesCasting && isQuiet && !isAiming ? ReadyHero(static aim => aim.HasSomebodyInReach) : null;
        // News of a boss stand in the same place.
        var hasRoom = !BossAttackTip.IsShown;
        aimHint.Active = teachesCasting && isQuiet && isAiming && hasRoom;
        readySeconds = caster is null ? 0 : readySeconds + Clock.Step;
        if (readySeconds < UntilAsked)
            caster = null;
        castHint.Active = caster is not null && hasRoom;
        var puller = tellsOfPulling && !knowsPulling && isQuiet && hasRoom && !isAiming && caster is null && !Battle.selfmotionBattle
            ? ReadyHero(static aim => aim.CanReach(static stray => stray.agentController is { isBoss: true })) : null;
        pullHint.Active = puller is not null;
        if (puller is not null && (pullSeconds += Clock.Step) >= PullSeconds)
            OnPulled();
        caster ??= puller;
        casterHand.Active = caster is not null;
        if (caster is not null)
            casterHand.Transform.LocalPosition = MapManger.RefreshHpPos(caster.Position + Chest);
        foreach (var words in (SceneObject[])[placeHint, castHint, aimHint, pullHint])
        {
            if (words.Active)
                RoadWords.Settle(words.Transform, words.Get<Tip>()!.Size);
        }
    }

    private static bool CanGrowAtOnce(HeroInfo hero) =>
        hero.HeroUpgrade() || hero.IsRedGrade() || hero.CanWearBetter;

    /// <summary>One whom a click would make cast, if his skill reaches the right one.</summary>
    private static AgentHero? ReadyHero(Func<JoystickBase, bool> reaches) => Battle.agentManager.agentHeroList.Cast<AgentHero>()
        .FirstOrDefault(hero => hero.Controller is { CanAim: true, joystickScrip: { } aim } && reaches(aim));
}
