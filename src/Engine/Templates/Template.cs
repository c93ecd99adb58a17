using System.Xml.Linq;

namespace Sixways.Engine;

/// <summary>An XML file that describes a branch of scene objects.</summary>
public sealed class Template : Asset
{
    private TemplatePlan? plan;

    /// <summary>Throws when the file is no XML.</summary>
    internal Template(string file) : base(Path.GetFileNameWithoutExtension(file))
    {
        File = file;
        Root = XDocument.Load(file, LoadOptions.SetLineInfo).Root!;
    }

    internal string File { get; }
    internal XElement Root { get; }

    /// <summary>Made at first use. Faulty parts are logged then, and left out.</summary>
    internal TemplatePlan Plan
    {
        get
        {
            if (plan != null)
                return plan;
            plan = new(this);
            foreach (var fault in plan.Faults.Distinct())
                Log.Error(fault.ToString());
            return plan;
        }
    }

    /// <summary>Builds the branch, named "Name(Clone)" after the file, and brings it to life.</summary>
    public SceneObject Create(SceneObject? parent = null)
    {
        var root = Plan.Build($"{Name}(Clone)", parent, asScene: false)[0];
        root.Release();
        return root;
    }

    private static Template? Open(string path) => Resources.Locate(path, ".xml") is { } file ? new(file) : null;
}
