/*
 * Turns a gathered room into a battle for each of its lords and settles the outcome for each
 * player. Begin completes the line-ups, builds one battle document and starts it for each lord
 * together with a small record of chapter, difficulty and company. End reads that record back from
 * the finished battle: a won chapter is paid by Pay, an arena result goes on to TeamArena. Between
 * battles only the daily Paid section is kept here, and it limits how often chapters pay.
 */
namespace Sixways.LocalServer;

/// <summary>
/// A team's battle: against a chapter's leader, or against another team. Whoever has fought is back in the room afterwards.
/// </summary>
public static class TeamFights
{
    /// <summary>
    /// BossHealth is a factor, not an amount: a copied hero with 50,000 health becomes a leader
    /// with 200,000.
    /// </summary>
    private const int BossSlot = 7, BossHealth = 4;

    private static readonly Tally Fought = new(47);

    /// <summary>How often a chapter has paid today. They count together, so each of them stands at the same number.</summary>
    public static readonly Section Paid = new("teamChapterAwardCountInfo", "[]") { Daily = true };

    internal static void Begin(TeamRoom room)
    {
        // Must come before HeroesOf is read below, or free places would go into the battle empty.
        TeamLineUps.Complete(room);
        var turn = room.Captain.Turn;
        var own = room.Members.ConvertAll(member => CampTeams.Of(member, TeamLineUps.HeroesOf(room, member)));
        List<JsonValue> others;
        // Both right-hand sides are worked out before own is replaced, so Together still sees one
        // camp per member, in seat order. Afterwards own holds a single camp.
        if (room.Chapter is { } row)
            (own, others) = ([Together(own, room.Members.FindIndex(member => member.Id == room.Captain.Id))], [Leader(turn, row)]);
        else
            others = [.. TeamArena.Opponents(room, own)];
        var document = CampBattles.Document(turn, room.Play, own, others);
        // Copied before GatherAgain, so the loop below runs over the lords as they stood when the
        // battle was made.
        var people = room.Lords.ToList();
        JsonValue About(Player lord) => new()
        {
            ["instanceId"] = room.Chapter?.Id ?? 0,
            ["level"] = room.Chapter?.Difficulty ?? 0,
            ["company"] = room.Company(lord),
        };
        room.GatherAgain();
        foreach (var lord in people)
        {
            CampBattles.Begin(lord, document, About(lord));
            if (room.Chapter == null)
                TeamArena.CountFight(lord, room.Play);
        }
    }

    /// <summary>One camp of everybody's heroes, led by the captain's lord.</summary>
    public static JsonValue Together(List<JsonValue> teams, int captain)
    {
        // The captain's camp is changed in place and returned. The others give copies of their
        // heroes, and the camp's power grows with each: 900 with heroes of 300 and 200 becomes
        // 1,400.
        var camp = teams[captain];
        foreach (var hero in teams.Where(team => team != camp).SelectMany(team => team["teamHeros"]))
        {
            camp["teamHeros"].Add(hero.DeepCopy());
            camp["battleSword"] = camp.GetLong("battleSword") + hero.GetLong("battleSword");
        }
        return camp;
    }

    /// <summary>
    /// The chapter's leader behind six heroes. He fights like the first of them and stands much longer, and the team has his name.
    /// </summary>
    public static JsonValue Leader(Turn turn, TeamChapterEntity row)
    {
        // Chapter 12 at difficulty 3 gives the seed 12 * 10 + 3 = 123, so the same chapter and
        // difficulty start from the same seed on each attempt.
        var team = Opponents.Make(turn, seed: row.Id * 10 + row.Difficulty, Strength.Of(turn, "chapter", row.Difficulty));
        var boss = turn.Tables.Load<GameConfigMonster>().Root.First(monster => monster.Id == row.BossId);
        // A copy, so the new slot, id and health below leave the first hero as he is.
        var leader = team["teamHeros"][0].DeepCopy();
        (leader["index"], leader["heroId"], leader["modelId"]) = (BossSlot, boss.Id, boss.ModelId);
        foreach (var attribute in leader["battleProp"].Where(attribute => attribute.GetInt("attr") == (int)AttributeType.MaxHp))
            attribute["value"] = attribute.GetLong("value") * BossHealth;
        team["teamHeros"].Add(leader);
        (team["name"], team["icon"]) = (JsonValue.Text(turn.Tables.Lookup<Texts>()[boss.Name]), boss.Id);
        return team;
    }

    [Hears]
    private static void End(Player player, CampBattleEnded battle)
    {
        // Battles of other plays are announced here too and are passed over.
        if (battle.Play is not (PvpPlayId.TeamStory or PvpPlayId.TeamArena3V3 or PvpPlayId.TeamArena5V5))
            return;
        // Counts lost fights as well as won ones; only the chapter's pay below asks for a win.
        player.Count(Fought);
        if (battle.Play != PvpPlayId.TeamStory)
            TeamArena.End(player, battle);
        else if (battle.IsWin)
            Pay(player, battle.About);
    }

    private static void Pay(Player player, JsonValue about)
    {
        var chapters = player.Tables.Load<GameConfigTeamChapter>().Root;
        var row = chapters.FirstOrDefault(row => row.Id == about.GetInt("instanceId") && row.Difficulty == about.GetInt("level"));
        // The entries carry the same number, so the highest stands for all. With no entry yet
        // today it is 0.
        var paid = player[Paid].Select(chapter => chapter.GetInt("count")).DefaultIfEmpty().Max();
        // With a limit of 3, the counts 0, 1 and 2 still pay and 3 doesn't. The player isn't told
        // of a refusal, as the battle itself was valid.
        if (row == null || paid >= row.AwardCountLimit)
            return;
        // Without company the factor is 1. A ratio of 0.5 and a company of 2 would make it 2.
        var bonus = 1 + player.Settings.teamChapterGamerAddRatio * about.GetInt("company");
        player.Give(GuildStudies.Raise(player, societyTechnologyProp.teamCopyCoin, row.DropReward.Times(bonus, player.Random)));
        // The whole section is written anew. A chapter has a row for each difficulty, so Distinct
        // keeps it to one entry per chapter.
        player[Paid] = JsonValue.Array(chapters.Select(chapter => chapter.Id).Distinct().Select(chapter => new JsonValue
        {
            ["chapterId"] = chapter, ["count"] = paid + 1,
        }));
    }
}
