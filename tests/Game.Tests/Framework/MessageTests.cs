/*
 * Pins down the order, repetition and failure rules of the three ways to pass events:
 * WQMsgDispatcher by name, WQDataEvent and WQNetEvent by id. Most tests let listeners add letters
 * to heard, so the text shows who ran and when. The last one checks that a restart drops listeners
 * and singletons alike.
 */
namespace Sixways.Game.Tests.Framework;

public sealed class MessageTests : HeadlessTest
{
    private const string Message = SceneEvent.ON_KNAPSACK_CHANGE;

    /// <summary>
    /// Empty at the start of each test, as xUnit makes a new instance for each.
    /// </summary>
    private string heard = "";

    [Fact]
    public void TheLastListenerRunsFirstAndEachOnlyOnceWhateverTheyDoToTheList()
    {
        SystemDelegate.WithParams a = _ => heard += "A", late = _ => heard += "L";
        WQMsgDispatcher.RegisterMsg(Message, a);
        WQMsgDispatcher.RegisterMsg(Message, _ =>
        {
            heard += "B";
            WQMsgDispatcher.RemoveMsg(Message, a);
            WQMsgDispatcher.RegisterMsg(Message, late);
        });
        WQMsgDispatcher.RegisterMsg(Message, arguments => heard += arguments[0]);

        // The first round runs 1, then B, which removes A before its turn and adds L too late to
        // be heard.
        WQMsgDispatcher.FireMsg(Message, 1);
        // L was added last and so leads. B registers it again in each round, yet the third still
        // has a single L.
        WQMsgDispatcher.FireMsg(Message, 2);
        WQMsgDispatcher.FireMsg(Message, 3);
        Assert.Equal("1B" + "L2B" + "L3B", heard);
    }

    [Fact]
    public void AFailingOrDestroyedListenerStopsNobody()
    {
        var screen = SceneObject.Create("screen").Add<Listener>();
        WQMsgDispatcher.RegisterMsg(Message, _ => heard += "A");
        WQMsgDispatcher.RegisterMsg(Message, _ => throw new InvalidOperationException("broken"));
        WQMsgDispatcher.RegisterMsg(Message, screen.Hear);

        WQMsgDispatcher.FireMsg(Message);
        screen.Object.Destroy();
        WQMsgDispatcher.FireMsg(Message);
        // A was registered first and runs last, so it is heard twice only if the exception before
        // it was caught both times. The screen hears the first message and, once destroyed, not
        // the second.
        Assert.Equal(("AA", 1), (heard, screen.Heard));
        ExpectErrors("broken");
    }

    [Fact]
    public void EventsByIdRunInOrderAndANumberNamesTheSameAsItsText()
    {
        // Unlike messages, these run in the order of registration.
        WQDataEvent.RegisterEvent(7, json => heard += "A" + json[0].GetInt());
        WQDataEvent.RegisterEvent("7", _ => heard += "B");
        WQDataEvent.FireEventParas(7, 5);
        Assert.Equal("A5B", heard);
    }

    [Fact]
    public void AListenerOfAnIdIsAddedOnce()
    {
        SystemDelegate.NetDelegate listener = _ => heard += "A";
        WQNetEvent.RegisterEvent(7, listener);
        WQNetEvent.RegisterEvent(7, listener);
        WQNetEvent.FireEvent(7, new JsonValue());
        // One removal is enough after two registrations, so the second must have added nothing.
        WQNetEvent.RemoveEvent(7, listener);
        WQNetEvent.FireEvent(7, new JsonValue());
        Assert.Equal("A", heard);
    }

    [Fact]
    public void ANewStartKnowsNothingOfTheLast()
    {
        WQMsgDispatcher.RegisterMsg(Message, _ => heard += "old");
        // Both are held across the restart, so that the new instances can be told from the old.
        var (manager, timers) = (Manager.Instance, TimerModule.GetInstance());
        Assert.Same(manager, Manager.Instance);
        Restart();
        WQMsgDispatcher.FireMsg(Message);
        Assert.Equal("", heard);
        Assert.NotSame(manager, Manager.Instance);
        Assert.NotSame(timers, TimerModule.GetInstance());
    }

    private sealed class Manager : ISingletonManager<Manager>;

    private sealed class Listener : Component
    {
        public int Heard { get; private set; }

        public void Hear(object[] arguments) => Heard++;
    }
}
