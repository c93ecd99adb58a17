/*
 * Draws the road of one house and sends its fights and box claims through CampTrialMgr. Create
 * sets the house, and DrawState then takes the rest from the manager at each drawing: the block of
 * waves, the box, its rewards and the day's count. The panel keeps no progress of its own, and its
 * handlers ask the manager again before they send.
 */
namespace Sixways.Game.Trials;

/// <summary>The road of one house, five waves at a time; a master keeps the last, and his gifts are in the box.</summary>
public sealed class CampTrialCtrl : UIRootComponent
{
    private const int Block = 5;

    // Where the road of each house has its places.
    private static readonly Vector2[][] pathList =
    [
        [new(200, 520), new(420, 456), new(640, 400), new(860, 372), new(1080, 300)],
        [new(200, 272), new(420, 340), new(640, 400), new(860, 472), new(1080, 520)],
        [new(200, 430), new(420, 400), new(640, 436), new(860, 402), new(1080, 430)],
    ];

    private readonly List<CampTrialItem> chapterList = [];
    private Scenery bgTexture = null!;
    private RewardBoxCtrl boxAni = null!;
    private Fact todayLab = null!;
    private RewardRow rewards = null!;
    private Button battleBtn = null!;
    private int mType;

    private static CampTrialMgr Temple => CampTrialMgr.Instance;

    public static void Create(int type) => Create<CampTrialCtrl>("CampTrialPanel").mType = type;

    /// <summary>
    /// The open house is the one whose open time is 0. First throws if no house in the list is
    /// open.
    /// </summary>
    [Function(WndType.CampTrail)]
    private static void OpenTodays() => Create(Temple.GetTimeTempleList().First(house => Temple.GetOpenTime(house.Id) == 0).Id);

    protected override void DrawState()
    {
        // After midnight another house is open, and the fights would be its own.
        if (Temple.GetOpenTime(mType) != 0)
        {
            WeakTipCtrl.Refuse(Refused.DayHasTurned);
            End();
            return;
        }
        SetTitle(LanguageTool.GetText(Temple.GetTimeTempleList().First(row => row.Id == mType).Name));
        bgTexture.Picture = $"camp_trial_{mType}";
        var (last, next) = (Temple.GetAllCampWaveByType(mType).Count, Temple.GetCamTrialInfo(mType).CurrWave);
        // Finds the first wave of the block in which the next one lies: with 20 waves, next 7
        // gives 6 / 5 * 5 + 1 = 6. Once all are passed next is beyond the last, and Min keeps the
        // final block, from 16, in view. The table must hold full blocks, as each place on the
        // road indexes a wave.
        var first = (Math.Min(next, last) - 1) / Block * Block + 1;
        foreach (var (place, item) in chapterList.Index())
        {
            var at = pathList[mType - 1][place];
            // The places are measured from the top left with y downwards, the transform from the
            // centre with y upwards. On a screen of 1280 by 720, (200, 520) becomes (-440, -160).
            item.Transform.LocalPosition = new(at.X - Screen.Width / 2f, Screen.Height / 2f - at.Y, 0);
            item.Init(Temple.GetAllCampWaveByType(mType)[first + place - 1], next);
        }
        boxAni.SetBoxState(Temple.BoxOf(mType) is null, Temple.HasBox(mType));
        rewards.Show(Temple.BoxOf(mType)?.RewardInfo ?? []);
        todayLab.Value = $"{Temple.timeTemplePassedWave}/{GlobalConfig.Instance.timeTempleMaxBattleCount}";
        battleBtn.Grey = Temple.WhyNot(mType) is not null;
    }

    private void OpenBox()
    {
        // A box that is not yet earned shows what it will hold. When every master's gifts have
        // been taken, a click does nothing.
        if (Temple.HasBox(mType))
            boxAni.SendOnce(Temple.OpenBox);
        else if (Temple.BoxOf(mType) is { } master)
            ShowRewardCtrl.Create([.. master.RewardInfo], LanguageTool.GetText("pass_five_can_get_reward"));
    }

    private void OnRank() => RankPanelCtrl.Create(RankType.CampTrial);

    private void OnCodes() => GotoFucManager.Instance.GotoFunctionOfId(WndType.DaduruCode);

    private void OnEmbattle() => TeamEmbattleController.Create(PvpPlayId.CampTrial, null, false);

    private void OnBattle()
    {
        if (!TeamChapterManager.Instance.IsEmBattle(PvpPlayId.CampTrial, isOpen: true, camp: 0))
            return;
        if (Temple.WhyNot(mType) is { } refusal)
            WeakTipCtrl.CreateTip(refusal);
        else
            battleBtn.SendOnce(Temple.Fight);
    }
}
