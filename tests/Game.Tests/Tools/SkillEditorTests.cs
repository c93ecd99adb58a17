/*
 * Drives the skill editor through its panel and checks the outcome in the running fight, in the
 * configs that SkillManager holds or in the files of a project copy. On the "skills" bench a hero
 * hits strays on a road; on the "camps" bench an attacker faces a defender. SetHitTo changes when
 * a hit falls, SecondsUntil casts and measures the wait, and UndoAll takes edits back.
 */
namespace Sixways.Game.Tests.Tools;

public sealed class SkillEditorTests
{
    /// <summary>
    /// Late serves twice: as the hit time that is typed in, and as the upper bound for the hit
    /// before the edit. A hit measured at 0.7 seconds or more can thus be put down to the edit.
    /// </summary>
    private const float Frame = 0.02f, Late = 0.7f;

    [Fact]
    public void AHitOnTheRoadComesWhenItWasSetToAtTheNextCastAndAfterARestart()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame(server: options => options with { Tables = project.Tables });
        game.OpenBench("skills");
        Assert.InRange(SecondsToHitOnTheRoad(game), 0, Late);
        SetHitTo(Late, game);
        Assert.InRange(SecondsToHitOnTheRoad(game), Late, Late + 1);

        game.Player.Click("EffectEditorPanel/saveBtn");
        game.AwaitReplies();
        game.Reopen().OpenBench("skills");
        Assert.InRange(SecondsToHitOnTheRoad(game), Late, Late + 1);

        game.Player.Click("EffectEditorPanel/packageBtn");
        game.AwaitReplies();
        // Forget comes before Load so that the rows checked are what packaging left, not rows
        // loaded earlier.
        project.Tables.Forget();
        var levels = project.Tables.Load<GameConfigSkillLevel>().Root.Where(row => row.SkillId == 180001).ToList();
        // The edit belongs to the first level only: the second must not have picked up 0.7. The
        // power shows that a column nobody touched still holds a value.
        Assert.Equal([Late], levels[0].DamageCount);
        Assert.DoesNotContain(Late, levels[1].DamageCount);
        Assert.True(levels[0].SkillPower > 0);

        // Undo goes back to what was last saved, not to what the project began with: 0.1 gives way
        // to 0.7.
        SetHitTo(0.1f, game);
        UndoAll(game);
        Assert.Equal([Late], SkillManager.Instance.GetSkillLevelConfig(180001, 1)!.DamageCount);
    }

    [Fact]
    public void BetweenCampsACastShowsItsNewTimesAndItsNewEffect()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("camps");
        SetHitTo(Late, game);
        game.Player.Click("EffectEditorPanel/tabs/4");
        game.Player.Click("EffectEditorPanel/addBtn");
        // The search narrows the grid, so that cell 0 is the effect wanted; the path checked at
        // the end confirms it.
        game.Player.Type("EffectPicker/searchInput", "outburst");
        game.Player.Click("EffectPicker/grid/0");
        game.Settle();

        var defender = PvpScheduler.Instance!.View.GetActionCamp(PvpCampType.Defend).Players.Single();
        // A hit is read from lost health, which needs a defender who is still at full health when
        // the cast begins.
        var seconds = SecondsUntil(game, () => defender.CurHp < defender.MaxHp);
        Assert.InRange(seconds, Late, Late + 1);
        var skill = SkillManager.Instance.GetSkillLevelConfig(180006, 1)!;
        Assert.Equal("Effect/fx/outburst", ViewManager.Instance.GetPathById(skill.PrepareEffect.Single()));
    }

    [Fact]
    public void BetweenCampsALineReachesFromItsCasterToItsTarget()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("camps");
        var skill = SkillManager.Instance.GetSkillLevelConfig(180006, 1)!;
        var lightning = SkillManager.Instance.GetSkillLevelConfig(200003, 1)!;
        // The config is changed in place rather than through the panel: 180006 borrows the damage
        // type and effect of 200003, so that its next cast draws a line.
        skill.SkillDamageType = lightning.SkillDamageType;
        skill.SkillEffect.Clear();
        skill.SkillEffect.Add(lightning.SkillEffect);
        game.Player.Click("EffectEditorPanel/useSkillBtn");
        game.App.Until(() => Scenes.Find<LineRenderer>() is not null);
        var view = PvpScheduler.Instance!.View;
        // The query runs only when it is compared, after the line has appeared, so it reads where
        // the two stand by then. Attacker before defender matches the order of the points from
        // caster to target, and each may be off by less than 0.5.
        var ends = new[] { PvpCampType.Attack, PvpCampType.Defend }.Select(camp => view.GetActionCamp(camp).Players.Single().Ctrl!.Middle);
        Assert.Equal(ends, Scenes.Find<LineRenderer>()!.Points, (end, point) => Vector3.Distance(end, point) < 0.5f);
        UndoAll(game);
    }

    [Fact]
    public void ATalentThatIsCastBetweenCampsGivesItsBuffs()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("camps");
        game.Player.Click("EffectEditorPanel/skillBefore");
        // Makes sure that one step back has reached the talent, as the buffs would prove nothing
        // about another skill.
        Assert.True(game.Player.Sees("180009"));
        game.Player.Click("EffectEditorPanel/useSkillBtn");
        game.App.Step(20, Frame);
        Assert.True(IsABuffMarked());
    }

    [Fact]
    public void TheDefenderStrikesBackWithTheSkillThatIsChosen()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("camps");
        game.Player.Type("EffectEditorPanel/defendModelInput", "70018");
        game.Player.Strike(Key.Enter);
        game.Settle();
        var attacker = PvpScheduler.Instance!.View.GetActionCamp(PvpCampType.Attack).Players.Single();
        game.Player.Click("EffectEditorPanel/defendPlayBtn");
        game.App.Until(() => attacker.CurHp < attacker.MaxHp);
        // The first strike must leave no mark, or the wait at the end could be met by an old one
        // instead of by the talent.
        Assert.False(IsABuffMarked());
        // The last is a talent.
        game.Player.Click("EffectEditorPanel/defendSkillBefore");
        game.Player.Click("EffectEditorPanel/defendPlayBtn");
        game.App.Until(IsABuffMarked);
    }

    [Fact]
    public void BetweenCampsACastGivesNoBuffsUntilTheyAreAskedFor()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("camps");
        game.Player.Click("EffectEditorPanel/skillBefore");
        game.Player.Click("EffectEditorPanel/skillBefore");
        Assert.True(game.Player.Sees("180008"));
        game.Player.Click("EffectEditorPanel/useSkillBtn");
        // Looks after each of the 100 frames, two seconds in all, because a mark that came and
        // went would escape a single look at the end.
        for (var frame = 0; frame < 100; frame++)
        {
            game.App.Step(1, Frame);
            Assert.False(IsABuffMarked());
        }
        game.Player.Click("EffectEditorPanel/tabs/6");
        game.Player.Click("EffectEditorPanel/addBuffBtn");
        game.App.Until(IsABuffMarked);
    }

    [Fact]
    public void WhatIsTriedInTheEditorReachesNobodyElseInTheProcess()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("skills");
        SetHitTo(Late, game);
        game.Player.Click("EffectEditorPanel/tabs/2");
        game.Player.Type("EffectEditorPanel/effectGrid/0/moveSpeedInput", "0.5");
        // These are the tables that others in the process read. Both edits must show up in the
        // editor's own rows only, so they are looked for here and must be missing.
        var shared = PackagedTables.Shipped;
        Assert.DoesNotContain(shared.Load<GameConfigSkillLevel>().Root, row => row.SkillId == 180001 && row.DamageCount.Contains(Late));
        var effect = SkillManager.Instance.GetSkillLevelConfig(180001, 1)!.SkillEffect[0];
        Assert.NotEqual([0.5f], shared.Load<GameConfigEffect>().Root.Last(row => row.Id == effect).MoveSpeed);
    }

    [Fact]
    public void AnEditForAllLevelsLeavesEachLevelToItself()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("camps");
        // While the switch is on, the hit time goes to all levels. It is turned off again before
        // the sound is typed, so that the sound must land in exactly one of them.
        game.Player.Click("EffectEditorPanel/allLevelsSwitch");
        SetHitTo(Late, game);
        game.Player.Click("EffectEditorPanel/allLevelsSwitch");
        game.Player.Click("EffectEditorPanel/tabs/1");
        // A name that no sound has is typed first and must be found in no level afterwards, while
        // the good name after it is taken.
        game.Player.Type("EffectEditorPanel/attackSoundInput", "no such sound");
        game.Player.Type("EffectEditorPanel/attackSoundInput", "click_btn");
        var levels = SkillManager.Instance.GetSkillLevelConfigById(180006)!.Values;
        Assert.All(levels, level => Assert.Equal([Late], level.DamageCount));
        Assert.Single(levels, level => level.SkillSound.AttackSound[0].SoundName == "click_btn");
        Assert.DoesNotContain(levels, level => level.SkillSound.AttackSound[0].SoundName.Contains("such"));
    }

    [Fact]
    public void ASkillThatNobodyCouldCastAnyMoreIsNotSaved()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("skills");
        // FaultOf gives null for a sound skill and OfType drops the nulls, so an empty result
        // means that no skill had a fault before the edit.
        Assert.Empty(SkillManager.Instance.GetSkillDic().Values.SelectMany(levels => levels.Values)
            .Select(EffectEditorMgr.FaultOf).OfType<string>());
        game.Player.Click("EffectEditorPanel/tabs/2");
        game.Player.Click("EffectEditorPanel/effectGrid/0/deleteBtn");
        game.Player.Click("EffectEditorPanel/useSkillBtn");
        Assert.True(game.Player.Sees("lacks an effect"));

        game.Player.Click("EffectEditorPanel/saveBtn");
        game.Settle();
        // Even when the question is answered with yes, the faulty skill must not reach the
        // project.
        game.Player.Click("ConfirmDlg/confirmBtn");
        game.Settle();
        Assert.False(File.Exists(project.PathOf(EditedRows.SkillLevels)));
        UndoAll(game);
        // With the edit undone the save succeeds, yet writes no file for the levels, since nothing
        // differs any more.
        game.Player.Click("EffectEditorPanel/saveBtn");
        game.AwaitReplies();
        Assert.True(game.Player.Sees("Saved."));
        Assert.False(File.Exists(project.PathOf(EditedRows.SkillLevels)));
    }

    [Fact]
    public void AShotThatLosesItsSpeedAsItFliesEndsAndTheBenchGoesOn()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("skills");
        game.Player.Type("EffectEditorPanel/heroIdInput", "70002");
        game.Player.Strike(Key.Enter);
        game.Player.Click("EffectEditorPanel/tabs/2");
        // Only the waiting counts here, not the seconds: a stray has come into reach and been hit.
        SecondsToHitOnTheRoad(game);
        game.Player.Type("EffectEditorPanel/effectGrid/0/moveSpeedInput", "0.5");
        var shots = BattleManager.Instance.ActionManager;
        // Shots of the earlier cast have to be gone first, so that the next one seen belongs to
        // the new cast and is in flight when its speed is emptied.
        game.App.Until(() => shots.Actions.Count == 0);
        game.Player.Click("EffectEditorPanel/useSkillBtn");
        game.App.Until(() => shots.Actions.Count > 0);
        game.Player.Type("EffectEditorPanel/effectGrid/0/moveSpeedInput", "");
        game.App.Step(20, Frame);
        Assert.Equal(70002, Assert.Single(BattleManager.Instance.agentManager.agentHeroList).id);
        // All tests of a process share the rows that an editor works on.
        UndoAll(game);
    }

    /// <summary>
    /// Here -1 stands for null, a text that is refused, which keeps it apart from an empty text
    /// with its zero numbers. One bad part refuses the whole text: "0.1,soon" does not yield 0.1
    /// alone.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("0.1, 0.5,2", 3)]
    [InlineData("0.1,soon", -1)]
    [InlineData("NaN", -1)]
    public void OnlyNumbersAreReadAsNumbers(string text, int count) => Assert.Equal(count, SkillTexts.Numbers(text)?.Count ?? -1);

    [Fact]
    public void WhatCannotBeReadMakesWayForTheLastGoodTextAndLeavesNothingInTheProject()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("skills");
        var before = game.Player.Text("EffectEditorPanel/damageCountInput");
        SetHitTo(Late, game);
        game.Player.Type("EffectEditorPanel/damageCountInput", "soon");
        game.Player.Click("EffectEditorPanel/tabs/0");
        var used = SkillManager.Instance.GetSkillLevelConfig(180001, 1)!.DamageCount;
        Assert.Equal(SkillTexts.Write(used), game.Player.Text("EffectEditorPanel/damageCountInput"));

        // Typing the first text back makes the row equal to what it was, so saving has nothing to
        // write.
        game.Player.Type("EffectEditorPanel/damageCountInput", before);
        game.Player.Click("EffectEditorPanel/saveBtn");
        game.AwaitReplies();
        Assert.False(File.Exists(project.PathOf(EditedRows.SkillLevels)));
    }

    private static bool IsABuffMarked() => Interface.Root!.All<PvpHpBar>().Any(bar => bar.boon.ActiveInTree || bar.bane.ActiveInTree);

    private static void UndoAll(TestGame game)
    {
        // The button only asks; the undo happens once the dialog is confirmed, and the dialog
        // needs to settle before it can be clicked.
        game.Player.Click("EffectEditorPanel/refreshConfigBtn");
        game.Settle();
        game.Player.Click("ConfirmDlgTwo/confirmBtn");
        game.Settle();
    }

    /// <summary>
    /// The invariant culture matters because a comma separates numbers in this field: where 0.7 is
    /// written "0,7", it would be read as the two numbers 0 and 7.
    /// </summary>
    private static void SetHitTo(float seconds, TestGame game) =>
        game.Player.Type("EffectEditorPanel/damageCountInput", seconds.ToString(System.Globalization.CultureInfo.InvariantCulture));

    /// <summary>Waits for a stray in reach first.</summary>
    private static float SecondsToHitOnTheRoad(TestGame game)
    {
        var hero = BattleManager.Instance.agentManager.agentHeroList.Single();
        var strays = BattleManager.Instance.agentManager.agentMonsterList;
        game.App.Until(() => strays.Exists(stray => Vector3.Distance(stray.Position, hero.Position) < 2.7f), within: 30);
        // Marks of earlier hits are cleared on all strays, or the wait would end at once with 0
        // seconds.
        strays.ForEach(stray => stray.SetAttackGpid(""));
        return SecondsUntil(game, () => strays.Exists(stray => stray.attackGpId != ""));
    }

    private static float SecondsUntil(TestGame game, Func<bool> isHit)
    {
        game.Player.Click("EffectEditorPanel/useSkillBtn");
        var seconds = 0f;
        // The condition is tested before each step, so a hit that is seen after ten steps gives
        // about 0.2 seconds. Without one the test fails at about 5 seconds instead of running on
        // forever.
        for (; !isHit(); seconds += Frame)
        {
            Assert.True(seconds < 5, "Nobody was hit.");
            game.App.Step(1, Frame);
        }
        return seconds;
    }
}
