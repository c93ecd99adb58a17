/*
 * Carries out the button presses for the chosen wave. Fights and sweeps pass IsChanllgeLimit,
 * which checks level and remaining fights, then the price, and go to StoryManager through
 * SendOnce; a sweep needs all stars first.
 */
namespace Sixways.Game.Story;

// The buttons of the chosen wave.
public sealed partial class StoryWaveChooseController
{
    private void OnFight()
    {
        if (!IsChanllgeLimit() && (!Story.IsCost(wave) || CanPay(1)))
            fightBtn.SendOnce(() => Story.EnterBattle(wave));
    }

    private void OnStrays() => MonsterInfoCtrl.Create(wave.Waves, BattleType.PveInstance);

    private void OnSweep() => Sweep(sweepBtn, 1);

    private void OnAllSweep() => Sweep(allSweepBtn, FightsLeft);

    private void Sweep(Button button, int count)
    {
        if (!Story.HasAllStars(wave))
            WeakTipCtrl.CreateTip(LanguageConstant.STORY_UN_SWEEP);
        else if (!IsChanllgeLimit() && CanPay(count))
            button.SendOnce(() => Story.Sweep(wave, count));
    }

    private void OnGetReward()
    {
        // Once the reward is taken the same button resets: IsChanllgeLimit is then called for what
        // it does, and its result is ignored.
        if (FightsLeft <= 0 && !Story.IsRevChapterReward(wave))
            getRewardBtn.SendOnce(() => Story.TakeWaveReward(this, wave));
        else
            IsChanllgeLimit();
    }

    private bool CanPay(int times) => KnapsackManager.Instance.IsItemEnoughWithTip(wave.CostInfo, times: times);

    /// <summary>True when the wave cannot be fought now; the player is then shown the way on.</summary>
    private bool IsChanllgeLimit()
    {
        // The level comes first, so a player who is too low is not led into a reset.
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
