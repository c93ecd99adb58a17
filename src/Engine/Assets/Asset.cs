namespace Sixways.Engine;

/// <summary>
/// Something that <see cref="Resources"/> loads. Each kind has a method <c>static Kind? Open(string path)</c>, of any visibility,
/// that gives null for what is missing and throws for what is damaged.
/// </summary>
public abstract class Asset(string name)
{
    public string Name { get; } = name;

    /// <summary>Slow work that is otherwise done at first use; called on another thread by loads that run over several frames.</summary>
    internal virtual void Prepare() { }

    public override string ToString() => Name;
}
