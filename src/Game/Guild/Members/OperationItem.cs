namespace Sixways.Game.Guild;

/// <summary>A line of the guild's log.</summary>
public sealed class OperationItem : Component
{
    private Label dayLab = null!, timeLab = null!, nameLab = null!, msgLab = null!;
    private float end;

    /// <summary>In a list without days, a line has its day beside the hour.</summary>
    public void SetInfo(SocietyLogInfo line)
    {
        SetInfo(line, beginsDay: false);
        timeLab.Text = TimeUtility.GetMomentText(line.time);
    }

    public void SetInfo(SocietyLogInfo line, bool beginsDay)
    {
        (dayLab.Text, timeLab.Text) = (beginsDay ? line.Day : "", TimeUtility.GetClockText(line.time));
        (nameLab.Text, msgLab.Text) = (Label.Plain(line.Who), line.What);
        var start = nameLab.Transform.LocalPosition.X + nameLab.Width + 8;
        msgLab.Transform.LocalPosition = msgLab.Transform.LocalPosition with { X = start };
        msgLab.Size = msgLab.Size with { X = end - start };
    }

    /// <summary>What happened follows the name, and becomes smaller where it would leave the line.</summary>
    protected override void OnCreated() => end = msgLab.Transform.LocalPosition.X + msgLab.Width;
}
