namespace Sixways.Game.Guild;

/// <summary>The chests that take a key, and who has opened them.</summary>
public sealed class SocietyStoryBoxCtrl : Component
{
    private UIEndlessList rewardGrid = null!;
    private Fact spenNumLab = null!;

    internal void Draw()
    {
        spenNumLab.Value = $"{KnapsackManager.Instance.GetItemNum(KnapsackType.SocietyBoxKey):N0}";
        rewardGrid.Show(GuildStoryManager.Instance.KeyChests, (SocietyStoryBoxItem item, SocietyStoryBoxConfig chest) => item.Init(chest));
    }
}
