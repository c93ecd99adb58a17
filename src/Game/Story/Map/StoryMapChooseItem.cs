namespace Sixways.Game.Story;

/// <summary>One level on the map: its number and stars, below a signpost that is empty until the level is passed.</summary>
public sealed class StoryMapChooseItem : Component
{
    private const int PlateWidth = 140, LockedPlateWidth = 84, PlateMargin = 12, BossQuality = 6;
    private const float VisitorScale = 40;

    private static readonly Vector3 FlightFrom = new(-556, -312, 0);

    /// <summary>What is said over a level makes room for the lord's arrow.</summary>
    private static readonly Vector3 AboveArrow = new(0, 48, 0);

    // Heroes who wait by the road, from a victory before their level until that level is passed.
    // They stand clear of signs and plates. What they say stands where neither a sign nor the lord is, on the side where its tail points
    // back at them.
    private static readonly
        Dictionary<int, (int AfterWave, int Model, string TextKey, Vector3 Place, Vector3 Speech, PaperTail Tail)> Visitors = new()
    {
        [1104] = (StoryTables.WaveWithGuest, 7015, "story_map_dialog_guide_hero", new(66, -2, 0), new(66, 118, 0), PaperTail.Down),
        [1107] = (110501, 7020, "story_map_dialog_guide_hero_7020", new(104, -36, 0), new(266, 0, 0), PaperTail.Left),
    };

    private Card plate = null!;
    private Paper speech = null!;
    private Sprite icon = null!, starSign = null!;
    private ItemPicture bossIcon = null!;
    private Label nameLab = null!, starCount = null!, dialogLab = null!;
    private SceneObject starObj = null!, lockObj = null!, modelPos = null!;
    private SceneObject? visitor;
    private StoryChapterEntity config = null!;

    /// <summary>The player's next battle lies in this level.</summary>
    public bool IsNext { get; private set; }

    private static StoryManager Story => StoryManager.Instance;

    private int Key => config.GetParentId();

    private bool IsAhead => Key > (Story.curMaxStoryChapterConfig?.GetParentId() ?? 0);

    public static void TellToPass(int levelKey) =>
        WeakTipCtrl.CreateTip("story_pass_limit_tip", StoryNames.Difficulty(StoryKey.Difficulty(levelKey)), StoryNames.Level(levelKey));

    public StoryChapterEntity GetConfig() => config;

    public void Init(StoryChapterEntity row)
    {
        config = row;
        var lastWave = Story.GetWaveConfigByParentId(Key).LastOrDefault();
        var isPassed = lastWave != null && Story.IsPassId(lastWave.Key);
        IsNext = !IsAhead && !isPassed;
        Object.Name = $"{row.ChapterId}_{row.Id}";
        Transform.LocalPosition = GlobalConfig.Instance.GetStoryChapterPos(row.Icon, row.Id);
        ShowPlate();
        var boss = lastWave != null && !isPassed && !IsNext && IsGreatBoss(lastWave) ? lastWave.BossPicture : "";
        bossIcon.Show(boss, BossQuality);
        (bossIcon.Object.Active, icon.Object.Active) = (boss != "", boss == "" && !IsNext);
        icon.SpriteName = isPassed ? "story_sign" : "story_sign_empty";
        ShowVisitor(isPassed);
    }

    // The small bosses come again and again; a great one holds one level only.
    private bool IsGreatBoss(StoryChapterWaveEntity wave) =>
        Story.Rows.Waves.Values.Count(other => other.IsBoss == wave.IsBoss && other.GetDifficult() == config.Level) == 1;

    private void ShowPlate()
    {
        (plate.Chosen, plate.Red, plate.Width) = (IsNext, Story.ChapterWaveReward(config), IsAhead ? LockedPlateWidth : PlateWidth);
        (nameLab.Text, nameLab.Colour) = (StoryNames.Level(Key), IsAhead ? Palette.Mist : Palette.Ivory);
        nameLab.Transform.LocalPosition = new(PlateMargin - plate.Width / 2, 0, 0);
        (starObj.Active, lockObj.Active) = (!IsAhead, IsAhead);
        var isTooHigh = PlayerInfo.Instance.Level < config.LevelLimit;
        starSign.SpriteName = isTooHigh ? "sign_lock" : "star_lit";
        starCount.Text = isTooHigh ? LanguageTool.GetText(LanguageConstant.LEVEL_FORMAT, config.LevelLimit)
            : $"{Story.GetStartCountByParentId(Key)}/{Story.GetChapterTotalStarCount(Key)}";
        starCount.Colour = isTooHigh || Story.Standing.HasAllStars(Key) ? Palette.Honey : Palette.Ivory;
    }

    private void ShowVisitor(bool isPassed)
    {
        var waits = Visitors.TryGetValue(Key, out var guest) && !isPassed && Story.IsPassId(guest.AfterWave);
        modelPos.Active = speech.Object.Active = waits;
        if (!waits)
            return;
        dialogLab.Text = LanguageTool.GetText(guest.TextKey);
        (modelPos.Transform.LocalPosition, speech.Transform.LocalPosition, speech.Tail) = (guest.Place, guest.Speech, guest.Tail);
        if (IsNext && guest.Tail == PaperTail.Down)
            speech.Transform.LocalPosition += AboveArrow;
        visitor ??= ViewManager.Instance.CreateUIModel(guest.Model, modelPos, VisitorScale, pathName: "UIHero");
    }

    /// <summary>Fenna moves into her tree: she comes flying from the corner, and grows small.</summary>
    private void OnGuideFlight()
    {
        const float Seconds = 1, Near = 2.5f;
        if (visitor is null)
            return;
        var place = modelPos.Transform.LocalPosition;
        (modelPos.Transform.LocalPosition, modelPos.Transform.LocalScale) = (FlightFrom, new(Near));
        Motion.Move(modelPos, place, Seconds).Ease(Ease.OutCubic);
        Motion.Scale(modelPos, Vector3.One, Seconds).Ease(Ease.OutCubic);
    }

    private void OnClick()
    {
        if (IsAhead)
            WeakTipCtrl.Refuse(Refused.EarlierLevelsMissing);
        else if (Story.IsOpen(Key, 1))
            StoryWaveChooseController.Create(config);
        else if (config.Level > StoryKey.Normal)
            TellToPass(StoryKey.OfLevel(config.ChapterId, config.Level - 1, config.Id));
        else
            WeakTipCtrl.CreateTip(LanguageConstant.STORY_NOT_OPEN);
    }
}
