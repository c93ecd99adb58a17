namespace Sixways.Game.Data;

/// <summary>The form of the record in a local file.</summary>
public enum VeskDataType
{
    Protobuf,
    JSON,
    Text,
}
