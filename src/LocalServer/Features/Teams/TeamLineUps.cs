/*
 * Keeps what each member places before a battle, in the room's Secrets under "lineUps": a ready
 * mark and a list of heroes with their pits. Prepare starts it from saved line-ups, Place and
 * Ready change it for players, PlaceNext does so for the computer's players, and Complete fills
 * what is left before HeroesOf hands it to the battle. Placed gives access to a member's heroes,
 * and MayPlace holds the rules for adding one. Requests to change seats wait under "swaps" until
 * they are answered.
 */
namespace Sixways.LocalServer;

/// <summary>
/// The heroes whom a room's members place before their battle. In a chapter all share the pits of one camp, in the arena everybody has
/// their own.
/// </summary>
public static class TeamLineUps
{
    /// <summary>
    /// RecordOf makes a missing record, so a member who has placed nothing yet counts as not ready.
    /// </summary>
    internal static bool IsReady(TeamRoom room, Player member) => RecordOf(room, member).GetInt("status") > 0;

    /// <summary>Everybody's heroes by their slots, which count from 0.</summary>
    internal static IEnumerable<KeyValuePair<int, int>> HeroesOf(TeamRoom room, Player member) =>
        Placed(room, member).Select(hero => KeyValuePair.Create(hero.GetInt("index") - 1, hero.GetInt("heroId")));

    /// <summary>
    /// Players find their saved line-up, as far as it may stand. It was made for more than a member of a team may bring, so the strongest
    /// take their places first.
    /// </summary>
    internal static void Prepare(TeamRoom room)
    {
        // Clears the heroes and ready marks of an earlier battle in the same room.
        room.Secrets["lineUps"] = JsonValue.Object();
        foreach (var lord in room.Lords)
        {
            // All saved teams are thrown together and sorted by power. The computer's players
            // aren't among the lords and place theirs through PlaceNext.
            foreach (var (slot, hero) in Formations.Teams(lord, room.Play).SelectMany(team => team)
                .OrderByDescending(place => PowerOf(lord, place.Value)))
            {
                // Asked anew for each hero, as those before have used up pits and places. Saved
                // slots count from 0 and pits from 1, so slot 4 becomes pit 5.
                if (MayPlace(room, lord, hero, slot + 1) == null)
                    Placed(room, lord).Add(new JsonValue { ["heroId"] = hero, ["index"] = slot + 1 });
            }
        }
    }

    /// <summary>One of the computer's players places one hero, or has placed all and is ready.</summary>
    internal static void PlaceNext(TeamRoom room)
    {
        if (room.Members.Find(member => member.IsOfTheCast && !IsReady(room, member)) is not { } mate)
            return;
        // One call places one hero. Somebody who may bring three is marked ready by the fourth
        // call, when nothing more can be placed.
        if (!PlaceBest(room, mate))
            RecordOf(room, mate)["status"] = 1;
        TellAll(room, isChange: true);
    }

    /// <summary>Nobody goes into the battle with fewer heroes than they may bring.</summary>
    internal static void Complete(TeamRoom room)
    {
        // The inner loop ends because each success adds a hero, and MayPlace stops at the member's
        // limit.
        foreach (var member in room.Members)
        {
            while (PlaceBest(room, member)) ;
        }
    }

    internal static void TellAll(TeamRoom room, bool isChange) =>
        room.Tell(isChange ? NetCall.ON_TEAM_ARRAY_UPDATE : NetCall.ON_TEAM_ARRAY_INFO, Told(room));

    internal static void AskToSwap(TeamRoom room, Player asker, Player other)
    {
        // Kept under the asker, so a second request replaces the first, and the asker's id serves
        // as the request's id.
        room.Secrets.EnsureObject("swaps")[asker.Id] = other.Id;
        other.TellOnline(NetCall.ON_TEAM_CHANGE_INDEX_REQ,
            new JsonValue { ["fromGp"] = Profile.ShownName(asker), ["requestId"] = asker.Id });
    }

    private static JsonValue Told(TeamRoom room) => JsonValue.Array(room.Members.Select((member, order) => new JsonValue
    {
        ["gpId"] = member.Id,
        ["status"] = RecordOf(room, member)["status"],
        ["order"] = order,
        ["heroInfo"] = JsonValue.Array(Placed(room, member).Select(hero => TokenOf(member, hero))),
    }));

    private static long PowerOf(Player member, int hero) => Roster.Owned(member, hero).GetLong("battleSword");

    /// <summary>
    /// The record holds only hero and pit. Power, level and the rest are read from the roster each
    /// time, so they show the hero's present state.
    /// </summary>
    private static JsonValue TokenOf(Player member, JsonValue placed)
    {
        var hero = Roster.Owned(member, placed.GetInt("heroId"));
        return new()
        {
            ["heroId"] = placed["heroId"],
            ["index"] = placed["index"],
            ["battleSword"] = hero["battleSword"],
            ["level"] = hero["level"],
            ["grade"] = hero["grade"],
            ["starLevel"] = hero["starLevel"],
        };
    }

    /// <summary>
    /// Makes an empty record on first use, so callers needn't check whether a member has one.
    /// </summary>
    private static JsonValue RecordOf(TeamRoom room, Player member)
    {
        var lineUps = room.Secrets.EnsureObject("lineUps");
        return lineUps.HasKey(member.Id)
            ? lineUps[member.Id]
            : lineUps[member.Id] = new JsonValue { ["status"] = 0, ["heroes"] = JsonValue.Array() };
    }

    /// <summary>Midnight may come over a team that places its heroes, and the computer's players have others on the next day.</summary>
    private static JsonValue Placed(TeamRoom room, Player member)
    {
        var heroes = RecordOf(room, member)["heroes"];
        // Removes them from the record itself, so merely reading a line-up also frees their pits
        // and places.
        heroes.RemoveAll(placed => Roster.Find(member, placed.GetInt("heroId")) is null);
        return heroes;
    }

    private static PvpBattleFunctionEntity PlayOf(TeamRoom room) => room.Captain.Tables.Lookup<PvpTables>().Plays[room.Play];

    /// <summary>How many heroes a member may bring.</summary>
    private static int MostOf(TeamRoom room, Player member)
    {
        // In the arena the limit is the same for all. In a chapter it depends on how many members
        // there are and on who is captain, so it can change when somebody leaves or the room is
        // handed on. First throws if the table has no row for that size.
        if (room.Chapter == null)
            return PlayOf(room).MaxHeroNum;
        var size = room.Captain.Tables.Load<GameConfigTeamEmbattle>().Root
            .First(row => row.PlayId == room.Play && row.GamerCount == room.Members.Count);
        return member.Id == room.Captain.Id ? size.CaptainHeroCount : size.MemberHeroCount;
    }

    /// <summary>
    /// In the arena two members may both use pit 3; in a chapter the first to take it keeps it from
    /// the others.
    /// </summary>
    private static bool IsTaken(TeamRoom room, Player member, int pit) =>
        (room.Chapter == null ? [member] : room.Members).Exists(other => Placed(room, other).Find("index", pit) != null);

    /// <summary>Why a hero can't take a free pit; null when they can.</summary>
    private static int? MayPlace(TeamRoom room, Player member, int hero, int pit) =>
        room.Secrets.GetInt("banned") == hero ? Refused.HeroBanned
        : !PlayOf(room).BattleLineupArray.Contains(pit) || IsTaken(room, member, pit) ? Refused.PlaceTaken
        : Placed(room, member).GetLength() >= MostOf(room, member) ? Refused.NoMoreHeroes
        : null;

    private static bool PlaceBest(TeamRoom room, Player member)
    {
        // When no pit is free this is 0, which isn't a pit to place in, so no hero passes MayPlace
        // below.
        var pit = PlayOf(room).BattleLineupArray.FirstOrDefault(pit => !IsTaken(room, member, pit));
        // The banned hero is dropped before the strongest are counted off, or the ban would cost
        // the member one of them.
        var strongest = member[Roster.Heroes].Select(hero => hero.GetInt("heroId")).OrderByDescending(hero => PowerOf(member, hero))
            .Where(hero => hero != room.Secrets.GetInt("banned")).ToList();
        // The strongest, as many as may be brought, come in the order that FrontFirst gives them;
        // the whole list follows as a reserve. With a limit of 3 and the first of them placed
        // already, the second is taken next.
        var hero = Formations.FrontFirst(member.Tables, strongest.Take(MostOf(room, member))).Concat(strongest)
            .FirstOrDefault(hero => Placed(room, member).Find("heroId", hero) == null && MayPlace(room, member, hero, pit) == null);
        // 0 means that nothing was found: no pit is free, the limit is reached or all heroes are
        // placed.
        if (hero == 0)
            return false;
        Placed(room, member).Add(new JsonValue { ["heroId"] = hero, ["index"] = pit });
        return true;
    }

    [Command(NetProtocol.TEAM_ARRAY_LOAD_BATTLE_HERO)]
    private static void Load(Player player, Arguments args)
    {
        // Having no room is no error here: the player is told that there is no team.
        if (TeamRoom.Find(player.Turn, player[TeamGathering.RoomId].GetString()) is not { } room)
        {
            player.Tell(NetCall.ON_TEAM_UPDATE, JsonValue.Parse("null"));
            return;
        }
        player.Tell(NetCall.ON_TEAM_UPDATE, room.Told());
        player.Tell(NetCall.ON_TEAM_ARRAY_INFO, Told(room));
    }

    /// <summary>Hero 0 clears the pit. Two heroes of one player change places.</summary>
    [Command(NetProtocol.TEAM_ARRAY_BATTLE_HERO)]
    private static void Place(Player player, Arguments args)
    {
        var (room, hero, pit) = (TeamRoom.Of(player), args.Int("heroId"), args.Int("index"));
        // Ready may have been pressed, or the time have ended, while the hero was still in the air.
        if (room.Status != RoomStatus.Placing || IsReady(room, player))
        {
            TellAll(room, isChange: true);
            return;
        }
        var placed = Placed(room, player);
        // Both are looked up before the removal below, which would lose where the two heroes
        // stood.
        var (there, before) = (placed.Find("index", pit), placed.Find("heroId", hero));
        // Frees the target pit and the hero's old one, so that MayPlace doesn't count the hero
        // against itself. With hero 0 only the pit is cleared.
        placed.RemoveAll(token => token.GetInt("index") == pit || token.GetInt("heroId") == hero);
        if (hero != 0)
        {
            Roster.Owned(player, hero);
            Refusal.If(MayPlace(room, player, hero, pit) is { }, MayPlace(room, player, hero, pit) ?? 0);
            placed.Add(new JsonValue { ["heroId"] = hero, ["index"] = pit });
            // If hero 11 stands in pit 2 and hero 12 in pit 5, moving 11 to pit 5 puts 12 into pit
            // 2. A hero from outside the line-up simply replaces the one there, and a hero put
            // back into its own pit isn't added twice.
            if (there != null && before != null && there != before)
                placed.Add(new JsonValue { ["heroId"] = there["heroId"], ["index"] = before["index"] });
        }
        TellAll(room, isChange: true);
    }

    [Command(NetProtocol.TEAM_ARRAY_READY)]
    private static void Ready(Player player, Arguments args)
    {
        var room = TeamRoom.Of(player);
        // The same command sets and takes back the mark. Outside the placing phase it only brings
        // the player up to date.
        if (room.Status == RoomStatus.Placing)
            RecordOf(room, player)["status"] = IsReady(room, player) ? 0 : 1;
        TellAll(room, isChange: true);
    }

    [Command(NetProtocol.TEAM_CHANGE_ARRAY_INDEX)]
    private static void AskToSwap(Player player, Arguments args)
    {
        var room = TeamRoom.Of(player);
        var id = args.Text("targetGp");
        var other = room.Members.Find(member => member.Id == id && member != player) ?? throw new Refusal(Refused.BadArguments);
        // The computer's players agree at once, so no request is stored.
        if (other.IsOfTheCast)
        {
            Swap(room, player, other);
            return;
        }
        AskToSwap(room, player, other);
    }

    [Command(NetProtocol.TEAM_CHANGE_REQ_ANSWER)]
    private static void AnswerSwap(Player player, Arguments args)
    {
        var (room, asker, agrees) = (TeamRoom.Of(player), args.Text("requestId"), args.Int("agree", 0, 1) == 1);
        var swaps = room.Secrets.EnsureObject("swaps");
        // Only the player who was asked may answer.
        Refusal.Unless(swaps.GetString(asker) == player.Id, Refused.BadArguments);
        // Removed whether they agree or not, so a request is answered once.
        swaps.Remove(asker);
        // If the asker has left the room meanwhile, nothing happens.
        if (agrees && room.Members.Find(member => member.Id == asker) is { } other)
            Swap(room, player, other);
    }

    private static void Swap(TeamRoom room, Player one, Player other)
    {
        // Only the seats change. The heroes are stored by player id and stay with their owners,
        // but the order in the line-up message follows the seats, so both room and line-ups are
        // told again.
        room.SwapSeats(one, other);
        room.TellAll();
        TellAll(room, isChange: true);
    }
}
