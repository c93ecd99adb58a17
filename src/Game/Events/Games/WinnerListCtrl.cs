namespace Sixways.Game.Events;

/// <summary>The last winners of a game of chance.</summary>
public sealed class WinnerListCtrl : Component
{
    private UIEndlessList list = null!;

    public void Show(int eventId) =>
        list.Show(ActivityManager.Instance.GetWinners(eventId), (Label line, Winner winner) => line.Text = winner.Text);
}
