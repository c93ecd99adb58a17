/*
 * Pictures what the player sees while a hero's skill is ready or being aimed. The stops set up a
 * battle through BattleDriver, wait until strays are near the first milestone, and then hold a
 * press on a hero or drag it to a target. Time moves on only in short steps between the pictures,
 * which are taken with settle off. Each aim ends with ChangeSkill and then Release, so that the
 * next one starts afresh.
 */
namespace Sixways.Tour;

internal static class AimStops
{
    /// <summary>
    /// The name goes into the picture's name, and "friend" also decides the target in EveryKind.
    /// The first entry is used again there for the cancel, out-of-reach and taught pictures, so it
    /// has to remain a circle.
    /// </summary>
    private static readonly (string Name, int SkillId)[] Kinds =
    [
        ("circle", 20003), ("one", 120003), ("around", 10004), ("band", 110003), ("strip", 180003), ("shot", 190003), ("fan", 180004),
        ("field", 40004), ("oneself", 70003), ("friend", 340004),
    ];

    /// <summary>Where heroes stand close behind each other, and everybody is ready.</summary>
    [Stop]
    private static void CloseRows(TestGame game)
    {
        var battle = new BattleDriver(game.Enter(advanced: true, "level 60", "pass 6 3"));
        battle.Enter(610303);
        ShowReady("road");
        battle.Open(PracticeBattle.PlanOf("cloister", 1, 1)!);
        ShowReady("cloister");

        void ShowReady(string name)
        {
            battle.Fill().Start();
            // Heroes on even places get the anger of the super skill and those on odd places that
            // of the plain skill, so one picture shows both kinds of readiness.
            foreach (var hero in battle.State.agentManager.agentHeroList.Cast<AgentHero>())
                hero.SetAnger(hero.towerBottomId % 2 == 0 ? hero.superSkillAnger : hero.skillAnger, killEnemy: false);
            game.App.Step(15, 0.1f);
            game.Picture($"aim-ready-{name}", settle: false);
        }
    }

    /// <summary>What a press on a hero shows before anything is dragged.</summary>
    [Stop]
    private static void EveryGreatestAim(TestGame game)
    {
        var battle = new BattleDriver(game.Enter(advanced: true, "pass 1 10")).Enter(110402).Fill().Start();
        var (agents, stone) = (battle.State.agentManager, GameMgr.Instance!.towerBottomDic[0].Transform.Position);
        battle.State.injuryRatio = 0.01f;
        battle.RunUntil(() => agents.agentMonsterList.Count(stray => Vector3.Distance(stray.Position, stone) < 4.5f) >= 3);
        foreach (var hero in HeroManager.Instance.GetHeroConfig().Keys.Where(KnapsackType.IsHero).Order())
        {
            // The skill's number is worked out from the hero's: 70018 gives 18 * 10000 + 4 =
            // 180004, the skill that Kinds calls "fan".
            game.Player.Press(Aiming.PointOf(Aiming.Lend((hero - 70_000) * 10_000 + 4)));
            game.App.Step(5, 0.1f);
            game.Picture($"aim-greatest-{hero}", settle: false);
            JoystickBase.Current!.ChangeSkill();
            game.Player.Release();
        }
    }

    [Stop]
    private static void EveryKind(TestGame game)
    {
        var battle = new BattleDriver(game.Enter(advanced: true, "pass 1 10")).Enter(110402).Fill().Start();
        var (agents, aiming) = (battle.State.agentManager, new Aiming(game.App));
        var stone = GameMgr.Instance!.towerBottomDic[0].Transform.Position;
        // Looks anew at each call, because the strays walk on between pictures. It counts on at
        // least one stray being there, which the wait for three of them below provides.
        Agents Nearest() => agents.agentMonsterList.MinBy(stray => Vector3.Distance(stray.Position, stone))!;

        // The strays must live to stand for their pictures.
        battle.State.injuryRatio = 0.01f;
        battle.RunUntil(() => agents.agentMonsterList.Count(stray => Vector3.Distance(stray.Position, stone) < 4.5f) >= 3);
        foreach (var (hero, index) in agents.agentHeroList.Cast<AgentHero>().Take(3).Select((hero, index) => (hero, index)))
        {
            hero.SetAnger(index == 0 ? hero.superSkillAnger : hero.skillAnger, killEnemy: false);
            hero.SetAnger(0, killEnemy: false);
        }
        game.App.Step(3, 0.1f);
        game.Picture("aim-ready", settle: false);
        foreach (var (name, skillId) in Kinds)
        {
            var hero = Aiming.Lend(skillId);
            // Only the friendly skill is aimed at a hero; the others go to whichever stray is
            // nearest to the milestone at that moment.
            aiming.Hold(hero, Aiming.PointOf(name == "friend" ? agents.agentHeroList[0] : Nearest()));
            Show(name);
        }

        aiming.Hold(Aiming.Lend(Kinds[0].SkillId), game.Player.PointOf("FightWnd/leftChangeaSkillBtn"));
        Show("cancel");
        var tower = agents.assistTowerHeroList[0];
        tower.SetAnger(((AgentAssistTower)tower).skillAnger, killEnemy: false);
        aiming.Hold(tower, Aiming.PointOf(agents.agentMonsterList.MinBy(stray => Vector3.Distance(stray.Position, tower.Position))!));
        Show("tower");

        // The stray farthest from the tower serves as a target beyond its reach.
        var gate = agents.agentMonsterList.MaxBy(stray => Vector3.Distance(stray.Position, tower.Position))!;
        aiming.Hold(tower, Aiming.PointOf(gate));
        Show("tower-out-of-reach");
        // Turning the sign of X gives the point across the middle of the field: a milestone at X 3
        // is aimed at from X -3.
        aiming.Hold(Aiming.Lend(Kinds[0].SkillId), Aiming.PointOf(new Vector3(-stone.X, 0, stone.Z)));
        Show("circle-out-of-reach");

        BaseGuideDataManager.Instance.SetCurStepData(new() { Cmd = GuideCmd.CastSkill, ToPos = Nearest().Position });
        GuideManager.Instance.SetIsGuiding(true);
        // Aims at the mirror image of the stray through the milestone, so the drag goes the
        // opposite way from the place the guide asks for. With the milestone at X 1 and the stray
        // at X 3, the aim goes to X -1.
        aiming.Hold(Aiming.Lend(Kinds[0].SkillId), Aiming.PointOf(2 * stone - Nearest().Position));
        Show("taught");
        // The guide manager is shared, so guiding must not outlast this picture.
        GuideManager.Instance.SetIsGuiding(false);

        void Show(string name)
        {
            game.App.Step(5, 0.1f);
            game.Picture($"aim-{name}", settle: false);
            JoystickBase.Current!.ChangeSkill();
            game.Player.Release();
        }
    }
}
