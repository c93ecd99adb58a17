/*
 * Shows the player's running mine in one area with its countdown. Nothing ticks here: the time
 * moves only when Init is called again, as MinePanelCtrl does on each draw.
 */
namespace Sixways.Game.Mines;

/// <summary>The player's own shift in one area, with its time. A click shows where it is.</summary>
public sealed class MineShiftItem : Component
{
    private Sprite minePic = null!;
    private Label titleLab = null!;
    private Progress slider = null!;
    private MineInfo? mine;

    public void Init(int area)
    {
        mine = MineManager.Instance.GetMyMine(area);
        // Without a mine the picture is that of level 1, greyed, and the title names the area.
        minePic.SpriteName = $"{mine?.Entity.Level ?? 1}";
        minePic.Grey = mine is null;
        titleLab.Text = LanguageTool.GetText(mine?.Entity.Name ?? $"mine_area_{area}");
        slider.Value = mine?.Progress ?? 0;
        slider.Text = mine is null ? LanguageTool.GetText("no_mine") : TimeUtility.Countdown(mine.endTime - ServerClock.Now);
    }

    private void OnShow()
    {
        if (mine is not null)
            WQMsgDispatcher.FireMsg(SceneEvent.MINE_PAGE, mine.Area, mine.Page);
    }
}
