/*
 * Measures what many widgets cost, in two ways. SpritesAgainstTheBareLibrary draws 700 icons
 * through the engine and then with plain Raylib calls at the same places, and reports the ratio.
 * CrowdedScreen times opening, still frames and scrolling of a mixed screen built by Crowd. Both
 * write their layout as XML text, which Load saves to a file and reads back as a template.
 */
using Raylib_cs;

namespace Sixways.Benchmarks;

/// <summary>What a crowded screen costs.</summary>
internal static class InterfaceBenchmarks
{
    private const int Widgets = 700;
    private const int PerRow = 35;
    private const int IconSize = 34;

    /// <summary>The same icons at the same places, through the engine and through the bare library.</summary>
    [Benchmark]
    private static void SpritesAgainstTheBareLibrary()
    {
        using var app = Application.Windowed();
        app.DrawsAlways = true;
        var icons = Icons();
        Load("Sprites", Enumerable.Range(0, Widgets).Select(i =>
            $"""<Sprite spriteName="{icons[i % icons.Length]}" box="{Left(i)},{Top(i)},{IconSize},{IconSize}"/>"""))
            .Create(Interface.EnsureRoot());
        // Looked up by the same names and size as the sprites above, so both sides draw the same
        // pieces of the page.
        var frames = Array.ConvertAll(icons, name => SpriteIndex.Find(name, IconSize)!);
        // One page is enough for all frames, because Icons picks only sprites that share a page.
        var page = Raylib.LoadTexture(Path.Combine(Resources.Folder, frames[0].Page));
        Raylib.SetTextureFilter(page, TextureFilter.Bilinear);
        void DrawBare()
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Color.Black);
            for (var i = 0; i < Widgets; i++)
            {
                var frame = frames[i % frames.Length];
                var source = new Rectangle(frame.X, frame.Y, frame.Width, frame.Height);
                // Raylib gathers quads in a batch as long as the texture stays the same, so these
                // 700 calls reach the graphics card together.
                Raylib.DrawTexturePro(page, source, new(Left(i), Top(i), IconSize, IconSize), default, 0, Color.White);
            }
            Raylib.EndDrawing();
        }
        // Taking turns lets other work on the machine weigh on both alike.
        var rounds = Enumerable.Range(0, 7).Select(_ => (Ours: Milliseconds(() => app.Step(), 20), Bare: Milliseconds(DrawBare, 20)));
        // Takes the round with the median ratio out of seven, so a single disturbed round cannot
        // decide the result.
        var (ours, bare) = rounds.OrderBy(round => round.Ours / round.Bare).ElementAt(3);
        Report("700 sprites, the engine", ours, "ms");
        Report("700 sprites, the bare library", bare, "ms");
        Report("ratio", ours / bare, "", 1.3);
    }

    /// <summary>A full-screen picture, 700 icons and numbers in a soft clip, and a figure.</summary>
    [Benchmark]
    private static void CrowdedScreen()
    {
        using (var app = Application.Headless())
        {
            var template = Crowd();
            var root = Interface.EnsureRoot();
            // Each run removes the crowd of the run before, creates a new one and steps a frame.
            // The first run finds no child to destroy. The last crowd stays, and is what the
            // stages are then timed on.
            void OpenAnew()
            {
                root.Children.FirstOrDefault()?.Destroy();
                template.Create(root);
                app.Step();
            }
            Report("opening", Milliseconds(OpenAnew, 10), "ms", 50);
            Report("stages before drawing", Milliseconds(() => app.Step()), "ms", 3);
        }
        using (var app = Application.Windowed())
        {
            app.DrawsAlways = true;
            var list = Crowd().Create(Interface.EnsureRoot()).Find("rows")!.Transform;
            Report("whole frame", Milliseconds(() => app.Step()), "ms", 16);
            Report("draw calls", app.DrawCalls, "", 60);
            var before = GC.GetAllocatedBytesForCurrentThread();
            app.Step(10);
            // Dividing by 10.0 keeps the fraction; a whole-number division would hide fewer than
            // ten bytes in ten frames.
            Report("allocated by a still frame", (GC.GetAllocatedBytesForCurrentThread() - before) / 10.0, "bytes");
            void Scroll()
            {
                // The whole list moves a little further in each run, so no measured frame finds
                // its rows where they were.
                list.Move(new(0, 0.5f, 0));
                app.Step();
            }
            Report("whole frame while all scrolls", Milliseconds(Scroll), "ms", 16);
        }
    }

    /// <summary>
    /// Columns are 36 apart: index 0 starts at 10 and index 34 at 1,234, so a row ends at 1,268.
    /// Index 35 is back at 10.
    /// </summary>
    private static int Left(int index) => 10 + index % PerRow * (IconSize + 2);

    /// <summary>
    /// The whole-number division gives the row. The 700 widgets fill 20 rows, the last of which
    /// starts at 684.
    /// </summary>
    private static int Top(int index) => index / PerRow * (IconSize + 2);

    /// <summary>Square sprites of one page, so that the bare library draws them at its best: in one call.</summary>
    private static string[] Icons() =>
    [
        .. SpriteIndex.Names.Select(name => (Name: name, Frame: SpriteIndex.Find(name, IconSize)!))
            .Where(icon => icon.Frame is { BorderX: 0, BorderY: 0, Margin: 0, Grey: false } && icon.Frame.Width == icon.Frame.Height)
            .GroupBy(icon => icon.Frame.Page).MaxBy(page => page.Count())!.Select(icon => icon.Name).Take(100),
    ];

    /// <summary>
    /// Builds 350 cells of a sprite and a label each, which makes the 700 widgets. They stand 25 to
    /// a row and 50 apart, so the last cell is at 1,200 across and 650 down.
    /// </summary>
    private static Template Crowd()
    {
        var icons = Icons();
        var cells = Enumerable.Range(0, Widgets / 2).Select(i => $"""
            <Sprite spriteName="{icons[i % icons.Length]}" box="{i % 25 * 50},{i / 25 * 50},46,46" touch="true">
              <Label text="{i * 7}" style="Count" at="0,-12"/>
            </Sprite>
            """);
        return Load("Crowd",
        [
            $"""<Picture texture="{Resources.Files(".jpg").First()}" size="1280,720"/>""",
            $"""<Panel depth="1" clip="0,0,1260,680" soft="0,12"><Object name="rows">{string.Concat(cells)}</Object></Panel>""",
            """<Panel depth="2"><Model recipe="bram" at="400,-200" turn="0,180,0" scale="150"/></Panel>""",
        ]);
    }

    /// <summary>
    /// The file has to be written before the template is asked for by name. The parts go in as they
    /// are, so each must be well-formed XML, and a second call with the same name overwrites the
    /// file.
    /// </summary>
    internal static Template Load(string name, IEnumerable<string> parts)
    {
        File.WriteAllText(Path.Combine(Application.DataPath, $"{name}.xml"), $"<Panel>{string.Concat(parts)}</Panel>");
        Resources.AddFolder(Application.DataPath);
        return Resources.Load<Template>(name)!;
    }
}
