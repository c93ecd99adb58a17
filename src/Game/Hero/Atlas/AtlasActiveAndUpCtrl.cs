/*
 * Shows a hero's entry in the book as it is and as it will be, and sends the request to make or
 * raise it. Create stores the hero and the callback, DrawState compares the row of the present
 * level with that of the target, and OnConfirm asks StarAtlasMgr for the change. The manager's
 * records have changed by the time OnMade or OnRaised runs, so the callback already sees the new
 * level.
 */
namespace Sixways.Game.Hero;

/// <summary>A hero's entry in the book: made once the hero has joined, and raised with the hero's stars. It pays star points.</summary>
public sealed class AtlasActiveAndUpCtrl : UIComponent
{
    private const string GUI_PATH = "AtlasActiveAndUpPanel";

    private DialogFrame frame = null!;
    private ItemPicture preIconSpr = null!, nextIconSpr = null!;
    private AttributeRows attrGrid = null!;
    private Label conditionLab = null!;
    private Button confirmBtn = null!;
    private HeroEntity heroEntity = null!;
    private Action? callback;

    private static StarAtlasMgr Atlas => StarAtlasMgr.Instance;

    /// <summary>-1 while there is no entry.</summary>
    private int Level => Atlas.GetHeroAtlasLevel(heroEntity.Id) ?? -1;

    /// <param name="done">Runs after the entry has been made or raised.</param>
    public static AtlasActiveAndUpCtrl Create(HeroEntity hero, Action? done = null)
    {
        var dialog = Create<AtlasActiveAndUpCtrl>(GUI_PATH);
        (dialog.heroEntity, dialog.callback) = (hero, done);
        return dialog;
    }

    /// <summary>One step catches up with all stars that the hero has gained.</summary>
    protected override void DrawState()
    {
        var (level, hero) = (Level, HeroManager.Instance.GetOwnHero(heroEntity.Id));
        // Without an entry the target is level 0. An entry at 2 for a hero with 5 stars goes to 5;
        // an entry at 5 with 5 stars shows 6 as a preview, though it can't be confirmed yet. A
        // target without a row means that the entry has reached its end.
        var target = level < 0 ? 0 : Math.Max(level + 1, hero?.starLevel ?? 0);
        var (now, next) = (RowAt(level), RowAt(target));
        frame.Text = LanguageTool.GetText(level < 0 ? "atlas_active_txt" : "atlas_levelup_txt");
        preIconSpr.Show(GameUtil.GetHeroIcon(heroEntity.Id), (int)heroEntity.Quality, level > 0 ? $"{level}" : "");
        nextIconSpr.Show(GameUtil.GetHeroIcon(heroEntity.Id), (int)heroEntity.Quality, target > 0 ? $"{target}" : "");
        preIconSpr.Grey = level < 0;
        attrGrid.Show(next == null ? Facts(now, now) : [PointsFact(level, target), .. Facts(now, next)]);
        var name = GameUtil.GetHeroName(heroEntity.Id);
        conditionLab.Text = next == null ? LanguageTool.GetText("reached_max_level")
            : level < 0 ? LanguageTool.GetText("had_hero_can_active_format", name)
            : LanguageTool.GetText("had_hero_star_can_levelup_format", name, target);
        conditionLab.Colour = next == null ? Palette.Bad : Palette.Honey;
        confirmBtn.Text = LanguageTool.GetText(level < 0 ? "fate_attr_activation" : "upgrade");
        confirmBtn.Grey = !Atlas.IsHeroCanStarUp(heroEntity.Id);
    }

    private HeroAtlasEntity? RowAt(int level) => Atlas.Growth.Heroes.GetValueOrDefault((heroEntity.Id, level));

    private AttributeFact PointsFact(int from, int to)
    {
        // Levels skipped on the way pay too: from 2 to 5 the rewards of 3, 4 and 5 are summed, and
        // a new entry, from -1 to 0, gets that of 0.
        var paid = Enumerable.Range(from + 1, to - from).SelectMany(level => RowAt(level)?.RewardInfo ?? [])
            .Where(reward => reward.Type == KnapsackType.StarRating).Sum(reward => reward.Num);
        return new(
            $"item_{KnapsackType.StarRating}", LanguageTool.GetText("atlas_total_num_title"), $"{Atlas.TotalPoints:N0}",
            $"{Atlas.TotalPoints + paid:N0}");
    }

    /// <summary>
    /// The next row decides which attributes are listed; one that the present row lacks counts from
    /// 0.
    /// </summary>
    private static IEnumerable<AttributeFact> Facts(HeroAtlasEntity? now, HeroAtlasEntity? next) => (next?.AddBattleProp ?? []).Select(
        entry => AttributeFact.Change(
            entry.Attr, now?.AddBattleProp.FirstOrDefault(had => had.Attr == entry.Attr)?.Value ?? 0, entry.Value));

    private void OnConfirm()
    {
        // The level is read while the request is made, before the answer changes it, so that a new
        // entry gets OnMade and not OnRaised.
        if (Atlas.IsHeroCanStarUp(heroEntity.Id))
            confirmBtn.SendOnce(() => Atlas.RaiseEntry(heroEntity.Id, Level < 0 ? OnMade : OnRaised));
    }

    private void OnMade() => EndThen(() =>
    {
        Tell("activation_success");
        callback.Call();
    });

    /// <summary>The entry stays open and shows what its next star gives.</summary>
    private void OnRaised()
    {
        Tell("upgrade_success");
        callback.Call();
    }

    private static void Tell(string news) => GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText(news), null);
}
