namespace Sixways.Game.Framework.Quil;

/// <summary>What a <see cref="PoolManager"/> keeps.</summary>
public interface IBaseSoluble
{
    /// <summary>Empties the object as it enters the pool.</summary>
    void ClearData();

    /// <summary>Releases the object for good.</summary>
    void DeleteData();
}

public interface ISoluble : IBaseSoluble
{
    void ResetData();
}

public interface ISoluble<T1> : IBaseSoluble
{
    void ResetData(T1 p1);
}

public interface ISoluble<T1, T2> : IBaseSoluble
{
    void ResetData(T1 p1, T2 p2);
}

public interface ISoluble<T1, T2, T3> : IBaseSoluble
{
    void ResetData(T1 p1, T2 p2, T3 p3);
}
