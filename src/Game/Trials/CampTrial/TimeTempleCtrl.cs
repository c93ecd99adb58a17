/*
 * Shows a card for each house of the temple, with its next wave, that wave's drops and a countdown
 * while it is closed. DrawState matches houses to widgets by their place in the manager's list, so
 * the four widget lists must be at least as long as it.
 */
namespace Sixways.Game.Trials;

/// <summary>The temple's three houses, of which one is open today.</summary>
public sealed class TimeTempleCtrl : UIRootComponent
{
    private readonly List<PictureCard> templeList = [];
    private readonly List<Countdown> openLabs = [];
    private readonly List<Label> rewardTitleLabs = [];
    private readonly List<RewardRow> drops = [];

    private static CampTrialMgr Temple => CampTrialMgr.Instance;

    [Function(WndType.TimeTemple)]
    private static void Create() => Create<TimeTempleCtrl>("TimeTemplePanel");

    protected override void OnCreated()
    {
        base.OnCreated();
        // Another house opens with the new day, which makes the drawn locks and countdowns out of
        // date.
        RedrawOn(Stale, SceneEvent.NEW_DAY_UPDATE);
    }

    protected override void DrawState()
    {
        foreach (var (place, house) in Temple.GetTimeTempleList().Index())
        {
            // A null wave means that the house is passed to its end: the note says so, and the
            // reward title and drops stay empty.
            var (card, opens, wave) = (templeList[place], Temple.GetOpenTime(house.Id), Temple.GetTimeTempleWaveEntity(house.Id));
            (card.Text, card.Picture) = (LanguageTool.GetText(house.Name), $"camp_trial_{house.Id}");
            card.Note = wave is null ? LanguageTool.GetText("passed_level") : LanguageTool.GetText("wave_name", wave.Id);
            card.Lock = opens == 0 ? "" : LanguageTool.GetText("trial_story_open_tip");
            (openLabs[place].End, openLabs[place].Object.Active) = (opens, opens > 0);
            rewardTitleLabs[place].Object.Active = wave is not null;
            drops[place].Show(wave?.ClientRewardInfo ?? []);
            card.SetClick(() => Enter(house.Id));
        }
    }

    private static void Enter(int house)
    {
        // Asked again at the click, because the day may have turned since the card was drawn.
        if (Temple.GetOpenTime(house) == 0)
            CampTrialCtrl.Create(house);
    }

    private void OnTimeTrial() => TimeCultivationCtrl.Create();
}
