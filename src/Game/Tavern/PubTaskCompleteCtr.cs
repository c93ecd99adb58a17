/*
 * Shows the outcome of one finished errand in a popup. Create builds it from its template, then
 * Tell fills in the story and the portraits, and Pay the experience bar and the rewards. Both only
 * display: the amounts come from the errand's row, the level and the bar from the player's state
 * at the moment of opening.
 */
namespace Sixways.Game.Tavern;

/// <summary>Heroes are home from an errand: they tell how it went, and put their pay on the table.</summary>
public sealed class PubTaskCompleteCtr : UIComponent
{
    private const string PATH = "PubTaskComplete";
    private const float LordScale = 126;

    private Widget stand = null!;
    private Label story = null!;
    private Fact addExpV = null!;
    private Badge levelL = null!;
    private Progress slider = null!;
    private RewardRow grid = null!;
    private readonly List<PlayerIconCtr> heroes = [];

    public static void Create(BarTaskEntity row, IReadOnlyList<int> heroIds)
    {
        var popup = Create<PubTaskCompleteCtr>(PATH);
        popup.Tell(row, heroIds);
        popup.Pay(row);
    }

    private void Tell(BarTaskEntity row, IReadOnlyList<int> heroIds)
    {
        var names = heroIds.Select(id => LanguageTool.GetText(HeroManager.Instance.GetHeroConfigById(id)!.Name)).ToArray();
        story.Text = LanguageTool.GetText($"{row.Name}_story", names);
        foreach (var (place, icon) in heroes.Index())
        {
            icon.Object.Active = place < heroIds.Count;
            // An icon past the last hero is hidden, yet still refreshed: ElementAtOrDefault gives
            // it hero 0 where an index would throw.
            icon.RefreshHeroInfo(HeroManager.Instance.GetHeroInfoById(heroIds.ElementAtOrDefault(place)));
        }
    }

    private void Pay(BarTaskEntity row)
    {
        var (players, lord) = (PlayerManager.Instance, PlayerManager.Instance.GetPlayerMainHeroInfo());
        players.GetMainModel(stand.Object, LordScale)?.Get<Animator>()?.Play("Joy");
        levelL.Text = players.GetMainHeroTitle();
        addExpV.Value = $"+{row.RewardExp:N0}";
        var start = players.GetExpByLevelAnd(lord.level, PlayerLevelType.MainHeroExp);
        var end = players.GetExpByLevelAnd(lord.level + 1, PlayerLevelType.MainHeroExp);
        // A next level that costs 0 is taken as the end of the table, so the bar stands full.
        // Otherwise it counts within the level: with 1200 experience between 1000 and 1500 it
        // shows 200 of 500.
        if (end == 0)
            (slider.Text, slider.Value) = (LanguageTool.GetText("full_level_text"), 1);
        else
            slider.Show(lord.exp - start, end - start);
        grid.Show(GlobalConfig.Instance.pandoraBoxSwitch == 1
            ? [row.RewardInfo[0], new() { Type = KnapsackType.PandoraFragment, Num = row.BoxDebrisCount }]
            : [row.RewardInfo[0]]);
        grid.LeapOut();
    }
}
