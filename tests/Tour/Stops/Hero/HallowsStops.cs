/*
 * Shows the hallows' cave from the first awakening to attributes that are full. Purifying works on
 * one hallow through single and batch offers, and then raises its values on the server, as playing
 * there would take very long; OtherLands only awakens the rest.
 */
using Sixways.LocalServer;

namespace Sixways.Tour;

internal static class HallowsStops
{
    private const string Cave = "HallowsPanel";

    [Stop]
    private static void Purifying(TestGame game)
    {
        game.Enter(advanced: true, "level 45", "give 10013 300");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Pyx);
        game.Picture("hallow-asleep");
        game.PressAndPicture($"{Cave}/summonBtn", "hallow-awake");
        game.CloseDownTo<HallowsController>();
        game.Press($"{Cave}/normalTransBtn");
        game.PressAndPicture($"{Cave}/normalTransBtn", "hallow-purified");
        game.Press($"{Cave}/supreTransBtn");
        game.Picture("hallow-offer");
        // The offer is saved before the batch is opened, so that it does not stand in the way of
        // the next one.
        game.Press($"{Cave}/saveBtn");
        game.Press($"{Cave}/batchClearBtn");
        game.Picture("hallow-many");
        game.Press("HallowsBatchPanel/batchBtn");
        game.Picture("hallow-many-offer");
        game.Press($"{Cave}/saveBtn");
        game.PressAndPicture($"{Cave}/levelBtn", "hallow-level");
        game.CloseDownTo<HallowsController>();
        // Only the first attribute of the first record is set to 3000, to show the batch window
        // with one full and the others not.
        game.Change(player => player[Hallows.Records][0]["extraBattleProp"][0]["value"] = 3000);
        game.PressAndPicture($"{Cave}/batchClearBtn", "hallow-many-one-full");
        game.CloseDownTo<HallowsController>();
        game.Change(player =>
        {
            foreach (var attribute in player[Hallows.Records][0]["extraBattleProp"])
                attribute["value"] = 3000;
        });
        game.Picture("hallow-full");
    }

    [Stop]
    private static void OtherLands(TestGame game)
    {
        // The range counts from 70001 and is 36 long, so one each of 70001 to 70036 is given.
        game.Enter(advanced: true, [.. Enumerable.Range(70001, 36).Select(hero => $"give {hero} 1")]);
        HallowsController.Create();
        // Land 1 is left out, as Purifying has already awakened the hallow the cave opens with.
        for (var land = 2; land <= 6; land++)
        {
            game.Press($"{Cave}/tab{land}");
            game.Press($"{Cave}/summonBtn");
            game.CloseDownTo<HallowsController>();
            game.Picture($"hallow-land-{land}");
        }
    }
}
