/*
 * Walks from the main screen through each open door, tab by tab, and pauses at every page so that
 * the caller can work on it while it is on top.
 */
namespace Sixways.Game.Tests.Support;

public sealed partial class TestGame
{
    /// <summary>Every page behind every door that is open to the player, one after the other.</summary>
    public IEnumerable<(WndType Function, UIComponent Screen)> Pages()
    {
        // Enum names that share a value would come up twice without Distinct.
        foreach (var function in Enum.GetValues<WndType>().Distinct().Where(function => GotoFucManager.Instance.IsLevelFull(function)))
        {
            CloseDownTo<MainCtrl>();
            if (!GotoFucManager.Instance.GotoFunctionOfId(function))
                continue;
            AwaitReplies();
            Settle();
            var screen = UIManager.GetInstance().PeakUIComponent()!;
            // A screen without tabs still gets one round, in which nothing is clicked.
            for (var tab = 0; tab < Math.Max(1, screen.Object.All<Tab>().Count()); tab++)
            {
                if (screen.Object.All<Tab>().ElementAtOrDefault(tab) is { } next)
                {
                    Interface.Click(next.Object);
                    AwaitReplies();
                    Settle();
                }
                // Once another screen is on top, this door's remaining tabs are left out.
                if (UIManager.GetInstance().PeakUIComponent() != screen)
                    break;
                yield return (function, screen);
            }
        }
    }
}
