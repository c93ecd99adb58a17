/*
 * Fills one task row from its JSON: the condition goes into the description, and the reward's
 * number is multiplied by the current difficulty first.
 */
namespace Sixways.Game.Trials;

/// <summary>What so many felled strays bring.</summary>
public sealed class RandomTaskItem : Component
{
    private Label desLab = null!;
    private PriceUnit reward = null!;

    public void Init(JsonValue task)
    {
        desLab.Text = LanguageTool.GetText("random_task_lab_desc", task.GetInt("condition"));
        reward.SetPriceShow(task.GetInt("type"), $"{RandomCheckpointManager.Instance.Difficulty * task.GetInt("num"):G7}");
    }
}
