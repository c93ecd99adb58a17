using Sixways.Game.Framework.Quil;

namespace Sixways.Game.Tests.Framework;

public sealed class ToolkitTests : HeadlessTest
{
    [Fact]
    public void TheMapKeepsTheOrderOfItsSlotsThroughGrowthAndRemoval()
    {
        // The framework's Dictionary is the model, and both get the same keys and values. The seed
        // makes the run repeatable.
        var (map, model, random) = (new Map<int, int>(), new Dictionary<int, int>(), new WQRandom(1));
        for (var step = 0; step < 2000; step++)
        {
            var key = random.NextInt(90) * 37;
            if (random.NextInt(3) == 0)
                Assert.Equal(model.Remove(key), map.Remove(key));
            else
                map[key] = model[key] = step;
        }
        // Lists are compared in order, so a slot freed by a removal must be used again just as
        // Dictionary does it. At most 90 different keys occur, which a table of 109 holds.
        Assert.Equal(model.ToList(), map.ToList());
        Assert.Equal(109, map.TableSize);
        // Removing while enumerating throws. The map's own cursor, Begin and Next, does allow the
        // current key to be removed, and after its end Key throws.
        Assert.Throws<InvalidOperationException>(() => map.Keys.Select(map.Remove).ToList());

        for (map.Begin(); map.Next();)
            map.Remove(map.Key);
        Assert.Empty(map);
        Assert.Throws<InvalidOperationException>(() => map.Key);
    }

    [Fact]
    public void TheHeapGivesTheLightestFirst()
    {
        var heap = new BinaryHeap<string>();
        foreach (var weight in new[] { 5, 3, 8, 1, 9, 2 })
            heap.Add($"{weight}", weight);
        // An item can be in the heap once, whatever its weight. The refused one leaves nothing
        // behind, or the six pops would begin with a 5.
        Assert.Throws<ArgumentException>(() => heap.Add("5", 0));
        Assert.Equal("123589", string.Concat(Enumerable.Range(0, heap.length).Select(_ => heap.Pop())));
    }

    [Fact]
    public void ASearchSpreadOverFramesStopsAtItsGoal()
    {
        var (road, done) = (new Road(), false);
        var search = new BreadthFirstSearch<Road, Node>(road, Vector3.Zero, new Vector3(3, 0, 0));
        // The search runs as a routine, a bit per frame, so it isn't finished when the dispatch
        // returns. The result maps a node to the one it was reached from: nothing for the start,
        // then 0, 1 and 2 for nodes 1 to 3. Nodes 4 to 8 are missing because the goal at 3 ends
        // it.
        RoutineHost.DispatchService(search.CalculatePath(1, () => done = true));
        Assert.False(search.isCalculateEnd);
        App.Step(4);
        Assert.True(done);
        Assert.Equal([null, 0, 1, 2], search.GetResult()!.Values.Select(from => from?.position.X));
    }

    [Fact]
    public void ASplineRunsBetweenItsInnerPoints()
    {
        // The outer points only shape the curve. Halfway between 1 and 2 it lies at (-0 + 9·1 +
        // 9·2 - 7) / 16 = 1.25.
        var curve = CatmullRomSpline.Generate([new(0), new(1), new(2), new(7)], 2);
        Assert.Equal([1, 1.25f, 2], curve.Select(point => point.X));
    }

    /// <summary>
    /// Frames 1 to 3 arrive without 0. In 20 steps the gap is reported once and nothing runs; when
    /// frame 0 is supplied, the waiting ones follow in order.
    /// </summary>
    [Fact]
    public void LockstepWaitsAtAGapUntilTheFrameIsSentAgain()
    {
        var driver = SceneObject.Create("lockstep").Add<Driver>();
        driver.Init(100, driver);
        foreach (var frame in new[] { "1", "2", "3" })
            driver.AddLogicFrame(new Frame(frame));
        App.Step(20);
        Assert.Equal("missing 0;", driver.Story);
        driver.FixLogicFrame(new Frame("0"));
        App.Step(60);
        Assert.Equal("missing 0;0;1;2;3;", driver.Story);
    }

    [Fact]
    public void TheTimedPoolReusesTheLastObjectAndDropsWhatWaitsTooLong()
    {
        SceneObject.Create("agency").Add<OperationAgency>();
        var holder = SceneObject.Create("pool");
        // The holder is off while the pool is set up, so that the frequency is in place when it
        // starts to work.
        holder.Active = false;
        var pool = holder.Add<PoolManager>();
        pool.collectFrequncyInMilliseconds = 5;
        holder.Active = true;
        var (old, recent) = (new Pooled(), new Pooled());
        // The last one recycled is handed out first, which leaves the older one waiting in the
        // pool.
        pool.Recycle(old);
        pool.Recycle(recent);
        Assert.Same(recent, pool.GetOrCreateInstance<Pooled>());

        // One frame of 61 seconds makes the older object overdue. Its deletion may need further
        // frames and real time, so frames are run until it has happened, for 30 seconds at most.
        App.Step(1, 61);
        Assert.True(SpinWait.SpinUntil(() => Stepped(old.Deleted), TimeSpan.FromSeconds(30)));
        Assert.False(recent.Deleted);
        Assert.NotSame(old, pool.GetOrCreateInstance<Pooled>());
    }

    [Fact]
    public void AStateIsActivatedAtItsFirstUpdateAndOnlyThenEnded()
    {
        var machine = new Machine();
        machine.StateActionInit();
        // State 1 is replaced before an Update, so it neither begins nor ends. State 7 has no
        // action and leaves 2 at work. The last change ends 2 at once, while 1 would be entered
        // only by the next Update.
        machine.UpdateState(1);
        machine.UpdateState(2);
        machine.Update(0);
        machine.UpdateState(7);
        machine.Update(0);
        machine.UpdateState(1);
        Assert.Equal(["enter 2", "work 2", "work 2", "end 2"], machine.Story);
    }

    [Fact]
    public void ADashPassesLimitsAndGivesWayToTheWalk()
    {
        var (walker, dashes) = (new Walker(), 0);
        var machine = new MoveMachine(walker);
        // The speed is 4 and the limitation halves a step. The dash ignores it and goes 4 to the
        // left, then ends at once and is counted; the second update walks with half a step, 2,
        // which makes -6.
        machine.ChangeMoveState(MoveMachine.MoveState.Left);
        machine.RegistMoveLimitation((_, step) => step / 2);
        machine.RegistSpecialMoveMode(new Dash(), _ => dashes++);
        machine.ActionUpdate(1);
        machine.ActionUpdate(1);
        Assert.Equal((-6, 1), (walker.currentPos.X, dashes));
    }

    [Fact]
    public void AKeeperHoldsItsObjectUprightUnderATiltedParent()
    {
        var parent = SceneObject.Create("parent");
        var keeper = SceneObject.Create("child", parent).Add<RotationKeeper>();
        // The axis is held in the world, not relative to the parent, so a parent tilted afterwards
        // must not take the child along.
        keeper.fixLocalRotation = false;
        keeper.ChangeKeepMode(RotationKeeper.KeepType.FixedAxis, Vector3.UnitY);
        parent.Transform.Euler = new(40, 10, 70);
        App.Step(2);
        Assert.Equal(1, keeper.Transform.Up.Y, 4);
    }

    /// <summary>
    /// The argument is read before the call, so the answer is the state from before this frame, and
    /// a success comes back one frame later.
    /// </summary>
    private bool Stepped(bool result)
    {
        App.Step();
        return result;
    }

    private sealed class Pooled : ISoluble
    {
        public bool Deleted { get; private set; }

        public void ResetData() { }
        public void ClearData() { }
        public void DeleteData() => Deleted = true;
    }

    private sealed class Machine : StateMachine
    {
        public List<string> Story { get; } = [];

        /// <summary>
        /// Only slots 1 and 2 are filled, which makes any other number a state without an action.
        /// </summary>
        public override void StateActionInit() => (stateAction[1], stateAction[2]) = (new Told(Story, 1), new Told(Story, 2));
    }

    private sealed class Told(List<string> story, int id) : Game.Framework.Quil.StateAction
    {
        protected override void Activate() => story.Add("enter " + id);
        protected override void Process(float deltaTime) => story.Add("work " + id);
        protected override void End() => story.Add("end " + id);
    }

    private sealed class Dash : BaseMoveMode
    {
        public override MoveMachine.MoveType moveType => MoveMachine.MoveType.IgnoreLimitation;

        public override bool CheckIsMoveEnd(IMovable mover) => true;
    }

    private sealed class Walker : IMovable
    {
        public Vector3 currentPos { get; private set; }
        public float speed { get; set; } = 4;
        public float timeScale => 1;
        public float ground => 0;
        public Vector3 localScale { get; set; }
        public Quaternion localRotation { get; set; }
        public Vector3 originScale => Vector3.One;

        public void OnMove(Vector3 offset) => currentPos += offset;
    }

    private sealed class Stone : Node
    {
        public override Vector3 scenePosition => position;

        /// <summary>
        /// Road finds the neighbours itself, so a stone needs none of its own.
        /// </summary>
        public override List<Node> GetNeighbors() => [];
    }

    private sealed class Road : Graph
    {
        public Road()
        {
            for (var x = 0; x < 9; x++)
                _graphInfo[new(x, 0, 0)] = new Stone { position = new(x, 0, 0) };
        }

        /// <summary>
        /// Coordinates are whole numbers, so a distance of exactly 1 can be compared without a
        /// tolerance.
        /// </summary>
        public override List<Node> GetNeighbors(Node node) =>
            [.. _graphInfo.Values.Where(other => (other.position - node.position).Length() == 1)];
    }

    private sealed class Frame(string code) : BaseStepMessage(code)
    {
        private int number;

        public override int frame => number;

        protected override void ProtocalParse(string text) => number = int.Parse(text);
    }

    private sealed class Driver : Lockstep, IStepDriver
    {
        public string Story { get; private set; } = "";

        public void StepUpdate(float deltaTime) { }
        public void DoOperation(BaseStepMessage message) => Story += $"{message.frame};";
        protected override void OnMissingLogicFrame(int missingFrameIndex) => Story += $"missing {missingFrameIndex};";
    }
}
