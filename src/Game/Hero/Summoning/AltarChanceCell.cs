namespace Sixways.Game.Hero;

/// <summary>A thing that an altar can give, with its name and its chance.</summary>
public sealed class AltarChanceCell : Component
{
    private KnapsackItemCtr icon = null!;
    private Label words = null!;

    /// <param name="chance">In per cent.</param>
    public void Show(DrawRewardEntity reward, decimal chance)
    {
        icon.Init(reward.Id, reward.Num);
        // In one text, since the chance follows a name of one line or of two.
        words.Text = $"{GameUtil.GetItemNameHasColor(reward.Id)}\n[{Palette.Honey.Hex}]{chance:0.###}%[-]";
    }
}
