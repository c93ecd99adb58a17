/*
 * Named delegate types through which classes take and pass callbacks; nothing here holds state or
 * calls anything. Types with equal signatures, such as GoDelegate and LoadGODelegate, are still
 * distinct to C#: a method or lambda fits either, but a variable of one cannot be assigned to the
 * other without wrapping it in a new delegate.
 */
namespace Sixways.Game.Framework;

/// <summary>The callback types that the rooms pass to each other.</summary>
public static class SystemDelegate
{
    public delegate void NetDelegate(JsonValue json);
    public delegate void LoginDelegate(int loginType, VoidDelegate loginSuccessDel);
    public delegate void TexDelegate(Texture tex);
    public delegate void GoDelegate(SceneObject go);
    public delegate void VoidDelegate();
    public delegate bool VoidBoolDelegate();
    public delegate bool VoidBoolIntDelegate(int key);
    public delegate void BoolDelegate(bool isBool);
    public delegate void StringDelegate(string str);
    public delegate void IntDelegate(int value);
    public delegate void FloatDelegate(float value);
    public delegate void DoubleIntDelegate(int value, int value2);
    public delegate void InitItemDelegate(SceneObject itemObj, int realIndex);
    public delegate void LoadGODelegate(SceneObject go);
    /// <summary>
    /// Yields a routine that still has to be run, for instance by RoutineHost.DispatchService.
    /// </summary>
    public delegate IEnumerator<Wait> CoDelegate();
    public delegate void Vector3Delegate(Vector3 pos);
    public delegate int VoidIntDelegate();
    public delegate string VoidStrDelegate();
    public delegate void DoubleStringDelgate(string s1, string s2);
    public delegate void StringBoolDelegate(string str, bool isBool);
    public delegate void CustomParamFunc<in T>(T t);
    public delegate void WithParams(params object[] paramList);
    public delegate void Callback();
    /// <summary>
    /// The parameter is contravariant: a callback that takes object fits where one that takes
    /// string is wanted, but not where the argument is a value type such as int.
    /// </summary>
    public delegate void Callback<in T1>(T1 first);
    public delegate void Callback<in T1, in T2>(T1 first, T2 second);
    public delegate void Callback<in T1, in T2, in T3>(T1 first, T2 second, T3 third);
}
