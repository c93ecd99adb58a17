using Google.Protobuf;

/// <summary>Its text for logs leaves the password out.</summary>
public sealed partial class VeskAccountEntity : ICustomDiagnosticMessage
{
    public string ToDiagnosticString() => JsonFormatter.Default.Format(new VeskAccountEntity(this) { Password = "" });
}
