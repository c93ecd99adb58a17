using Sixways.Engine.Portraits;

namespace Sixways.Engine;

/// <summary>Marks a text member of a component that names something, so that the check of the templates can look it up.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class NameAttribute(string kind) : Attribute
{
    public string Kind => kind;

    public abstract bool Exists(string name);
}

/// <summary>The member names a sprite; "null" is the name of none.</summary>
public sealed class SpriteNameAttribute() : NameAttribute("sprite")
{
    public override bool Exists(string name) => name == "null" || SpriteIndex.Has(name);
}

/// <summary>The member names a large picture.</summary>
public sealed class PictureNameAttribute() : NameAttribute("picture")
{
    public override bool Exists(string name) => PictureIndex.Find(name) != null;
}

/// <summary>The member names a living portrait.</summary>
public sealed class PersonNameAttribute() : NameAttribute("living portrait")
{
    public override bool Exists(string name) => Resources.Locate($"{PortraitKind.Folder}/{name}", ".png") != null;
}

/// <summary>The member is the key of a text.</summary>
public sealed class TextKeyAttribute() : NameAttribute("text")
{
    public override bool Exists(string name) => Templates.Texts == null || Templates.Texts(name) != null;
}
