namespace Sixways.Protocol;

/// <summary>What a node of a document holds. The reader makes every integer an Integer and every fraction a Double.</summary>
public enum JsonKind : byte
{
    Absent,
    Object,
    Array,
    Text,
    Integer,
    Unsigned,
    Single,
    Double,
    Boolean,
}
