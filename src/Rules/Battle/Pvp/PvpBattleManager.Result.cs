namespace Sixways.Rules;

// Who has won, and how a report proves it.
public sealed partial class PvpBattleManager
{
    private const long HashStart = unchecked((long)0xCBF29CE484222325), HashStep = 0x100000001B3;

    /// <summary>Differs as soon as the course of the battle does, so both ends can tell whether they have computed the same.</summary>
    public long Check { get; private set; }

    /// <summary>The second check value of a report, which says how it ended for the player.</summary>
    public static int CheckWin(long check, bool isWin) => unchecked((int)(check ^ check >> 32)) ^ (isWin ? 1 : 0);

    /// <summary>Whether a player has won. In a war of guilds their guild decides on which side they are.</summary>
    public bool IsWonBy(string gpId, string guildId)
    {
        if ((PvpPlayNum)Play.PlayNum == PvpPlayNum.MMSocietyBattle)
            return IsAttackWin == (guildId != "" && guildId == Info.AttackBattleCampInfo?.SocietyInfo?.SocietyId);
        // Where all must win, the attackers' flag is that of the last round.
        var isAttackWin = BattleType == PvpBattleType.PvpAllWin ? DefendTeams.All(team => team.KillNum == 0) : IsAttackWin;
        return isAttackWin == AttackTeams.Any(team => team.Has(gpId));
    }

    private void Seal()
    {
        Check = HashStart;
        Add(Index);
        Add(Draws);
        Add(IsAttackWin ? 1 : 0);
        foreach (var unit in attackCamp.GetCampPlayers().Concat(defendCamp.GetCampPlayers()))
            Add((long)unit.CurHp);

        void Add(long value) => Check = unchecked((Check ^ value) * HashStep);
    }
}
