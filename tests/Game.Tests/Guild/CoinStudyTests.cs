/*
 * Checks on the server alone that a guild's studies raise the coins paid by the places they belong
 * to. The theory lets one player without and one with the finished study send the same command,
 * and compares what reaches their bags. The second test follows the coins of a fallen guild boss
 * into the letter of somebody who only struck him. Study is the common way to a guild with a given
 * study level.
 */
using Sixways.Game.Tests.Server;
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Guild;

/// <summary>"More coins from" a place means from its chests, too.</summary>
public sealed class CoinStudyTests : IDisposable
{
    private const int SharedPurse = 11, LongerCarts = 12, HonestCounting = 51, LastLevel = 10;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(SharedPurse, ON_SERVER_BATTLE_CHECK)]
    [InlineData(SharedPurse, ON_STORY_SWEEP)]
    [InlineData(SharedPurse, ON_GET_CHAPTER_WAVE_REWARD)]
    [InlineData(SharedPurse, ON_GET_CHAPTER_RE)]
    [InlineData(LongerCarts, GET_BOX_REWARD)]
    [InlineData(HonestCounting, ON_SOCIETY_BATTLE_OVER)]
    [InlineData(HonestCounting, ON_GET_SOCIETY_BOSS_BOX_REWARD)]
    public void AStudyCountsInAllThatItsPlacePays(int study, int command)
    {
        var coin = study == HonestCounting ? KnapsackType.SocietyCoin : KnapsackType.Coin;
        // The table holds percent, so 100 turns it into a share.
        var bonus = PackagedTables.Shipped.Lookup<GuildRows>().TechnologyLevel(study, LastLevel)!.Value / 100;
        // The plain pay comes from a server of its own, so that neither payment changes the
        // conditions of the other.
        using var other = new TestServer();
        var (plain, more) = (Pay(other, level: 0), Pay(server, LastLevel));
        // Rounding may add up to one coin to the exact product. The .01 below it only takes up the
        // inexactness of floating point.
        Assert.InRange(more, plain * (1 + bonus) - .01, plain * (1 + bonus) + 1);

        long Pay(TestServer at, int level)
        {
            var (bot, honest) = (HonestCommands.NewPlayer(at), HonestCommands.ByCode[command]);
            // LeadUp brings the player to where the command is allowed, and the study is set after
            // it. The plain player gets a guild as well, with the study at level 0, so the level
            // alone makes the difference.
            honest.LeadUp(at, bot);
            at.Running.Change(player => Study(player, study, level), bot.PlayerId);
            return bot.Do(command, honest.Json).BagChange(coin);
        }
    }

    [Fact]
    public void WhoeverHasFoughtTheGuildsBossGetsMoreByLetterWhenHeFalls()
    {
        var (feller, fighter) = (server.NewPlayer("feller"), server.NewPlayer("fighter"));
        server.Running.Change(
            player =>
            {
                // The feller founds the guild with the study at its last level, and the fighter
                // joins it before he strikes. The blow of 10 is what earns him a share when the
                // other one fells the boss.
                var (guild, other) = (Study(player, HonestCounting, LastLevel), player.Turn.Find(fighter.PlayerId)!);
                Membership.Enter(guild, other);
                var boss = GuildBoss.Of(guild, player.Turn);
                boss.Strike(other, 10);
                boss.Fall(player);
            },
            feller.PlayerId);
        var gifts = server.Running.Read(
            player => player[new("letters", "[]")].SelectMany(letter => letter["rewardInfo"]).ToList(), fighter.PlayerId);
        // Single also demands that the guild coins come as one gift and not as a pay with a
        // separate bonus.
        Assert.Equal(18, gifts.Single(gift => gift.GetInt("type") == KnapsackType.SocietyCoin).GetInt("num"));
    }

    /// <summary>
    /// Uses the player's guild, or founds one with him as its lord, and writes the level straight
    /// into the record, without cost or waiting. The name needs its LocalServer prefix because
    /// Guild alone means this namespace here.
    /// </summary>
    private static LocalServer.Guild Study(LocalServer.Player player, int study, int level)
    {
        if (LocalServer.Guild.Of(player) is not { } guild)
        {
            guild = LocalServer.Guild.Found(player.Turn, "purse", new() { ["name"] = "Late Lunch", ["lord"] = player.Id });
            Membership.Enter(guild, player, SocietyDuty.Lord);
        }
        guild.Record["technologies"][$"{study}"] = new JsonValue { ["level"] = level, ["end"] = 0 };
        return guild;
    }
}
