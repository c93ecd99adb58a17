namespace Sixways.Game.Items;

/// <summary>The details of a stack: what it is for, how many to take, and the button that takes them.</summary>
public abstract class ItemTipsBase : Component
{
    protected Label descLab = null!;
    protected Stepper stepper = null!;
    protected Button useBtn = null!;

    protected static KnapsackManager Bag => KnapsackManager.Instance;

    protected ItemEntity Row { get; private set; } = new();

    protected int Owned { get; private set; }

    /// <summary>What the player has picked stays for as long as the stack is the same.</summary>
    public void SetInfo(ItemEntity row, int owned)
    {
        var isOther = row.Id != Row.Id;
        if (isOther || owned != Owned)
            Forget();
        (Row, Owned) = (row, owned);
        descLab.Text = row.Desc == "" ? "" : LanguageTool.GetText(row.Desc);
        stepper.Most = Math.Clamp(owned, 1, Math.Max(1, GlobalConfig.Instance.Openlimitofoptionalbox));
        SetRelevant(isOther);
    }

    /// <summary>Some have been taken, or it is another stack: the player picks anew.</summary>
    protected virtual void Forget() => stepper.Value = 1;

    /// <summary>Fills what belongs to this kind of item.</summary>
    protected abstract void SetRelevant(bool isOtherItem);

    protected void OnMax() => stepper.StepToMost();

    /// <summary>Whether the player has reached the item's level; a toast says when not.</summary>
    protected bool CheckLevel()
    {
        if (KnapsackManager.CanUse(Row))
            return true;
        WeakTipCtrl.CreateTip("level_not_enough_for_use");
        return false;
    }
}
