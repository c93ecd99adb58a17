namespace Sixways.Game.Framework.Quil;

/// <summary>An area to search: its nodes by position, and which of them are neighbours.</summary>
public abstract class Graph
{
    protected readonly Dictionary<Vector3, Node> _graphInfo = [];

    public Node? GetNode(Vector3 graphPos) => _graphInfo.GetValueOrDefault(graphPos);

    /// <summary>In the order in which a search is to visit them.</summary>
    public abstract List<Node> GetNeighbors(Node node);
}

/// <summary>A place in a <see cref="Graph"/>.</summary>
public abstract class Node
{
    public Vector3 position;

    public abstract Vector3 scenePosition { get; }

    public abstract List<Node> GetNeighbors();
}
