namespace Sixways.LocalServer;

/// <summary>Where players stand among all others, the sixty and the real ones.</summary>
public static class Ranks
{
    /// <summary>What a board counts; each in its order on the player's own page.</summary>
    private static readonly (int Type, Func<Player, long> Value)[] boards =
    [
        (RankType.BattleSwordRank, player => player[Profile.Power].GetLong()),
        (RankType.LevelRank, player => player.Count(ItemId.PlayerExp)),
        (RankType.SingleHeroBattleSword, player => player[Roster.Heroes].Max(hero => hero.GetLong("battleSword"))),
        (RankType.StoryStarRank, player => player[StoryProgress.Levels].Sum(level => level["waves"].Sum(wave => wave.GetLong("star")))),
        (RankType.MainHero, player => player[Lord.Record].GetLong("battleSword")),
    ];

    [Command(NetProtocol.GET_MYSELF_RANK_INFO)]
    private static void TellOwn(Player player, Arguments args)
    {
        var others = Profile.Named(player.Turn).Concat(player.Turn.Cast).Where(other => other != player).ToList();
        player.Tell(NetCall.ON_MYSELF_RANK_INFOS, JsonValue.Array(boards.Select(board => new JsonValue
        {
            ["type"] = board.Type,
            ["rank"] = 1 + others.Count(other => board.Value(other) > board.Value(player)),
        })));
    }
}
