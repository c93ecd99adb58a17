/*
 * Leads through the heroes one page at a time, with their traits and skills, their entry in the
 * book and the way to the star pages. Fill picks the heroes of a quality and opens the first;
 * OpenAt puts one on the page, which DrawState draws together with the strip of portraits.
 * _heroConfigList, _curQuality and _curHeroEntity hold what is open, and the list has to be set
 * before OpenAt looks a hero up in it. OnAtlas opens the entry's dialog, whose success comes back
 * to OnActiveOrUpBack.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The book of all heroes. The portraits at its foot open them.</summary>
public sealed class CallAltarHeroPreviewCtrl : UIRootComponent, IShowsGrowth
{
    private const string GUI_PATH = "CallAltarHeroPreviewPanel";

    /// <summary>
    /// Stands in the order of the quality tabs, since OnSelectQualityBtn looks up a quality by the
    /// tab's index.
    /// </summary>
    private readonly List<HeroQuality> qualities = [];
    private HeroView heroView = null!;
    private Sprite qualitySpr = null!, campIcon = null!, occupation = null!;
    private Label nameLab = null!, titleLab = null!, memoLab = null!, contentLab = null!, waitActiveLab = null!;
    private Label starLab = null!;
    private Fact totalStarNumLab = null!;
    private Progress heroFragmentValueLab = null!;
    private SubTabs qualityBtns = null!, kinds = null!;
    private HeroTraits traits = null!;
    private SkillItem[] skillItems = [];
    private Button atlasBtn = null!, starAtlasBtn = null!;
    private UIEndlessList strip = null!;
    private List<HeroEntity> _heroConfigList = [];
    private HeroQuality _curQuality;

    /// <summary>The hero on the open page.</summary>
    public HeroEntity? _curHeroEntity { get; private set; }

    /// <summary>Below his smile, above the button.</summary>
    public Vector2 GrowthPlace => new(-157, -62);

    private static HeroManager Heroes => HeroManager.Instance;

    /// <param name="heroId">Where the book opens; 0 is its first page.</param>
    public static CallAltarHeroPreviewCtrl Create(int heroId = 0)
    {
        var book = Create<CallAltarHeroPreviewCtrl>(GUI_PATH);
        book.SetTitle(LanguageTool.GetText("hero_preview"));
        // Fill comes first even when a hero is asked for: it sets the list of all qualities, in
        // which OpenAt finds his place. An id without a row leaves the first page open.
        book.Fill(HeroQuality.None);
        if (Heroes.GetHeroConfigById(heroId) is { } row)
            book.OpenAt(row);
        return book;
    }

    public void OpenAt(HeroEntity row)
    {
        _curHeroEntity = row;
        heroView.Show(row);
        // Drawn at once, as DrawState hands the list to the strip, which can then be moved to the
        // hero's portrait.
        DrawNow();
        strip.RepositionNow(_heroConfigList.IndexOf(row));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        heroView.Clicked += OnAtlas;
        foreach (var entry in JsonUtility.ToObjectFromJS(GlobalConfig.Instance.heroQualitySelect))
        {
            qualities.Add((HeroQuality)entry.GetInt("quality"));
            qualityBtns.Add(qualities[^1] == HeroQuality.None ? LanguageTool.GetText("all") : QualityLook.Of((int)qualities[^1]).Letters);
        }
        // The entry's button depends on the hero's stars, the fragments on the bag, and the red
        // mark on both the bag and the lit stars.
        StaleOn(SceneEvent.ON_HERO_CHANGE, SceneEvent.ON_KNAPSACK_CHANGE, SceneEvent.UPDATE_STAR_ATLAS_RIGHT);
    }

    protected override void DrawState()
    {
        // If there are no heroes, Fill opens nobody and there is nothing to draw.
        if (_curHeroEntity is not { } row)
            return;
        var quality = QualityLook.Of((int)row.Quality);
        heroView.SetShade(!StarAtlasMgr.Instance.IsHeroActive(row.Id));
        qualitySpr.SpriteName = quality.LettersSprite;
        GameUtil.SetCampSprite(campIcon, row.Camp);
        GameUtil.SetHeroOccupation(occupation, row.Type);
        (nameLab.Text, nameLab.Colour) = (LanguageTool.GetText(row.Name), quality.Text.Readable());
        (titleLab.Text, memoLab.Text) = (LanguageTool.GetText(row.Title), LanguageTool.GetText(row.Memo));
        heroFragmentValueLab.Show(KnapsackManager.Instance.GetItemNum(row.DebrisId), Heroes.GetCallNumByDebris(row.Id));
        DrawAtlas(row);
        DrawBattle(row);
        strip.Show(_heroConfigList, (CallAltarHeroPreviewHeroItem item, HeroEntity each) => item.Init(each, each == _curHeroEntity));
    }

    /// <summary>
    /// Those whose entry can be made or raised, the others who have joined, and the strangers, each with the highest quality first.
    /// </summary>
    private static List<HeroEntity> PagesOf(HeroQuality quality) =>
    [
        .. Heroes.GetHeroConfig().Values.Where(row => quality == HeroQuality.None || row.Quality == quality)
            .OrderByDescending(row => (StarAtlasMgr.Instance.IsHeroCanStarUp(row.Id), Heroes.IsOwnHero(row.Id), row.Quality))
            .ThenBy(row => row.Id),
    ];

    /// <summary>A quality of which there is nobody changes nothing.</summary>
    private void Fill(HeroQuality quality)
    {
        // The pattern fails on an empty list before a field is changed, so the open hero and the
        // list shown still belong together.
        if (PagesOf(quality) is not [var first, ..] pages)
            return;
        (_curQuality, _heroConfigList) = (quality, pages);
        strip.ToStart();
        OpenAt(first);
    }

    /// <summary>Every hero who has joined can have an entry, which strengthens all heroes and pays star points.</summary>
    private void DrawAtlas(HeroEntity row)
    {
        atlasBtn.Object.Active = Heroes.IsOwnHero(row.Id);
        contentLab.Text = LanguageTool.GetText(
            atlasBtn.Object.Active ? "hero_star_up_can_level_up_hero_atlas" : "own_hero_can_active_hero_atlas");
        // Null means no entry and 0 one that was made without stars. Both leave starLab empty, but
        // 0 already offers the upgrade.
        var level = StarAtlasMgr.Instance.GetHeroAtlasLevel(row.Id);
        // His likeness stays dark until then, though he is here.
        waitActiveLab.Object.Active = atlasBtn.Object.Active && level == null;
        atlasBtn.Text = LanguageTool.GetText(level == null ? "fate_attr_activation" : "upgrade");
        starLab.Text = level > 0 ? LanguageTool.GetText("atlas_level_format", level) : "";
        // When nothing can be made or raised the button loses its emphasis but stays, since the
        // dialog also previews the next level.
        atlasBtn.Kind = StarAtlasMgr.Instance.IsHeroCanStarUp(row.Id) ? ButtonKind.Main : ButtonKind.Plain;
        totalStarNumLab.Value = $"{StarAtlasMgr.Instance.TotalPoints:N0}";
        starAtlasBtn.Red = StarAtlasMgr.Instance.IsStarAtlasRed();
        starAtlasBtn.Grey = !GotoFucManager.Instance.IsLevelFull(WndType.StarAtlas);
    }

    private void DrawBattle(HeroEntity row)
    {
        // Tabs count from 0, the kinds from 1: the first tab shows the skills for which
        // isBattleSkill gives 1.
        var (hero, type) = (Heroes.GetOwnHero(row.Id), kinds.Index + 1);
        HeroTraits.DrawKinds(kinds);
        traits.Show(row, type);
        var skills = row.SkillIds.Where(skill => SkillManager.Instance.isBattleSkill(skill) == type).ToList();
        foreach (var (place, item) in skillItems.Index())
        {
            item.Object.Active = place < skills.Count;
            if (place >= skills.Count)
                continue;
            // For a hero who hasn't joined, grade -1 and id 0 are passed on.
            item.SetInfo(skills[place], isOutType: true, OnSkill, hero?.grade ?? -1, hero?.heroId ?? 0);
            item.SetSkillTypeStatus(true);
        }
    }

    private void OnSelectQualityBtn(int tab) => Fill(qualities[tab]);

    private void OnKind(int kind) => Stale();

    private void OnSkill(int skillId, int level) => SkillTipsPanelCtrl.CreatePanel(skillId, level, _curHeroEntity!.Id);

    private void OnAtlas() => AtlasActiveAndUpCtrl.Create(_curHeroEntity!, OnActiveOrUpBack);

    private void OnActiveOrUpBack()
    {
        // The change can move the hero: once he has caught up with his stars he falls behind those
        // who can still be raised, so the list is sorted anew before OpenAt looks for him. The
        // quality is the same as before, so the list still holds him.
        _heroConfigList = PagesOf(_curQuality);
        OpenAt(_curHeroEntity!);
        heroView.Rejoice();
    }

    /// <summary>What all entries give together.</summary>
    private void OnAtlasInfo() => AttributeCtrl.Create(
        LanguageTool.GetText("atlas_bonus_txt"),
        StarAtlasMgr.Instance.GetAllHeroBonuses().GroupBy(bonus => bonus.Attr, bonus => bonus.Value)
            .Select(sum => KeyValuePair.Create(sum.Key, sum.Sum())));

    private void OnStarAtlas() => GotoFucManager.Instance.GotoFunctionOfId(WndType.StarAtlas);

    private void OnComment() => HeroCommentCtr.Create(_curHeroEntity!.Id);
}
