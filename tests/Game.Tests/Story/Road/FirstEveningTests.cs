/*
 * A newcomer's first evening is played through the interface, from signing up to level 10, with
 * the heroes, gear and stars he should have by then. Newcomer does the walking and collects a
 * result for each battle, while the test checks the managers between the steps. The second test
 * only reads the tables of rewards.
 */
namespace Sixways.Game.Tests.Story.Road;

public sealed class FirstEveningTests : IDisposable
{
    private const int Joss = 70018, Lisbet = 70002, Yarrow = 70009, Fenna = 70015, Odrin = 70001, Corrie = 70020, Besh = 70010,
        Bramble = 70013;

    private readonly TestGame game = new();

    private static List<HeroInfo> Heroes => HeroManager.Instance.GetHeroInfoList();

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewcomerSignsUpAndGivesTheCrownRoadItsNamesBack()
    {
        var nell = new Newcomer(game);

        nell.SignUp();
        nell.SetOut();
        nell.Play(1);
        // Order sorts by id, so the expected heroes are listed by their numbers and not in the
        // order in which they join.
        Assert.Equal([Lisbet, Yarrow, Joss], Heroes.Select(hero => hero.heroId).Order());

        nell.GoHome();
        nell.CallForFree();
        nell.SetOut();
        nell.Play(2, 3, 4);
        Assert.InRange(nell.Results.Count(result => result.Stars < 3), 0, 3);

        nell.Play(5);
        nell.GoHome();
        nell.OpenPackages();
        nell.VisitSmithy();
        Assert.Contains(Heroes, hero => hero.grade == 1);

        nell.SetOut();
        nell.Play(6, 7, 8, 9, 10);
        nell.GoHome();

        Assert.True(game.Player.Sees("The Drum Road"));
        Assert.Equal(10, PlayerInfo.Instance.Level);
        Assert.Equal([Odrin, Lisbet, Yarrow, Besh, Bramble, Fenna, Joss, Corrie], Heroes.Select(hero => hero.heroId).Order());
        // OfType drops heroes who carry nothing in this place.
        Assert.Contains(
            Heroes.Select(static hero => hero.GetEquipInfoByPos(1)).OfType<EquipInfo>(), static weapon => weapon.intensifyLv > 5);
        Assert.Equal(32, nell.Results.Count);
        Assert.InRange(nell.Results.Count(result => result.Stars < 3), 1, 14);
    }

    /// <summary>What a victory brings is worth a look each time.</summary>
    [Fact]
    public void NoTwoFirstVictoriesInARowBringTheSamePiece()
    {
        game.Enter();
        var gear = EquipManager.Instance.Growth.Pieces;
        // Takes the first piece of gear among the rewards of each first victory, or 0 if there is
        // none. Two battles without gear may follow each other, which is why the check below asks
        // for more than 0.
        var pieces = StoryManager.Instance.Rows.Waves.Values.OrderBy(static wave => wave.Key)
            .Select(wave => wave.FirstRewardInfo.Select(static reward => reward.Type).FirstOrDefault(gear.ContainsKey)).ToList();
        Assert.DoesNotContain(pieces.Zip(pieces.Skip(1)), static pair => pair.First > 0 && pair.First == pair.Second);
    }
}
