namespace Sixways.Game.Framework.Quil;

/// <summary>What a <see cref="MoveMachine"/> moves.</summary>
public interface IMovable
{
    Vector3 currentPos { get; }
    float speed { get; set; }
    float timeScale { get; }
    float ground { get; }
    Vector3 localScale { get; set; }
    Quaternion localRotation { get; set; }
    Vector3 originScale { get; }

    void OnMove(Vector3 offset);
}

/// <summary>What may stand in a mover's way.</summary>
public interface IBlockable
{
    Vector3 blockMiddlePos { get; }
    Vector3 blockRange { get; }
    int blockGroup { get; }
}
