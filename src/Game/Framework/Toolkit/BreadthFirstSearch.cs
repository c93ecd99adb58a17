namespace Sixways.Game.Framework.Quil;

/// <summary>Records for every node that it reaches where it came from, until the goal is reached or nothing is left.</summary>
public sealed class BreadthFirstSearch<TGraph, TNode>(TGraph searchArea, TNode startNode, TNode? goalNode = null)
    where TGraph : Graph
    where TNode : Node
{
    private readonly Queue<TNode> frontier = [];
    private readonly Dictionary<TNode, TNode?> cameFrom = [];

    public BreadthFirstSearch(TGraph searchArea, Vector3 startPos, Vector3? goalPos = null)
        : this(searchArea, (TNode)searchArea.GetNode(startPos)!, goalPos is { } goal ? (TNode?)searchArea.GetNode(goal) : null)
    {
    }

    public bool isCalculateEnd => cameFrom.Count > 0 && frontier.Count == 0;

    public void CalculatePath() => CalculatePathStep(int.MaxValue);

    /// <summary>Expands up to so many nodes, at least one; true when the search is known to have ended.</summary>
    public bool CalculatePathStep(int count)
    {
        if (cameFrom.Count == 0)
            Reach(startNode, null);
        do
        {
            if (!frontier.TryDequeue(out var node) || ExpandsToGoal(node))
                return true;
        }
        while (--count > 0);
        return false;
    }

    /// <summary>The search as a routine, so many nodes a frame.</summary>
    public IEnumerator<Wait> CalculatePath(int countPreFrame, QuilUtility.VoidDelegate? completeFunc)
    {
        if (isCalculateEnd)
            yield break;
        while (!CalculatePathStep(countPreFrame))
            yield return Wait.Frame;
        completeFunc?.Invoke();
    }

    /// <summary>The predecessor of every reached node; null before the end.</summary>
    public Dictionary<TNode, TNode?>? GetResult()
    {
        if (isCalculateEnd)
            return cameFrom;
        WQDebug.LogError("Complete calculation first please.");
        return null;
    }

    private bool ExpandsToGoal(TNode node)
    {
        foreach (TNode neighbour in searchArea.GetNeighbors(node))
        {
            if (!Reach(neighbour, node) || !ReferenceEquals(neighbour, goalNode))
                continue;
            frontier.Clear();
            return true;
        }
        return false;
    }

    private bool Reach(TNode node, TNode? from)
    {
        if (!cameFrom.TryAdd(node, from))
            return false;
        frontier.Enqueue(node);
        return true;
    }
}
