namespace Sixways.Game.Guild;

/// <summary>A line of the guild's log.</summary>
public sealed class OperationItem : Component
{
    private Label dayLab = null!, timeLab = null!, nameLab = null!, msgLab = null!;

    /// <summary>In a list without days, a line of another day has its date in place of the hour.</summary>
    public void SetInfo(SocietyLogInfo line)
    {
        SetInfo(line, beginsDay: false);
        if (!TimeUtility.IsSameDay(line.time, ServerClock.Now))
            timeLab.Text = $"{TimeUtility.ConvertIntDateTime(line.time):d MMM}";
    }

    public void SetInfo(SocietyLogInfo line, bool beginsDay)
    {
        var date = TimeUtility.ConvertIntDateTime(line.time);
        (dayLab.Text, timeLab.Text) = (beginsDay ? $"{date:d MMM}" : "", $"{date:HH:mm}");
        (nameLab.Text, msgLab.Text) = (Label.Plain(line.Who), line.What);
        msgLab.Transform.LocalPosition = msgLab.Transform.LocalPosition with { X = nameLab.Transform.LocalPosition.X + nameLab.Width + 8 };
    }
}
