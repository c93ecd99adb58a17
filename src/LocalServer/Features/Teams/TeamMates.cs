namespace Sixways.LocalServer;

/// <summary>
/// What the computer's players do in team rooms: they come when they are called, get ready, place their heroes one by one, and begin when
/// it is theirs to. All of it happens by the second, so that the others see it.
/// </summary>
public static class TeamMates
{
    private const int FirstWait = 2, MostWait = 5, ForsakenSeconds = 180;
    private const int SecondsToBan = 4;

    /// <summary>Helpers are drawn from so many, so that not the same ones come every evening.</summary>
    private const int MostChoice = 6;
    private const int RoomsOfOthers = 6, NewRoomsEvery = 300;
    private const string RoomPrefix = "open";

    /// <summary>Somebody who is invited takes a moment to come.</summary>
    internal static void Call(TeamRoom room, Player guest) =>
        Expect(room, guest, isHelper: false, room.Secrets.EnsureArray("comes").GetLength());

    /// <summary>Helpers of the captain's own strength take the free seats, one after another.</summary>
    internal static void Fill(TeamRoom room)
    {
        var turn = room.Captain.Turn;
        var coming = room.Secrets.EnsureArray("comes");
        var free = room.Limits.MaxPlayer - room.Members.Count - coming.GetLength();
        var helpers = turn.Cast
            .Where(member => room.WarPoint == 0 || WarMates.MayCome(room, member))
            .Where(member => !room.Has(member.Id) && coming.Find("gpId", member.Id) == null
                && (room.Chapter is not { } row || member.Level >= row.OpenLevel))
            .OrderBy(member => Math.Abs(member[Profile.Power].GetLong() - room.Captain[Profile.Power].GetLong()))
            .Take(Math.Max(MostChoice, free)).OrderBy(_ => turn.Random.Next()).Take(Math.Max(0, free));
        foreach (var (order, helper) in helpers.Index().ToList())
            Expect(room, helper, isHelper: room.WarPoint == 0, order);
    }

    /// <summary>
    /// Whom a captain of the computer's bans after a look at the list: somebody rare whom the team can spare. 0 for nobody yet.
    /// </summary>
    /// <param name="left">The seconds that are left for it.</param>
    internal static int Ban(TeamRoom room, long left)
    {
        var (turn, captain) = (room.Captain.Turn, room.Captain);
        if (!captain.IsOfTheCast || left > turn.Tables.Settings.teamBanHeroTimeLimit - SecondsToBan)
            return 0;
        var needed = room.Members.SelectMany(member => Formations.Teams(member, room.Play)).SelectMany(team => team.Values).ToHashSet();
        var spared = turn.Tables.Lookup<HeroGrowth>().Heroes.Values
            .Where(hero => KnapsackType.IsHero(hero.Id) && !needed.Contains(hero.Id)).ToList();
        var rare = spared.FindAll(hero => hero.Quality == spared.Max(other => other.Quality));
        return rare.Count == 0 ? 0 : rare[turn.Random.Next(rare.Count)].Id;
    }

    /// <summary>Looks after the room in a moment.</summary>
    internal static void Watch(TeamRoom room) => room.Captain.Turn.Wake(LookAfterRooms, room.Captain.Now + 1);

    /// <summary>Rooms that others have opened for a play. They change every few minutes.</summary>
    internal static IEnumerable<JsonValue> Rooms(Turn turn, int play)
    {
        var period = turn.Now / NewRoomsEvery;
        foreach (var number in Enumerable.Range(0, RoomsOfOthers))
        {
            var id = $"{RoomPrefix}_{play}_{period}_{number}";
            if (TeamRoom.Find(turn, id) == null && Plan(turn, id) is { } plan)
                yield return TeamGathering.LineOf(plan.Room, plan.People[0], plan.People.Count, plan.Most);
        }
    }

    /// <summary>Makes one of the others' rooms a real one, for a player who joins it.</summary>
    internal static TeamRoom? Open(Turn turn, string id)
    {
        if (!id.StartsWith(RoomPrefix, StringComparison.Ordinal) || Plan(turn, id) is not { } plan)
            return null;
        var room = TeamRoom.Create(plan.People[0], plan.Room.GetInt("playId"), plan.Room.GetInt("instanceId"), plan.Room.GetInt("level"));
        foreach (var member in plan.People.Skip(1))
        {
            room.Seat(member, isHelper: false);
            room.SetReady(member, true);
        }
        return room;
    }

    private static (JsonValue Room, List<Player> People, int Most)? Plan(Turn turn, string id)
    {
        if (id.Split('_') is not [_, var playText, var periodText, _] || !int.TryParse(playText, out var play)
            || !long.TryParse(periodText, out var period) || turn.Now / NewRoomsEvery - period is < 0 or > 1)
            return null;
        var luck = new Random(id.Aggregate(17, (sum, letter) => unchecked(sum * 31 + letter)));
        var limits = turn.Tables.Load<GameConfigBattleTotalFunction>().Root.FirstOrDefault(row => row.Id == play);
        var chapters = turn.Tables.Load<GameConfigTeamChapter>().Root.Where(row => row.OpenTime.Contains(turn.Calendar.Weekday)).ToList();
        // Whoever was here when it opened: on the hour others come and go, and the room is still the one that the player has seen.
        var hour = turn.Calendar.DateOf(period * NewRoomsEvery).Hour;
        var here = People.All.Where(person => person.IsHereAt(hour)).Select(person => turn.Find(person.Id)!).ToList();
        if (limits is not { MaxPlayer: > 1 } || here.Count == 0 || (play == PvpPlayId.TeamStory && chapters.Count == 0))
            return null;
        var captain = here[luck.Next(here.Count)];
        var row = play != PvpPlayId.TeamStory ? null
            : chapters.Where(row => row.OpenLevel <= captain.Level).OrderBy(_ => luck.Next()).FirstOrDefault();
        if (play == PvpPlayId.TeamStory && row == null)
            return null;
        var members = here.Where(other => other != captain && other.Level >= (row?.OpenLevel ?? 0)).OrderBy(_ => luck.Next());
        return (
            new() { ["roomId"] = id, ["playId"] = play, ["instanceId"] = row?.Id ?? 0, ["level"] = row?.Difficulty ?? 0 },
            [captain, .. members.Take(luck.Next(limits.MaxPlayer - 1))],
            limits.MaxPlayer);
    }

    private static void Expect(TeamRoom room, Player guest, bool isHelper, int order)
    {
        var turn = room.Captain.Turn;
        room.Secrets.EnsureArray("comes").Add(new JsonValue
        {
            ["gpId"] = guest.Id,
            ["at"] = turn.Now + FirstWait + order + (isHelper ? 0 : turn.Random.Next(MostWait - FirstWait)),
            ["isHelper"] = isHelper,
        });
        Watch(room);
    }

    [Alarm(MakesUp = 2 * ForsakenSeconds)]
    private static long LookAfterRooms(Turn turn)
    {
        var goesOn = false;
        foreach (var room in TeamRoom.All(turn))
        {
            if (IsForsaken(room))
            {
                room.Lords.ToList().ForEach(lord => TeamGathering.Leave(room, lord));
                continue;
            }
            goesOn = true;
            if (room.Status == RoomStatus.Gathering)
                Gather(room);
            else
                TeamPhases.GoOn(room);
        }
        return goesOn ? turn.Now + 1 : long.MaxValue;
    }

    /// <summary>
    /// Nobody comes back after days into a room that nobody else remembers. Guards stand until their point falls, or the war ends.
    /// </summary>
    private static bool IsForsaken(TeamRoom room)
    {
        if (room.Guards)
            return false;
        var turn = room.Captain.Turn;
        if (room.Lords.Any(turn.IsOnline))
            room.Secrets["seen"] = turn.Now;
        return turn.Now - room.Secrets.GetLong("seen", turn.Now) > ForsakenSeconds;
    }

    private static void Gather(TeamRoom room)
    {
        var turn = room.Captain.Turn;
        var coming = room.Secrets.EnsureArray("comes");
        var arrived = coming.Where(guest => guest.GetLong("at") <= turn.Now).ToList();
        coming.RemoveAll(arrived.Contains);
        foreach (var guest in arrived.Where(guest => !room.IsFull && !room.Has(guest.GetString("gpId"))))
            TeamGathering.Arrive(room, turn.Find(guest.GetString("gpId"))!, guest.GetBoolean("isHelper"));
        if (arrived.Count > 0)
            return;
        if (room.Members.Find(member => member.IsOfTheCast && member != room.Captain && !room.IsReady(member)) is { } late)
        {
            room.SetReady(late, true);
            room.TellAll();
        }
        else if (room.Captain.IsOfTheCast && coming.GetLength() == 0
            && room.Members.All(member => member == room.Captain || room.IsReady(member)))
        {
            BeginAsCaptain(room);
        }
    }

    /// <summary>With free seats they call others first.</summary>
    private static void BeginAsCaptain(TeamRoom room)
    {
        if (!room.IsFull)
            Fill(room);
        // Everybody is there, or nobody else can come.
        if (room.Secrets.EnsureArray("comes").GetLength() == 0 && room.Told().GetInt("allowBattle") == 1)
            TeamPhases.Begin(room);
    }
}
