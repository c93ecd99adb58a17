namespace Sixways.Game.Mines;

/// <summary>A line of the news from the mines.</summary>
public sealed class MineNewsItem : Component
{
    private Label timeLab = null!, textLab = null!;

    public void Init(MineLogInfo log) => (timeLab.Text, textLab.Text) = (TimeUtility.GetTimeShortText2(log.CreateAt), log.Text);
}
