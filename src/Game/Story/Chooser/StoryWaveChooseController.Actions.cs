namespace Sixways.Game.Story;

// The buttons of the chosen wave.
public sealed partial class StoryWaveChooseController
{
    private void OnFight()
    {
        if (IsChanllgeLimit() || (Story.IsCost(wave) && !CanPay(1)))
            return;
        fightBtn.SendOnce(() => Story.EnterBattle(wave));
    }

    private void OnStrays() => MonsterInfoCtrl.Create(wave.Waves, BattleType.PveInstance);

    private void OnSweep() => Sweep(sweepBtn, all: false);

    private void OnAllSweep() => Sweep(allSweepBtn, all: true);

    private void Sweep(Button button, bool all)
    {
        var (swept, count) = (wave, all ? FightsLeft : 1);
        if (!GotoFucManager.Instance.IsLevelFull(WndType.MopUup, tip: true))
            return;
        if (!HasAllStars(wave))
            WeakTipCtrl.CreateTip(LanguageConstant.STORY_UN_SWEEP);
        else if (!IsChanllgeLimit() && CanPay(count))
            button.SendOnce(() => Story.Sweep(this, swept, count, reply => OnSwept(reply, swept, all)));
    }

    /// <summary>
    /// The last of a day's fights also brings the reward for them, and the level's next battle stands ready; not for whoever looks for
    /// something that this one drops.
    /// </summary>
    private void OnSwept(JsonValue reply, StoryChapterWaveEntity swept, bool all)
    {
        var isUsedUp = Story.GetElitesStoryCount(swept) < 1;
        if (isUsedUp && !StorySweepResultController.ShowHasItems)
            Select(NextToSweep(swept) ?? swept);
        var ahead = FightsLeft > 0
            ? new SweepAhead(StoryNames.Battle(wave.Key), wave.CostInfo, all ? FightsLeft : 1, button => Sweep(button, all))
            : null;
        var result = StorySweepResultController.Create(reply, Story.GetDropEntityById(swept.RewardDropId), ahead);
        if (isUsedUp && !Story.IsRevChapterReward(swept))
            Story.TakeWaveReward(this, swept, _ => result.TakeIn());
    }

    private StoryChapterWaveEntity? NextToSweep(StoryChapterWaveEntity swept) =>
        Waves.Skip(swept.Id).Concat(Waves).FirstOrDefault(row => HasAllStars(row) && Story.GetElitesStoryCount(row) > 0);

    private void OnGetReward()
    {
        if (FightsLeft <= 0 && !Story.IsRevChapterReward(wave))
            getRewardBtn.SendOnce(() => Story.TakeWaveReward(this, wave));
        else
            IsChanllgeLimit();
    }

    private bool CanPay(int times) => KnapsackManager.Instance.IsItemEnoughWithTip(wave.CostInfo, times: times);

    /// <summary>True when the wave cannot be fought now; the player is then shown the way on.</summary>
    private bool IsChanllgeLimit()
    {
        if (PlayerInfo.Instance.Level < level.LevelLimit)
            PowerPublicPanel.OnCreateWithLevelUp(level.LevelLimit);
        else if (FightsLeft > 0)
            return false;
        else if (Story.GetElitesResetCount(wave) < 1)
            WeakTipCtrl.Refuse(Refused.NoResetsLeft);
        else
            Story.OnResetFightCount(getRewardBtn, wave);
        return true;
    }
}
