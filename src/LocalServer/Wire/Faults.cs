namespace Sixways.LocalServer;

/// <summary>
/// Lets a test see what the server has heard and make it misbehave. Each order holds for the next <c>times</c> lines that carry the
/// command's code, re-sent ones included. Safe on any thread.
/// </summary>
public sealed class Faults(bool keepsCommands)
{
    private const int HeardKept = 2000;

    private readonly Lock gate = new();
    private readonly List<(int Code, Fault Fault)> orders = [];
    private readonly Queue<(int Code, JsonValue Fields)> heard = [];
    private TaskCompletionSource? slowSpell;

    /// <summary>The fields of each command of this code that the server has heard, if it keeps them.</summary>
    public List<JsonValue> Heard(int code)
    {
        lock (gate)
            return [.. heard.Where(command => command.Code == code).Select(command => command.Fields)];
    }

    /// <summary>The command runs, but its answer waits until the returned action is called.</summary>
    public Action AnswerLate(int code)
    {
        var released = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Order(code, 1, new Fault { WaitFor = released.Task });
        return () => released.TrySetResult();
    }

    /// <summary>All commands run, but no answer leaves until <see cref="AnswerAll"/>.</summary>
    public void HoldAnswers()
    {
        lock (gate)
            slowSpell ??= new(TaskCreationOptions.RunContinuationsAsynchronously);
    }

    public void AnswerAll()
    {
        lock (gate)
        {
            slowSpell?.TrySetResult();
            slowSpell = null;
        }
    }

    public void AnswerTwice(int code, int times = 1) => Order(code, times, new Fault { Copies = 2 });

    /// <summary>The command runs, and its answer is lost.</summary>
    public void AnswerNever(int code, int times = 1) => Order(code, times, new Fault { Copies = 0 });

    /// <summary>The command runs, and the connection breaks before its answer leaves.</summary>
    public void HangUp(int code, int times = 1) => Order(code, times, new Fault { Copies = 0, HangsUp = true });

    /// <summary>The command does not run, and gets this status.</summary>
    public void AnswerWithStatus(int code, int status, int times = 1) => Order(code, times, new Fault { Status = status });

    /// <summary>The command does not run, and gets status 0 with these members, such as a newer version or a made-up notify list.</summary>
    public void AnswerWith(int code, JsonValue members, int times = 1) => Order(code, times, new Fault { Status = 0, Members = members });

    /// <summary>Drops the orders that are still open.</summary>
    public void Clear()
    {
        lock (gate)
            orders.Clear();
    }

    internal Fault Hear(Envelope request)
    {
        lock (gate)
        {
            if (keepsCommands)
                heard.Enqueue((request.Command, request.Root));
            if (heard.Count > HeardKept)
                heard.Dequeue();
            var index = orders.FindIndex(order => order.Code == request.Command);
            if (index < 0)
                return slowSpell == null ? Fault.None : new() { WaitFor = slowSpell.Task };
            var fault = orders[index].Fault;
            if (--fault.Times <= 0)
                orders.RemoveAt(index);
            return fault;
        }
    }

    private void Order(int code, int times, Fault fault)
    {
        fault.Times = times;
        lock (gate)
            orders.Add((code, fault));
    }

    internal sealed class Fault
    {
        public static readonly Fault None = new();

        public int Times { get; set; }

        public int Copies { get; init; } = 1;

        public bool HangsUp { get; init; }

        public int? Status { get; init; }

        public JsonValue? Members { get; init; }

        public Task? WaitFor { get; init; }
    }
}
