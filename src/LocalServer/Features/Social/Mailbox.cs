namespace Sixways.LocalServer;

/// <summary>The player's letters and the parcels with them.</summary>
public static class Mailbox
{
    /// <summary>Each in the shape in which the client gets it.</summary>
    private static readonly Section Letters = new("letters", "[]") { Notify = Notify.Private, Expires = true };

    private static readonly Tally ParcelsTaken = new(60);

    private const int MostLetters = 100;
    private const int InboxChanged = 14;
    private const long TenYears = 3650L * Days.Day;

    /// <summary>
    /// Puts a letter into the box. The client hears of it when the player is online, or else finds it. One that says the same as an
    /// unopened letter, such as each evening's pay of somebody who is away, lies in the envelope of that, and their parcels are one.
    /// </summary>
    /// <param name="keeps">Days until it may be thrown away with its parcel; 0 for ever.</param>
    public static void Send(Player player, string title, string text, IEnumerable<RewardInfo> gift, int keeps = 0)
    {
        var number = player[Letters].Select(letter => int.Parse(letter.GetString("id")[1..])).DefaultIfEmpty().Max() + 1;
        var same = player[Letters].FirstOrDefault(letter => letter.GetInt("isRead") == 0 && letter["desc"].Equals(JsonValue.Text(text)));
        var times = same.GetInt("times", 1) + (same == null ? 0 : 1);
        if (same != null)
        {
            gift = same["rewardInfo"].Select(item => new RewardInfo { Type = item.GetInt("type"), Num = item.GetInt("num") })
                .Concat(gift).Heaped();
            player[Letters].RemoveAll(letter => letter == same);
        }
        player[Letters].Add(new JsonValue
        {
            ["id"] = same?["id"] ?? $"m{number}",
            ["times"] = times,
            ["title"] = JsonValue.Text(title),
            ["desc"] = JsonValue.Text(text),
            ["begin"] = player.Now,
            ["end"] = player.Now + (keeps == 0 ? TenYears : (long)keeps * Days.Day),
            ["type"] = 0,
            ["rewardInfo"] = Json.Items([.. gift]),
            ["source"] = "",
            ["created"] = player.Now,
            ["isRead"] = 0,
            ["isRecv"] = 0,
        });
        if (player[Letters].GetLength() > MostLetters && player[Letters].FirstOrDefault(letter => IsDone(player, letter)) is { } oldest)
            Remove(player, oldest);
        player.TellOnline(NetCall.ON_SYNC_MESSAGE, JsonValue.Array(new JsonValue { ["type"] = InboxChanged }));
    }

    /// <summary>The client only hears that a letter has come. The one that it has missed is among the unread.</summary>
    [Hears]
    private static void TellUnread(Player player, LineRestored _)
    {
        var unread = player[Letters].Where(letter => letter.GetInt("isRead") == 0).ToList();
        if (unread.Count > 0)
            player.Tell(NetCall.ON_MAIL_DATA, JsonValue.Array(unread));
    }

    /// <summary>
    /// Letters that a fast clock has dated come as if they had been sent now, or the client would take all later ones for old.
    /// </summary>
    [Hears]
    private static void Date(Player player, ClockPutBack clock)
    {
        foreach (var letter in player[Letters].Where(letter => letter.GetLong("created") > player.Now))
        {
            foreach (var moment in (string[])["begin", "created", "end"])
                letter[moment] = letter.GetLong(moment) - letter.GetLong("created") + player.Now;
        }
    }

    private static bool HasParcel(JsonValue letter) => letter.GetInt("isRecv") == 0 && letter["rewardInfo"].GetLength() > 0;

    private static bool IsExpired(Player player, JsonValue letter) => player.Now >= letter.GetLong("end");

    /// <summary>Nothing is left to take. Parcels are never thrown away together with other letters.</summary>
    private static bool IsDone(Player player, JsonValue letter) =>
        !HasParcel(letter) && (letter.GetInt("isRead") > 0 || IsExpired(player, letter));

    private static JsonValue Find(Player player, Arguments args)
    {
        var id = args.Text("msgId");
        return player[Letters].Find("id", JsonValue.Text(id)) ?? throw new Refusal(Refused.MailExpired, id);
    }

    [Command(NetProtocol.ON_LOAD_MAIL)]
    private static void Load(Player player, Arguments args)
    {
        var lastTime = player.KnownUntil(args.Long("lastTime"));
        // Two letters may come in one second, of which the client knows the first alone.
        var letters = player[Letters].Where(letter => letter.GetLong("created") >= lastTime).ToList();
        if (letters.Count > 0)
            player.Tell(NetCall.ON_MAIL_DATA, JsonValue.Array(letters));
    }

    [Command(NetProtocol.ON_READ_MAIL)]
    private static void Read(Player player, Arguments args)
    {
        var letter = Find(player, args);
        letter["isRead"] = 1;
        TellStates(player, [letter]);
    }

    [Command(NetProtocol.ON_GET_MAIL)]
    private static void Take(Player player, Arguments args)
    {
        var letter = Find(player, args);
        Refusal.Unless(HasParcel(letter), Refused.AlreadyClaimed);
        Open(player, [letter]);
    }

    [Command(NetProtocol.ON_GET_ALL_MAIL)]
    private static void TakeAll(Player player, Arguments args)
    {
        var letters = player[Letters].Where(HasParcel).ToList();
        Refusal.If(letters.Count == 0, Refused.AlreadyClaimed);
        Open(player, letters);
    }

    [Command(NetProtocol.ON_DEL_MAIL)]
    private static void Delete(Player player, Arguments args)
    {
        var letter = Find(player, args);
        Refusal.Unless(IsDone(player, letter) || IsExpired(player, letter), Refused.BadArguments);
        Remove(player, letter);
    }

    [Command(NetProtocol.ON_DEL_ALL_MAIL)]
    private static void DeleteAll(Player player, Arguments args)
    {
        var letters = player[Letters].Where(letter => IsDone(player, letter)).ToArray();
        Refusal.If(letters.Length == 0, Refused.BadArguments);
        Remove(player, letters);
    }

    /// <summary>All parcels show in one popup.</summary>
    private static void Open(Player player, List<JsonValue> letters)
    {
        foreach (var letter in letters)
        {
            foreach (var item in letter["rewardInfo"])
                player.Give(item.GetInt("type"), item.GetLong("num"), shown: true);
            letter.Add("isRead", 1).Add("isRecv", 1);
        }
        TellStates(player, letters);
        player.Count(ParcelsTaken, letters.Count);
    }

    private static void Remove(Player player, params JsonValue[] letters)
    {
        player.Tell(NetCall.ON_MAIL_REMOVE, JsonValue.Array(letters.Select(letter => letter["id"])));
        player[Letters].RemoveAll(letters.Contains);
    }

    private static void TellStates(Player player, IEnumerable<JsonValue> letters) =>
        player.Tell(NetCall.ON_MAIL_STATE, JsonValue.Array(letters.Select(letter => new JsonValue
        {
            ["id"] = letter["id"],
            ["isRead"] = letter["isRead"],
            ["isRecv"] = letter["isRecv"],
        })));

    [Console("letter", "id")]
    private static void Send(Player player, Arguments args) =>
        Post.Send(player, args.Text("id"), [], ("board", "Arena"), ("place", "1"), ("guild", "Soup Committee"));
}
