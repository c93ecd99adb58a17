namespace Sixways.Game.Mines;

/// <summary>How many members of one guild dig on a page of the mines.</summary>
public sealed record MineMemberNum(string SocietyName, int Area, int Page, int Num)
{
    /// <summary>What they add to each other's output, in per cent.</summary>
    public float Addition => GameUtil.GetMineAddtion(Num) / 10f;
}
