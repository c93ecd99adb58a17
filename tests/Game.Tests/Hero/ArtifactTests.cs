/*
 * Each test that enters a game prepares its player with the strings given to `game.Enter`, then
 * works on artifacts in one of three ways: pressing buttons in the panels, sending a request with
 * `game.Ask`, or changing the player on the server with `game.Change`. `Wear` and `Forge` wrap
 * requests and `Raise` wraps a change, so that a test can begin in a state that would take long to
 * reach by play. Results are read mostly from the client's managers, and from the server through
 * `Running.Read`. The tests of growth formulas enter no game and calculate on `SmallTables` or the
 * shipped tables.
 */
using Sixways.LocalServer;
using static BaseEntity.Types;
using static BaseEntity.Types.AttributeType;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Hero;

/// <summary>A relic's life: found, worn, forged, and felt in a fight.</summary>
public sealed class ArtifactTests : IDisposable
{
    private const int Joss = 70018, SpareHinge = 40015, HingeFragment = 41015, Nail = 40001, Lens = 40005, Letter = 40007, Badge = 40012;
    private const int GateSwing = 180003, GateStanding = 180013, FourthRoad = 110401, Arena = 10110101;
    private const string Bench = "ArtifactPanel";

    private readonly TestGame game = new();

    private static ArtifactManager Artifacts => ArtifactManager.Instance;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    /// <summary>
    /// The manager is asked at each use, so an assertion after a request sees the hero as the
    /// client knows him then.
    /// </summary>
    private static HeroInfo Hero => HeroManager.Instance.GetHeroInfoById(Joss)!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ARelicGoesFromItsFragmentsToItsLastBreakthrough()
    {
        game.Enter(false, "level 50", $"give {HingeFragment} 50", $"give {Letter} 9", "give 18601 1", "give 18603 9", "give 18605 9");
        KnapsackController.Create(BagType.ArtifactFragment, HingeFragment);
        game.Settle();
        game.Press("KnapsackController/details/synthesisTips/useBtn");
        game.CloseDownTo<MainCtrl>();
        HeroDetailPanelCtrl.Create(Hero);
        game.Settle();
        // Taken before the relic is put on, since the assertion below needs the power without it
        // for comparison.
        var power = Hero.battleSword;
        game.Press("HeroDetailPanel/artifactBtn");
        game.Press("ArtifactChoosePanel/list/0/equipBtn");
        var relic = Hero.mArtifactInfo!;
        Assert.Equal((SpareHinge, 0, 10, true), (relic.id, relic.level, relic.maxLevel, Hero.battleSword > power));

        game.Press("HeroDetailPanel/artifactBtn");
        game.Press($"{Bench}/tabs/lift");
        // Nothing is spent before the player has chosen.
        game.Press($"{Bench}/ArtifactStrengthLev/strengthBtn");
        Assert.Equal(0, relic.level);
        game.Player.Click(AmuletAt(1).Object);
        game.Press($"{Bench}/ArtifactStrengthLev/strengthBtn");
        // The single 18601 takes the relic from level 0 to 10, which is its `maxLevel` at this
        // point, and the nine 18603 stay untouched.
        Assert.Equal((10, 0, 9), (relic.level, Bag.GetItemNum(18601), Bag.GetItemNum(18603)));
        Assert.True(game.Player.Sees("Gate, Standing"));

        game.Press($"{Bench}/tabs/breakthrough");
        // Each round offers the first artifact of the list. Of nine letters five are left, so four
        // were spent on the way from a cap of 10 to one of 30.
        while (!relic.IsMaxLevelFull)
        {
            game.Settle();
            game.Player.Click($"{Bench}/ArtifactBreach/list/0");
            game.Press($"{Bench}/ArtifactBreach/button");
        }
        Assert.Equal((30, 5), (relic.maxLevel, Artifacts.GetArtifactIdleList().Count));
        // What quests count: owned before some were spent, levels, and heroes who wear one.
        Assert.Equal([10, 10, 1], new[] { 43, 44, 63 }.Select(counter => game.Server.Running.Read(player => Counters.Of(player, counter))));
    }

    [Fact]
    public void ItsOwnSkillIsUsedOnTheRoadAndStudiedWithTheOneThatItReplaces()
    {
        game.Enter(false, "level 50", "pass 1 3", $"grade {Joss} 2", $"give {SpareHinge} 1", "give 13001 99", "give 13003 99");
        Wear(SpareHinge);
        // A new relic leaves the hero's skill as it is. At level 10 the same question about
        // `GateSwing` is answered with `GateStanding`.
        Assert.Equal(GateSwing, Hero.GetExclusiveSkillId(GateSwing));
        Raise(SpareHinge, 10);
        Assert.Equal(GateStanding, Hero.GetExclusiveSkillId(GateSwing));

        // The price is read from the tables and given piece by piece, so the test holds whatever
        // level 2 costs.
        var cost = SkillManager.Instance.GetSkillLevelConfig(GateStanding, 2)!;
        foreach (var price in cost.CostInfo)
            game.Console($"give {price.Type} {price.Num}");
        game.Ask(ON_HERO_UPGRADE_SKILL, new() { ["heroId"] = Joss, ["skillId"] = GateStanding });
        // Only `GateStanding` is studied by request, yet both skills must stand at level 2, or
        // taking the relic off would lose the lesson.
        Assert.Equal((2, 2), (Hero.GetSkillLevel(GateStanding), Hero.GetSkillLevel(GateSwing)));
        // For quests it is one lesson.
        Assert.Equal(1, game.Server.Running.Read(player => Counters.Of(player, 18)));

        var battle = new BattleDriver(game).Enter(FourthRoad).Fill();
        var fighter = battle.State.agentManager.agentHeroList.Find(hero => hero.id == Joss)!;
        // The fight must take over both the exchange and the studied level; the replaced skill may
        // not be there beside the new one.
        Assert.Contains(fighter.skills, skill => (skill.SkillId, skill.Level) == (GateStanding, 2));
        Assert.DoesNotContain(fighter.skills, skill => skill.SkillId == GateSwing);
    }

    [Fact]
    public void BetweenCampsAHeroOutlivesTheSameHeroWithoutIt()
    {
        game.Enter(false, "level 50", $"give {SpareHinge} 1");
        // The order matters: `Team` reads the player at the moment of the call, so the bare team
        // has to be taken before the relic is put on and the armed one after it is raised. Both
        // camps hold the same hero, which leaves the relic as the only difference.
        var bare = Team();
        Wear(SpareHinge);
        Raise(SpareHinge, 10);
        var armed = Team();
        var battle = game.Server.Running.Read(player =>
            CampBattles.Compute(player.Tables, CampBattles.Document(player.Turn, Arena, [armed], [bare])));
        // The bare team defends. One side must have health left and the other none, so a fight
        // that ends with both alive does not pass.
        Assert.True(battle.GetAttackCamp().GetCampRoadPlayers().Single().CurHp > 0);
        Assert.Equal(0, battle.GetDefendCamp().GetCampRoadPlayers().Single().CurHp);

        JsonValue Team() => game.Server.Running.Read(player => CampTeams.Of(player, [new(0, Joss)]));
    }

    [Fact]
    public void ATryThatFailsCostsALevelUnlessAnAmuletKeepsItAndIsSpent()
    {
        game.Enter(false, "level 50", $"give {Nail} 1", "give 14007 900", "give 10001 9999999", "give 63002 1");
        var nail = Artifacts.GetArtifactList()[0];
        // The only amulet given keeps level 17 through a failure and is gone afterwards. Without
        // one, a failure at 17 leads to 16, while at 15 nothing is lost.
        Assert.Equal((17, 0), (FailFrom(17, 63002), Bag.GetItemNum(63002)));
        Assert.Equal(16, FailFrom(17, 0));
        Assert.Equal(15, FailFrom(15, 0));

        int FailFrom(int level, int amuletId)
        {
            // A try may succeed, so it is repeated until one does not. From 17, a success gives
            // 18, `Raise` sets 17 again and a new point is handed out for the next try; 17 or 16
            // ends the loop. `StatusCode.Success` only says that the server accepted the try, and
            // is expected of failed ones as well.
            do
            {
                Raise(Nail, level, cap: 30);
                game.Change(player => player.Give(KnapsackType.ArtifactStrengthPoint, 1));
                Assert.Equal(StatusCode.Success, Forge(nail, amuletId));
            }
            while (nail.level > level);
            return nail.level;
        }
    }

    /// <summary>From level 9 on a try costs charms by itself, and those cannot help as well.</summary>
    [Fact]
    public void CharmsHelpOnlyWhenThereAreSomeToSpare()
    {
        const int Charm = KnapsackType.ArtifactStrengthTick;
        game.Enter(false, "level 50", $"give {SpareHinge} 1", "give 10001 9999999");
        game.Change(player => player.Give(KnapsackType.ArtifactStrengthPoint, 5));
        Raise(SpareHinge, 14, cap: 30);
        var hinge = Artifacts.GetArtifactList()[0];
        var cost = hinge.GetStrengthCost().Single(cost => cost.Type == Charm).Num;
        // Fills the bag to one charm less than the try's own cost and the greatest number of
        // helping charms together. With a cost of 4, a limit of 10 and 3 charms in the bag, 10 are
        // given, which makes 13 where 14 are needed. What the bag already holds is subtracted, so
        // the test does not depend on what a new player owns.
        game.Console($"give {Charm} {cost + hinge.GetNextConfig()!.MaxLuckyCharmNum - 1 - Bag.GetItemNum(Charm)}");
        ArtifactPanelCtr.Create(hinge, isForge: true);
        game.Press($"{Bench}/tabs/forge");
        game.Press($"{Bench}/ArtifactPageStrength/useTickBtn");
        Assert.False(IsTicked());

        game.Console($"give {Charm} 1");
        game.Press($"{Bench}/ArtifactPageStrength/useTickBtn");
        Assert.True(IsTicked());
        // Going to another page and back must not clear the tick.
        game.Press($"{Bench}/tabs/talents");
        game.Press($"{Bench}/tabs/forge");
        Assert.True(IsTicked());
        game.Press($"{Bench}/ArtifactPageStrength/strengthBtn");
        // The bag held exactly the cost and the helping charms, so an empty bag shows that both
        // were taken. This holds whether the try succeeds or not.
        Assert.Equal(0, Bag.GetItemNum(Charm));

        bool IsTicked() => UIManager.Find<ArtifactPanelCtr>()!.Object.All<CheckBox>().Single(box => box.Object.Name == "useTickBtn").On;
    }

    [Fact]
    public void AFateAmuletStaysChosenWhileOtherPagesAreLookedAt()
    {
        const int weathercock = 18604;
        game.Enter(false, "level 50", $"give {SpareHinge} 1", $"give {weathercock} 1");
        Raise(SpareHinge, 7);
        ArtifactPanelCtr.Create(Artifacts.GetArtifactList()[0], isForge: true);
        game.Press($"{Bench}/tabs/fate");
        game.Press($"{Bench}/ArtifactStrengthRand/endLess/0/card");
        game.Press($"{Bench}/tabs/talents");
        game.Press($"{Bench}/tabs/fate");
        // The amulet is not chosen again after the return to the page. Were the choice lost, this
        // press would have no amulet to spend and the weathercock would stay in the bag.
        game.Press($"{Bench}/ArtifactStrengthRand/strengthBtn");
        Assert.Equal(0, Bag.GetItemNum(weathercock));
    }

    [Fact]
    public void WhoeverMayLoseLevelsFindsTheGoldOnTheWayBack()
    {
        game.Enter(false, "level 50", $"give {SpareHinge} 1", "give 14007 900", "give 10001 9999999", "give 10000 99999",
            $"give {KnapsackType.ArtifactStrengthTick} 99");
        game.Change(player => player.Give(KnapsackType.ArtifactStrengthPoint, 5));
        // Level 17 is one where a failure costs a level, and the cap of 20 leaves room for a
        // further try.
        Raise(SpareHinge, 17, cap: 20);
        ArtifactPanelCtr.Create(Artifacts.GetArtifactList()[0], isForge: true);
        game.Press($"{Bench}/tabs/forge");
        game.Press($"{Bench}/ArtifactPageStrength/strengthBtn");
        Assert.NotNull(UIManager.Find<ConfirmDlgSelectNoticeCtr>());
        // The question must come up before the try, and the golden button must be the one that
        // calls it off.
        Assert.Equal("Cancel", TestGame.GoldenAnswer);
    }

    [Fact]
    public void NoCharmIsSpentOnATryThatCannotFail()
    {
        game.Enter(false, "level 50", $"give {SpareHinge} 1", "give 14007 900", "give 10001 9999999");
        var hinge = Artifacts.GetArtifactList()[0];
        var charms = Bag.GetItemNum(KnapsackType.ArtifactStrengthTick);
        // The request offers one charm, but the try from level 0 is carried out without it. The
        // count is compared with the one taken before, not with a fixed number.
        Assert.Equal((StatusCode.Success, 1), (Forge(hinge, amuletId: 0, charms: 1), hinge.level));
        Assert.Equal(charms, Bag.GetItemNum(KnapsackType.ArtifactStrengthTick));
    }

    /// <summary>Another one may be raised on the way; the next page is about the hero's own again.</summary>
    [Fact]
    public void TheBenchReturnsToTheHeroesArtifactAfterWorkOnAnother()
    {
        game.Enter(false, "level 50", $"give {SpareHinge} 1", $"give {Letter} 2");
        Wear(SpareHinge);
        // Opened for a hero and not for a single artifact, which is what gives the bench something
        // to return to.
        var bench = ArtifactPanelCtr.Create(Hero)!;
        game.Press($"{Bench}/tabs/breakthrough");
        // Pressing the main item makes room for another one, so the next press on the list chooses
        // what is worked on instead of what is given away.
        game.Press($"{Bench}/ArtifactBreach/mainItem");
        game.Press($"{Bench}/ArtifactBreach/list/1");
        Assert.Equal(Letter, bench.curArtifacetInfo.id);
        game.Press($"{Bench}/tabs/info");
        Assert.Equal(SpareHinge, bench.curArtifacetInfo.id);
        // Taking off acts on the artifact shown. The hero ends up without one only if the bench
        // has really gone back from the letter to the hinge.
        game.Press($"{Bench}/ArtifactPageInfo/offEquipBtn");
        Assert.Null(Hero.mArtifactInfo);
    }

    [Fact]
    public void ABreakthroughTellsOfTheArtifactForWhichItWasTried()
    {
        game.Enter(false, "level 50", $"give {SpareHinge} 1", $"give {Letter} 2");
        // Both letters have the same id. `Raise` changes one of them, and its cap of 25 is the
        // mark by which it is found again below.
        Raise(Letter, level: 0, cap: 25);
        var (hinge, letter) = (Artifacts.GetArtifactList().Find(artifact => artifact.id == SpareHinge)!,
            Artifacts.GetArtifactList().Find(artifact => artifact.maxLevel == 25)!);
        var bench = ArtifactPanelCtr.Create(letter, isForge: true);
        game.Press($"{Bench}/tabs/breakthrough");
        bench.Visit(hinge);
        game.Settle();
        // The place is counted without the hinge, which is being worked on and so is not offered
        // as a gift. If the marked letter comes first, the other one is at 1. The marked one must
        // not be given away, as the bench was opened for it.
        var other = Artifacts.GetArtifactList().FindAll(artifact => artifact != hinge).FindIndex(artifact => artifact != letter);
        game.Press($"{Bench}/ArtifactBreach/list/{other}");
        // The answer is held back until the player has left the page and the bench shows the
        // letter again. The message must still speak of the hinge, whose cap went from 10 to 15,
        // and not of the letter with its 25.
        var answer = game.Server.Faults.AnswerLate(ON_ARTIFACT_BREACH);
        game.Player.Click($"{Bench}/ArtifactBreach/button");
        game.Player.Click($"{Bench}/tabs/info");
        game.Settle();
        Assert.Equal(letter, bench.curArtifacetInfo);
        answer();
        game.AwaitReplies();
        game.Settle();
        Assert.Equal(15, hinge.maxLevel);
        Assert.Contains(game.Player.Texts("GrowShowTips"), text => text.Contains("15"));
    }

    [Fact]
    public void TheArrowsLeadFromTheBestArtifactToTheWeakest()
    {
        int[] heroes = [Joss, 70013, 70017];
        game.Enter(false, "level 50", "give 70013 1", "give 70017 1", $"give {Nail} 3");
        game.Change(player =>
        {
            // Three nails go to three heroes in order, with grades 1, 2 and 3. The last hero
            // therefore wears the best one, and the bench opens with him.
            foreach (var (place, artifact) in player[Reliquary.Artifacts].Index())
                (artifact["heroId"], artifact["grade"]) = (heroes[place], place + 1);
        });
        var bench = ArtifactPanelCtr.Create(HeroManager.Instance.GetHeroInfoById(heroes[^1])!)!;
        // One step leads from grade 3 to grade 2, and `lastBtn` goes one step back to 3, not to
        // the end of the row.
        game.Press($"{Bench}/nextBtn");
        Assert.Equal(2, bench.curArtifacetInfo.grade);
        game.Press($"{Bench}/lastBtn");
        Assert.Equal(3, bench.curArtifacetInfo.grade);
    }

    [Fact]
    public void ArtifactsToChooseStandBelowTheTitlesOfIdleAndWornOnes()
    {
        const string list = "ArtifactChoosePanel/list";
        game.Enter(false, "level 50", "give 70013 1", $"give {Nail} 4");
        game.Change(player => player[Reliquary.Artifacts][0]["heroId"] = 70013);
        ArtifactChooseCtr.Create(Joss);
        game.Settle();
        Assert.Equal(["Not worn", "", "Worn"], new[] { 0, 1, 2 }.Select(line => game.Player.Text($"{list}/{line}/title")));
        game.Press("ArtifactChoosePanel/showStatusBtn");
        Assert.False(game.Player.Sees("Worn"));
        game.Press($"{list}/1/left/equipBtn");
        Assert.NotNull(Hero.mArtifactInfo);
    }

    [Fact]
    public void ABetterArtifactCallsUntilItIsWorn()
    {
        game.Enter(false, "level 50", $"give {SpareHinge} 2", $"give {Badge} 1");
        game.Change(player =>
        {
            // Places 0 and 1 are the two hinges, which were given before the badge. The worn one
            // gets grade 6 and the spare one grade 1, so it is the badge that calls, and the call
            // must end once it is worn although the spare hinge is still idle.
            var (worn, spare) = (player[Reliquary.Artifacts][0], player[Reliquary.Artifacts][1]);
            (worn["heroId"], worn["grade"], spare["grade"]) = (Joss, 6, 1);
        });
        Assert.True(Hero.isRedArtifact());
        ArtifactChooseCtr.Create(Joss);
        game.Settle();
        game.Press("ArtifactChoosePanel/list/0/right/equipBtn");
        Assert.Equal((Badge, false), (Hero.mArtifactInfo!.id, Hero.isRedArtifact()));
    }

    [Fact]
    public void TheBagPutsTheBetterGradeFirst()
    {
        game.Enter(false, "level 50", $"give {Letter} 1", $"give {SpareHinge} 1");
        // The letter was given first and gets grade 6, the hinge gets grade 1. A higher number is
        // the better grade.
        game.Change(player => (player[Reliquary.Artifacts][0]["grade"], player[Reliquary.Artifacts][1]["grade"]) = (6, 1));
        Assert.Equal([Letter, SpareHinge], Bag.GetSortedItems(BagType.Artifact).Select(artifact => artifact.id));
    }

    /// <summary>The level above the last one that can be studied costs a point, which an artifact must not make worthless.</summary>
    [Fact]
    public void AnArtifactThatRaisesASkillLeavesItsAwakeningToThePlayer()
    {
        const int raisesGateSwing = 141, highest = 10;
        game.Enter(false, "level 50", $"grade {Joss} 6", $"give {SpareHinge} 1");
        Wear(SpareHinge);
        game.Change(player => player[Reliquary.Artifacts][0]["talentList"] =
            JsonValue.Array(new JsonValue { ["talentId"] = raisesGateSwing, ["activate"] = 0 }));
        // Studied to 9, the skill reads 10 with the talent; studied to 10 it stays at 10 and does
        // not become 11. The order of the two matters, for the second leaves the hero studied to
        // 10, and from there the request below awakens level 11.
        Assert.Equal([highest, highest], new[] { highest - 1, highest }.Select(LevelWhenStudiedTo));

        game.Ask(ON_HERO_SKILL_AWAKE, new() { ["heroId"] = Joss, ["skillId"] = GateSwing });
        Assert.Equal(highest + 1, Hero.GetSkillLevel(GateSwing, isAddLevel: true));

        int LevelWhenStudiedTo(int level)
        {
            // The level is written straight into the hero on the server. `Raise` then settles the
            // artifact before the client's value is read.
            game.Change(player => Roster.Find(player, Joss)!["skillMap"][$"{GateSwing}"]["level"] = level);
            Raise(SpareHinge, 5);
            return Hero.GetSkillLevel(GateSwing, isAddLevel: true);
        }
    }

    [Fact]
    public void NewTalentsWaitForTheChoiceOfThePlayer()
    {
        game.Enter(false, "level 50", $"give {Letter} 1", "give 10047 2");
        var letter = Artifacts.GetArtifactList()[0];
        ArtifactPanelCtr.Create(letter, isForge: true);
        game.Press($"{Bench}/tabs/talents");
        // `Talents` copies the ids into an array, so `old` keeps its values when the letter's own
        // list changes.
        var old = Talents();
        game.Press($"{Bench}/ArtifactPageChange/changeBtn");
        Assert.Equal(old, Talents());
        game.Press($"{Bench}/ArtifactPageChange/unSaveBtn");
        // Giving up leaves the old talents in their order and empties the list of waiting ones.
        Assert.Equal((true, 0), (old.SequenceEqual(Talents()), letter.tempTalentsList.Count));
        game.Press($"{Bench}/ArtifactPageChange/changeBtn");
        // Copied before saving, so the comparison does not depend on what becomes of the waiting
        // list afterwards.
        int[] fresh = [.. letter.tempTalentsList.Select(talent => talent.talentId)];
        game.Press($"{Bench}/ArtifactPageChange/saveBtn");
        Assert.Equal(fresh, Talents());

        int[] Talents() => [.. letter.talentList.Select(talent => talent.talentId)];
    }

    [Fact]
    public void ARefinedArtifactMayTurnOutWorse()
    {
        const int rare = 5;
        game.Enter(false, "level 50", $"give {SpareHinge} 1", $"give {HingeFragment} 99", "seed 1");
        game.Change(player => player[Reliquary.Artifacts][0]["grade"] = rare);
        var hinge = Artifacts.GetArtifactList()[0];
        ArtifactPanelCtr.Create(hinge, isForge: true);
        game.Press($"{Bench}/tabs/refine");
        game.Press($"{Bench}/ArtifactQualityChange/gradeChangeBtn");
        // The seed makes the outcome repeatable. Any grade from 1 to 4 counts as a fall from 5,
        // and the text is then checked against the grade that came out.
        Assert.InRange(hinge.grade, 1, rare - 1);
        Assert.True(game.Player.Sees($"The artifact fell to grade {hinge.GetGradeText()}."));
    }

    [Fact]
    public void AFusedArtifactHasAllTalentsOfItsQualityEvenIfNewOnesWaited()
    {
        game.Enter(false, "level 50", $"give {Lens} 3", "give 10047 1");
        var lens = Artifacts.GetArtifactList()[0];
        ArtifactPanelCtr.Create(lens, isForge: true);
        game.Press($"{Bench}/tabs/talents");
        // New talents are drawn for the lens before it is fused and are left waiting, so that they
        // belong to the lower quality.
        game.Press($"{Bench}/ArtifactPageChange/changeBtn");
        game.Press($"{Bench}/tabs/fuse");
        game.Press($"{Bench}/ArtifactSynthesis/list/0");
        game.Press($"{Bench}/ArtifactSynthesis/list/1");
        game.Press($"{Bench}/ArtifactSynthesis/button");
        // Two lenses are given to the third, whose id goes from 40005 to 40105 while the object
        // stays the same.
        Assert.Equal((Lens + 100, 3), (lens.id, lens.talentList.Count));
        game.Press($"{Bench}/tabs/talents");
        game.Press($"{Bench}/ArtifactPageChange/saveBtn");
        // Saving what was drawn before the fusion must not take away a talent or bring one twice.
        Assert.Equal(3, lens.talentList.Select(talent => talent.talentId).Distinct().Count());
    }

    [Fact]
    public void WhatCannotBeFusedAnyFurtherSaysSoWhenMoreIsGivenToIt()
    {
        game.Enter(false, "level 50");
        var best = Lens;
        // `GetNextQualityId` answers 0 for the last of a line, so `best` climbs through 40105 and
        // onwards until nothing follows.
        while (Artifacts.Growth.GetNextQualityId(best) is not 0 and var next)
            best = next;
        game.Console($"give {best} 2");
        game.AwaitReplies();
        ArtifactPanelCtr.Create(Artifacts.GetArtifactList()[0], isForge: true);
        game.Press($"{Bench}/tabs/fuse");
        game.Press($"{Bench}/ArtifactSynthesis/list/0");
        Assert.Null(WeakTipCtrl.CreateTip("artifact_synthesis_full"));
    }

    [Fact]
    public void TheServerRefusesWhatTheScreensWouldNeverAsk()
    {
        game.Enter(false, "level 50", $"give {SpareHinge} 1", $"give {Nail} 2", $"give {Letter} 1", "give 70013 1",
            "give 10047 5", "give 63001 1");
        Wear(Nail);
        var worn = Hero.mArtifactInfo!.uuId;
        // The ids are fetched after `Wear`, so that worn and idle artifacts are told apart. The
        // cases below name, among others, an artifact given to itself, the same one given twice,
        // worn ones given away or melted, and a saving of talents when none wait.
        var (hinge, spare, letter) = (Find(SpareHinge), Artifacts.GetArtifactIdleList()[0].uuId, Find(Letter));
        (int Code, string Fields, int Status)[] cases =
        [
            (ON_ARTIFACT_UP, $"'heroId':70013,'uuid':'{hinge}'", Refused.BadArguments),
            (ON_ARTIFACT_DECOMPOSE, $"'ids':['{worn}']", Refused.GearIsWorn),
            (ON_ARTIFACT_BREACH, $"'uuid':'{spare}','donate':['{spare}']", Refused.BadArguments),
            (ON_ARTIFACT_BREACH, $"'uuid':'{spare}','donate':['{worn}']", Refused.GearIsWorn),
            (ON_ARTIFACT_SYNTHESIS, $"'uuid':'{spare}','donate':['{letter}','{hinge}','{hinge}']", Refused.BadArguments),
            (ON_ARTIFACT_CHANGE_SAVE, $"'uuid':'{letter}','save':1", Refused.BadArguments),
            (ON_ARTIFACT_QUALITY_CHANGE, $"'uuid':'{letter}'", Refused.BadArguments),
            (ON_ARTIFACT_STAR, $"'artifactId':'{letter}'", Refused.AtHighestLevel),
        ];
        // The fields are written with single quotes for easier reading. The braces around them and
        // the double quotes that JSON needs are put in here.
        Assert.All(cases, asked => Assert.Equal(
            asked.Status, game.Ask(asked.Code, JsonValue.Parse($"{{{asked.Fields}}}".Replace('\'', '"'))).GetInt(NetStatus.SC)));
        // One hinge, two nails and a letter: no refused request may have used up any of them.
        Assert.Equal(4, Artifacts.GetArtifactList().Count);

        static string Find(int artifactId) => Artifacts.GetArtifactList().Find(artifact => artifact.id == artifactId)!.uuId;
    }

    /// <summary>
    /// Levels are added first: 100 and five times 10 make 150. Grade 2 multiplies by 1.2 to 180,
    /// where the other order would give 170. Star 1 multiplies by 1.5 to 270, but star 2 with its
    /// 0.8 leaves 180 and does not lower it to 144.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0, 100)]
    [InlineData(5, 1, 0, 150)]
    [InlineData(5, 2, 0, 180)]
    [InlineData(5, 2, 1, 270)]
    [InlineData(5, 2, 2, 180)]
    public void LevelGradeAndStarsRaiseAnAttributeInThisOrder(int level, int grade, int star, float attack)
    {
        using var tables = SmallTables();
        var growth = new ArtifactGrowth(tables.Tables);
        // `Single` also checks that `Crit` is left out: the table has a growth for it but no base
        // value.
        Assert.Equal(attack, growth.AttributesAt(new(1, level, grade, star), level).Single().Value);
    }

    [Fact]
    public void CostsAndReturnsAreCutToWholeNumbers()
    {
        using var tables = SmallTables();
        var growth = new ArtifactGrowth(tables.Tables);
        // Quality counts 1.5 and level 1 counts 1.25, so 100 becomes 187.5 and is cut to 187, and
        // 2 becomes 3.75 and is cut to 3.
        Assert.Equal([187, 3], growth.ForgeCost(1, 1).Select(cost => cost.Num));
        // 7 times 1.5 is 10.5, of which 10 are returned.
        Assert.Equal(10, growth.MeltingReturn([(1, 0)]).Single().Value);
        // Each gift scores 50 against a target of 200. Three make 75 percent; five would make 125
        // and are held at 100.
        Assert.Equal((75f, 100f), (growth.BreakthroughChance(1, [1, 1, 1]), growth.BreakthroughChance(1, [1, 1, 1, 1, 1])));
        // The chance of a try from level 0 stands in the row of level 1: 975 thousandths are 97.5
        // percent, cut to 97.
        Assert.Equal((97, 5f), (growth.ForgeChance(0), growth.CharmBonus(50)));
    }

    [Fact]
    public void TheForgeNeverMakesAnArtifactWorthLessToTheMeltingPot()
    {
        var growth = new ArtifactGrowth(PackagedTables.Shipped);
        foreach (var id in growth.Artifacts.Keys)
        {
            var returns = growth.Levels.Keys.Order().Select(level => growth.MeltingReturn([(id, level)]).Single().Value).ToList();
            // Comparing the list with itself in order allows equal neighbours but no fall from one
            // level to the next. The line below adds that the last level returns more than the
            // first.
            Assert.Equal(returns.Order(), returns);
            Assert.True(returns[0] > 0 && returns[^1] > returns[0]);
        }
    }

    /// <summary>
    /// Ratios of quality, grade and level are in thousandths, so 1200 means 1.2, whereas a star's
    /// ratio is the factor itself. The caller owns the result and has to dispose of it.
    /// </summary>
    private static ChangedTables SmallTables() => new ChangedTables()
        .With(new GameConfigArtifact
        {
            Root =
            {
                new ArtifactEntity
                {
                    Id = 1, Quality = 1, BaseBattleProp = { Prop(Attack, 100) }, AddBattleProp = { Prop(Attack, 10), Prop(Crit, 5) },
                    DecomposeReward = { new RewardInfo { Type = 14007, Num = 7 } },
                },
            },
        })
        .With(new GameConfigArtifactQuality
        {
            Root = { new ArtifactQualityEntity { Quality = 1, QualityRatio = 1500, SurmountTarget = 200, SurmountScore = 50 } },
        })
        .With(new GameConfigArtifactGrade { Root = { Grade(1, 1000), Grade(2, 1200) } })
        .With(new GameConfigArtifactLevel
        {
            Root =
            {
                new ArtifactLevelEntity { Level = 0, StrengthenRatio = 1000 },
                new ArtifactLevelEntity { Level = 1, StrengthenRatio = 1250, SuccessRate = 975 },
            },
        })
        .With(new GameConfigArtifactStar { Root = { Star(1, 1.5f), Star(2, 0.8f) } })
        .WithSetting("artifactStrengthenBaseCost", """[{"type":10001,"num":100},{"type":14007,"num":2}]""");

    private static AddBattleProp Prop(AttributeType attribute, float value) => new() { Attr = attribute, Value = value };

    private static ArtifactGradeEntity Grade(int grade, int ratio) => new() { Grade = grade, GradeAdditionRatio = ratio };

    private static ArtifactStarEntity Star(int star, float ratio) => new() { ArtifactId = 1, Star = star, BattlePropRatio = ratio };

    private static Card AmuletAt(int row) => Interface.Find($"{Bench}/ArtifactStrengthLev/endLess/{row}/card")!.Get<Card>()!;

    /// <summary>
    /// Takes the first artifact with this id and sends a real request, so the client must already
    /// know the artifact.
    /// </summary>
    private void Wear(int artifactId)
    {
        var artifact = Artifacts.GetArtifactList().Find(artifact => artifact.id == artifactId)!;
        game.Ask(ON_ARTIFACT_UP, new() { ["heroId"] = Joss, ["uuid"] = artifact.uuId });
    }

    /// <summary>
    /// Returns the status of the request only; what became of the artifact is read from its own
    /// level. An `amuletId` of 0 means none.
    /// </summary>
    private int Forge(ArtifactInfo artifact, int amuletId, int charms = 0) => game.Ask(
        ON_ARTIFACT_STRENGTH, new() { ["uuid"] = artifact.uuId, ["luckyNum"] = charms, ["amuletId"] = amuletId }).GetInt(NetStatus.SC);

    /// <summary>
    /// Writes level and cap on the server without any cost or chance, for the first artifact with
    /// this id. `Settle` has to come last, since it works on the new values. A level above 10 needs
    /// its own `cap`.
    /// </summary>
    private void Raise(int artifactId, int level, int cap = 10) => game.Change(player =>
    {
        var artifact = player[Reliquary.Artifacts].Find("artifactId", artifactId)!;
        (artifact["level"], artifact["maxLevel"]) = (level, cap);
        Reliquary.Settle(player, artifact);
    });
}
