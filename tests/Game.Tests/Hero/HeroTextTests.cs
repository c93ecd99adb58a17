/*
 * Fills the roster with all configured heroes, raises them to level 60, grade 5 and five stars,
 * and walks each one's pages and talent tabs to look for texts that do not fit. Faults are
 * gathered with the hero's name and reported together, so one run shows them all.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Hero;

/// <summary>After a month a hero's pages are full, and each hero has names of his own.</summary>
public sealed class HeroTextTests : IDisposable
{
    private const int Grade = 5;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void NoHeroHasATextThatHisPagesCutShort()
    {
        game.Enter();
        Regular.OfMonth.Come(game);
        foreach (var stranger in HeroManager.Instance.GetNotOwnHero())
            game.Console($"give {stranger.Id} 1");
        // The strangers have been given before, because the roster is now asked for each
        // configured hero. Reckon follows the new fields so that the attributes agree with them.
        game.Change(static player =>
        {
            foreach (var hero in HeroManager.Instance.GetHeroConfig().Keys.Select(hero => Roster.Owned(player, hero)))
            {
                (hero["level"], hero["grade"], hero["starLevel"]) = (60, Grade, 5);
                Roster.Reckon(player, hero);
            }
        });
        game.CloseDownTo<MainCtrl>();
        var faults = new List<string>();
        foreach (var hero in HeroManager.Instance.GetHeroInfoList().ToList())
        {
            var window = HeroDetailPanelCtrl.Create(hero);
            foreach (var page in new[] { HeroPages.Attributes, HeroPages.Stars, HeroPages.Equipment, HeroPages.Fates, HeroPages.Grade })
            {
                window.GoToPage(page);
                Read();
            }
            // Tabs count from 0, so this opens six of them.
            for (var grade = 0; grade <= Grade; grade++)
            {
                Interface.Find("HeroDetailRank/togs")!.Get<SubTabs>()!.Open(grade);
                Read();
            }

            // Settling comes first, so that the texts are measured on a finished page.
            void Read()
            {
                game.Settle();
                faults.AddRange(Legibility.FaultsOn(window, () => game.App.Step())
                    .Select(fault => $"{LanguageTool.GetText(hero.config.Name)}: {fault}"));
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }
}
