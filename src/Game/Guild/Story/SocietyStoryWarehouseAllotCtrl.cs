namespace Sixways.Game.Guild;

/// <summary>Asks an officer how many of a thing a member shall get.</summary>
public sealed class SocietyStoryWarehouseAllotCtrl : CountDlg
{
    private ItemHeader header = null!;
    private Action<int>? callback;

    /// <param name="most">How many there are to be handed out.</param>
    /// <param name="chosen">What had been chosen before.</param>
    public static SocietyStoryWarehouseAllotCtrl Create(KnapsackItem ware, int most, int chosen, Action<int> callback)
    {
        var dialog = Create<SocietyStoryWarehouseAllotCtrl>("SocietyStoryWarehouseAllotPanel");
        dialog.callback = callback;
        dialog.header.Show(ware.id);
        dialog.TotalNum = most;
        dialog.Choose(Math.Max(1, chosen));
        return dialog;
    }

    protected override void OnSure() => EndAfter(() => callback.Call(CurNum));
}
