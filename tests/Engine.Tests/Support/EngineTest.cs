namespace Sixways.Engine.Tests.Support;

/// <summary>A test with a fresh application and a folder of its own for content.</summary>
public abstract class EngineTest(bool windowed = false) : IDisposable
{
    protected Application App { get; } = windowed ? Application.Windowed() : Application.Headless();

    /// <summary>What the probes of this test have heard, as "object.Callback".</summary>
    protected static List<string> Heard => Probe.Heard.Value;

    protected static string ContentFolder => Directory.CreateDirectory(Path.Combine(Application.DataPath, "content")).FullName;

    public void Dispose() => App.Dispose();

    protected static void AddFile(string name, byte[] bytes)
    {
        File.WriteAllBytes(Path.Combine(ContentFolder, name), bytes);
        Resources.AddFolder(ContentFolder);
    }

    protected static void AddTemplate(string name, string xml) => AddFile($"{name}.xml", System.Text.Encoding.UTF8.GetBytes(xml));

    /// <summary>Creates the object that a piece of XML describes.</summary>
    protected static SceneObject Make(string xml, SceneObject? parent = null)
    {
        var name = $"made{Guid.NewGuid():N}";
        AddTemplate(name, xml);
        var made = Resources.Load<Template>(name)!.Create(parent);
        made.Name = System.Xml.Linq.XElement.Parse(xml).Attribute("name")?.Value ?? made.Name;
        return made;
    }

    /// <summary>Creates it in the interface.</summary>
    protected static SceneObject Open(string xml) => Make(xml, Interface.EnsureRoot());

    protected static Probe NewProbe(string name, SceneObject? parent = null) => SceneObject.Create(name, parent).Add<Probe>();

    /// <summary>Takes the one error that was logged out of the list, and checks its text.</summary>
    protected void ExpectError(string part)
    {
        Assert.Contains(part, Assert.Single(App.Errors));
        App.Errors.Clear();
    }
}
