namespace Sixways.Game.Trials;

/// <summary>What so many felled strays bring.</summary>
public sealed class RandomTaskItem : Component
{
    private Label desLab = null!;
    private PriceUnit reward = null!;

    /// <param name="chips">What it adds to the tasks before it.</param>
    public void Init(JsonValue task, int chips)
    {
        desLab.Text = LanguageTool.GetText("random_task_lab_desc", task.GetInt("condition"));
        reward.SetPriceShow(task.GetInt("type"), $"{chips:N0}");
    }
}
