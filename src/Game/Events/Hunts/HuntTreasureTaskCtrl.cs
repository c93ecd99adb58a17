namespace Sixways.Game.Events;

/// <summary>What a hunt gives for many draws, or for what one does every day anyway.</summary>
public sealed class HuntTreasureTaskCtrl : Component
{
    private UIEndlessList grid = null!;
    private Label titleLab = null!, timeLab = null!;

    public void Init(TreasureHunt hunt, int tab)
    {
        titleLab.Text = LanguageTool.GetText(tab == TreasureHunt.Rewards ? "hunt_treasure_reward_content" : "hunt_treasure_task_content");
        timeLab.Text = hunt.Period;
        grid.Show(hunt.GetTaskList(tab), (HuntTreasureRewardItem row, TreasurehuntTaskEntity task) => row.Init(hunt, task));
    }
}
