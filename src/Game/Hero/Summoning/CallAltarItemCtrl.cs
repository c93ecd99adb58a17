/*
 * Keeps the card of one altar up to date. OnStarted writes the fixed words and starts a repeating
 * SetBtnCost, which asks CallAltarManager for prices and free draws and decides which buttons
 * show; the altar's screen calls it too when it redraws. The button handlers pass the altar and
 * the count to the screen's Call, which settles the payment and sends the draw.
 */
namespace Sixways.Game.Hero;

/// <summary>The card of one altar: its draws, their prices, and when the next free one comes.</summary>
public sealed class CallAltarItemCtrl : Component
{
    public CallAltarType callType;

    /// <summary>Chooses the words of the buttons.</summary>
    public int btnType;

    private Label typeNameLab = null!, descLab = null!, freeTime = null!;
    private Button freeBtn = null!;
    private PriceButton callOneBtn = null!, reelOneCallBtn = null!, callTenBtn = null!, reelTenCallBtn = null!;

    private static CallAltarManager Altars => CallAltarManager.Instance;

    /// <summary>
    /// The card has to stand somewhere below the altar's screen, since the handlers use this
    /// without a null check.
    /// </summary>
    private CallAltarPanelController Altar => Object.Above<CallAltarPanelController>()!;

    public void SetBtnCost()
    {
        // One of the three single-draw buttons shows at a time: the free one wins, then scrolls,
        // then currency. Ten draws are never free, so that pair depends on scrolls alone.
        var (isFree, one, ten) = (Altars.IsFreeNow(callType), Price(DrawCountType.Once), Price(DrawCountType.Ten));
        freeBtn.Object.Active = isFree;
        Show(callOneBtn, one, !isFree && !one.IsScroll);
        Show(reelOneCallBtn, one, !isFree && one.IsScroll);
        Show(callTenBtn, ten, !ten.IsScroll);
        Show(reelTenCallBtn, ten, ten.IsScroll);
        // Reads the button's state just set above, so it must come after those calls.
        freeTime.Text = reelOneCallBtn.Object.Active ? "" : FreeText();
    }

    protected override void OnStarted()
    {
        typeNameLab.Text = LanguageTool.GetTextOf("call_altar_type_name_{0}", (int)callType);
        descLab.Text = LanguageTool.GetTextOf("call_altar_type_desc_{0}", (int)callType);
        freeBtn.Text = LanguageTool.GetTextOf("call_altar_feel_btn_type_{0}", btnType);
        callOneBtn.Text = reelOneCallBtn.Text = LanguageTool.GetTextOf("call_altar_one_btn_type_{0}", btnType);
        callTenBtn.Text = reelTenCallBtn.Text = LanguageTool.GetTextOf("call_altar_ten_btn_type_{0}", btnType);
        // Repeating keeps the countdown moving and brings up the free button when its time comes,
        // without any event.
        Repeat(0, 1, SetBtnCost);
    }

    private static void Show(PriceButton button, AltarPrice price, bool shown)
    {
        button.Object.Active = shown;
        price.ShowOn(button);
    }

    private AltarPrice Price(DrawCountType count) => Altars.GetPrice(callType, count);

    private string FreeText()
    {
        // GetCallTimeSpan gives a moment, not a length, and 0 once it has passed. A next free draw
        // at 1000 with the clock at 940 leaves a wait of 60; a 0 makes the wait negative.
        var (left, wait) = (Altars.GetHaveCallFreeCount(callType), Altars.GetCallTimeSpan(callType) - ServerClock.Now);
        // The order of the arms matters. CoinArtifact has no countdown, so while waiting it falls
        // to the second arm with the diamond altars; the third arm then takes coin altars that are
        // free now or have nothing left, and diamond altars end up blank.
        return callType switch
        {
            CallAltarType.CoinCall or CallAltarType.CoinMake when left > 0 && wait > 0 => LanguageTool.GetText(
                LanguageConstant.FREE_TIME_FORMAT, TimeUtility.GetTimeSingle((int)wait), left, Altars.GetMaxFreeCount(callType)),
            _ when left > 0 && wait > 0 => LanguageTool.GetText(LanguageConstant.CALL_ALTAR_DIAMOND_TIME),
            CallAltarType.CoinCall or CallAltarType.CoinMake or CallAltarType.CoinArtifact =>
                LanguageTool.GetText(LanguageConstant.CALL_ALTAR_DIS_COUNT, left),
            _ => "",
        };
    }

    /// <summary>
    /// Only this handler names FreeType.Free. The others leave it out, and Call works out from the
    /// price at that moment whether scrolls are spent.
    /// </summary>
    private void OnFree() => Altar.Call(freeBtn, callType, DrawCountType.Once, FreeType.Free);

    private void OnCallOne() => Altar.Call(callOneBtn, callType, DrawCountType.Once);

    private void OnCallOneByReel() => Altar.Call(reelOneCallBtn, callType, DrawCountType.Once);

    private void OnCallTen() => Altar.Call(callTenBtn, callType, DrawCountType.Ten);

    private void OnCallTenByReel() => Altar.Call(reelTenCallBtn, callType, DrawCountType.Ten);
}
