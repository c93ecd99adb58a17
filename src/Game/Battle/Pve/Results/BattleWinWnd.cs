/*
 * Fills the page of a victory in Init, from the server's data and from the plan, rules and heroes
 * of the battle just fought. SetStar runs before the rewards are shown, since their entrance waits
 * for starNum. The other helpers each fill their own part of the page. They read the battle's
 * present state, so Init has to run before the battle is left.
 */
namespace Sixways.Game.Battle;

/// <summary>The page of a victory: stars, the player's level, rewards and the best hero.</summary>
public sealed class BattleWinWnd : Component
{
    private const float FirstStarDelay = 0.25f, StarInterval = 0.3f, SecondsToJoy = 1.2f;

    private readonly List<SceneObject> stars = [];
    private SceneObject victory = null!, wellFought = null!, starRow = null!, expRow = null!, noRewards = null!, topKing = null!,
        mainLineTip = null!, mainLineBackBtn = null!, likeBtn = null!, restartBtn = null!, goOnBtn = null!;
    private Button quitGameBtn = null!;
    private Grid btnGrid = null!;
    private Label titleLab = null!, lv = null!, expGainLab = null!, scoreLab = null!, outlookLab = null!, topKingName = null!,
        topKingHeroHurtValue = null!;
    private Progress expSlider = null!;
    private Fact dealtLab = null!;
    private RewardRow grid = null!;
    private HeroView topKingHero = null!;

    public int starNum { get; private set; }

    private static BattleManager Battle => BattleManager.Instance;

    public void Init(JsonValue data)
    {
        var rewards = RewardTip.TransformToReward(data["rewardInfo"]);
        // Where experience is hidden this stays null, so nothing is filtered out below and an
        // experience reward is listed among the others.
        var exp = Battle.Rules.HidesExperience ? null : rewards.Find(reward => reward.Type == KnapsackType.PlayerExp);
        // Whether the world's boss has fallen, only the server knows: others fight it, too.
        var isFelled = Battle.IsBossFelled || data.GetInt("isFelled") > 0;
        titleLab.Text = isFelled ? LanguageTool.GetText("wild_boss_be_killed_content", Battle.plan.Title) : Battle.plan.Title;
        var outlook = Battle.plan.Outlook?.Invoke() ?? "";
        // The player's level stands in its place.
        outlookLab.Text = !Battle.Rules.HidesExperience ? ""
            : data.HasKey("killPercent") ? LanguageTool.GetText("checkpoint_felled", data.GetInt("killPercent"))
            : outlook;
        SetStar(data);
        ShowExperience(exp?.Num ?? 0);
        grid.Show(rewards.Where(reward => reward != exp).Heaped());
        // One interval after the last star: with three stars, lit at 0.25, 0.55 and 0.85 seconds,
        // the rewards come at 1.15. Without stars they come at once.
        grid.LeapOut(starNum > 0 ? FirstStarDelay + starNum * StarInterval : 0);
        // True for an empty list too, and when experience is the only reward, as that has its own
        // row.
        noRewards.Active = rewards.TrueForAll(reward => reward == exp);
        // The first case that fits wins. The outlook comes last, and only where experience is
        // shown, because otherwise outlookLab is its place.
        scoreLab.Text = data.HasKey("deltaScore") ? $"{LanguageTool.GetText("hero_trial_integral_lab")} {data.GetLong("deltaScore"):N0}"
            : data.HasKey("totalFinishCount") ? LanguageTool.GetText("rank_tip_lab", data.GetLong("totalFinishCount"))
            : Battle.plan.IsRecord ? LanguageTool.GetText("battle_record")
            : Battle.Rules.HidesExperience ? "" : outlook;
        // A boss that many fight together stands long after one of them has done his share.
        dealtLab.Object.Active = Battle.Rules is { HasStandingBoss: true } or { HasWorldBoss: true };
        // Exactly one of the two headings shows: this one only while a shared boss still stands,
        // victory in all other cases.
        wellFought.Active = dealtLab.Object.Active && !isFelled;
        victory.Active = !wellFought.Active;
        dealtLab.Value = $"{BattleStatisticsController.TotalDamage:N0}";
        likeBtn.Active = BattleEndWnd.ShowsLineUps;
        ShowTopKing();
        ShowWays();
    }

    /// <summary>Without a next battle, leaving is the way on.</summary>
    private void ShowWays()
    {
        (restartBtn.Active, goOnBtn.Active) = (Battle.Rules.IsFoughtAgain, Battle.plan.Next is not null);
        // What is visible is settled before the grid is arranged, and the tip is moved only
        // afterwards, because its X follows the place that the button has been given.
        mainLineTip.Active = mainLineBackBtn.Active = Battle.Rules.TellsOfQuest && TaskManager.Instance.IsMainQuestDone();
        quitGameBtn.Kind = goOnBtn.Active ? ButtonKind.Plain : ButtonKind.Main;
        btnGrid.Arrange();
        mainLineTip.Transform.LocalPosition = mainLineTip.Transform.LocalPosition with
        {
            X = btnGrid.Transform.LocalPosition.X + mainLineBackBtn.Transform.LocalPosition.X,
        };
    }

    private void SetStar(JsonValue data)
    {
        (starRow.Active, starNum) = (data.HasKey("star"), data.GetInt("star"));
        // Take keeps a count above the number of star objects from running past the list.
        foreach (var (index, star) in stars.Take(starNum).Index())
            After(FirstStarDelay + index * StarInterval, () => star.Active = true);
    }

    private void ShowExperience(long gain)
    {
        var player = PlayerInfo.Instance;
        var reached = PlayerManager.Instance.GetExpByLevelAnd(player.Level, PlayerLevelType.PlayerExp);
        var next = PlayerManager.Instance.GetExpByLevelAnd(player.Level + 1, PlayerLevelType.PlayerExp);
        expRow.Active = !Battle.Rules.HidesExperience;
        lv.Text = LanguageTool.GetText(LanguageConstant.LEVEL_FORMAT, player.Level);
        expGainLab.Text = gain > 0 && next > reached ? LanguageTool.GetText("battle_exp_gain", gain) : "";
        // Both bounds are totals, so the bar shows only the part within the level: with bounds of
        // 1000 and 1500, 1200 points read as 200 of 500. If the next bound is no higher, the level
        // counts as the last and the bar is full.
        if (next > reached)
            expSlider.Show(player.Exp - reached, next - reached);
        else
            (expSlider.Value, expSlider.Text) = (1, LanguageTool.GetText("full_level_text"));
    }

    private void ShowTopKing()
    {
        var best = Battle.agentManager.GetTopKingAgent();
        topKing.Active = best is not null;
        if (best is null)
            return;
        topKingHero.Object.Active = true;
        topKingHero.Show(HeroManager.Instance.GetHeroConfigById(best.id)!);
        After(SecondsToJoy, topKingHero.Rejoice);
        (topKingName.Text, topKingHeroHurtValue.Text) =
            (LanguageTool.GetText(best.name), $"{LanguageTool.GetText("battle_value")} {best.heroHurtVaule:N0}");
    }
}
