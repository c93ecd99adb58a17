/*
 * Reads the app's links, scene music and loading images from `values` while the object is built,
 * and GetSceneMusic then serves the music by scene. Where `before` appears, the value of an
 * earlier settings object is passed as the start value, and the constant after ?? counts only if
 * there is none.
 */
namespace Sixways.Rules;

public partial class GameSettings
{
    public string glimbrookFbFanUrl { get; } = values.Text();
    public string ordinaryQq { get; } = values.Text();
    public string privacyPolicy { get; } = values.Text(before?.privacyPolicy ?? "https://sixways.example/privacy");
    public string userAgreement { get; } = values.Text(before?.userAgreement ?? "https://sixways.example/terms");
    public int heartRate { get; } = values.Int(30);
    public Dictionary<string, string> sceneMusicDic { get; } = values.SceneMusic(before?.sceneMusicDic ?? [], key: "sceneMusics");
    /// <summary>
    /// Starts as the numbers 1 to 14, since Range takes a first number and a count.
    /// </summary>
    public List<int> loadingImage { get; } = values.Ints(start: [.. Enumerable.Range(1, 14)]);

    /// <summary>The music of a scene; empty when it has none.</summary>
    public string GetSceneMusic(string scene) => sceneMusicDic.GetValueOrDefault(scene, "");
}
