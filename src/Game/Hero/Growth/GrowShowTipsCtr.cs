/*
 * Shows short news of growth in one shared popup. The public Create methods turn heroes,
 * artifacts, gear or skills into a title with either attribute rows or one featured name and text,
 * and pass them to Show. Show reuses the living popup or creates one, lets Fill size and place it,
 * and starts the motion with PlayAni. When the hold is over, Fold shrinks it and HidePanel
 * switches it off, ready for the next call.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>
/// The light growth popup: it floats over everything, takes no touches and folds up by itself, or goes with its page. A newer growth
/// replaces the older.
/// </summary>
public sealed class GrowShowTipsCtr : Component
{
    private const int TitleRoom = 62, Rim = 20, IconHeight = 84, NameHeight = 38, MostInOneColumn = 6, ColumnWidth = 264, WidthBeside = 196;

    /// <summary>Beside what grows, more rows than these stand closer together.</summary>
    private const int MostWideRows = 4, RowHeight = 36, CloseRowHeight = 30;

    private const float PopSeconds = 0.25f, HoldSeconds = 1.1f, ReadingSeconds = 2.5f, HoldPerRow = 0.1f, FoldSeconds = 0.15f;

    /// <summary>A title alone would like to stand here, away from the middle, where rewards pop up at the same moment.</summary>
    private const float BareTitleY = -214;

    /// <summary>Smaller gains would read as none.</summary>
    private const float LeastGain = .05f;

    /// <summary>It folds up: were it to fade, its words would stand among those below it.</summary>
    private static readonly Vector3 Small = new(0.8f, 0.8f, 1), Folded = new(1, 0.02f, 1);

    /// <summary>
    /// The one popup, kept while hidden. It can be gone along with its page, so it is tested with
    /// Alive before use.
    /// </summary>
    private static GrowShowTipsCtr? growShowTipsCtr;

    private Tip bg = null!;
    private SceneObject top = null!;
    private Label title = null!, s_name = null!, s_desc = null!;
    private Widget feature = null!;
    private Sprite icon = null!;
    private AttributeRows rows = null!;
    private PlaySound playSound = null!;
    /// <summary>
    /// The motion now running, be it the pop with its hold or the fold; kept so that a newer one
    /// can stop it.
    /// </summary>
    private Motion? showing;

    /// <summary>A hero's new levels, and what they brought.</summary>
    public static GrowShowTipsCtr CreateByHero(HeroInfo oldInfo, HeroInfo info, GrowShowType type = GrowShowType.heroUpLevel)
    {
        // These gains skip the LeastGain filter, so an attribute that didn't change keeps its row.
        var gains = GlobalConfig.Instance.heroUpLevelShowAttr.Select(id => (AttributeType)id)
            .Select(attr => AttributeFact.Gain(attr, info.GetAttrValue(attr) - oldInfo.GetAttrValue(attr)));
        // Any other type gives the title alone; the gains are a lazy query and are then never
        // worked out.
        return Show(
            Text("grow_show_up_level_success"), type == GrowShowType.heroUpLevel ? [Levels(oldInfo.level, info.level), .. gains] : []);
    }

    /// <summary>New runes, and what it says on them. The hero may gain more: a share that he has of something grows with it.</summary>
    public static GrowShowTipsCtr CreateByRunes(HeroInfo oldInfo, HeroInfo info) => ShowGains(
        Text("grow_show_heraldry_inlay"),
        info.GetHeraldrys().Where(slot => !oldInfo.GetHeraldrys().ContainsKey(slot.Key))
            .SelectMany(slot => HeroManager.Instance.GetHeraldryConfigById(slot.Value)?.AddBattleProp ?? [])
            .AggregateBy(bonus => bonus.Attr, 0f, (sum, bonus) => sum + bonus.Value).Select(sum => (sum.Key, sum.Value)));

    /// <summary>Only what has risen is listed.</summary>
    public static GrowShowTipsCtr CreateByAttr(string title, IEnumerable<AddBattleProp>? attrList) =>
        ShowGains(title, attrList?.Select(prop => (prop.Attr, prop.Value)) ?? []);

    /// <summary>
    /// Compares all attributes of the hero, and drops those that fell or barely moved.
    /// </summary>
    public static GrowShowTipsCtr CreateByAttr(string title, HeroInfo oldInfo, HeroInfo info) =>
        ShowGains(title, Differences(oldInfo, info));

    public static GrowShowTipsCtr CreateByAttr(
        string title, IReadOnlyDictionary<AttributeType, float> oldAttrList, IReadOnlyDictionary<AttributeType, float> curAttrList) =>
        ShowGains(title, Differences(oldAttrList, curAttrList));

    /// <summary>
    /// Old entries of one attribute are added up first: 10 and 5 against a present 20 make a gain
    /// of 5. The sum comes off every present entry, so this counts on curProp naming an attribute
    /// once.
    /// </summary>
    public static GrowShowTipsCtr CreateByAttr(string title, IEnumerable<AddBattleProp> oldProp, IEnumerable<AddBattleProp> curProp) =>
        ShowGains(title, curProp.Select(now => (now.Attr, now.Value - oldProp.Where(old => old.Attr == now.Attr).Sum(old => old.Value))));

    public static GrowShowTipsCtr CreateBySkillUnlock(int skillId)
    {
        // An unknown skill gets an empty config, so the popup still opens.
        var skill = SkillManager.Instance.GetSkillLevelConfig(skillId, 1) ?? new();
        var popup = Show(Text("grow_show_skill_unlock"), [], (Text(skill.Name), Text(skill.Desc)));
        // The icon belongs to the popup, so it can be set only after Show has returned it.
        SkillManager.Instance.SetSkillIcon(skillId, popup.icon, skill.Icon, false);
        return popup;
    }

    public static GrowShowTipsCtr CreateUpLv(string upLvTitle, int lv) =>
        Show(Text("grow_show_up_level_success"), [new("sign_up", upLvTitle, $"{lv}", Colour: Palette.Good)]);

    /// <summary>New forge levels with the attributes, talents and skills that they have brought.</summary>
    public static GrowShowTipsCtr CreateArtifactStrength(ArtifactInfo artifact, int levelBefore)
    {
        var levels = new AttributeFact("sign_up", Text("artifact_strength_level"), $"{levelBefore}", $"{artifact.level}");
        // Paired by position, not by attribute: both lists must have the same order, and what one
        // has beyond the other is dropped.
        var gains = artifact.AttributesAt(levelBefore).Zip(
            artifact.curAttrList, (old, now) => AttributeFact.Gain(now.Attr, now.Value - old.Value));
        return Show(
            Text("grow_show_up_level_success"), [levels, .. gains, .. ArtifactLines.Opening(artifact, levelBefore, artifact.level)]);
    }

    /// <summary>
    /// Expects the artifact after its rise, and takes the star before it to be one lower.
    /// </summary>
    public static GrowShowTipsCtr CreateArtifactStar(ArtifactInfo artifact) => Show(
        Text("grow_show_up_star"), [new("star_lit", Text("upstage"), $"{artifact.starLevel - 1}", $"{artifact.starLevel}")]);

    /// <summary>The highest level before and after a breakthrough.</summary>
    public static GrowShowTipsCtr CreateArtifactBreach(int lv_1, int lv_2, string title = "", string desc = "") => Show(
        title == "" ? Text("artifact_breach_success") : title,
        [new("sign_up", desc == "" ? Text("artifact_breach_max_level_up") : desc, $"{lv_1}", $"{lv_2}")]);

    public static GrowShowTipsCtr CreateEquipPotentialActive(EquipDevourEntity entity)
    {
        var popup = Show(Text("potential_active"), [], (Text(entity.PotentialName), GearTexts.Potential(entity)));
        popup.icon.SpriteName = $"potential_icon_{entity.PotentialLevel}";
        return popup;
    }

    /// <summary>
    /// Only switches the popup off; it isn't destroyed, and without a living one nothing happens.
    /// GrowShowController calls this before it opens, and Fold when it ends.
    /// </summary>
    public static void HidePanel()
    {
        if (growShowTipsCtr.Alive())
            growShowTipsCtr.Object.Active = false;
    }

    private static string Text(string key) => LanguageTool.GetText(key);

    private static GrowShowTipsCtr ShowGains(string title, IEnumerable<(AttributeType Attr, float Gain)> gains) =>
        Show(title, [.. Gains(gains)]);

    private static AttributeFact Levels(int before, int after) => new("sign_up", Text("grow_show_up_level_lab"), $"{before}", $"{after}");

    /// <summary>
    /// A gain of 0.04 is dropped and one of 0.05 stays; losses fall out with the same test. If
    /// nothing is left, the popup is a title alone.
    /// </summary>
    private static IEnumerable<AttributeFact> Gains(IEnumerable<(AttributeType Attr, float Gain)> gains) =>
        gains.Where(entry => entry.Gain >= LeastGain).Select(entry => AttributeFact.Gain(entry.Attr, entry.Gain));

    private static IEnumerable<(AttributeType Attr, float Gain)> Differences(HeroInfo before, HeroInfo after) =>
        Differences(before.GetHeroAttr(), after.GetHeroAttr());

    /// <summary>
    /// Runs over the later attributes: one that is new counts from zero, and one that has vanished
    /// isn't listed.
    /// </summary>
    private static IEnumerable<(AttributeType Attr, float Gain)> Differences(
        IReadOnlyDictionary<AttributeType, float> before, IReadOnlyDictionary<AttributeType, float> after) =>
        after.Select(now => (now.Key, now.Value - before.GetValueOrDefault(now.Key)));

    /// <summary>
    /// Exactly one kind of content is meant at a time: with featured set, Fill sizes the popup for
    /// that text and not for the rows.
    /// </summary>
    private static GrowShowTipsCtr Show(string title, AttributeFact[] facts, (string Name, string Desc)? featured = null)
    {
        if (!growShowTipsCtr.Alive())
            growShowTipsCtr = UIComponent.Create<GrowShowTipsCtr>("GrowShowTips");
        UIManager.GetInstance().CreateTopLayer(growShowTipsCtr.Object);
        growShowTipsCtr.Fill(title, facts, featured);
        // Rows lengthen the hold: three give 1.1 + 3 × 0.1 = 1.4 seconds. A featured text gets a
        // fixed 2.5 to be read.
        growShowTipsCtr.PlayAni(featured == null ? HoldSeconds + HoldPerRow * facts.Length : ReadingSeconds);
        return growShowTipsCtr;
    }

    /// <summary>
    /// The order matters: columns, width and row height are set before the rows are shown, their
    /// used height gives the size of the background, and the place is worked out from that size.
    /// </summary>
    private void Fill(string heading, AttributeFact[] facts, (string Name, string Desc)? featured)
    {
        title.Text = heading;
        feature.Object.Active = featured != null;
        (s_name.Text, s_desc.Text) = featured ?? ("", "");
        var screen = UIManager.GetInstance().PeakUIComponent();
        var stage = screen as IShowsGrowth;
        // Null for a featured text, for a screen that isn't an IShowsGrowth and for one that names
        // no place; the layout then has its full width.
        var beside = featured != null ? null : stage?.GrowthPlace;
        // Seven rows take two columns, 528 wide unless the title is wider. Beside something there
        // is room for one column.
        rows.Columns = beside == null && facts.Length > MostInOneColumn ? 2 : 1;
        var titleWidth = (int)title.Measure(heading).X;
        rows.Width = beside == null ? Math.Max(rows.Columns * ColumnWidth, titleWidth) : WidthBeside;
        rows.RowHeight = beside != null && facts.Length > MostWideRows ? CloseRowHeight : RowHeight;
        rows.Show(facts);
        var content = featured == null ? new Vector2(rows.Width, rows.UsedHeight) : new(feature.Width, FeatureHeight());
        // Content of 264 by 72 makes 304 by 154. A bare title has no content height, so the lower
        // rim is left out and 62 remains.
        bg.Size = content + new Vector2(2 * Rim, TitleRoom + (content.Y > 0 ? Rim : 0));
        title.Size = new(bg.Width - Rim, title.Height);
        // The first place that exists wins. FeaturePlace marks the lower edge, so half the height
        // is added to reach the centre; a missing one makes the whole sum null and leads to the
        // middle, or to TitleHeight for a bare title.
        var place = beside ?? stage?.FeaturePlace + new Vector2(0, bg.Height / 2) ?? new(0, content.Y > 0 ? 0 : TitleHeight(screen));
        // The centre may not sink below half a height over the floor, so the lower edge stays on
        // or above it.
        var lowest = (stage?.GrowthFloor ?? IShowsGrowth.ScreenFloor) + bg.Height / 2;
        Transform.LocalPosition = new(place.X, Math.Max(place.Y, lowest), Transform.LocalPosition.Z);
        top.Transform.LocalPosition = new(0, bg.Height / 2, 0);
    }

    /// <summary>Few lines need no more room than the icon beside them.</summary>
    private float FeatureHeight() => Math.Max(IconHeight, NameHeight + s_desc.Measure(s_desc.Text).Y);

    /// <summary>
    /// Under a dialog's plate the upper edge of the popup meets PlateTop, which needs the
    /// background to have its size already.
    /// </summary>
    private float TitleHeight(UIComponent? screen) =>
        screen?.Object.Below<DialogFrame>() is { } dialog ? dialog.PlateTop - bg.Height / 2 : BareTitleY;

    private void PlayAni(float hold)
    {
        // An earlier show must stop first, or its fold would hide the new growth halfway.
        showing?.Stop();
        Object.Active = true;
        // Also undoes the flat scale that the last fold left behind.
        Transform.LocalScale = Small;
        playSound.Play();
        showing = Motion.Sequence(
            Motion.Scale(Object, Vector3.One, PopSeconds).Ease(Ease.OutBack),
            Motion.Pause(hold)).Then(Fold);
    }

    private void Fold()
    {
        showing?.Stop();
        // Hiding waits for the end of the fold, as an inactive popup would show none of it.
        showing = Motion.Scale(Object, Folded, FoldSeconds).Then(HidePanel);
    }
}
