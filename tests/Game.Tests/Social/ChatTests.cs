/*
 * Checks the chat on the server without any screen: bots send requests, and the tests read the
 * status of a reply or the lines in it. Messages travel in Base64, so Encode packs what is sent,
 * and Lines and Text unpack what comes back. Time moves through the console's "wait", which also
 * brings along what the cast has said meanwhile. Restarting the server between saying and reading
 * shows that a line was stored and not just held in memory.
 */
using System.Text;
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Social;

/// <summary>The server's side: who hears what, and what a line may be.</summary>
public sealed class ChatTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void WhatOneSaysAllWhoAreOnlineHearAndLaterComersFindIt()
    {
        var (one, two) = (Talker("one"), Talker("two"));
        // The spaces at the ends, the line break and the invisible direction mark go, and what is
        // left between the words shrinks to one space. The speaker gets the cleaned line back just
        // as the listener does.
        Assert.Equal("Hello [5]", Lines(Say(one, "  Hello \r\n\u202e [5] ")).Single());
        Assert.Equal("Hello [5]", Lines(JsonValue.Parse(two.Read())).Single());
        server.Restart();
        var past = Talker("three").Do(NetProtocol.ON_LOAD_DM_MSG).Notified(NetCall.ON_LOAD_DM_MSG).Single();
        Assert.Contains("Hello [5]", past["worldChatInfo"].Select(Text));
    }

    [Fact]
    public void APrivateLineReachesOnePlayerAloneAndWaitsForTheAbsent()
    {
        var (one, two, three) = (Talker("one"), Talker("two"), Talker("three"));
        Whisper(one, two, "Psst");
        Assert.Equal("Psst", Lines(JsonValue.Parse(two.Read())).Single());
        two.Dispose();
        // The server learns of a closed connection only after a moment. Without this wait the next
        // line could still count as heard by the one who has left, and would not be kept for him.
        Assert.True(SpinWait.SpinUntil(() => server.Running.Read(player => player.Turn.Online.Count()) == 2, 30_000));
        Whisper(one, two, "Are you there?");
        server.Restart();

        // The same device name leads to the same player. His first request hands over the waiting
        // line, the second finds nothing, so it is delivered once.
        Assert.Equal("Are you there?", Lines(server.NewPlayer("two").Do(NetProtocol.ON_LOAD_DM_MSG)).Single());
        Assert.Empty(Lines(server.NewPlayer("two").Do(NetProtocol.ON_LOAD_DM_MSG)));
        Assert.Empty(three.Pushes);
    }

    [Fact]
    public void NobodyShoutsFloodsOrHidesAnythingInALine()
    {
        var bot = Talker("one");
        // Zero means accepted; other values give the reason for a refusal.
        int Status(string text) => Say(bot, text).GetInt("sc");
        // Nothing readable remains of these: blanks, invisible marks, accents without a letter and
        // half of a surrogate pair. The last is readable but, with 91 letters, one too long.
        Assert.All([" \t\n", "\u200b\u202e", "\u0301 \u0308\u20dd", "\ud83e", new string('a', 91)],
            text => Assert.Equal(Refused.NothingToSend, Status(text)));
        // Six lines in a row pass and the seventh is refused; after 30 seconds the bot may speak
        // again.
        Assert.Equal([0, 0, 0, 0, 0, 0, Refused.SpokeTooSoon], Enumerable.Range(0, 7).Select(number => Status($"{number}")));
        bot.Console("wait 30");
        Assert.Equal(0, Status("Sorry"));
        bot.Console("mute 600");
        Assert.Equal(Refused.SpokeTooSoon, Status("What?"));
        // This bot never had its level raised as Talker does, so the server does not let it speak
        // yet.
        Assert.NotEqual(0, Say(server.NewPlayer("newcomer"), "Hi").GetInt("sc"));
    }

    [Fact]
    public void TheOthersTalkAmongThemselvesAnswerAndNeverRepeatThemselvesWithinThreeDays()
    {
        var bot = Talker("one");
        List<string> heard = [];
        for (var day = 0; day < 2; day++)
            heard.AddRange(Lines(bot.Console($"wait {3600}")));
        Assert.InRange(heard.Count, 8, 80);
        // Goat Nine says the same to everything.
        var texts = heard.FindAll(text => !text.StartsWith("Meh"));
        Assert.Equal(texts.Count, texts.Distinct().Count());

        Assert.Equal("Come in, wipe your feet, have a bowl!", Answer("cast0009", "Hello"));
        Assert.Contains(
            Answer("cast0009", "what about the goats"),
            new[] { "Two roads, and they run. Somebody slow them, please.", "Meh. That is all they said." });
        Assert.StartsWith("Meh", Answer("cast0024", "Hello"));

        // Forty seconds are enough for the partner to answer. Type 3 picks the private lines out
        // of the general talk, Single demands exactly one, and the split cuts off a face at the
        // end: "Hello [5]" becomes "Hello".
        string Answer(string partner, string text)
        {
            bot.Do(NetProtocol.ON_SEND_PRIVATE_CHAT_MSG, new() { ["msg"] = Encode(text), ["chatId"] = partner });
            var lines = bot.Console("wait 40").Notified(NetCall.ON_SYNC_MESSAGE).SelectMany(lines => lines);
            return Text(lines.Single(line => line.GetInt("type") == 3)).Split(" [")[0];
        }
    }

    /// <summary>The first talks of the game: a neighbour says hello, and three people become friends.</summary>
    [Fact]
    public void NobodyWhoWritesToANewcomerRepeatsWhatHasBeenSaid()
    {
        var bot = server.NewPlayer("one");
        bot.Console("level 7");
        // Reaching level 8 sets off the first hello, at once or within the next 70 seconds, so
        // both replies are searched.
        var heard = PrivateLines(bot.Console("level 8")).Concat(PrivateLines(bot.Console("wait 70"))).ToList();
        Assert.Single(heard);
        var tansy = server.Running.Read(player => People.All.First(person => person.Name == "Tansy Dunn").Id);
        bot.Do(NetProtocol.ON_SEND_PRIVATE_CHAT_MSG, new() { ["msg"] = Encode("Who are you?"), ["chatId"] = tansy });
        heard.AddRange(PrivateLines(bot.Console("wait 70")));
        for (var time = 0; time < 2; time++)
        {
            bot.Do(NetProtocol.ON_SEND_PRIVATE_CHAT_MSG, new() { ["msg"] = Encode("Good night!"), ["chatId"] = tansy });
            heard.AddRange(PrivateLines(bot.Console("wait 70")));
        }
        foreach (var person in People.All.Take(5).ToList())
        {
            server.Running.Change(player => SmallTalk.Remark(player, "FRIEND", person));
            heard.AddRange(PrivateLines(bot.Console("wait 70")));
        }
        // One hello, one answer to the question, two to "Good night!" and five remarks from new
        // friends make 9. The count comes first, because a missing line would also leave the rest
        // distinct.
        Assert.Equal(9, heard.Count);
        Assert.Equal(heard.Count, heard.Distinct().Count());

        static IEnumerable<string> PrivateLines(JsonValue reply) => reply.Notified(NetCall.ON_SYNC_MESSAGE).SelectMany(lines => lines)
            .Where(line => line.GetInt("type") == 3).Select(line => Text(line).Split(" [")[0]);
    }

    private static string Encode(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    private static JsonValue Say(Bot bot, string text) => bot.Send(NetProtocol.ON_SEND_WORLD_CHAT_MSG, new() { ["msg"] = Encode(text) });

    private static void Whisper(Bot from, Bot to, string text) =>
        from.Do(NetProtocol.ON_SEND_PRIVATE_CHAT_MSG, new() { ["msg"] = Encode(text), ["chatId"] = to.PlayerId });

    /// <summary>
    /// Keeps only lines that carry a gpId, in the order in which they were pushed.
    /// </summary>
    private static List<string> Lines(JsonValue reply) => [.. reply.Notified(NetCall.ON_SYNC_MESSAGE).SelectMany(lines => lines)
        .Where(line => line.HasKey("gpId")).Select(Text)];

    private static string Text(JsonValue line) => Encoding.UTF8.GetString(Convert.FromBase64String(line.GetString("message")));

    /// <summary>
    /// Raises the level because a newcomer's lines are refused. The same device name gives the same
    /// player again, also after a restart.
    /// </summary>
    private Bot Talker(string device)
    {
        var bot = server.NewPlayer(device);
        bot.Console("level 9");
        return bot;
    }
}
