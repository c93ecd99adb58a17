namespace Sixways.Game.Ui;

/// <summary>
/// One press for all rewards that stand ready on a page, in the place of as many single ones. It sends what those would, each after the
/// answer to the one before, and what has come in is told at the end, together. A refusal ends nothing but its own claim. Whoever closes
/// the page meanwhile leaves the rest as it is.
/// </summary>
public sealed class ClaimAll : Button
{
    private const int Fewest = 2;

    public static readonly Vector2 UsualSize = new(136, 44);

    /// <summary>The page whose rewards are being claimed.</summary>
    private static IHasClaims? underWay;

    public static bool IsUnderWay => underWay is not null;

    static ClaimAll() => RunState.OnReset(static () => underWay = null);

    public ClaimAll() => (Size, Kind) = (UsualSize, ButtonKind.Claim);

    /// <summary>Whether it would save this page's player a press.</summary>
    public static bool Serves(IHasClaims? page) =>
        page is not null && (page == underWay || ReadyOn(page).Take(Fewest).Count() == Fewest);

    protected override void OnCreated()
    {
        if (Text == "")
            Text = LanguageTool.GetText("claim_all");
        SetClick(OnClaimAll);
        base.OnCreated();
    }

    private static IEnumerable<Claim> ReadyOn(IHasClaims page) => page is IEnds ends && ends.IsOver() ? [] : page.Claims;

    private void OnClaimAll()
    {
        if (underWay is null && Object.Above<UIComponent>() is { ClaimsPage: { } page } screen)
            RoutineHost.DispatchService(TakeAll(screen, page));
    }

    private IEnumerator<Wait> TakeAll(UIComponent screen, IHasClaims page)
    {
        underWay = page;
        Received.Gather();
        // If one throws, the others end with it, but not what follows here.
        yield return Wait.For(RoutineHost.DispatchService(SendEach(screen, page)));
        underWay = null;
        // A hero may have come among them, and is greeted first.
        yield return Wait.Until(static () => !UIManager.GetInstance().IsMomentOn);
        Received.TellGathered();
        if (!screen.Alive())
            yield break;
        // Where the button was, something else may stand now.
        Pointer.EndClick();
        screen.Stale();
    }

    private IEnumerator<Wait> SendEach(UIComponent screen, IHasClaims page)
    {
        var orders = WaitingButton.OrdersOf(screen.Object)!;
        HashSet<object> sent = [];
        while (true)
        {
            // The player may have claimed one by itself just before.
            yield return Wait.Until(() => !orders.IsWaiting);
            if (Next() is not { } claim)
                yield break;
            sent.Add(claim.Id);
            this.SendOnce(claim.Send);
        }

        Claim? Next()
        {
            if (!screen.Alive() || screen.IsClosed || screen.ClaimsPage != page)
                return null;
            // The answer may have made more ready.
            screen.DrawIfStale();
            return ReadyOn(page).FirstOrDefault(claim => !sent.Contains(claim.Id));
        }
    }
}
