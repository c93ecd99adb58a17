namespace Sixways.Game.Tests.Support;

/// <summary>Templates that stand in a test's own text.</summary>
public static class TestTemplate
{
    /// <summary>Opens a plain screen called "Sheet" that holds these elements.</summary>
    public static SceneObject Sheet(string elements)
    {
        var folder = Directory.CreateTempSubdirectory("sixways-sheet").FullName;
        var name = Path.GetFileName(folder).Replace(".", "");
        File.WriteAllText(Path.Combine(folder, name + ".xml"), $"<UIComponent><panel/>{elements}</UIComponent>");
        Resources.AddFolder(folder);
        var sheet = Resources.Load<Template>(name)!.Create(UIManager.GetInstance().GetUIAnchor());
        Directory.Delete(folder, recursive: true);
        sheet.Name = "Sheet";
        return sheet;
    }
}
