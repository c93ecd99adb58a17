/*
 * Sends commands straight to a local server through a bot and checks what it grants, refuses and
 * stores. Send is used where a refusal is read from "sc", Do where the command is meant to go
 * through. State is mostly read back with Reload, so the tests judge what the server keeps. Give,
 * Wear and Outfit prepare gear by its uuid, and Hero fetches one hero's current record.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Items;

public sealed class ServerTests : IDisposable
{
    private const int Joss = Roster.FirstHero;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public ServerTests() => bot = server.NewPlayer();

    /// <summary>
    /// The bot plays on this server, so it goes first.
    /// </summary>
    public void Dispose()
    {
        bot.Dispose();
        server.Dispose();
    }

    /// <summary>
    /// Two of the item are always there, so each row is refused for its own reason, such as asking
    /// for 3, for -1, or for a reward the box does not offer.
    /// </summary>
    [Theory]
    [InlineData(NetProtocol.ON_KNAPSACK_GET, 60001, 3, 0, Refused.NotEnoughItems)]
    [InlineData(NetProtocol.ON_KNAPSACK_GET, 60001, -1, 0, Refused.BadArguments)]
    [InlineData(NetProtocol.ON_KNAPSACK_GET, 61008, 1, 0, Refused.LevelTooLow)]
    [InlineData(NetProtocol.ON_KNAPSACK_GET, 60023, 1, 0, Refused.BadArguments)]
    [InlineData(NetProtocol.ON_KNAPSACK_GET, 62001, 1, 0, Refused.BadArguments)]
    [InlineData(NetProtocol.ON_KNAPSACK_BOX, 62001, 1, 7004, Refused.BadArguments)]
    [InlineData(NetProtocol.ON_EQUIP_COMPOUND, 25111, 1, 0, Refused.NotEnoughItems)]
    [InlineData(NetProtocol.ON_EQUIP_COMPOUND, 31011, 1, 0, Refused.BadArguments)]
    public void ARefusedUseTakesNothing(int command, int item, int num, int rewardId, int status)
    {
        bot.Console($"give {item} 2");
        // The item goes under both names, so one set of arguments serves all three commands.
        var reply = bot.Send(command, new() { ["type"] = item, ["debrisId"] = item, ["num"] = num, ["rewardId"] = rewardId });
        Assert.Equal((status, 2), (reply.GetInt("sc"), bot.Count(item)));
    }

    [Fact]
    public void EachChestGivesExactlyOneOfItsEntries()
    {
        bot.Console("level 30");
        bot.Console("give 61007 200");
        bot.Do(NetProtocol.ON_KNAPSACK_GET, new() { ["type"] = 61007, ["num"] = 200 });
        var pieces = bot.Reload()["equipInfo"].Select(piece => piece.GetInt("equipId")).ToList();
        // 200 chests must give 200 pieces, neither more nor fewer, and among them all 12 kinds.
        Assert.Equal((200, 12), (pieces.Count, pieces.Distinct().Count()));
    }

    [Fact]
    public void WhateverCanBeOpenedOpensByTheHundreds()
    {
        const int many = 999;
        bot.Console("grow 60");
        var rows = new ItemRows(PackagedTables.Shipped);
        // Packages without contents are left out, as there is nothing to open. Choice 0 stands for
        // none, so both lists share one shape.
        var packages = rows.Items.Values.Where(item => item.Type == (int)BagType.Package && rows.ContentsOf(item).Count > 0)
            .Select(item => (Command: NetProtocol.ON_KNAPSACK_GET, item.Id, Choice: 0)).ToList();
        var choices = rows.Boxes.Values.SelectMany(rewards => rewards)
            .Select(reward => (Command: NetProtocol.ON_KNAPSACK_BOX, Id: reward.BoxId, Choice: reward.RewardId)).ToList();
        // Assert.All passes on an empty list, so both sources must first prove to hold something.
        Assert.NotEmpty(packages);
        Assert.NotEmpty(choices);
        Assert.All(packages.Concat(choices), opened =>
        {
            bot.Console($"give {opened.Id} {many}");
            bot.Do(opened.Command, new() { ["type"] = opened.Id, ["num"] = many, ["rewardId"] = opened.Choice });
        });
    }

    [Fact]
    public void GearChangesHandsAndWhatItReplacesComesOff()
    {
        bot.Console("give 70003 1");
        // The order matters: the check of wearers below expects the plain hat first and the finer
        // one second.
        var (hat, finerHat) = (Give(20131), Give(20231));
        var bare = Hero(Joss).GetInt("battleSword");
        Wear(Joss, hat);
        Wear(70003, finerHat);
        var dressed = Hero(70003).GetInt("battleSword");
        // One command has two effects: the finer hat leaves 70003, and the plain one comes off
        // Joss, whose wearer entry goes back to 0.
        Wear(Joss, finerHat);
        Assert.Equal([0, Joss], bot.Reload()["equipInfo"].Select(piece => piece.GetInt("userId")));
        // Both sides of the bond are checked: the new wearer has the uuid in slot "3", and the
        // former one has no such key at all.
        Assert.Equal((finerHat, false), (Hero(Joss)["equipInfo"].GetString("3"), Hero(70003)["equipInfo"].HasKey("3")));
        Assert.True(Hero(70003).GetInt("battleSword") < dressed);
        var byFormerWearer = bot.Send(NetProtocol.ON_UNDRESS_EQUIP, new() { ["heroId"] = 70003, ["equipId"] = finerHat });
        Assert.Equal(Refused.BadArguments, byFormerWearer.GetInt("sc"));
        bot.Do(NetProtocol.ON_UNDRESS_EQUIP, new() { ["heroId"] = Joss, ["equipId"] = finerHat });
        Assert.Equal(bare, Hero(Joss).GetInt("battleSword"));
    }

    /// <summary>
    /// In the first row the hat alone could be worn, but the wrong piece beside it must refuse the
    /// outfit as a whole, leaving no part of it on.
    /// </summary>
    [Theory]
    [InlineData(Refused.WrongKindOfGear, 20131, 20112)]
    [InlineData(Refused.GearTooHeavy, 20811, 20821, 20831, 20841, 20851, 20861)]
    public void WhatCannotBeWornLeavesTheHeroAsItWas(int status, params int[] equipIds)
    {
        Assert.Equal(status, bot.Send(NetProtocol.ON_EQUIP_ONE_WEAR, Outfit(equipIds)).GetInt("sc"));
        Assert.Empty(Hero(Joss)["equipInfo"].Members);
    }

    [Fact]
    public void AWholeSuitStrengthensTheLordUntilItIsTakenOff()
    {
        // The whole record is compared as text, so after taking the suit off every member must be
        // back at its former value.
        var before = bot.Reload()["mainHeroInfo"].ToJson();
        bot.Do(NetProtocol.ON_EQUIP_ONE_WEAR, Outfit(20111, 20121, 20131, 20141, 20151, 20161));
        Assert.NotEqual(before, bot.Reload()["mainHeroInfo"].ToJson());
        bot.Do(NetProtocol.ON_EQUIP_ONE_TAKEOFF, new() { ["heroId"] = Joss });
        Assert.Equal(before, bot.Reload()["mainHeroInfo"].ToJson());
        // Data is read without another Reload, since the line above has just made one.
        Assert.All(bot.Data["equipInfo"], piece => Assert.Equal(0, piece.GetInt("userId")));
    }

    [Fact]
    public void StrengtheningCostsEveryLevelAndEndsAtThePlayers()
    {
        bot.Console("level 6");
        var sword = Give(20111);
        Wear(Joss, sword);
        var power = Hero(Joss).GetInt("battleSword");
        // Two levels at 40 each bring the sword from 1 to 3.
        Assert.Equal(-(40 + 40), bot.Do(NetProtocol.ON_EQUIP_STRENGTH, new() { ["id"] = sword, ["count"] = 2 })
            .BagChange(KnapsackType.Coin));
        Assert.True(Hero(Joss).GetInt("battleSword") > power);
        JsonValue More(int count) =>
            new() { ["heroId"] = Joss, ["equipInfo"] = JsonValue.Array(new JsonValue { ["id"] = sword, ["count"] = count }) };
        // 3 + 4 would pass the player's level 6 and is refused, while 3 + 3 just reaches it.
        Assert.Equal(Refused.LevelTooLow, bot.Send(NetProtocol.ON_EQUIP_ONE_SMITHYSTRENG, More(4)).GetInt("sc"));
        bot.Do(NetProtocol.ON_EQUIP_ONE_SMITHYSTRENG, More(3));
        bot.Console("level 3");
        // At player level 3 the command is closed, even for a count of 0, and the sword keeps its
        // level 6.
        Assert.Equal(Refused.NotOpen, bot.Send(NetProtocol.ON_EQUIP_ONE_SMITHYSTRENG, More(0)).GetInt("sc"));
        Assert.Equal(6, bot.Reload()["equipInfo"][0].GetInt("level"));
    }

    private string Give(int equipId)
    {
        bot.Console($"give {equipId} 1");
        // The newest piece stands last in the list, which is how its uuid is found.
        return bot.Reload()["equipInfo"].Last().GetString("id");
    }

    private JsonValue Outfit(params int[] equipIds) =>
        new() { ["heroId"] = Joss, ["equipIds"] = JsonValue.Array(equipIds.Select(id => (JsonValue)Give(id))) };

    private void Wear(int heroId, string uuid) => bot.Do(NetProtocol.ON_DRESS_EQUIP, new() { ["heroId"] = heroId, ["equipId"] = uuid });

    /// <summary>
    /// Each call reloads, so compare values from separate calls rather than keep a record across a
    /// command. First throws if the hero is not owned.
    /// </summary>
    private JsonValue Hero(int heroId) => bot.Reload()["heroInfo"].First(hero => hero.GetInt("heroId") == heroId);
}
