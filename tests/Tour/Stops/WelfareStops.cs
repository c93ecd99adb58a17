/*
 * Opens the listed pages of the welfare window one after another in a single game and pictures
 * each under its page number, awaiting the replies first so that no page is caught without its
 * data.
 */
namespace Sixways.Tour;

internal static class WelfareStops
{
    /// <summary>Every page of the welfare window.</summary>
    [Stop]
    private static void WelfarePages(TestGame game)
    {
        game.Enter(advanced: true, "count 9 3");
        var window = WelfareBasePanelCtrl.Create(0);
        game.AwaitReplies();
        int[] pages = [WelfareEvent.MonthlySignIn, WelfareEvent.VipGift, WelfareEvent.Cards, WelfareEvent.FirstDay, 1, 2, 4, 5, WelfareEvent.WarTokens + 1, WelfareEvent.GiftCode];
        foreach (var page in pages)
        {
            window.OpenActContent(page);
            game.AwaitReplies();
            game.Picture($"welfare-{page}");
        }
    }
}
