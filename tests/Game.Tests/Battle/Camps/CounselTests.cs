/*
 * Computes battles on the server's side without showing them, and compares what PvpCounsel tells
 * the losing attackers with how the battle was set up. Teams come from Opponents.Make with a seed
 * and a day, are changed where a test needs it, and go through CampBattles.Document and
 * CampBattles.Compute. Where the counsel depends on chance, a test tries many seeds and asks for
 * one fitting text or for a share of victories.
 */
using Sixways.LocalServer;
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Battle.Camps;

/// <summary>Whoever has lost reads why, as the battle went.</summary>
public sealed class CounselTests : IDisposable
{
    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(10, 60, "Their power was")]
    [InlineData(20, 20, "You had nobody on the lower road. ")]
    public void TheCounselFitsTheDefeat(int ownDay, int theirDay, string begins)
    {
        var battle = game.Server.Running.Read(player =>
        {
            // The roads have five places each: nobody of the own camp stands on the last.
            var own = Opponents.Make(player.Turn, 1, new(ownDay, 1), [(0, 70001), (5, 70002), (6, 70003)]);
            var other = Opponents.Make(player.Turn, 2, new(theirDay, 1), [(0, 70004), (5, 70005), (10, 70006)]);
            return CampBattles.Compute(player.Tables, CampBattles.Document(player.Turn, PvpPlayId.Arena, [own], [other]));
        });
        // The counsel is for the loser, so a change of balance that lets the attackers win shows
        // up here and not as a wrong text.
        Assert.False(battle.IsAttackWin);
        Assert.StartsWith(begins, PvpCounsel.For(battle, PvpCampType.Attack));
    }

    /// <summary>
    /// Some rage skills strike everybody on the field, and he is among them. Only whose lord it was can do something for him.
    /// </summary>
    [Theory]
    [InlineData(true, "Battles on the road raise your lord above [A-Z][a-z]+ [0-9]+.")]
    [InlineData(false, "(With|It takes more than) [0-9]+% more power .*")]
    public void WhoeverLosesAWeakLordReadsThatItWasHimAndWhatWouldHelp(bool isOwn, string help)
    {
        const int strikesAll = 70004;
        var battle = game.Server.Running.Read(player =>
        {
            var own = Opponents.Make(player.Turn, 1, new(20, 1), [(0, 70001), (5, 70002), (10, 70003)]);
            var other = Opponents.Make(player.Turn, 2, new(20, 1), [(0, strikesAll), (5, 70005), (10, 70006)]);
            // The own lord has 1 health and all heroes int.MaxValue, so he falls with his 3 heroes
            // still standing, as the text below must say. The other lord is left as he is.
            foreach (var fighter in own["teamHeros"].Concat(other["teamHeros"]).Append(own["mainHero"]))
                fighter["battleProp"].Find("attr", (int)AttributeType.MaxHp)!["value"] = fighter == own["mainHero"] ? 1 : int.MaxValue;
            (own["mainHero"]["level"], other["mainHero"]["level"]) = (1, 2);
            // With the player's own id the lord is his, and he is told how to raise him. Without
            // it he can only be told how much more power it takes.
            if (isOwn)
                own["id"] = player.Id;
            return CampBattles.Compute(player.Tables, CampBattles.Document(player.Turn, PvpPlayId.Arena, [own], [other]));
        });
        Assert.False(battle.IsAttackWin);
        // The parameter is part of the pattern, and the anchors make sure that nothing stands
        // before or after the expected text.
        Assert.Matches($"^Your lord fell after .* with 3 heroes still standing. {help}$", PvpCounsel.For(battle, PvpCampType.Attack));
    }

    /// <summary>Camps like these often leave nobody on the field, and five seconds are enough for none.</summary>
    [Theory]
    [InlineData(60, "Nobody was left on either side")]
    [InlineData(5, "Time ran out")]
    public void WhoeverLosesUnbeatenReadsOfTheRule(int seconds, string begins)
    {
        // Both camps are made with the same seed and day, so they are equally strong. That makes
        // an undecided end likely, and one among the 40 seeds is enough.
        var counsels = game.Server.Running.Read(player => Enumerable.Range(1, 40).Select(seed =>
        {
            var document = CampBattles.Document(
                player.Turn, PvpPlayId.Arena, [Opponents.Make(player.Turn, seed, new(1, 1))],
                [Opponents.Make(player.Turn, seed, new(1, 1))]);
            // Has to be set before the battle is computed, because the time limit is read from the
            // document.
            document["timeout"] = seconds;
            var battle = CampBattles.Compute(player.Tables, document);
            return battle.IsAttackWin ? "" : PvpCounsel.For(battle, PvpCampType.Attack);
        }).ToList());
        Assert.Contains(counsels, counsel => counsel.StartsWith(begins, StringComparison.Ordinal));
    }

    /// <summary>Two who should change places are named only where that wins, and only to whoever places both.</summary>
    [Theory]
    [InlineData(PvpPlayId.Arena, false, true)]
    [InlineData(PvpPlayId.Arena, true, false)]
    [InlineData(PvpPlayId.CompareNotes, false, false)]
    public void WhoeverFollowsTheCounselWinsMostFights(int play, bool shared, bool isNamed)
    {
        var (named, fights, won) = game.Server.Running.Read(player =>
        {
            var (named, fights, won) = (0, 0, 0);
            for (var seed = 1; seed <= 80; seed++)
            {
                var own = Opponents.Make(player.Turn, seed, new(20, 1));
                // Gives one hero to somebody else, so the reader no longer places the whole team
                // and must not be told to change it.
                if (shared)
                    own["teamHeros"][0]["gpId"] = "friend";
                var other = Opponents.Make(player.Turn, seed + 100, new(20, 1));
                var document = CampBattles.Document(player.Turn, play, [own], [other]);
                var battle = CampBattles.Compute(player.Tables, document);
                if (battle.IsAttackWin || !PvpCounsel.For(battle, PvpCampType.Attack).Contains("change places", StringComparison.Ordinal))
                    continue;
                named++;
                var place = PvpCounsel.LookBack(battle, PvpCampType.Attack).Result.Better!;
                var heroes = document["attack"]["playerList"][0]["teamHeros"];
                // Carries out the advice in the document itself: the two heroes exchange their
                // slots, and both old values are read before either is written.
                var (one, mate) = (heroes.Find("heroId", place.Hero)!, heroes.Find("heroId", place.With)!);
                (one["index"], mate["index"]) = (mate.GetInt("index"), one.GetInt("index"));
                for (var luck = 0; luck < 20; luck++)
                {
                    // Each of the 20 fights gets a new seed, so the advice has to help in general
                    // and not only against the luck of the lost battle.
                    document["battleSeed"] = player.Random.NextInt64();
                    fights++;
                    won += CampBattles.Compute(player.Tables, document).IsAttackWin ? 1 : 0;
                }
            }
            return (named, fights, won);
        });
        // Up to 3 named cases among 80 seeds still count as none, and a play in which places are
        // named needs at least 4.
        Assert.Equal(isNamed, named > 3);
        // With 5 named cases there are 100 fights, of which 60 must be won. Without any case the
        // condition holds by itself.
        Assert.True(won >= 0.6 * fights, $"{won} of {fights} fights were won.");
    }

    /// <summary>So the formation says, at every age.</summary>
    [Fact]
    public void TheStrongestBelongInFront()
    {
        // The first place of each of the three roads, then the second of each. There are six
        // slots, so a team may have no more heroes than that.
        int[] slots = [0, 5, 10, 1, 6, 11];
        // The sign turns the sorting by power round: -1 puts the strongest on the first three
        // slots, 1 the weakest.
        var (front, behind) = game.Server.Running.Read(player => (Wins(player, -1), Wins(player, 1)));
        // The lead must be more than 5 in 100: against 700 victories, 735 would not be enough.
        Assert.True(front > 1.05 * behind, $"{front} fights are won with the strongest in front, {behind} with the weakest.");

        int Wins(LocalServer.Player player, int order) => ((int[])[3, 7, 20, 30, 60]).Sum(day => Enumerable.Range(1, 300).Count(seed =>
        {
            var own = Opponents.Make(player.Turn, seed, new(day, 1));
            foreach (var (place, hero) in own["teamHeros"].OrderBy(hero => order * hero.GetDouble("battleSword")).Index().ToList())
                hero["index"] = slots[place];
            // The list is brought back into the order of its slots after the heroes have been
            // given new ones.
            own["teamHeros"] = JsonValue.Array(own["teamHeros"].OrderBy(hero => hero.GetInt("index")));
            var document = CampBattles.Document(
                player.Turn, PvpPlayId.Arena, [own], [Opponents.Make(player.Turn, seed + 300, new(day, 1))]);
            // Both arrangements fight the same 1500 battles, 300 on each of 5 days, with the same
            // seeds. Only the places differ, so the difference in victories comes from them.
            document["battleSeed"] = seed;
            return CampBattles.Compute(player.Tables, document).IsAttackWin;
        }));
    }

    /// <summary>Teams that come one after the other meet a winner who stays.</summary>
    [Theory]
    [InlineData(12, 7, "alone beat 2 of your teams")]
    [InlineData(10, 10, "struck you hardest")]
    public void WhoeverLosesWithSeveralTeamsReadsWhoBeatThem(int firstDay, int lastDay, string says)
    {
        var counsels = game.Server.Running.Read(player => Enumerable.Range(1, 20).Select(seed =>
        {
            // In the first case the defenders' first team is ahead by two days and the second
            // behind by three, so one team can beat both attackers. In the other case all are of
            // the same day.
            var battle = CampBattles.Compute(player.Tables, CampBattles.Document(
                player.Turn, PvpPlayId.TeamArena3V3, [Team(seed, 10), Team(seed + 1, 10)],
                [Team(seed + 2, firstDay), Team(seed + 3, lastDay)]));
            return battle.IsAttackWin ? "" : PvpCounsel.For(battle, PvpCampType.Attack);

            JsonValue Team(int number, int day) => Opponents.Make(player.Turn, number, new(day, 1));
        }).ToList());
        // One fitting counsel among the 20 seeds is enough, since who wins and how depends on the
        // teams drawn.
        Assert.Contains(counsels, counsel => counsel.Contains(says, StringComparison.Ordinal));
    }
}
