namespace Sixways.Game.Tests.Support;

/// <summary>A test with a fresh engine, the packaged content and a data folder of its own.</summary>
public abstract class HeadlessTest : IDisposable
{
    protected Application App { get; private set; } = Application.Headless();

    public virtual void Dispose() => App.Dispose();

    /// <summary>Starts the game anew, as after closing it.</summary>
    protected void Restart(string? dataPath = null)
    {
        App.Dispose();
        App = Application.Headless(dataPath: dataPath);
    }

    /// <summary>Asserts that errors were logged, all of them expected, and forgives them.</summary>
    protected void ExpectErrors(string words)
    {
        Assert.NotEmpty(App.Errors);
        Assert.All(App.Errors, error => Assert.Contains(words, error));
        App.Errors.Clear();
    }
}
