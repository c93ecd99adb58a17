/*
 * Lays the trial kinds out on the page's cards and leads from an open one to its level panel.
 * DrawState matches cards to kinds by position and gives each card a click that goes through Open.
 * A second Open takes a list of values and can show the page and a kind's levels in one go.
 */
namespace Sixways.Game.Trials;

/// <summary>The trials of the day: a door for each kind, open on its weekdays.</summary>
public sealed class TrialStoryPanelCtrl : UIRootComponent
{
    private readonly List<PictureCard> items = [];
    private readonly List<Sprite> icons = [];
    private readonly List<Badge> fightLabs = [];
    private Fact heroesLeft = null!;

    private static TrialLandManager Trials => TrialLandManager.Instance;

    public static TrialStoryPanelCtrl Create() => Create<TrialStoryPanelCtrl>("TrialStoryPanel");

    protected override void OnCreated()
    {
        base.OnCreated();
        // Which kinds are open depends on the day, so a new day has to redraw locks, greys and
        // badges.
        RedrawOn(Stale, SceneEvent.NEW_DAY_UPDATE);
    }

    protected override void DrawState()
    {
        heroesLeft.Value = $"{Trials.HeroCount()}";
        foreach (var (place, (card, icon, fightLab)) in items.Zip(icons, fightLabs).Index())
        {
            // Null once the kinds run out, which hides the place: with five cards and three kinds,
            // places 3 and 4 vanish.
            var kind = Trials.GetTrialStoryList().ElementAtOrDefault(place);
            var isOpen = kind is not null && Trials.IsOpen(kind);
            (card.Object.Active, icon.Object.Active, fightLab.Object.Active) = (kind is not null, kind is not null, isOpen);
            if (kind is null)
                continue;
            (card.Text, card.Picture) = (LanguageTool.GetText(kind.Name), kind.Bg);
            (icon.SpriteName, icon.Grey) = (kind.Icon, !isOpen);
            card.Note = Days(kind, "week_format_{0}");
            card.Lock = isOpen ? "" : LanguageTool.GetText("trial_story_open_tip");
            card.SetClick(() => Open(kind));
        }
    }

    /// <param name="values">The kind whose levels open at once.</param>
    [Function(WndType.TrialStory)]
    private static void Open(IReadOnlyList<int> values)
    {
        // The page comes first, so that the levels open after it. An empty list asks for kind 0;
        // an unknown or closed kind leaves just the page, without a tip.
        Create();
        if (Trials.GetTrialStoryEntity(values.ElementAtOrDefault(0)) is { } kind && Trials.IsOpen(kind))
            TrialLevelPanelCtrl.Create(kind);
    }

    private static void Open(TrialStoryEntity kind)
    {
        // Checked at the press, as the day may have changed since the card was drawn.
        if (Trials.IsOpen(kind))
            TrialLevelPanelCtrl.Create(kind);
        else
            WeakTipCtrl.Create(LanguageTool.GetText("open_format", Days(kind, "week_{0}")));
    }

    private static string Days(TrialStoryEntity kind, string names) =>
        LanguageTool.GetText("every") + string.Join(", ", kind.OpenTime.Select(day => LanguageTool.GetTextOf(names, day)));
}
