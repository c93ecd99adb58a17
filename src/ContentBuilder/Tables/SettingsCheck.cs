using Sixways.Rules;

namespace Sixways.ContentBuilder.Tables;

/// <summary>Reads each setting as the game will, where a misshapen one stops the login and a misspelt one goes unnoticed.</summary>
internal static class SettingsCheck
{
    public static IEnumerable<ContentFault> Faults(Table settings)
    {
        foreach (var (row, place) in settings.Rows)
        {
            if (ProblemOf((ValuesEntity)row) is { } problem)
                yield return place.Fault(problem);
        }
    }

    private static string? ProblemOf(ValuesEntity row)
    {
        var values = new SettingValues(new GameConfigValues { Root = { row } });
        try
        {
            _ = new GameSettings(values);
        }
        catch (InvalidDataException error)
        {
            return error.Message;
        }
        return values.WasUnderstood(row.Key) ? null : $"no setting reads '{row.Value}' under the key {row.Key}";
    }
}
