namespace Sixways.Game.Framework;

/// <summary>
/// Sets the thousands of whole numbers apart where a text's placeholder says nothing else: "1,035 coins". With two words in the
/// placeholder, as "{0} {0:coin|coins}", the number chooses between them.
/// </summary>
internal sealed class GroupedNumbers : IFormatProvider, ICustomFormatter
{
    public static readonly GroupedNumbers Instance = new();

    public object? GetFormat(Type? kind) => kind == typeof(ICustomFormatter) ? this : null;

    public string Format(string? format, object? value, IFormatProvider? provider) => value switch
    {
        _ when format?.Split('|') is [var one, var many] => $"{value}" == "1" ? one : many,
        int or long when string.IsNullOrEmpty(format) => string.Format("{0:N0}", value),
        IFormattable formattable => formattable.ToString(format, null),
        _ => value?.ToString() ?? "",
    };
}
