namespace Sixways.Game.Mines;

/// <summary>Those who have won the player's mines or opened chests in them, with the way to where they dig now.</summary>
public sealed class MineEnemyPanelCtrl : UIComponent
{
    private UIEndlessList grid = null!;

    public static void Create() => Create<MineEnemyPanelCtrl>("MineEnemyPanel");

    protected override void DrawState() =>
        grid.Show(MineManager.Instance.Enemies, (MineEnemyItem row, MineOccupyInfo enemy) => row.Init(enemy, Visit));

    /// <summary>Follows somebody into their mine. Whoever was visited, or has no mine, is off the list.</summary>
    private void Visit(MineOccupyInfo enemy)
    {
        MineManager.Instance.DeleteMineEnemyLog(enemy.Player.GpId);
        Pointer.EndClick();
        Stale();
        if (enemy.Mine is not { } mine)
            return;
        EndThen(() =>
        {
            WQMsgDispatcher.FireMsg(SceneEvent.MINE_PAGE, mine.Area, mine.Page);
            MineInfoPanelCtrl.Create(mine);
            MineManager.Instance.LoadMineInfo(mine);
        });
    }
}
