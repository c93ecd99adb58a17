/*
 * Shows one hero's next mission in the mirror and starts the fight for it. SetInfo must come
 * first: it stores the hero and fills the labels, and OnGame then uses both, even taking its
 * refusal from the text on them. MirrorManager decides whether the hero is ready, so the grey
 * button and the press follow the same rule.
 */
namespace Sixways.Game.Trials;

/// <summary>
/// The face-off: a hero with two friends on this side of the mirror, the reflection on the other, and what lies between them.
/// </summary>
public sealed class MirrorBattleController : Component
{
    private MirrorBattleItem meBattleItem = null!, enemyBattleItem = null!;
    private Label heroName = null!, missionLab = null!, battleNeed = null!;
    private Sprite camp = null!;
    private Fact scoreLab = null!;
    private RewardRow rewardGrid = null!;
    private SceneObject rewardObj = null!;
    private Button playerGameBtn = null!;
    private int heroId;

    private static MirrorManager Mirror => MirrorManager.Instance;

    public void SetInfo(HeroEntity row)
    {
        heroId = row.Id;
        // Either may be null: own for a hero the player lacks, mission once the last is done.
        // Everything below must cope with both.
        var (own, mission) = (HeroManager.Instance.GetHeroInfoById(heroId), Mirror.GetHeroMirrorMission(heroId));
        (heroName.Text, camp.SpriteName) = (LanguageTool.GetText(row.Name), GameUtil.GetCampSpriteName(row.Camp));
        missionLab.Text = mission is null
            ? LanguageTool.GetText("mirror_chapter_mission_max")
            : LanguageTool.GetText("mirror_chapter_mission", mission.Mission);
        // Stays empty when the hero is ready or has no mission left. OnGame depends on that, so a
        // new text here also changes the tip shown there.
        battleNeed.Text = own is null ? LanguageTool.GetText("is_not_own_lab")
            : mission is null || Mirror.IsFullBattle(heroId) ? ""
            : LanguageTool.GetText("mirror_battle_case", mission.Stars, mission.Level);
        playerGameBtn.Grey = !Mirror.IsFullBattle(heroId);

        var reward = Mirror.GetMirrorTrialReward(heroId);
        rewardObj.Active = reward is not null;
        // Without a reward this is a bare plus sign, which is why the whole block is hidden above.
        scoreLab.Value = $"+{reward?.Score}";
        rewardGrid.Show(reward?.RewardInfo ?? []);

        // A hero who is not owned still gets a figure, at level 1 with no stars, power or friends.
        meBattleItem.SetInfo("mirror_matrix_me_text", row, own?.level ?? 1, own?.starLevel ?? 0,
            own is null ? 0 : Mirror.PowerOf(heroId), own is null ? [] : Mirror.FriendsOf(heroId));
        enemyBattleItem.Object.Active = mission is not null;
        if (mission is not null)
            enemyBattleItem.SetInfo("mirror_matrix_enemy_text", row, mission.Level, mission.Stars,
                Mirror.GetSword(heroId, mission.Mission), []);
    }

    private void OnGame()
    {
        // A missing hero or one raised too little has its need on the label; with all missions
        // done that label is empty, and the mission text says so instead.
        if (!Mirror.IsFullBattle(heroId))
            WeakTipCtrl.Create(battleNeed.Text == "" ? missionLab.Text : battleNeed.Text);
        else if (TeamChapterManager.Instance.IsEmBattle(PvpPlayId.Mirror, isOpen: true, camp: 0))
            playerGameBtn.SendOnce(() => Mirror.Fight(heroId));
    }
}
