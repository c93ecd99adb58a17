namespace Sixways.LocalServer;

/// <summary>
/// What a war is worth: something for the guild's rank, more for whoever has fought, both to be fetched until the next war; and by letter,
/// what the points pay that the guild holds at the end. They leave something for the warehouse, too.
/// </summary>
internal static class WarSpoils
{
    private const int OfTheGuild = 8, OfFighters = 9;
    private const int Ready = 10, Taken = 20;

    private static readonly Section ForRank = new("societyBattleRankReward", "0");
    private static readonly Section ForFighting = new("joinSocietyBattleReward", "0");

    /// <summary>The guild's rank when the war was over.</summary>
    private static readonly Section Place = new("societyWarPlace", "0");

    /// <summary>The beginning of the last war in which the player has fought or stood guard.</summary>
    private static readonly Section Fought = new("societyWarFought", "0") { Notify = Notify.Private };

    public static void NoteFighter(GuildWar war, Player player) => player[Fought] = war.Begun;

    public static void Share(GuildWar war, Turn turn)
    {
        foreach (var (place, guild) in war.Ranking.Index())
        {
            var held = war.HeldBy(guild).ToList();
            foreach (var member in guild.Players.Where(member => !member.IsOfTheCast).ToList())
            {
                (member[Place], member[ForRank], member[ForFighting]) =
                    (place + 1, Ready, member[Fought].GetLong() == war.Begun ? Ready : 0);
                if (held.Count > 0)
                    Post.Send(member, "war", RewardsOf(turn, held), ("count", $"{held.Count}"));
            }
            GuildWarehouse.Store(guild, turn, GuildWarehouse.OfTheWar, held.Count);
        }
    }

    /// <summary>Before the next war, the twin sends what nobody has fetched.</summary>
    public static void SendWhatWasLeft(Turn turn)
    {
        foreach (var player in Profile.Named(turn))
        {
            var left = new[] { (ForRank, OfTheGuild), (ForFighting, OfFighters) }
                .Where(kind => player[kind.Item1].GetInt() == Ready).SelectMany(kind => Rewards(player, kind.Item2));
            player.GiveByLetter(() => player.Give(left));
            (player[ForRank], player[ForFighting]) = (0, 0);
        }
    }

    [Command(NetProtocol.SOCIETY_BATTLE_RANK_REWARD)]
    private static void TakeForRank(Player player, Arguments args) => Take(player, ForRank, OfTheGuild);

    [Command(NetProtocol.JOIN_SOCIETY_BATTL_EREWARD)]
    private static void TakeForFighting(Player player, Arguments args) => Take(player, ForFighting, OfFighters);

    private static void Take(Player player, Section state, int type)
    {
        Refusal.If(player[state].GetInt() == Taken, Refused.AlreadyClaimed);
        Refusal.Unless(player[state].GetInt() == Ready, Refused.NotOpen);
        player[state] = Taken;
        player.Give(Rewards(player, type), shown: true);
    }

    private static IEnumerable<RewardInfo> Rewards(Player player, int type) => RankRewards.Of(player.Tables, type, player[Place].GetInt());

    /// <summary>Equal things of several points lie in one heap.</summary>
    private static IEnumerable<RewardInfo> RewardsOf(Turn turn, IEnumerable<SocietyWarPointEntity> held)
    {
        var rewards = turn.Tables.Load<GameConfigSocietyWarPointReward>().Root.LastWins(row => row.Level);
        return held.SelectMany(row => rewards.GetValueOrDefault(row.Level)?.RewardInfo ?? []).Heaped();
    }
}
