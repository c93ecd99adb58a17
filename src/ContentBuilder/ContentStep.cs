namespace Sixways.ContentBuilder;

/// <summary>
/// One part of the content build. All steps of this assembly are found by reflection. A step runs only if no earlier result for the same
/// inputs is in the cache.
/// </summary>
public abstract class ContentStep
{
    /// <summary>The folder below the packaged content that holds what this step writes.</summary>
    public abstract string Name { get; }

    /// <summary>Files and folders, from the project's root, that decide the result: the sources and the step's own code.</summary>
    public abstract string[] Inputs { get; }

    /// <summary>True for a step that reads what the others have packaged; it runs alone, after all of them went well.</summary>
    public virtual bool ReadsPackaged => false;

    /// <summary>Writes the packaged files into the empty folder "output", or throws a <see cref="ContentFault"/>.</summary>
    public abstract void Build(string root, string output);
}
