/*
 * Sends forged, repeated and misattributed commands to a local server and checks that they gain
 * nothing, leave the neighbour alone and put nothing in the server's log. Each test case has its
 * own server with two players: the cheat, who sends, and the neighbour, whose state must stay as
 * it was. HonestCommands supplies a valid form of each command and the steps that lead up to it;
 * Forgeries and Variants derive the bad forms from that. Results are judged by status, by the
 * players' data after a reload, and by what KeptOf finds in the journal on disk.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server;

/// <summary>A client that knows the protocol and the sign key, and means no good.</summary>
public sealed class CheatingTests : IDisposable
{
    /// <summary>
    /// Used when CHEATS is absent or no whole number.
    /// </summary>
    private const int UsualTries = 500;
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The first cannot stand in an array. The last two are a hero and a piece of gear that only the neighbour owns.</summary>
    private static readonly string[] Nonsense =
    [
        "null", "-1", "-2147483648", "2147483647", "4294967297", "9223372036854775807", "1e300", "0.5", "true",
        "\"\"", "\"x\"", "\"../server\"", "{}", "[[]]", "70001", "\"e3\"",
    ];

    /// <summary>
    /// xUnit makes a new instance for each case, so log and journal hold only what that case has
    /// done.
    /// </summary>
    private readonly TestServer server = new();
    private readonly Bot neighbour, cheat;

    public CheatingTests()
    {
        neighbour = server.NewPlayer("neighbour");
        // The 70001 is also an entry of Nonsense, sent to ask for what the cheat does not own.
        // Change both together.
        Prepare(neighbour, "give 70001 1;give 20131 3");
        cheat = server.NewPlayer();
        // With too low a level or too little in the bag, a forged command could be refused for
        // that, and the test would prove nothing about the forged field.
        Prepare(cheat, "level 50;give 10000 9000;give 10001 9000000;give 10003 90000");
    }

    /// <summary>
    /// One case for each CommandAttribute on a static method of the server, so a new command is
    /// tested at once and fails until it has a row in HonestCommands.
    /// </summary>
    public static TheoryData<int> EveryCommand =>
    [
        .. typeof(GameServer).Assembly.GetTypes().SelectMany(type => type.GetMethods(Statics))
            .SelectMany(method => method.GetCustomAttributes<CommandAttribute>()).Select(mark => mark.Code),
    ];

    public void Dispose() => server.Dispose();

    /// <summary>
    /// The order matters: forgeries go first, while the honest command could still succeed, then
    /// the honest one, its repetition, and last the odd values that may be accepted.
    /// </summary>
    [Theory]
    [MemberData(nameof(EveryCommand))]
    public void OnlyTheHonestCommandCountsAndOnlyOnce(int code)
    {
        Assert.True(HonestCommands.ByCode.TryGetValue(code, out var honest), $"Command {code} needs a row in {nameof(HonestCommands)}.");
        honest.LeadUp(server, cheat);
        // The first login of a day brings a greeting, and the way here may have led into another day.
        cheat.Reload();
        neighbour.Reload();
        // State reloads too, so these snapshots are comparable only because the day's greeting has
        // already been given above.
        var (own, others) = (State(cheat), State(neighbour));

        foreach (var forged in Forgeries(honest, free: false))
            Assert.True(StatusOf(code, forged) != StatusCode.Success, $"Accepted: {forged.ToJson()}");
        // The name of a player who is logged in and a name without a login are refused with
        // different statuses.
        Assert.Equal(StatusCode.LoggedInElsewhere, StatusInTheNameOf(neighbour.PlayerId, honest));
        Assert.Equal(StatusCode.MustLogInAgain, StatusInTheNameOf("cast0001", honest));
        Assert.Equal(own, State(cheat));

        // The same opId is sent again after the connection was dropped, as by a client that missed
        // the reply. The second sending must change nothing; its status is not looked at.
        Assert.Equal(StatusCode.Success, cheat.Send(code, honest.Json, opId: "once").GetInt("sc"));
        own = State(cheat);
        cheat.Dispose();
        cheat.Send(code, honest.Json, opId: "once");
        Assert.Equal(own, State(cheat));
        // Without that opId it is a new request, and it succeeds only for commands marked as
        // repeatable.
        Assert.Equal(honest.Repeats, StatusOf(code, honest.Json) == StatusCode.Success);

        // Free fields may hold anything, so acceptance is no fault here; what counts is the
        // neighbour, the log and the journal below.
        foreach (var odd in Forgeries(honest, free: true))
        {
            // Earlier commands are sent again so that the odd one may find something to act on.
            // Their refusal does not matter.
            Array.ForEach(honest.After, earlier => StatusOf(earlier, HonestCommands.ByCode[earlier].Json));
            StatusOf(code, odd);
        }
        Assert.Equal(others, State(neighbour));
        Assert.Empty(server.Log);
        Assert.Equal("", KeptOf("2147483647", "4294967297", "9223372036854775807"));
    }

    /// <summary>A number that only a client knows, such as the damage of a fight, is never taken as it comes.</summary>
    [Theory]
    [InlineData(WORLD_BOSS_BATTLE_OVER, "injury")]
    [InlineData(ON_WILD_BOSS_BATTLE_END, "damage")]
    [InlineData(ON_SOCIETY_BATTLE_OVER, "injury")]
    [InlineData(HERO_TRIAL_SUBMIT_BATTLE_RESULT, "score")]
    public void WhatAFightBringsHasACeiling(int code, string field)
    {
        var honest = HonestCommands.ByCode[code];
        honest.LeadUp(server, cheat);
        // The status is left open: the report may be refused or cut down, but the number must not
        // reach the journal as sent.
        cheat.Send(code, honest.Json.Add(field, 1_999_999_999), "forged");
        Assert.Equal("", KeptOf("1999999999"));
        // The forged report has used up the fight, so an honest one cannot follow it.
        Assert.NotEqual(0, StatusOf(code, honest.Json));
    }

    /// <summary>Commands in any order, with nonsense in any field. CHEATS=100000 tries more of them.</summary>
    [Fact]
    public void NothingThatACheatTriesBreaksTheServerOrTakesFromANeighbour()
    {
        var tries = int.TryParse(Environment.GetEnvironmentVariable("CHEATS"), out var asked) ? asked : UsualTries;
        // The number of tries is also the seed: the same CHEATS repeats a run, while a larger one
        // draws another sequence instead of prolonging it.
        var (dice, commands, others) = (new Random(tries), HonestCommands.ByCode.Values.ToList(), State(neighbour));
        List<string> sent = [];
        for (var count = 0; count < tries; count++)
        {
            var command = commands[dice.Next(commands.Count)];
            var fields = command.Json;
            // One time in four the console lines that prepare this command go first, so that some
            // tries get past the first refusal.
            if (dice.Next(4) == 0)
                Array.ForEach(command.Before.Split(';', StringSplitOptions.RemoveEmptyEntries),
                    line => Tried(CONSOLE_OPERATION, new() { ["module"] = line }));
            foreach (var field in fields.GetKeys().Where(_ => dice.Next(3) == 0))
                fields[field] = JsonValue.Parse(Nonsense[dice.Next(Nonsense.Length)]);
            Tried(command.Code, fields);
            // Checked after each command, so the culprit is among the last lines listed.
            Assert.True(server.Log.IsEmpty, $"{string.Join('\n', server.Log)}\nafter\n{string.Join('\n', sent.TakeLast(12))}");
        }
        Assert.Equal(JsonValue.Parse(others)["bagInfo"].ToJson(), neighbour.Reload()["bagInfo"].ToJson());

        void Tried(int code, JsonValue fields)
        {
            sent.Add($"{code} {fields.ToJson()}");
            cheat.Send(code, fields);
        }
    }

    [Fact]
    public void ABattleWhoseFightsWereSweptAwayMeanwhileBringsNothing()
    {
        // The copy keeps the code and fields of the battle's end, but prepares as for a sweep and
        // puts the sweep last among the earlier commands, between the battle's start and its end.
        var (end, sweep) = (HonestCommands.ByCode[ON_SERVER_BATTLE_CHECK], HonestCommands.ByCode[ON_STORY_SWEEP]);
        (end with { Before = sweep.Before, After = [.. end.After, sweep.Code] }).LeadUp(server, cheat);

        Assert.NotEqual(StatusCode.Success, StatusOf(end.Code, end.Json));
    }

    [Theory]
    [InlineData(ON_THIRD_LOGIN, "'account':'quick_a','accountType':105")]
    [InlineData(ON_THIRD_ACCOUNT_BINDING, "'uid':'OWN','account':'a','accountType':102")]
    [InlineData(ON_KOLVAR_EMAIL_SIGN_UP, "'account':'a','password':'signpost','password2':'signpost'")]
    [InlineData(ON_KOLVAR_EMAIL_LOGIN, "'account':'a@inn.example','password':'signpost'")]
    [InlineData(ON_KOLVAR_EMAIL_BINDING, "'uid':'OWN','account':'a','password':'signpost'")]
    [InlineData(ON_GET_SERVERS, "'loginId':'OWN','page':1")]
    [InlineData(ON_LOGIN, "'loginId':'OWN','areaId':1")]
    [InlineData(CREATE_USER_INFO, "'loginId':'OWN','areaId':1,'heroId':1000")]
    [InlineData(ON_GET_ORDER_NO, "'loginId':'OWN','goodId':1")]
    public void NonsenseBeforeTheLoginBreaksNothingAndLeadsToNobodyElse(int code, string fields)
    {
        // OWN becomes the cheat's login, so a reply may name him but not the neighbour. Success is
        // allowed.
        foreach (var forged in Forgeries(new(code, fields.Replace("OWN", cheat.LoginId)), free: false))
        {
            var reply = cheat.Ask(code, forged).ToJson();
            Assert.False(reply.Contains(neighbour.LoginId) || reply.Contains(neighbour.PlayerId), forged.ToJson());
        }
        Assert.Empty(server.Log);
    }

    private static void Prepare(Bot bot, string lines) =>
        Array.ForEach(lines.Split(';', StringSplitOptions.RemoveEmptyEntries), line => bot.Console(line));

    private static string State(Bot bot) => bot.Reload().ToJson();

    /// <summary>
    /// The two values of free split the top-level fields between them; fields nested deeper follow
    /// the one they lie in.
    /// </summary>
    private static IEnumerable<JsonValue> Forgeries(HonestCommand honest, bool free) =>
        Variants(honest.Json, field => honest.Free.Contains(field) == free);

    /// <summary>The object or array with one thing in it missing, or replaced by nonsense, however deep it lies.</summary>
    private static IEnumerable<JsonValue> Variants(JsonValue json, Func<string, bool>? takesPart = null)
    {
        // A plain value yields nothing. For {"a":[5]} there are 32 variants: one without a, 16
        // with nonsense for a, and 15 with nonsense for the 5.
        foreach (var (key, member) in json.IsObject() ? json.Members.Where(member => takesPart?.Invoke(member.Key) ?? true) : [])
        {
            var without = json.DeepCopy();
            without.Remove(key);
            yield return without;
            // Each variant starts from a fresh copy, so it differs from the honest form in one
            // place only.
            foreach (var other in Nonsense.Select(JsonValue.Parse).Concat(Variants(member)))
                yield return json.DeepCopy().Add(key, other);
        }
        // Only the first element is varied; the rest follow unchanged. Skip(1) leaves out null.
        foreach (var other in json.IsArray() ? Nonsense.Skip(1).Select(JsonValue.Parse).Concat(Variants(json[0])) : [])
            yield return JsonValue.Array(json.Skip(1).Prepend(other));
    }

    /// <summary>
    /// The sections that hold one of these numbers. Some alarms never come, and the cloister keeps the strays that a player brings with
    /// him: the stronger he says they are, the worse for him.
    /// </summary>
    private string KeptOf(params string[] numbers)
    {
        // The server is still running and may have the journal open for writing, hence the shared
        // access.
        using var journal = new StreamReader(
            new FileStream(Path.Combine(server.Folder, "journal"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        // Each line is a JSON object of documents with their sections. The pattern wants a
        // bracket, colon or comma before the number and a comma or closing bracket after it, so
        // {"n":2147483647} is found, but not the same digits in quotes or within a longer number.
        // The result is empty if nothing matches.
        return string.Join(", ",
            from line in journal.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries)
            from document in JsonValue.Parse(line).Members
            from section in document.Value["sections"].Members
            where section.Key is not ("alarms" or "lostCloister")
                && Array.Exists(numbers, number => Regex.IsMatch(section.Value.ToJson(), $@"[:\[,]{number}[,\]}}]"))
            select section.Key);
    }

    private int StatusOf(int code, JsonValue fields) => cheat.Send(code, fields).GetInt("sc");

    private int StatusInTheNameOf(string playerId, HonestCommand honest)
    {
        // A second connection that takes a player's id without logging in.
        using var impostor = server.Connect();
        impostor.PlayerId = playerId;
        return impostor.Send(honest.Code, honest.Json).GetInt("sc");
    }
}
