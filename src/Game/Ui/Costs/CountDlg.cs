namespace Sixways.Game.Ui;

/// <summary>What the dialogs share in which the player chooses how many: a count from the least to a total, which may be none.</summary>
public abstract class CountDlg : UIComponent
{
    private Stepper count = null!;

    protected int CurNum => count.Value;

    /// <summary>What can be chosen at least, whenever the total is as much.</summary>
    protected virtual int Least => 1;

    protected int TotalNum
    {
        get => count.Most;
        set
        {
            (count.Least, count.Most) = (Math.Clamp(value, 0, Least), Math.Max(0, value));
            RefreshCount();
        }
    }

    /// <summary>The key of the toast for a total of none.</summary>
    protected virtual string NoneLeft => "today_buy_full_limit";

    /// <summary>Redraws what depends on the count.</summary>
    protected virtual void RefreshCount() { }

    protected abstract void OnSure();

    protected override void PostStart()
    {
        base.PostStart();
        EndWithTheDay();
    }

    private void OnClickMin() => Choose(1);

    private void OnClickMax() => Choose(TotalNum);

    protected void Choose(int number)
    {
        count.Value = number;
        RefreshCount();
    }

    private void OnClickBuy()
    {
        if (TotalNum < 1)
            WeakTipCtrl.CreateTip(NoneLeft);
        else
            OnSure();
    }
}
