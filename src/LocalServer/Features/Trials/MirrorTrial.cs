/*
 * Pits one hero, with up to two friends, against a copy of itself, one mission after the other.
 * Begin checks that the hero may try its next mission, builds both sides and hands hero and
 * mission to the camp battle; End reads the same two back when that battle is over. State keeps
 * each hero's next mission and one score for the player. The score picks a title, and Strengthen
 * adds that title's attributes at every reckoning, so a change of title in End has to reckon all
 * heroes again.
 */
namespace Sixways.LocalServer;

/// <summary>The mirror trial: a hero and two friends against the hero's own reflection, from mission to mission.</summary>
public static class MirrorTrial
{
    private const int HerosSeat = 5, Friends = 2;

    private static readonly Section State = new("mirrorTrialInfo", """{"missionInfo":[],"score":0}""")
    {
        Notify = Notify.Whole(NetCall.ON_MIRROR_UPDATE_INFO),
    };

    private static readonly Tally Finished = new(28);

    public static long ScoreOf(Player player) => player.IsOfTheCast ? Cast.Reached(player, "mirror") : player[State].GetLong("score");

    [Command(NetProtocol.MIRROR_START_BATTLE)]
    private static void Begin(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Mirror);
        // The mission comes from the player's own record and not from the arguments, so a client
        // can't ask for a later one.
        var (hero, mission) = (Roster.Owned(player, args.Int("heroId")), MissionOf(player, args.Int("heroId")));
        // The mission is an index from 0 into the table. After the last victory it points one past
        // the end, which refuses here.
        var row = player.Tables.Load<GameConfigMirrorTrial>().Root.ElementAtOrDefault(mission) ?? throw new Refusal(Refused.NotOpen);
        Refusal.Unless(MayTry(hero, row), Refused.NotOpen);

        var id = hero.GetInt("heroId");
        var document = CampBattles.Document(player.Turn, PvpPlayId.Mirror, [Helped(player, id)], [ReflectionOf(player, id, row.Mission)]);
        CampBattles.Begin(player, document, new JsonValue { ["heroId"] = id, ["mission"] = mission });
    }

    public static bool MayTry(JsonValue hero, MirrorTrialEntity mission) =>
        hero.GetInt("starLevel") >= mission.Stars && hero.GetInt("level") >= mission.Level;

    /// <summary>The hero in front, and the friends of the saved line-up.</summary>
    public static JsonValue Helped(Player player, int hero)
    {
        // The hero is taken out first, or he would stand in the team twice. For hero 7 and saved
        // heroes 3, 7, 9, 4 in this order, 7 gets seat 5, 3 gets seat 6 and 9 gets seat 7.
        var friends = Formations.Teams(player, PvpPlayId.Mirror).SelectMany(team => team.Values)
            .Where(friend => friend != hero).Take(Friends);
        return CampTeams.Of(player, friends.Prepend(hero).Select((fighter, place) => KeyValuePair.Create(HerosSeat + place, fighter)));
    }

    [Hears]
    private static void End(Player player, CampBattleEnded battle)
    {
        var (hero, mission) = (battle.About.GetInt("heroId"), battle.About.GetInt("mission"));
        // The mission must still be the hero's next one, so a second victory in the same mission
        // pays nothing.
        if (battle.Play != PvpPlayId.Mirror || !battle.IsWin || MissionOf(player, hero) != mission)
            return;
        player.Count(Finished);
        var quality = (int)player.Tables.Lookup<HeroGrowth>().Heroes[hero].Quality;
        // Rewards are looked up by the row's own mission number, while the record and the battle
        // carry its index.
        var number = player.Tables.Load<GameConfigMirrorTrial>().Root[mission].Mission;
        var earned = player.Tables.Load<GameConfigMirrorTrialReward>().Root.First(row => (row.Mission, row.Quality) == (number, quality));
        // Read before the score changes; afterwards there would be nothing to compare the new
        // title with.
        var before = TitleOf(player);
        // Removing and adding also serves a hero without a record, and leaves one record per hero.
        player[State]["missionInfo"].RemoveAll(record => record.GetInt("heroId") == hero);
        player[State]["missionInfo"].Add(new JsonValue { ["heroId"] = hero, ["mission"] = mission + 1 });
        player[State]["score"] = player[State].GetInt("score") + earned.Score;
        player.Give(earned.RewardInfo);
        if (TitleOf(player) is { } title && title.Id != before?.Id)
        {
            player.Give(title.RewardInfo);
            Roster.ReckonAll(player);
        }
    }

    /// <summary>The title that a player's score has earned makes all heroes stronger.</summary>
    [Hears]
    private static void Strengthen(Player player, ReckoningHero reckoning)
    {
        if (!player.IsOfTheCast)
            reckoning.Attributes.Add(TitleOf(player)?.ExtraProps ?? []);
    }

    private static MirrorTrialTitleEntity? TitleOf(Player player)
    {
        var score = player[State].GetInt("score");
        // Both bounds belong to the range; a score outside all ranges has no title.
        return player.Tables.Load<GameConfigMirrorTrialTitle>().Root.FirstOrDefault(row => row.Score <= score && score <= row.MaxScore);
    }

    private static int MissionOf(Player player, int hero) => player[State]["missionInfo"].Find("heroId", hero)?.GetInt("mission") ?? 0;

    /// <summary>Alone, with the attributes, level and stars of the mission and the skills of the hero.</summary>
    public static JsonValue ReflectionOf(Player player, int hero, int mission)
    {
        var team = CampTeams.Of(player, [KeyValuePair.Create(HerosSeat, hero)]);
        var row = player.Tables.Load<GameConfigMirrorTrialHeroProp>().Root.First(row => (row.HeroId, row.Mission) == (hero, mission));
        var reflection = team["teamHeros"][0];
        var attributes = new AttributeSet().Add(row.BattleProp);
        Roster.WriteAttributes(reflection, attributes, player.Tables.Lookup<HeroGrowth>().Power(attributes));
        // The level and stars that MayTry demands of the hero are also those his reflection shows.
        var seen = player.Tables.Load<GameConfigMirrorTrial>().Root.First(row => row.Mission == mission);
        (team["level"], reflection["level"], reflection["starLevel"]) = (seen.Level, seen.Level, seen.Stars);
        (team["id"], reflection["gpId"]) = ("mirror", "mirror");
        team["name"] = JsonValue.Text(player.Tables.Lookup<Texts>()["mirror_matrix_enemy_text"]);
        return team;
    }
}
