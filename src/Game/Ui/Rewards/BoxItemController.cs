namespace Sixways.Game.Ui;

/// <summary>A chest on a bar of points, with the score that opens it.</summary>
public sealed class BoxItemController : RewardBoxCtrl
{
    public const int Short = 0, Reached = 1, Claimed = 2;

    private TaskScoreBoxEntity? boxEntity;
    private int id_;

    public void Init(int state, TaskScoreBoxEntity entity)
    {
        boxEntity = entity;
        Init(state, entity.Id, $"{entity.TargetScore:N0}");
    }

    public void Init(int state, int id, string tip)
    {
        (id_, Text) = (id, tip);
        RefreshState(state);
    }

    public void RefreshScore(int sc) => Text = $"{sc:N0}";

    public void RefreshState(int state)
    {
        if (state is Short or Reached or Claimed)
            SetBoxState(state == Claimed, state == Reached);
    }

    public TaskScoreBoxEntity? GetBoxEntity() => boxEntity;

    public int GetID() => id_;

    /// <summary>A tap calls back with the chest's id.</summary>
    public void SetDel(Action<int> del) => SetClick(() => del.Call(id_));
}
