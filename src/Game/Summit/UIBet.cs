/*
 * Lets the player choose a side and an amount for one match, or shows the bet already placed.
 * Create stores the match and asks OutGameManager for its details; Sides looks them up anew at
 * each use. A missing bet means that one may still choose and the rates stay masked, while a
 * present one fixes the side and reveals them. BetPlayerItem draws either side.
 */
using System.Globalization;

namespace Sixways.Game.Summit;

/// <summary>A bet on one side of a match. What it pays is only published to those who have bet.</summary>
public sealed class UIBet : SummitScreen
{
    private const int PaidHeight = 44;

    private DialogFrame frame = null!;
    private BetPlayerItem attackItem = null!, defendItem = null!;
    private Label mIntroductionLab = null!, paidLab = null!;
    private Stepper amount = null!;
    private Widget notBetObj = null!;
    private Button mSurBtn = null!;
    /// <summary>
    /// The chosen side's id. It may be empty until DrawState has settled on a side.
    /// </summary>
    private string mGroupName = "", mTargetGpId = "";
    private int mTeamId;

    private static long Coins => KnapsackManager.Instance.GetItemNum(KnapsackType.PeakCoin);

    private OutGameMatchSides? Sides => OutGameManager.Instance.Sides(mGroupName, mTeamId);

    /// <param name="backs">Who is chosen at first; the attacker by default.</param>
    public static void Create(string groupName, int teamId, string backs = "")
    {
        var screen = Create<UIBet>("BetPanel");
        (screen.mGroupName, screen.mTeamId, screen.mTargetGpId) = (groupName, teamId, backs);
        OutGameManager.Instance.LoadMatchGameInfo(groupName, teamId);
    }

    protected override void DrawState()
    {
        // The pattern fails on null, so nothing is drawn while the match's sides are not known.
        if (Sides is not var (attack, defend, bet))
            return;
        (notBetObj.Object.Active, paidLab.Object.Active) = (bet == null, bet != null);
        // The frame ends by the height of the betting controls while they show, and by the fixed
        // PaidHeight once the text about the placed bet has taken their place.
        frame.EndAt(notBetObj, bet == null ? notBetObj.Height : PaidHeight);
        // A placed bet overrides any choice. Without one, the defender stays chosen if named;
        // everything else, an empty or foreign id included, falls back to the attacker.
        mTargetGpId = bet?.gpId ?? (mTargetGpId == defend.gpId ? defend.gpId : attack.gpId);
        var isLeft = mTargetGpId == attack.gpId;
        attackItem.Init(attack, isMask: bet == null, isChosen: isLeft);
        defendItem.Init(defend, isMask: bet == null, isChosen: !isLeft);
        mIntroductionLab.Text = bet != null
            ? LanguageTool.GetText(LanguageConstant.BET_INFO, Label.Plain((isLeft ? attack : defend).name), $"{bet.betNum:N0}")
            : LanguageTool.GetText(LanguageConstant.BET_INTRODUCTION, $"{Coins:N0}");
        // The first entry is the least bet and the last the most, capped by the coins. With 10 and
        // 500, 80 coins allow 80, 900 allow 500, and 3 give 10, which the grey button then
        // refuses. An empty range makes both ends 1. The last entry must not be below the first,
        // or Clamp throws.
        var range = GlobalConfig.Instance.summitBetNumRange;
        (amount.Least, amount.Most) = (range.FirstOrDefault(1), (int)Math.Clamp(Coins, range.FirstOrDefault(1), range.LastOrDefault(1)));
        mSurBtn.Grey = Coins < amount.Least || !Season.TakesBets;
    }

    private void Choose(Func<OutGameMatchSides, OutGameMatchInfo> side)
    {
        // A choice counts only while the match is known and no bet is placed. Only the id changes
        // here; DrawState moves the mark.
        if (Sides is not { bet: null } sides)
            return;
        mTargetGpId = side(sides).gpId;
        Stale();
    }

    private void OnLeft() => Choose(sides => sides.attack);

    private void OnRight() => Choose(sides => sides.defend);

    private void OnMin() => amount.Value = amount.Least;

    private void OnMax() => amount.StepToMost();

    private void OnSure()
    {
        // The grey button's two conditions are tested again, each with its own tip, the hour
        // before the coins. If the sides are unknown or a bet exists already, nothing is sent and
        // no tip appears.
        if (!Season.TakesBets)
            WeakTipCtrl.CreateTip(LanguageConstant.NO_BET_TIME);
        else if (Coins < amount.Least)
            WeakTipCtrl.CreateTip($"not_enough_{KnapsackType.PeakCoin}");
        else if (mTargetGpId != "" && Sides is { bet: null })
            mSurBtn.SendOnce(() => OutGameManager.Instance.Bet(mGroupName, mTeamId, mTargetGpId, amount.Value));
    }
}

/// <summary>One side to bet on.</summary>
public sealed class BetPlayerItem : Component
{
    private Card card = null!;
    private PlayerHeadCtrl playerHead = null!;
    private Label nameLab = null!;
    private Fact sword = null!, supportRateLab = null!, betRateLab = null!;

    /// <param name="isMask">The rates are not shown.</param>
    public void Init(OutGameMatchInfo side, bool isMask, bool isChosen)
    {
        card.Chosen = isChosen;
        playerHead.Init(side.icon, side.iconFrame, side.level);
        (nameLab.Text, sword.Value) = (Label.Plain(side.name), $"{side.battleSword:N0}");
        var unknown = LanguageTool.GetText(LanguageConstant.UNPUBLISHED);
        // The support rate comes in hundredths of a percent: 5025 reads "50.25%". The invariant
        // culture keeps the point as decimal sign in every language.
        supportRateLab.Value = isMask ? unknown : string.Create(CultureInfo.InvariantCulture, $"{side.supportRate / 100f:N2}%");
        // A rate of 0 counts as unpublished even after a bet. Trailing zeros are dropped, so 2.50
        // reads "x2.5".
        betRateLab.Value = isMask || side.betRate == 0 ? unknown : string.Create(CultureInfo.InvariantCulture, $"x{side.betRate:0.##}");
    }
}
