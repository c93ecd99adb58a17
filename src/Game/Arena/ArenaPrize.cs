namespace Sixways.Game.Arena;

/// <summary>What the arena pays when it is asked to.</summary>
/// <param name="Gear">0 for the only one of its command.</param>
public readonly record struct ArenaPrize(int Command, int Gear)
{
    public static readonly ArenaPrize ForClimbing = new(NetProtocol.ON_ARENA_HISTORY_RANK, 0);

    public static ArenaPrize ForFights(PermanentActivityEntity gift) => new(NetProtocol.ON_ARENA_REWARD_RANK, gift.Gear);

    public static ArenaPrize ForRank(RankRewardEntity band) => new(NetProtocol.ON_ARENA_HISTORY_RANK_STAGE_GET, band.Id);
}
