namespace Sixways.Game.Guild;

/// <summary>Asks an officer how many of a thing a member shall get.</summary>
public sealed class SocietyStoryWarehouseAllotCtrl : CountDlg
{
    private ItemHeader header = null!;
    private Action<int>? callback;

    /// <param name="chosen">What had been chosen before.</param>
    public static SocietyStoryWarehouseAllotCtrl Create(KnapsackItem ware, int chosen, Action<int> callback)
    {
        var dialog = Create<SocietyStoryWarehouseAllotCtrl>("SocietyStoryWarehouseAllotPanel");
        dialog.callback = callback;
        dialog.header.Show(ware.id);
        dialog.TotalNum = ware.num;
        dialog.Choose(Math.Max(1, chosen));
        return dialog;
    }

    protected override void OnSure() => EndAfter(() => callback.Call(CurNum));
}
