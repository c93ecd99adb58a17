/*
 * Checks the life of objects and components: the order in which they are created, started, run and
 * destroyed, and what a scene change or a new application leaves behind. Probe components report
 * their calls as lines like "name.Event" to Heard, and the tests compare that record. Probe.On
 * hooks an action into one such event, which lets a test destroy an object or throw in the middle
 * of a call.
 */
namespace Sixways.Engine.Tests.Core;

public class LifeTests : EngineTest
{
    [Fact]
    public void ABranchComesAndGoesInOrder()
    {
        var holder = SceneObject.Create("holder");
        // Under an inactive holder nothing is created yet, so the whole branch comes to life in
        // one go when the holder is switched on.
        holder.Active = false;
        var parent = NewProbe("parent", holder);
        NewProbe("child", parent.Object);
        holder.Active = true;
        App.Step();
        holder.Destroy();
        // An object counts as dead right after Destroy, before another frame has run.
        Assert.False(parent.Alive());
        App.Step();
        // Created reaches the child first, while activation, start and frame reach the parent
        // first. At the end the parent is deactivated and destroyed before the child's turn comes.
        Assert.Equal(
            "child.Created parent.Created parent.Activated child.Activated parent.Started child.Started parent.Frame child.Frame "
            + "parent.Deactivated parent.Destroyed child.Deactivated child.Destroyed", string.Join(' ', Heard));
    }

    [Fact]
    public void WhatDiesEarlyNeverStartsAndWhatWasNeverCreatedIsNotDestroyed()
    {
        var hidden = SceneObject.Create("hidden");
        hidden.Active = false;
        hidden.Add<Probe>();
        // This probe was never active, so it was never created and must not hear of its
        // destruction either.
        hidden.Destroy();
        // Destroyed within its own creation, the object is told of its end but never activated or
        // started.
        Probe.On("brief.Created", probe => probe.Object.DestroyNow());
        NewProbe("brief");
        App.Step();
        Assert.Equal(["brief.Created", "brief.Destroyed"], Heard);
    }

    [Fact]
    public void AComponentThatThrowsInEveryFrameIsLoggedOnceAndHarmsNobody()
    {
        Probe.On("bad.Frame", _ => throw new InvalidOperationException("boom"));
        NewProbe("bad", SceneObject.Create("top"));
        NewProbe("good");
        App.Step(3);
        Assert.Equal(3, Heard.Count(line => line == "bad.Frame"));
        Assert.Equal(3, Heard.Count(line => line == "good.Frame"));
        // The log names the object by its path from the top, so the faulty one can be found.
        ExpectError("top/bad");
    }

    [Fact]
    public void ChildrenMayBeDestroyedWhileTheyAreWalked()
    {
        var list = SceneObject.Create("list");
        for (var i = 0; i < 5; i++)
            SceneObject.Create($"{i}", list);
        // A plain list would throw when changed during its own foreach, so Children has to bear
        // the removal of the current row.
        foreach (var row in list.Children)
            row.Destroy();
        Assert.Empty(list.Children);
    }

    [Fact]
    public void TheNextApplicationStartsClean()
    {
        var old = NewProbe("old");
        old.Object.SurvivesScenes = true;
        Clock.Scale = 0;
        Preferences.Set("name", "value");
        App.Step(5);
        // Starting a second application ends the world of the first, even for objects that survive
        // scene changes, and resets the clock and the preferences.
        using var next = Application.Headless();
        Assert.False(old.Alive());
        Assert.Equal((0, 1f, ""), (Clock.Frame, Clock.Scale, Preferences.Get("name")));
        Assert.Empty(SceneObject.Tops);
    }

    [Fact]
    public void ASceneChangeKeepsSurvivorsAndGivesItsTime()
    {
        AddTemplate("Arena", """<Object time="game"><Probe name="a"/><Probe name="b"/></Object>""");
        var (passing, service) = (NewProbe("passing"), NewProbe("service"));
        service.Object.SurvivesScenes = true;
        Clock.Scale = 3;
        var load = Scenes.Begin("Arena");
        App.Until(() => load.Done);
        // The root of the template does not appear; its children become top objects behind the
        // survivor.
        Assert.Equal(["service", "a", "b"], SceneObject.Tops.Select(top => top.Name));
        // The old scene goes first. Then each stage runs for all new objects before the next stage
        // begins.
        Assert.Equal(["passing.Destroyed", "a.Created", "b.Created", "a.Activated", "b.Activated", "a.Started", "b.Started"],
            Heard.SkipWhile(line => line != "passing.Destroyed").Take(7));
        Assert.Equal(("Arena", 1f, 1f), (Scenes.Current, Clock.Scale, load.Progress));
        // The scene's time applies to objects created later as well, but a survivor keeps its own.
        Assert.Equal((TimeKind.Game, TimeKind.Real), (SceneObject.Create("late").Time, service.Object.Time));

        // A scene that cannot be found is logged and leaves the current one in place.
        Scenes.Load("Nowhere");
        App.Step();
        ExpectError("Nowhere");
        Assert.Equal("Arena", Scenes.Current);
    }

    [Fact]
    public void AStillWorldAllocatesNothing()
    {
        var probe = SceneObject.Create("still").Add<Idler>();
        probe.Repeat(0, 0.01f, static () => { });
        // These frames let one-time allocations happen before the measurement starts.
        App.Step(10);
        var before = GC.GetAllocatedBytesForCurrentThread();
        App.Step(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// Overrides OnFrame with nothing, so that the cost of calling it is measured. A Probe would
    /// add lines to Heard and spoil the count.
    /// </summary>
    private sealed class Idler : Component
    {
        protected override void OnFrame() { }
    }
}
