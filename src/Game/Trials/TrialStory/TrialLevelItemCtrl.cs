/*
 * Fills one row of a trial's level list and handles its two buttons. Init keeps the level in row,
 * which both button handlers read later, so it has to run before either is pressed. Stars,
 * refusals, fights and sweeps come from TrialLandManager.
 */
namespace Sixways.Game.Trials;

/// <summary>One level of a trial.</summary>
public sealed class TrialLevelItemCtrl : Component
{
    private const int StarsToSweep = 3, Icons = 4;

    private Sprite icon = null!;
    private Label titleText = null!, levelText = null!;
    private Stars starText = null!;
    private RewardRow rewards = null!;
    private Button sweepBtn = null!, battleBtn = null!;
    private TrialStoryWaveEntity row = null!;

    private static TrialLandManager Trials => TrialLandManager.Instance;

    public void Init(TrialStoryWaveEntity level)
    {
        row = level;
        var stars = Trials.GetTrialStoryWaveStar(level.Type, level.Level);
        // Levels above 4 share the last picture: level 2 takes JBSL_nd_2, level 6 takes JBSL_nd_4.
        icon.SpriteName = $"JBSL_nd_{Math.Min(level.Level, Icons)}";
        titleText.Text = LanguageTool.GetText($"trial_story_level_{level.Level}");
        levelText.Text = LanguageTool.GetText("trial_open_level", level.OpenLevel);
        levelText.Colour = PlayerInfo.Instance.Level < level.OpenLevel ? Palette.Bad : Palette.Mist;
        starText.Lit = stars;
        rewards.Show(StoryManager.Instance.GetDropEntityById(level.RewardDropId)?.DropInfo
            .Select(drop => new BaseEntity.Types.RewardInfo { Type = drop.Type, Num = drop.Max }) ?? []);
        (battleBtn.Grey, sweepBtn.Grey) = (Trials.WhyNot(level) is not null, stars < StarsToSweep || Trials.WhyNot(level) is not null);
    }

    private void OnBattle() => battleBtn.SendOnce(() => Trials.EnterBattle(row));

    /// <summary>
    /// Asks again instead of relying on the grey set in Init. A refusal goes first, so the star tip
    /// shows only for a level that is otherwise allowed.
    /// </summary>
    private void OnSweep()
    {
        if (Trials.WhyNot(row) is { } refusal)
            WeakTipCtrl.Create(refusal);
        else if (Trials.GetTrialStoryWaveStar(row.Type, row.Level) < StarsToSweep)
            WeakTipCtrl.Refuse(Refused.TrialNeedsAllStars);
        else
            sweepBtn.SendOnce(() => Trials.Sweep(row));
    }
}
