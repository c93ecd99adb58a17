using Sixways.Engine;

namespace Sixways.ContentBuilder;

/// <summary>Shows a single template, without a server or a player, and saves its picture.</summary>
internal static class TemplatePicture
{
    private const string Gallery = "tests/Tour/Gallery";

    /// <summary>Long enough for opening motions to end.</summary>
    private const int Frames = 10;
    private const float FrameSeconds = .1f;

    /// <param name="template">A short name, or the path of a file.</param>
    /// <returns>False if there is no such template. Errors of components that need the running game are only printed.</returns>
    public static bool Save(string template, string picture)
    {
        using var app = Application.Windowed(Path.GetFullPath(Program.Packaged));
        Resources.AddFolder(File.Exists(template) ? Path.GetDirectoryName(Path.GetFullPath(template))! : Gallery);
        English.Load();
        var found = Resources.Load<Template>(template);
        if (found == null)
        {
            Console.Error.WriteLine($"There is no template '{template}'.");
        }
        else
        {
            var stage = SceneObject.Create("Stage", Interface.EnsureRoot());
            stage.Add<Panel>();
            found.Create(stage);
            app.Step(Frames, FrameSeconds);
            Application.Capture(shown => File.WriteAllBytes(picture, shown.Png()));
            app.Step();
            Console.WriteLine($"{app.DrawCalls} draw calls");
        }
        app.Errors.Clear();
        return found != null;
    }
}
