namespace Sixways.Game.Tests.Support;

/// <summary>Plays story battles with real touches: from the chooser through line-up and start to the result, and out again.</summary>
public sealed class BattleDriver(TestGame game)
{
    public const string Hud = "FightWnd", Result = "BattleEndWnd";

    private const float Stride = 0.05f, LongestFight = 600, Patience = 30, NearTheLord = 16;
    private const int Group = 2;

    /// <summary>Runs between the frames of a fight.</summary>
    public Action? EachFrame { get; set; }

    public BattleManager State => BattleManager.Instance;

    /// <summary>The hand casts nothing but the greatest skills.</summary>
    public bool SavesRage { get; set; }

    /// <summary>How long the last fight took.</summary>
    public float Seconds { get; private set; }

    /// <summary>Hero ids by base; 0 for an empty one.</summary>
    public IReadOnlyList<int> LineUp => [.. GameMgr.Instance!.battleHeros];

    /// <summary>The icons of the row that exist now, from the left.</summary>
    public List<FightHeroIcon> Row =>
        [.. Interface.Find($"{Hud}/heroes")!.Get<UIEndlessList>()!.Rows.Select(row => row.Get<FightHeroIcon>()!)];

    public UIComponent? Top => UIManager.GetInstance().PeakUIComponent();

    /// <summary>A hero whose skill is ready, and has a group in its reach, or a stray that is strong or near the lord.</summary>
    public AgentHero? Caster => Ready.FirstOrDefault(hero => Strays.Where(stray => Reaches(hero, stray))
        .Sum(stray => IsBoss(stray) || stray.Controller.GetDistanceForTarget() < NearTheLord ? Group : 1) >= Group);

    private IEnumerable<AgentHero> Ready => State.agentManager.agentHeroList.Cast<AgentHero>().Where(hero =>
        hero.Controller.CanAim && (!SavesRage || hero.CanUseSuperSkill()));

    private IEnumerable<AgentMonster> Strays => State.agentManager.agentMonsterList.Cast<AgentMonster>().Where(stray => !stray.IsDie());

    private TestPlayer Player => game.Player;

    /// <summary>The point of the screen at which a base is seen.</summary>
    public static Vector2 PointOf(int place, float height = 0) =>
        Camera.Main!.WorldToScreen(GameMgr.Instance!.towerBottomDic[place].Transform.Position + Vector3.UnitY * height).AsVector2();

    /// <summary>The point of the screen at which a hero's head is seen.</summary>
    public static Vector2 HeadOf(AgentHero hero)
    {
        const float AboveFeet = 84;
        return Camera.Main!.WorldToScreen(hero.Position).AsVector2() + AboveFeet * hero.Stature * Vector2.UnitY;
    }

    /// <summary>Opens the chooser at a battle, as 110101, and goes in.</summary>
    public BattleDriver Enter(int waveKey)
    {
        var level = StoryKey.LevelOf(waveKey);
        var difficulty = StoryManager.Instance.GetStoryChapterEntity(level)!.Level;
        GotoFucManager.Instance.GotoFunctionOfId(
            WndType.Copy, difficulty, StoryKey.Chapter(level), StoryKey.Number(level), StoryKey.Number(waveKey));
        game.Settle();
        return Enter();
    }

    /// <summary>Presses the open chooser's button.</summary>
    public BattleDriver Enter() => GoBy("StoryWaveChoosePanel/fightBtn");

    public BattleDriver Next() => GoBy($"{Result}/goOnBtn");

    /// <summary>Presses a button that leads into a battle, and waits for the line-up.</summary>
    public BattleDriver GoBy(string button) => Arrive(() => Player.Click(button));

    /// <summary>A battle of a mode that has no screen to start it from.</summary>
    public BattleDriver Open(BattlePlan plan) => Arrive(() => State.Open(plan));

    /// <summary>Sets out for a battle in any way, and waits for its line-up.</summary>
    public BattleDriver Arrive(Action setOut)
    {
        var before = FightWnd.Instance;
        setOut();
        game.App.Until(() => FightWnd.Instance is { } screen && screen != before, Patience);
        game.AwaitScene();
        game.Settle();
        return this;
    }

    /// <summary>Drags a hero out of the row; it must be in view. Of two with one name, the lent one goes first.</summary>
    public BattleDriver Place(int heroId, int place) => Drag(PointOf(Row.First(icon => icon.agent.id == heroId)), PointOf(place));

    /// <summary>Drags the hero of one base to another.</summary>
    public BattleDriver Move(int from, int to) => Move(from, PointOf(to));

    /// <summary>Whoever stands before him may hide his feet.</summary>
    public BattleDriver Move(int from, Vector2 to) =>
        Drag(HeadOf((AgentHero)State.agentManager.agentHeroList.Find(hero => hero.towerBottomId == from)!), to);

    /// <summary>Drags the hero of a base back into the row.</summary>
    public BattleDriver TakeOff(int place) => Move(place, Player.PointOf($"{Hud}/moveBackIcon"));

    /// <summary>Takes off whoever stands there from the start.</summary>
    public BattleDriver Empty()
    {
        foreach (var (place, _) in LineUp.Index().Where(stone => stone.Item != 0))
            TakeOff(place);
        return this;
    }

    /// <summary>Puts the strongest heroes that are left on the free bases.</summary>
    public BattleDriver Fill()
    {
        foreach (var bottom in FightCreatHeroControl.Bases.Where(bottom => bottom.curHeroGpId is null).ToList())
        {
            if (Row.Find(icon => !State.plan.BarredHeroes.Contains(icon.agent.id)) is { } icon)
                Place(icon.agent.id, bottom.towerBottomId);
        }
        return this;
    }

    /// <summary>
    /// Presses the start, agrees to what is asked, meets a new stray, and waits until they come. Where nobody stands yet, the strongest do.
    /// </summary>
    public BattleDriver Start()
    {
        if (LineUp.All(static hero => hero == 0))
            Fill();
        Player.Click($"{Hud}/startBtn");
        if (Top is ConfirmDlg)
            Player.Click("ConfirmDlgTwo/confirmBtn");
        game.AwaitReplies();
        Meet();
        RunUntil(() => State.gameStart);
        Seconds = 0;
        return this;
    }

    /// <summary>Closes the introduction of a new stray, if there is one.</summary>
    public void Meet()
    {
        if (Top is NewMonsterTipPanel)
            game.Press("NewMonsterTipPanel/closeBtn");
    }

    /// <summary>Switches the automatic battle on.</summary>
    public BattleDriver Automatic()
    {
        Player.Click($"{Hud}/selfmotionBattleBtn");
        return this;
    }

    public void RunUntil(Func<bool> isReached)
    {
        // Somebody may have begun to speak with the last press.
        EachFrame?.Invoke();
        for (var seconds = 0f; !isReached(); seconds += Stride)
        {
            if (seconds > LongestFight)
                throw new TimeoutException($"Not reached in {LongestFight} seconds of battle.");
            game.App.Step(1, Stride);
            Seconds += Stride;
            EachFrame?.Invoke();
        }
    }

    /// <summary>Lets the fight run until it is decided.</summary>
    /// <param name="byHand">Aims every skill that is ready and worth casting.</param>
    public BattleDriver Fight(bool byHand)
    {
        bool IsTurn() => !State.GameStart() || (byHand && Caster is not null);

        for (RunUntil(IsTurn); State.GameStart(); RunUntil(IsTurn))
            Cast(Caster!);
        return this;
    }

    /// <summary>Pulls the skill of a hero onto somebody, or onto the stray in its reach who has the most others around him.</summary>
    private void Cast(AgentHero hero, Agents? target = null)
    {
        const float Near = 2.5f;
        var skill = hero.Controller.curSkill!;
        var isForFriends = CalculateManager.GetCampType(skill.Side) == AgentType.HERO;
        target ??= isForFriends ? hero : Strays.Where(stray => Reaches(hero, stray))
            .MaxBy(stray => Strays.Count(other => Vector3.Distance(other.Position, stray.Position) < Near));
        Player.Press(PointOf(hero.towerBottomId, height: 1));
        if (target is not null)
            Player.MoveTo(CalculateManager.AimsAtOne(skill.Kind) ? Aiming.PointOf(target) : Aiming.PointOf(target.Position));
        Player.Release();
        game.App.Step(1, Stride);
    }

    /// <summary>Keeps all skills for the boss as soon as he has come, and pulls them onto him while he takes hits.</summary>
    public BattleDriver FightForTheBoss()
    {
        (AgentHero Hero, AgentMonster? Boss)? cast = null;
        bool IsTurn() => !State.GameStart() || (cast = Next()) is not null;

        for (RunUntil(IsTurn); State.GameStart(); RunUntil(IsTurn))
            Cast(cast!.Value.Hero, cast.Value.Boss);
        return this;

        (AgentHero, AgentMonster?)? Next()
        {
            var bosses = Strays.Where(IsBoss).OrderBy(boss => boss.Controller.GetDistanceForTarget()).ToList();
            if (bosses.Count == 0)
                return Caster is { } caster ? (caster, null) : null;
            var casts = from hero in Ready
                        from boss in bosses
                        where Reaches(hero, boss) && !boss.isOpenShield
                        select ((AgentHero, AgentMonster?)?)(hero, hero.Controller.curSkill!.Side == SkillCampType.ENEMY ? boss : null);
            return casts.FirstOrDefault();
        }
    }

    /// <summary>Presses whoever glows as soon as he has seen it, one hero after the other, if anybody at all is in reach.</summary>
    public BattleDriver FightAtBlue()
    {
        const float ToSeeAndPress = 0.8f;
        AgentHero? Glowing() => Ready.FirstOrDefault(hero => Strays.Any(stray => Reaches(hero, stray)));

        while (State.GameStart())
        {
            RunUntil(() => !State.GameStart() || Glowing() is not null);
            var pressAt = Seconds + ToSeeAndPress;
            RunUntil(() => !State.GameStart() || Seconds >= pressAt);
            if (!State.GameStart() || Glowing() is not { } hero)
                continue;
            Cast(hero);
        }
        return this;
    }

    /// <summary>Presses a hero some seconds after his skill is ready, whatever may be in its reach.</summary>
    public BattleDriver FightCarelessly(int seed)
    {
        const float MostLate = 8;
        var random = new Random(seed);
        while (State.GameStart())
        {
            var pressAt = Seconds + MostLate * random.NextSingle();
            RunUntil(() => !State.GameStart() || Seconds >= pressAt);
            var ready = State.agentManager.agentHeroList.Cast<AgentHero>().Where(hero => hero.Controller.CanAim).ToList();
            if (!State.GameStart() || ready.Count == 0)
                continue;
            Cast(ready[random.Next(ready.Count)]);
        }
        return this;
    }

    /// <summary>Lets the fight run out, and waits for the result.</summary>
    /// <param name="closePopups">Closes what the victory brings up: a new level, a new hero, advice.</param>
    /// <returns>The stars; 0 for a defeat.</returns>
    public int Finish(bool closePopups = true)
    {
        RunUntil(() => !State.gameStart);
        game.App.Until(() => UIManager.Find<BattleEndWnd>() is not null, Patience);
        var result = UIManager.Find<BattleEndWnd>()!;
        if (closePopups)
        {
            RunUntil(() => result.IsRevealed);
            game.CloseDownTo<BattleEndWnd>();
        }
        return result.battleWin ? result.Object.Below<BattleWinWnd>()!.starNum : 0;
    }

    /// <summary>Leaves the result for the screens that were open before.</summary>
    public void Leave()
    {
        Player.Click($"{Result}/{Page}/quitGameBtn");
        game.Settle();
    }

    private static string Page => UIManager.Find<BattleEndWnd>()!.battleWin ? "winWnd" : "loseWnd";

    private static bool Reaches(AgentHero hero, AgentMonster stray) =>
        Vector3.Distance(stray.Position, hero.Position) < hero.Controller.curSkill!.AttackRange;

    private bool IsBoss(AgentMonster stray) => stray.id == State.curStoryBossId;

    private static Vector2 PointOf(FightHeroIcon icon) => Interface.ToScreen(icon.Transform.Position.AsVector2());

    private BattleDriver Drag(Vector2 from, Vector2 to)
    {
        Player.Drag(from, to);
        game.AwaitReplies();
        game.Settle();
        return this;
    }
}
