namespace Sixways.LocalServer;

/// <summary>
/// Named sections of JSON, the last operations that changed them, and the answers to the latest of these. Work is done on copies of the
/// sections, which the <see cref="Store"/> commits or drops together.
/// </summary>
/// <param name="rest">Makes what a document that no store knows doesn't hold yet, when the first such section is asked for.</param>
internal sealed class Document(string name, Func<Document>? rest = null)
{
    private const int AnswersKept = 64;

    // More than the 1,024 commands that a client may hold without an answer, and send again together.
    private const int OperationsKept = 2048;

    private readonly OrderedDictionary<string, string> committed = [];
    private readonly OrderedDictionary<string, string> answers = [];
    private readonly HashSet<string> operations = [];
    private readonly Queue<string> operationsInOrder = [];
    private readonly Dictionary<string, JsonValue> parsed = [];
    private readonly HashSet<string> touched = [];
    private Func<Document>? rest = rest;
    private bool onlyReads;

    public string Name => name;

    public IReadOnlyList<string> Keys => [.. Whole.Keys.Union(parsed.Keys)];

    /// <summary>How many commits it holds. In a backup of a running server, the journal may be older than that.</summary>
    public long Commits { get; set; }

    /// <summary>False while nobody has asked for more than what it held from the start.</summary>
    public bool IsWhole => rest == null;

    private OrderedDictionary<string, string> Whole
    {
        get
        {
            if (rest is { } make)
            {
                rest = null;
                foreach (var (key, text) in make().Whole)
                    committed.TryAdd(key, text);
            }
            return committed;
        }
    }

    /// <summary>The section to read or change; null when the document has none of this name.</summary>
    public JsonValue? Get(string key)
    {
        if (!parsed.TryGetValue(key, out var section))
        {
            if (Before(key) is not { } text)
                return null;
            parsed[key] = section = JsonUtility.ToObject(text);
        }
        if (!onlyReads)
            touched.Add(key);
        return section;
    }

    /// <summary>
    /// For what looks at many sections and changes none. They needn't be compared with the committed ones then, which is most of a small
    /// command's work.
    /// </summary>
    public T Read<T>(Func<T> work)
    {
        onlyReads = true;
        try
        {
            return work();
        }
        finally
        {
            onlyReads = false;
        }
    }

    public JsonValue Set(string key, JsonValue section)
    {
        touched.Add(key);
        return parsed[key] = section;
    }

    /// <summary>The section as it was at the last commit.</summary>
    public string? Before(string key) => committed.GetValueOrDefault(key) ?? Whole.GetValueOrDefault(key);

    /// <summary>The new text of each section that differs from the committed one.</summary>
    public Dictionary<string, string> Changes()
    {
        var changes = new Dictionary<string, string>();
        foreach (var key in touched)
        {
            if (JsonWriter.WriteOther(parsed[key], Before(key)) is { } text)
                changes[key] = text;
        }
        return changes;
    }

    public void Apply(IEnumerable<KeyValuePair<string, string>> changes)
    {
        foreach (var (key, text) in changes)
        {
            committed[key] = text;
            // A handler may have put in a node that belongs to another section, which must not go on changing both.
            if (parsed.TryGetValue(key, out var section))
                parsed[key] = section.DeepCopy();
        }
        touched.Clear();
    }

    public void Rollback()
    {
        foreach (var key in touched)
            parsed.Remove(key);
        touched.Clear();
    }

    /// <summary>The committed sections in a document that no store knows.</summary>
    public Document Copy()
    {
        var copy = new Document(name);
        copy.Apply(Whole);
        return copy;
    }

    public bool HasRun(string operation) => operations.Contains(operation);

    /// <summary>The answer, unless too many others came since.</summary>
    public string? AnswerTo(string operation) => answers.GetValueOrDefault(operation);

    public void Remember(string operation, string answer)
    {
        NoteRun(operation);
        answers[operation] = answer;
        if (answers.Count > AnswersKept)
            answers.RemoveAt(0);
    }

    public string ToText() => $"{{\"name\":\"{name}\",\"commits\":{Commits},\"sections\":{ObjectText(Whole, ",\n")},\n" +
        $"\"operations\":\"{string.Join(' ', operationsInOrder)}\",\n\"answers\":{ObjectText(answers, ",\n")}}}\n";

    /// <summary>Takes in a stored document, or the part of a journal line that belongs to this one.</summary>
    public void Read(JsonValue stored)
    {
        if (!stored.Get("sections").IsObject())
            throw new InvalidDataException($"The document {name} has no sections.");
        parsed.Clear();
        Commits = stored.GetLong("commits", Commits);
        Apply(Members(stored.Get("sections")));
        foreach (var operation in stored.GetString("operations").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            NoteRun(operation);
        foreach (var (operation, answer) in Members(stored.Get("answers")))
            Remember(operation, answer);
    }

    private void NoteRun(string operation)
    {
        if (!operations.Add(operation))
            return;
        operationsInOrder.Enqueue(operation);
        if (operations.Count > OperationsKept)
            operations.Remove(operationsInOrder.Dequeue());
    }

    /// <summary>The text of an object whose values are JSON texts already.</summary>
    public static string ObjectText(IEnumerable<KeyValuePair<string, string>> members, string separator = ",") =>
        "{" + string.Join(separator, members.Select(member => $"\"{member.Key}\":{member.Value}")) + "}";

    private static IEnumerable<KeyValuePair<string, string>> Members(JsonValue json) =>
        json.Members.Select(member => KeyValuePair.Create(member.Key, member.Value.ToJson()));
}
