/*
 * Works the bench on which roads, rounds and maps of battles are edited, and checks what reaches
 * the project's files and the battles. Most tests make a ProjectCopy first and the game after it,
 * so that the game is disposed of before the copy. Edits live in the editor until they are saved
 * as rows of changes or packaged into the tables. A test therefore edits, saves or packages, and
 * then reads files, tables or the panel again. Save, UndoAll and Draw hold the steps that recur.
 */
namespace Sixways.Game.Tests.Tools;

public sealed class MapEditorTests
{
    /// <summary>
    /// Follows new roads all the way: drawn, packaged, shown by a reopened editor and fought on in
    /// a real battle.
    /// </summary>
    [Fact]
    public void ABattleOnTwoNewRoadsIsDrawnSavedPackagedAndFought()
    {
        using var project = new ProjectCopy();
        // The server reads the tables of the copy, so the battle at the end is built from what was
        // packaged here.
        using var game = new TestGame(server: options => options with { Tables = project.Tables });
        game.OpenBench("maps");
        // Both roads end at (6, 3), where the lord is expected further down.
        var west = Draw(game, (-14, -3), (0, -3), (6, 3));
        var east = Draw(game, (14, 6), (6, 6), (6, 3));
        Open("7");
        // Nobody else comes, not even the bird that flies ahead.
        for (var further = 0; further < 2; further++)
            game.Player.Click("MapEditorPanel/roundGrid/2/deleteBtn");
        // Field 1 takes the number of the road and field 4 how many monsters come.
        Type("roundGrid/0", (1, west), (4, "2"));
        Type("roundGrid/1", (1, east), (4, "2"));
        game.Player.Click("MapEditorPanel/outputConfigBtn");
        game.AwaitReplies();
        game.Settle();
        Assert.True(game.Player.Sees("Packaged"));

        // Tables that have been read are remembered, so they must be forgotten before the packaged
        // ones can be seen.
        project.Tables.Forget();
        game.Reopen().OpenBench("maps");
        game.Player.Click("MapEditorPanel/tabs/1");
        Assert.Equal($"Road {west}", game.Player.Text("MapEditorPanel/roadLab"));

        var battle = new BattleDriver(game.Enter()).Enter(110101);
        // The first point of each road, west before east, in the order of the rounds. Height is
        // always 0 on the panel, which knows x and z only.
        Assert.Equal([new(-14, 0, -3), new(14, 0, 6)], GameMgr.Instance!.Field.Paths.Select(road => road[0]));
        // The lord has left the end of the road on which nobody comes any more.
        Assert.Equal(new Vector3(6, 0, 3), BattleManager.Instance.plan.LordAt.Position);
        battle.Fill().Start().Finish();

        void Open(string page) => game.Player.Click("MapEditorPanel/tabs/" + page);
        void Type(string row, params (int Field, string Text)[] values) =>
            Array.ForEach(values, value => game.Player.Type($"MapEditorPanel/{row}/fields{value.Field}", value.Text));
    }

    /// <summary>
    /// The end of a road is dragged from (-3, -5) to (2, -7), and the battles on that road have to
    /// follow it.
    /// </summary>
    [Fact]
    public void LordsAndEntriesGoAlongWithTheEndsOfTheirRoadAndNothingElseIsSaved()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("maps");
        game.Player.Click("MapEditorPanel/tabs/1");
        var camera = Camera.Main!;
        // The drag is made on the screen, so both places on the ground go through the camera
        // first.
        game.Player.Drag(camera.WorldToScreen(new(-3, 0, -5)).AsVector2(), camera.WorldToScreen(new(2, 0, -7)).AsVector2());
        Save(game);

        var saved = ProjectTables.Load<StoryChapterWaveEntity>(EditedRows.Waves);
        // Makes sure that there are rows at all, since Assert.All passes on none.
        Assert.Contains(saved, wave => wave.Record.Key == 110101);
        Assert.All(saved, wave =>
        {
            // Named lists the fields that a row writes. Only the changed one may be there, or a
            // save would also pin values that nobody touched.
            Assert.Equal(["mainHeroBirthPos"], wave.Named);
            // Rounded, because a drag in pixels doesn't hit a whole number exactly.
            Assert.Equal([2, 0, -7], wave.Record.MainHeroBirthPos.Select(place => MathF.Round(place)));
        });
        var road = Assert.Single(ProjectTables.Load<MapPathEntity>(EditedRows.Paths));
        // Six points as before: dragging moves a point and adds none.
        Assert.Equal((11, 6), (road.Record.Id, road.Record.PathPoints.Count));
    }

    [Fact]
    public void UndoingGoesBackToWhatWasPackagedLastAndNoFurther()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("maps");
        game.Player.Click("MapEditorPanel/tabs/1");
        game.Player.Type("MapEditorPanel/itemGrid/1/fields1", "7");
        game.Player.Click("MapEditorPanel/outputConfigBtn");
        // Pressed without waiting for replies, so the packaging is still under way and leaving has
        // to be put off.
        game.Player.Click("MapEditorPanel/enterGameBtn");
        Assert.True(game.Player.Sees("Still packaging"));
        game.AwaitReplies();
        // Differs from the packaged 7, so there is now something that closing would lose.
        game.Player.Type("MapEditorPanel/itemGrid/1/fields1", "5");

        // Asking whether the window may close also raises the warning; its closeBtn keeps the
        // editor open.
        Assert.False(Application.MayClose!());
        game.Settle();
        Assert.True(game.Player.Sees("will be lost"));
        game.Player.Click("ConfirmDlgTwo/closeBtn");
        game.Settle();
        UndoAll(game);
        // Undoing ends at the packaged 7 and not at the value from before the packaging.
        Assert.Equal("7", game.Player.Text("MapEditorPanel/itemGrid/1/fields1"));
        Save(game);
        Assert.True(Application.MayClose());
    }

    [Fact]
    public void WhatWasUndoneLeavesNoTraceInTheProject()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("maps");
        game.Player.Click("MapEditorPanel/tabs/7");
        game.Player.Type("MapEditorPanel/roundGrid/0/fields4", "9");
        game.Player.Click("MapEditorPanel/tabs/1");
        game.Player.Type("MapEditorPanel/itemGrid/0/fields1", "7");
        Save(game);
        // The file has to exist first, or its absence at the end would show nothing.
        Assert.True(File.Exists(project.PathOf(EditedRows.Paths)));
        UndoAll(game);
        // Undoing changes the editor only; the files disappear with the next save.
        Save(game);
        Assert.DoesNotContain(EditedRows.All, edited => File.Exists(project.PathOf(edited)));
    }

    [Fact]
    public void WhatWasChangedBackByHandLeavesNoTraceEither()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("maps");
        game.Player.Click("MapEditorPanel/tabs/1");
        // 8 is the value the point had at first. Typing 7 therefore creates both files, and typing
        // 8 has to remove both.
        foreach (var z in (string[])["7", "8"])
        {
            game.Player.Type("MapEditorPanel/itemGrid/0/fields1", z);
            Save(game);
            Assert.Equal(z == "7", File.Exists(project.PathOf(EditedRows.Paths)));
            // The first point is an end of the road, so the battles that depend on it are written
            // and withdrawn along with it.
            Assert.Equal(z == "7", File.Exists(project.PathOf(EditedRows.Waves)));
        }
    }

    /// <summary>
    /// Text that is no number falls back to the 5 that held before, and 999 is cut to the highest
    /// number allowed, 500.
    /// </summary>
    [Theory]
    [InlineData("", "5")]
    [InlineData("many", "5")]
    [InlineData("999", "500")]
    public void AFieldThatIsLeftShowsTheNumberThatHolds(string typed, string holds)
    {
        using var game = new TestGame().OpenBench("maps");
        game.Player.Click("MapEditorPanel/tabs/7");
        game.Player.Type("MapEditorPanel/roundGrid/0/fields4", "5");
        game.Player.Type("MapEditorPanel/roundGrid/0/fields4", typed);
        // The field is corrected when it is left, which clicking another one brings about.
        game.Player.Click("MapEditorPanel/roundGrid/0/fields3");
        Assert.Equal(holds, game.Player.Text("MapEditorPanel/roundGrid/0/fields4"));
    }

    /// <summary>
    /// With deletions above 0, part is a button clicked so many times; with 0 it is a field that
    /// gets the number 999999.
    /// </summary>
    [Theory]
    [InlineData("3", "itemGrid/0/deleteBtn", 3, "canBeFought")]
    [InlineData("7", "roundGrid/2/fields3", 0, ": waves.monsterId names 999999, which is no Monster.id (entry 3)")]
    public void WhatTheBuildWouldRefuseIsNotSaved(string page, string part, int deletions, string why)
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("maps");
        game.Player.Click("MapEditorPanel/tabs/" + page);
        for (var deleted = 0; deleted < deletions; deleted++)
            game.Player.Click("MapEditorPanel/" + part);
        if (deletions == 0)
            game.Player.Type("MapEditorPanel/" + part, "999999");
        Save(game);
        // The second argument shows the dialog's actual text when the expected reason isn't in it.
        Assert.True(game.Player.Sees(why), game.Player.Text("ConfirmDlg/frame/content"));
        Assert.False(File.Exists(project.PathOf(EditedRows.Waves)));
        // The refused change is still in the editor and unsaved, so closing has to be held up.
        Assert.False(Application.MayClose!());
    }

    [Fact]
    public void ANewPointIsDraggedByItselfAndStraysStopWhenAnotherBattleIsChosen()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("maps");
        game.Player.Click("MapEditorPanel/tabs/1");
        game.Player.Click("MapEditorPanel/newRoadBtn");
        game.Player.Click("MapEditorPanel/addBtn");
        var before = Points();
        // The last of the four points is the one just added. It has to be the one that the drag
        // takes hold of.
        var (from, to) = (before[^1], new Vector3(2, 0, -5));
        game.Player.Drag(Camera.Main!.WorldToScreen(from).AsVector2(), Camera.Main.WorldToScreen(to).AsVector2());
        // The other three points must be where they were, so the drag moved neither a neighbour
        // nor the whole road.
        Assert.Equal([.. before.SkipLast(1), to], Points().Select(at => new Vector3(MathF.Round(at.X), 0, MathF.Round(at.Z))));

        game.Player.Click("MapEditorPanel/effectPreviewBtn");
        game.App.Step(20, .1f);
        // Shows that strays were walking before another battle is chosen; otherwise finding none
        // afterwards would mean nothing.
        Assert.NotNull(Scenes.Find<MapAI_Monster>());
        game.Player.Click("MapEditorPanel/tabs/0");
        game.Player.Click("MapEditorPanel/battleGrid/1");
        game.App.Step(2, .1f);
        Assert.Null(Scenes.Find<MapAI_Monster>());

        // Reads the road from the panel's rows, field 0 as x and field 1 as z.
        List<Vector3> Points() => [.. Enumerable.Range(0, 4).Select(row => new Vector3(Number(row, 0), 0, Number(row, 1)))];
        float Number(int row, int field) => float.Parse(game.Player.Text($"MapEditorPanel/itemGrid/{row}/fields{field}"));
    }

    [Fact]
    public void AnotherLevelOpensWithItsFirstBattle()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("maps");
        game.Player.Click("MapEditorPanel/level/more");
        Assert.StartsWith("1-2-1 ", game.Player.Text("MapEditorPanel/battleLab"));
        game.Player.Click("MapEditorPanel/difficulty/more");
        game.Player.Click("MapEditorPanel/difficulty/more");
        // Nine clicks, one for each level from 2 to 10.
        for (var level = 2; level < 11; level++)
            game.Player.Click("MapEditorPanel/level/more");
        Assert.StartsWith("Unwashed Post", game.Player.Text("MapEditorPanel/battleLab"));
        game.Player.Click("MapEditorPanel/difficulty/more");
        // Going up in difficulty must also end on the first battle of a level, which is the final
        // 1 of 1-10-1.
        Assert.StartsWith("Nightmare 1-10-1 ", game.Player.Text("MapEditorPanel/battleLab"));
    }

    [Fact]
    public void ARoadThatNobodyCouldWalkIsNotSaved()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("maps");
        game.Player.Click("MapEditorPanel/tabs/2");
        game.Player.Click("MapEditorPanel/addBtn");
        // One mark for each of the road's six points and none left over from other pages.
        Assert.Equal(6, SceneObject.Tops.SelectMany(top => top.All<MapObjectCtrl>()).Count(mark => mark.ActiveAndEnabled));
        // The jump's start is moved to point 3 while its end stays, so it no longer leads forward.
        game.Player.Type("MapEditorPanel/itemGrid/0/fields0", "3");
        Refuses("a jump has to lead");
        // The jump has to go first, so that the second refusal is about the road alone.
        game.Player.Click("MapEditorPanel/itemGrid/0/deleteBtn");

        game.Player.Click("MapEditorPanel/tabs/1");
        for (var points = 6; points > 0; points--)
            game.Player.Click("MapEditorPanel/itemGrid/0/deleteBtn");
        // Two seconds go by with a road that has no points left, which whatever is drawn along it
        // has to bear.
        game.App.Step(20, .1f);
        Refuses("needs two points");

        // Closes the refusal again at the end, since the dialog would be in the way of the clicks
        // that follow.
        void Refuses(string why)
        {
            game.Player.Click("MapEditorPanel/saveProjectBtn");
            game.Settle();
            Assert.True(game.Player.Sees(why));
            Assert.False(File.Exists(project.PathOf(EditedRows.Paths)));
            game.Player.Click("ConfirmDlg/confirmBtn");
            game.Settle();
        }
    }

    /// <summary>On a road of six points strays jump from the third to the fifth, and one point is taken away.</summary>
    [Theory]
    [InlineData(1, "2 to 4")]
    [InlineData(3, "3 to 4")]
    [InlineData(5, "3 to 5")]
    [InlineData(6, "3 to 5")]
    public void AJumpStaysWithItsPoints(int point, string jump)
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("maps");
        game.Player.Click("MapEditorPanel/tabs/2");
        game.Player.Click("MapEditorPanel/addBtn");
        game.Player.Type("MapEditorPanel/itemGrid/0/fields1", "5");
        game.Player.Type("MapEditorPanel/itemGrid/0/fields0", "3");
        game.Player.Click("MapEditorPanel/tabs/1");
        // Points are numbered from 1 and rows from 0.
        game.Player.Click($"MapEditorPanel/itemGrid/{point - 1}/deleteBtn");
        game.Player.Click("MapEditorPanel/tabs/2");
        // Without point 1 both ends move down, 3 to 5 becoming 2 to 4. Without point 3 its
        // successor takes its number, and the end becomes 4. Without point 5 the sixth takes its
        // place, and without point 6 nothing before it moves.
        Assert.Equal(jump, string.Join(" to ", Enumerable.Range(0, 2)
            .Select(field => game.Player.Text($"MapEditorPanel/itemGrid/0/fields{field}"))));
    }

    /// <summary>Fighters between camps walk in even steps, and a billion of them filled the memory.</summary>
    [Fact]
    public void NothingStandsFarBeyondTheMap()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("maps");
        game.Player.Click("MapEditorPanel/modeBefore");
        game.Player.Click("MapEditorPanel/tabs/1");
        game.Player.Type("MapEditorPanel/itemGrid/0/fields0", "1e9");
        game.Player.Type("MapEditorPanel/itemGrid/0/fields1", "Infinity");
        // Going to another page and back fills the fields from what the editor holds, so 1e9 shows
        // as the limit of 50.
        game.Player.Click("MapEditorPanel/tabs/2");
        game.Player.Click("MapEditorPanel/tabs/1");
        Assert.Equal("50", game.Player.Text("MapEditorPanel/itemGrid/0/fields0"));
        Assert.NotEqual("Infinity", game.Player.Text("MapEditorPanel/itemGrid/0/fields1"));
    }

    [Fact]
    public void ABattleWithoutStraysStillHasTheRoadsOfItsMap()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("maps");
        game.Player.Click("MapEditorPanel/tabs/7");
        // The battle has three rounds, and row 0 is a different one after each deletion.
        for (var rounds = 3; rounds > 0; rounds--)
            game.Player.Click("MapEditorPanel/roundGrid/0/deleteBtn");
        game.Player.Click("MapEditorPanel/tabs/0");
        // Choosing another battle and coming back makes the editor look for a road anew, with no
        // round left that could name one.
        game.Player.Click("MapEditorPanel/battleGrid/1");
        game.Player.Click("MapEditorPanel/battleGrid/0");
        game.Player.Click("MapEditorPanel/tabs/1");
        game.Player.Click("MapEditorPanel/addBtn");
        Assert.Equal("Road 11", game.Player.Text("MapEditorPanel/roadLab"));
    }

    [Fact]
    public void BattlesOfEveryModeAndTheLookOfTheirMapsAreEditedAndPackaged()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("maps");
        var edited = new List<string>();
        // Starts at 1 because mode 0 is the one with which the bench opens.
        for (var mode = 1; mode < EditedRows.AllBattles.Length; mode++)
        {
            game.Player.Click("MapEditorPanel/modeAfter");
            // Battles in these four tables have no rounds to edit, so a position on page 3 is
            // changed in them instead.
            var hasStrays = EditedRows.AllBattles[mode].Table
                is not ("RandomCheckpointWave" or "HeroTrialWave" or "SocietyBoss" or "WildBoss");
            game.Player.Click($"MapEditorPanel/tabs/{(hasStrays ? 7 : 3)}");
            game.Player.Type(hasStrays ? "MapEditorPanel/roundGrid/0/fields4" : "MapEditorPanel/itemGrid/0/fields0",
                hasStrays ? "3" : "2.5");
            edited.Add(EditedRows.AllBattles[mode].File);
            game.Player.Click("MapEditorPanel/tabs/0");
        }
        // The loop has ended on the last mode, so the look is changed for the map of the world
        // boss, as the last assertion expects.
        game.Player.Click("MapEditorPanel/themeAfter");
        var look = game.Player.Text("MapEditorPanel/themeLab");
        game.Player.Click("MapEditorPanel/outputConfigBtn");
        game.AwaitReplies();
        game.Settle();
        Assert.True(game.Player.Sees("Packaged"));

        Assert.All(edited, file => Assert.True(File.Exists(project.PathOf($"content/tables/{file}")), file));
        // What was read before packaging must be dropped, or the old numbers would be compared.
        project.Tables.Forget();
        Assert.Equal(3, project.Tables.Load<GameConfigChaoticRealmWave>().Root[0].Waves[0].MonsterNum);
        Assert.Equal(2.5f, project.Tables.Load<GameConfigWildBoss>().Root[0].Tower[0].X);
        var boss = project.Tables.Load<GameConfigWorldBossWave>().Root[0];
        Assert.Equal(look, project.Tables.Load<GameConfigBattleMap>().Root.Single(map => map.Name == boss.MapName).Theme);
    }

    [Fact]
    public void CampsMeetOnTheRoadsThatWereDrawnForThem()
    {
        using var project = new ProjectCopy();
        using var game = new TestGame().OpenBench("maps");
        game.Player.Click("MapEditorPanel/modeBefore");
        game.Player.Click("MapEditorPanel/tabs/1");
        // Field 1 is z, so the road now bends out to 6.5 at its sixth point.
        game.Player.Type("MapEditorPanel/itemGrid/5/fields1", "6.5");
        game.Player.Click("MapEditorPanel/effectPreviewBtn");
        Assert.Equal(3, SceneObject.Tops.SelectMany(top => top.All<MapAI_Monster>()).Count());
        game.Player.Click("MapEditorPanel/outputConfigBtn");
        game.AwaitReplies();

        project.Tables.Forget();
        var rows = new PvpTables(project.Tables);
        // The field is compared with the one known as "scheduler_1": only the first path was
        // redrawn, and the other two must be unchanged.
        var (drawn, old) = (rows.FieldOf(rows.Plays.Values.First()), PvpField.Of("scheduler_1"));
        // The path consists of even steps that can pass the bend on either side, so its highest z
        // may miss 6.5 a little.
        Assert.Equal(6.5f, drawn.Path1.Max(step => step.Z), 0.3);
        Assert.Equal((old.Path2, old.Path3), (drawn.Path2, drawn.Path3));
        // The last stretch is left out because it takes up whatever the even steps leave over.
        Assert.All(drawn.Path1.Zip(drawn.Path1.Skip(1)).SkipLast(1),
            step => Assert.Equal(PvpField.Spacing, Vector3.Distance(step.First, step.Second), 0.1));
    }

    /// <summary>
    /// Steps are 0.14 long, so a road of 1.4 has ten stretches and eleven points. A road of length
    /// 1 has room for seven, which makes eight points with the end among them.
    /// </summary>
    [Theory]
    [InlineData("0,0 1.4,0", 11, "the spacing goes into it")]
    [InlineData("1.4,0 0,0", 11, "also backwards")]
    [InlineData("0,0 0.05,0 1.4,0", 11, "a short first stretch is left to the next")]
    [InlineData("0,0 0.6,0.8", 8, "the end is always there")]
    [InlineData("2,2", 0, "a point is no road")]
    public void ARoadBetweenCampsIsWalkedInEvenSteps(string placed, int steps, string why)
    {
        var points = placed.Split(' ').Select(point => point.Split(',').Select(float.Parse).ToArray())
            .Select(at => new Vector3(at[0], 0, at[1])).ToList();
        var path = PvpPathTools.GetPath(points, 0.14f);
        Assert.True(path.Count == steps, $"{path.Count}: {why}");
        // The path has to begin and end exactly on the placed points; a road of one point gives an
        // empty path.
        Assert.Equal(steps == 0 ? [] : [points[0], points[^1]], path.Where((_, index) => index == 0 || index == steps - 1));
        // A stretch may differ from 0.14 by at most 0.08, which leaves room for a longer or
        // shorter one where the rest of the road is taken up.
        Assert.All(path.Zip(path.Skip(1)), step => Assert.InRange(Vector3.Distance(step.First, step.Second), 0.06, 0.22));
    }

    /// <summary>
    /// A number between colons is the line in the file at which the trouble lies. The last row
    /// names the missing level instead of a line.
    /// </summary>
    [Theory]
    [InlineData("maps", "[\n{'id':1,'pathPoints':[}\n]", ":2: ")]
    [InlineData("maps", "[\n{'id':11},\n{'skillId':7}\n]", ":3: a record of MapPath needs id")]
    [InlineData("maps", "[\n{'id':'eleven'}\n]", ":2: ")]
    [InlineData("maps", "{'id':11}", ":1: the file has to be an array")]
    [InlineData("skills", "[\n{'skillId':7,'level':1}\n]", ": there is no level 1 of skill 7")]
    public void ADamagedOrForeignFileIsRefusedWithItsPlaceAndStaysAsItIs(string bench, string text, string place)
    {
        using var project = new ProjectCopy();
        using var game = new TestGame();
        var edited = bench == "maps" ? EditedRows.Paths : EditedRows.SkillLevels;
        var file = project.PathOf(edited);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // Written before the bench starts, which reads it on opening. Single quotes in the rows
        // become the double quotes of JSON.
        File.WriteAllText(file, text.Replace('\'', '"'));
        Workshop.Chosen = bench;
        // Begins the start by hand, because the bench is expected to show the complaint instead of
        // opening.
        SystemStartup.Begin();
        game.App.Until(() => game.Player.Sees(edited.File + place));
        Assert.False(UIManager.Find<MapEditorCtrl>() is not null || UIManager.Find<EffectEditorCtrl>() is not null);
    }

    /// <summary>
    /// Also used where a refusal is expected, so it doesn't check that anything was saved.
    /// </summary>
    private static void Save(TestGame game)
    {
        game.Player.Click("MapEditorPanel/saveProjectBtn");
        game.AwaitReplies();
        game.Settle();
    }

    /// <summary>
    /// Everything is undone at once, after a question that has to be confirmed. Files stay as they
    /// are until the next save.
    /// </summary>
    private static void UndoAll(TestGame game)
    {
        game.Player.Click("MapEditorPanel/transConfigBtn");
        game.Settle();
        game.Player.Click("ConfirmDlgTwo/confirmBtn");
        game.Settle();
    }

    /// <returns>The new road's number.</returns>
    private static string Draw(TestGame game, params (int X, int Z)[] points)
    {
        game.Player.Click("MapEditorPanel/tabs/1");
        game.Player.Click("MapEditorPanel/newRoadBtn");
        // Types over the points that a new road already has and adds none, so no more points may
        // be passed than it starts with.
        foreach (var (index, (x, z)) in points.Index())
        {
            game.Player.Type($"MapEditorPanel/itemGrid/{index}/fields0", $"{x}");
            game.Player.Type($"MapEditorPanel/itemGrid/{index}/fields1", $"{z}");
        }
        // The label reads like "Road 11", so the part after the space is the number.
        return game.Player.Text("MapEditorPanel/roadLab").Split(' ')[1];
    }
}
