/*
 * Draw copies the state held by GuildStoryManager into the widgets, and goes on to the boss
 * himself only once he is known. The buttons send their requests through the manager or directly,
 * and change no figures here; what they bring about shows at a later Draw. Between draws only the
 * model and its id are kept, so that the same boss isn't built again.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Guild;

/// <summary>The boss of the guild, with the player's fights of the day.</summary>
public sealed class SocietyStoryBossCtrl : Component
{
    private const float ModelRoom = 350;

    private Scenery land = null!;
    private Widget modelPos = null!;
    private Label bossName = null!;
    private Badge bossLevel = null!;
    private Progress hpBar = null!;
    private Fact doubleLab = null!, countLab = null!;
    private RewardRow rewards = null!;
    private ScoreTrack chests = null!;
    private Button downLevelBtn = null!, setTimeBtn = null!, battleBtn = null!;
    private PriceButton buyBtn = null!;
    /// <summary>
    /// Id of the model now standing in modelPos, 0 before the first; it must change together with
    /// model.
    /// </summary>
    private int modelId;
    private SceneObject? model;

    private static SocietyManager Guild => SocietyManager.Instance;

    private static GuildStoryManager Story => GuildStoryManager.Instance;

    internal void Draw()
    {
        var boxes = TaskManager.Instance.GetTaskScoreBoxWithType(ScoreBoxType.GuildBoss);
        chests.Show(Story.SocietyBossBattleCount, boxes, Story.IsRecvBoxReward);
        // FightsLeft never falls below 0, so exactly one of the two buttons below shows: 2 free
        // and 1 bought less 3 fought leaves 0, which brings up buyBtn.
        countLab.Value = $"{Story.FightsLeft}";
        (battleBtn.Object.Active, buyBtn.Object.Active) = (Story.FightsLeft > 0, Story.FightsLeft == 0);
        buyBtn.Show(KnapsackType.Diamond, Story.FightPrice);
        (downLevelBtn.Object.Active, setTimeBtn.Object.Active) = (Guild.IsOfficer, Guild.IsOfficer);
        battleBtn.Grey = Story.Boss == null;
        (downLevelBtn.Grey, setTimeBtn.Grey) = (Story.Boss is { IsLowered: true }, Story.Boss is { IsHourSet: true });
        if (Story.Boss is { } boss)
            Draw(boss);
    }

    private void Draw(SocietyBossInfo boss)
    {
        (bossName.Text, bossLevel.Text) = (boss.Name, $"Lv.{boss.Level}");
        hpBar.Show(boss.Hp, boss.MaxHp);
        // A config without a second entry gives 0 hours, and the span then ends where it begins.
        var hours = GlobalConfig.Instance.societyStoryBossDoubleDamageTime.ElementAtOrDefault(1);
        // From 20:00 with 2 hours this reads as 20:00 to 22:00.
        doubleLab.Value =
            $"{TimeUtility.GetClockText(boss.DoubleFrom)}-{TimeUtility.GetClockText(boss.DoubleFrom + hours * ServerCalendar.Hour)}";
        rewards.Show((boss.Gifts?.KillDropInfo ?? []).Select(drop => new RewardInfo { Type = drop.Type }));
        // Redraws come often, and for an unchanged model they stop here; everything that must
        // follow each redraw belongs above this line.
        if (boss.Row.ModelId == modelId)
            return;
        land.Picture = boss.Row.MapName;
        model?.Destroy();
        (modelId, model) = (boss.Row.ModelId, ViewManager.Instance.CreateBoss(boss.Row.ModelId, modelPos.Object, ModelRoom));
    }

    private void OnBattle(SceneObject button) => button.SendOnce(Story.OnSocietyBossBattle);

    private void OnBuy() => ConfirmDlg.CreateTwo(
        () =>
        {
            // The price is read again on confirming, so the check uses the one valid then, not the
            // one in the dialog's text.
            if (KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Diamond, Story.FightPrice))
                buyBtn.SendOnce(() => new SocketIOCommand(NetProtocol.ON_SOCIETY_STORY_BUY_BATTLE_COUNT).Send());
        },
        null,
        LanguageTool.GetText("society_boss"),
        LanguageTool.GetText("sure_to_spend_diamond_to_buy_one_battle_format", Story.FightPrice));

    private void OnChest(int chest) =>
        chests.SendOnce(() => new SocketIOCommand(NetProtocol.ON_GET_SOCIETY_BOSS_BOX_REWARD) { ["boxId"] = chest }.Send());

    private void OnDownLevel()
    {
        // The pattern also holds for a missing boss, so the steps below can count on a level of 2
        // or more.
        if (Story.Boss is not { Level: > 1 })
            WeakTipCtrl.CreateTip("boss_is_lowest_level");
        else if (downLevelBtn.Grey)
            WeakTipCtrl.Refuse(Refused.BossIsLowered);
        else
            SocietyStoryBossBoxCtrl.Create(SocietyBossBoxType.downLevel);
    }

    private void OnSetTime()
    {
        if (setTimeBtn.Grey)
            WeakTipCtrl.CreateTip("set_double_damage_time_warning");
        else
            SocietyStoryBossBoxCtrl.Create(SocietyBossBoxType.setTime);
    }
}
