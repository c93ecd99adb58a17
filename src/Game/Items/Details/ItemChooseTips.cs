/*
 * Shows the choices of a box and sends the picked one to be opened. The base class's SetInfo calls
 * Forget when the stack or its count has changed, then SetRelevant, which draws through
 * ShowChoices. A click stores the reward in selectId and draws again without SetInfo; OnUse reads
 * the same field.
 */
namespace Sixways.Game.Items;

/// <summary>
/// The details of a box from which the player picks one reward, and hears what it is. A second click on the reward tells more about it.
/// </summary>
public sealed class ItemChooseTips : ItemTipsBase
{
    private Label choiceLab = null!, ownedLab = null!;
    private UIEndlessList choices = null!;
    private int selectId;

    protected override void Forget()
    {
        base.Forget();
        selectId = 0;
    }

    protected override void SetRelevant(bool isOtherItem)
    {
        if (isOtherItem)
            choices.ToStart();
        useBtn.Grey = !KnapsackManager.CanUse(Row);
        ShowChoices();
    }

    /// <summary>
    /// An id of 0 means that nothing is picked: descLab then keeps the box's own text, which
    /// SetInfo wrote just before. With a pick, the reward's text replaces it.
    /// </summary>
    private void ShowChoices()
    {
        choiceLab.Text = selectId == 0 ? LanguageTool.GetText("open_box_desc") : GameUtil.GetItemNameHasColor(selectId);
        ownedLab.Text = "";
        if (selectId != 0)
        {
            // Heroes are not counted in the bag, so an owned one counts as 1.
            var owned = HeroManager.Instance.IsOwnHero(selectId) ? 1 : Bag.GetItemNum(selectId);
            (descLab.Text, ownedLab.Text) = (GameUtil.GetItemDesById(selectId), LanguageTool.GetText("own_num_format", $"{owned:N0}"));
        }
        choices.Show(Bag.GetBoxExchangeList(Row.Id) ?? [], (KnapsackItemCtr icon, BoxExchangeEntity choice) =>
        {
            icon.Init(choice.RewardId, choice.RewardNum, callback: OnChoice);
            icon.Selected = icon.ShowDetail = choice.RewardId == selectId;
        });
    }

    private void OnChoice(KnapsackItemCtr icon)
    {
        selectId = icon.itemType;
        ShowChoices();
    }

    private void OnUse()
    {
        if (!CheckLevel())
            return;
        if (selectId == 0)
            WeakTipCtrl.CreateTip("knapsack_choose_no_id");
        else
            useBtn.SendOnce(() => Bag.OpenBox(Row.Id, stepper.Value, selectId));
    }
}
