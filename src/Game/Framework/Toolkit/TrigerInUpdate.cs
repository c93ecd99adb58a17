using static Sixways.Game.Framework.Quil.QuilUtility;

namespace Sixways.Game.Framework.Quil;

/// <summary>Polled by its owner; calls back once, the first time that its condition holds.</summary>
public sealed class TrigerInUpdate(BoolDelegate checker, VoidDelegate callBack)
{
    private bool hasFired;

    public void ResetData(BoolDelegate newChecker, VoidDelegate newCallBack) =>
        (checker, callBack, hasFired) = (newChecker, newCallBack, false);

    public void ResetData() => hasFired = false;

    public bool Update()
    {
        if (!hasFired && checker())
        {
            hasFired = true;
            callBack();
        }
        return hasFired;
    }
}
