namespace Sixways.Game.Guild;

/// <summary>Asks an officer how many of a thing a member shall get.</summary>
public sealed class SocietyStoryWarehouseAllotCtrl : CountDlg
{
    private ItemHeader header = null!;
    private Fact heldLab = null!;
    private Action<int>? callback;

    protected override int Least => 0;

    /// <param name="most">How many there are to be handed out.</param>
    /// <param name="chosen">What had been chosen before; going back to 0 takes the thing out again.</param>
    public static SocietyStoryWarehouseAllotCtrl Create(KnapsackItem ware, int most, int chosen, Action<int> callback)
    {
        var dialog = Create<SocietyStoryWarehouseAllotCtrl>("SocietyStoryWarehouseAllotPanel");
        dialog.callback = callback;
        dialog.header.Show(ware.id);
        dialog.heldLab.Value = $"{ware.num:N0}";
        dialog.TotalNum = most;
        dialog.Choose(chosen);
        return dialog;
    }

    protected override void OnSure() => EndAfter(() => callback.Call(CurNum));
}
