/*
 * Declares callback shapes by return type, with up to three parameters, plus a sign comparison and
 * a filtered list copy. SignSameCheck(2, -3) is false, while (0, -3) is true. Copy gives null for
 * a null list and everything without a filter; the new list holds the same elements, not clones.
 */
namespace Sixways.Game.Framework.Quil;

/// <summary>The callback types of the toolkit, and two small helpers.</summary>
public static class QuilUtility
{
    public delegate void VoidDelegate();
    /// <summary>
    /// Being contravariant, a callback that takes a base class fits where one for a derived class
    /// is expected.
    /// </summary>
    public delegate void VoidDelegate<in T>(T p);
    public delegate void VoidDelegate<in T1, in T2>(T1 p1, T2 p2);
    public delegate void VoidDelegate<in T1, in T2, in T3>(T1 p1, T2 p2, T3 p3);

    /// <summary>
    /// When several targets are combined, the caller receives only the last one's answer.
    /// </summary>
    public delegate bool BoolDelegate();
    public delegate bool BoolDelegate<in T>(T p);
    public delegate bool BoolDelegate<in T1, in T2>(T1 p1, T2 p2);
    public delegate bool BoolDelegate<in T1, in T2, in T3>(T1 p1, T2 p2, T3 p3);

    public delegate int IntDelegate();
    public delegate int IntDelegate<in T>(T p);
    public delegate int IntDelegate<in T1, in T2>(T1 p1, T2 p2);
    public delegate int IntDelegate<in T1, in T2, in T3>(T1 p1, T2 p2, T3 p3);

    public delegate float FloatDelegate();
    public delegate float FloatDelegate<in T>(T p);
    public delegate float FloatDelegate<in T1, in T2>(T1 p1, T2 p2);
    public delegate float FloatDelegate<in T1, in T2, in T3>(T1 p1, T2 p2, T3 p3);

    public delegate Vector3 Vector3Delegate();
    public delegate Vector3 Vector3Delegate<in T>(T p);
    public delegate Vector3 Vector3Delegate<in T1, in T2>(T1 p1, T2 p2);
    public delegate Vector3 Vector3Delegate<in T1, in T2, in T3>(T1 p1, T2 p2, T3 p3);

    /// <summary>Zero goes with either sign.</summary>
    public static bool SignSameCheck(float f1, float f2) => f1 == 0 || f2 == 0 || (f1 > 0) == (f2 > 0);

    /// <summary>A copy without the elements that the filter answers true for.</summary>
    public static List<T>? Copy<T>(List<T>? copyList, BoolDelegate<T>? filterFunc = null) =>
        copyList?.FindAll(element => filterFunc?.Invoke(element) != true);
}
