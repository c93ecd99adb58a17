/*
 * Lets the player stake peak coins on one of the two sides of a match. Create stores which match
 * it is and has OutGameManager load it; until Sides gives an answer, nothing can be drawn, chosen
 * or bet. An empty betId means that no bet was made: only then can the side be changed, and the
 * rates stay masked. Afterwards the screen shows the side and the sum that were bet.
 */
using System.Globalization;

namespace Sixways.Game.Modes;

/// <summary>A bet on one side of a match. What it pays is only published to those who have bet.</summary>
public sealed class UIBet : SummitScreen
{
    private BetPlayerItem attackItem = null!, defendItem = null!;
    private Label mIntroductionLab = null!, paidLab = null!;
    private Stepper amount = null!;
    private SceneObject notBetObj = null!;
    private Button mSurBtn = null!;
    private string mGroupName = "";
    private int mTeamId;
    private bool isLeft = true;

    private static long Coins => KnapsackManager.Instance.GetItemNum(KnapsackType.PeakCoin);

    private OutGameMatchSides? Sides => OutGameManager.Instance.Sides(mGroupName, mTeamId);

    public static void Create(string groupName, int teamId)
    {
        var screen = Create<UIBet>("BetPanel");
        (screen.mGroupName, screen.mTeamId) = (groupName, teamId);
        OutGameManager.Instance.LoadMatchGameInfo(groupName, teamId);
    }

    protected override void DrawState()
    {
        if (Sides is not var (attack, defend, betId, betNum))
            return;
        var hasBet = betId != "";
        (notBetObj.Active, paidLab.Object.Active) = (!hasBet, hasBet);
        // The side follows the bet once there is one. Before that, a player who is in the match is
        // put back on their own side at each draw, whatever Choose has set.
        if (hasBet)
            isLeft = betId == attack.gpId;
        else if (attack.IsMe || defend.IsMe)
            isLeft = attack.IsMe;
        attackItem.Init(attack, isMask: !hasBet, isChosen: isLeft);
        defendItem.Init(defend, isMask: !hasBet, isChosen: !isLeft);
        mIntroductionLab.Text = hasBet
            ? LanguageTool.GetText(LanguageConstant.BET_INFO, Label.Plain((isLeft ? attack : defend).name), $"{betNum:N0}")
            : LanguageTool.GetText(LanguageConstant.BET_INTRODUCTION, $"{Coins:N0}");
        // With a range of 10 to 1000, 300 coins allow 10 to 300; 4 coins leave both ends at 10,
        // and the button goes grey below. The range must not run downwards, or Clamp throws; an
        // empty one counts as 1 to 1.
        var range = GlobalConfig.Instance.summitBetNumRange;
        (amount.Least, amount.Most) = (range.FirstOrDefault(1), (int)Math.Clamp(Coins, range.FirstOrDefault(1), range.LastOrDefault(1)));
        mSurBtn.Grey = Coins < amount.Least || !Season.TakesBets;
    }

    private void Choose(bool left)
    {
        if (Sides is not { betId: "" })
            return;
        isLeft = left;
        Stale();
    }

    private void OnLeft() => Choose(left: true);

    private void OnRight() => Choose(left: false);

    private void OnMax() => amount.StepToMost();

    private void OnSure()
    {
        // The same two conditions that grey the button, checked anew at the click, each with its
        // own tip.
        if (!Season.TakesBets)
            WeakTipCtrl.CreateTip(LanguageConstant.NO_BET_TIME);
        else if (Coins < amount.Least)
            WeakTipCtrl.CreateTip($"not_enough_{KnapsackType.PeakCoin}");
        else if (Sides is var (attack, defend, _, _))
            mSurBtn.SendOnce(() => OutGameManager.Instance.Bet(mGroupName, mTeamId, (isLeft ? attack : defend).gpId, amount.Value));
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
        // The support rate is in hundredths of a percent: 4550 becomes 45.50%.
        supportRateLab.Value = isMask ? unknown : string.Create(CultureInfo.InvariantCulture, $"{side.supportRate / 100f:N2}%");
        // A bet rate of 0 counts as unpublished, even after betting; 1.5 is shown as x1.5.
        betRateLab.Value = isMask || side.betRate == 0 ? unknown : string.Create(CultureInfo.InvariantCulture, $"x{side.betRate:0.##}");
    }
}
