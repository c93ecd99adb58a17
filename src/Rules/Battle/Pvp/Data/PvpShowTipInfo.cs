namespace Sixways.Rules;

/// <summary>Who won or lost the last round, and how many rounds this team had won by then.</summary>
public sealed class PvpShowTipInfo(PvpBattleCampPlayerInfo team)
{
    public PvpBattleCampPlayerInfo Team => team;

    public string Name => team.Name;

    public int KillNum { get; } = team.KillNum;

    public int Icon => team.Icon;
}
