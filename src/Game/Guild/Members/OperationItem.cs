namespace Sixways.Game.Guild;

/// <summary>A line of the guild's log.</summary>
public sealed class OperationItem : Component
{
    private Label dayLab = null!, timeLab = null!, nameLab = null!, msgLab = null!;

    /// <summary>In a list without days, a line of another day has its date in place of the hour.</summary>
    public void SetInfo(SocietyLogInfo line)
    {
        SetInfo(line, beginsDay: false);
        timeLab.Text = TimeUtility.GetMomentText(line.time);
    }

    public void SetInfo(SocietyLogInfo line, bool beginsDay)
    {
        (dayLab.Text, timeLab.Text) = (beginsDay ? TimeUtility.GetDateText(line.time) : "", TimeUtility.GetClockText(line.time));
        (nameLab.Text, msgLab.Text) = (Label.Plain(line.Who), line.What);
        msgLab.Transform.LocalPosition = msgLab.Transform.LocalPosition with { X = nameLab.Transform.LocalPosition.X + nameLab.Width + 8 };
    }
}
