/*
 * Fills the bag with 1,000 item stacks and 500 pieces of gear, then times sorting them, opening
 * the bag window and scrolling through it. FullBag starts the game's base and calls Fill before it
 * measures anything, because the later steps read the same manager singletons. Opening then
 * creates and closes the window nine times, and one more window stays open for the scrolling.
 */
namespace Sixways.Benchmarks;

/// <summary>A bag of 1,000 item ids and 500 pieces of gear.</summary>
internal static class BagBenchmarks
{
    private const int Stacks = 1000, Pieces = 500, FirstId = 500_000;

    [Benchmark]
    private static void FullBag()
    {
        using var app = Application.Windowed();
        GroundFloor.Start();
        GotoFucManager.Instance.Init();
        Fill();
        Report("sorting 1,500 things", Milliseconds(() => KnapsackManager.Instance.GetSortedItems(BagType.All)), "ms", 5);
        // ToList makes the nine openings run here, once each. A lazy sequence would open the
        // window anew whenever it was read, and openings[0] would no longer be the cold one.
        var openings = Enumerable.Range(0, 9).Select(_ => Opening(app)).ToList();
        Report("a cold start: code, tables and pictures", openings[0], "ms");
        Report("opening, up to its first picture", openings.Order().ElementAt(openings.Count / 2), "ms", 50);

        var view = KnapsackController.Create(BagType.All).Object.Below<UIEndlessList>()!.ScrollView;
        void Scroll()
        {
            view.MoveBy(new(0, 100, 0));
            app.Step();
        }
        Report("a frame that scrolls by a whole line", Milliseconds(Scroll), "ms", 16.6);
    }

    private static double Opening(Application app)
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        var bag = KnapsackController.Create(BagType.All);
        app.Step();
        watch.Stop();
        // Closing and the frame after it come when the watch has stopped, so only creation and the
        // first frame count.
        bag.CloseImmediately();
        app.Step();
        return watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>The game has fewer than a thousand items, so its rows are repeated under further ids.</summary>
    private static void Fill()
    {
        var (bag, gear) = (KnapsackManager.Instance, EquipManager.Instance);
        var rows = bag.Rows.Items.Values
            .Where(row => KnapsackManager.PageOf((BagType)row.Type) is not (BagType.Null or BagType.Equip)).ToList();
        for (var stack = 0; stack < Stacks; stack++)
        {
            // The clone takes the new id and leaves the source row as it was. Stack 0 gets id
            // 500,000 and a count of 1, stack 89 a count of 90, and stack 90 starts again at 1.
            var row = rows[stack % rows.Count].Clone();
            bag.Rows.Items.Add(row.Id = FirstId + stack, row);
            bag.AddBagInfo(row.Id, 1 + stack % 90);
        }
        for (var piece = 0; piece < Pieces; piece++)
        {
            var equipId = gear.Growth.Pieces.GetAt(piece % gear.Growth.Pieces.Count).Key;
            gear.AddEquipInfo(new() { ["id"] = $"e{piece}", ["equipId"] = equipId, ["level"] = 1 + piece % 40 });
        }
    }
}
