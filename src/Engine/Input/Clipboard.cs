using Raylib_cs;

namespace Sixways.Engine;

/// <summary>The desktop's clipboard; without a window, one of the application's own.</summary>
public static class Clipboard
{
    private static readonly PerApplication<string> Own = new(() => "");

    public static string Text
    {
        get => Application.HasWindow ? Raylib.GetClipboardText_() ?? "" : Own.Value;
        set
        {
            Own.Value = value;
            if (Application.HasWindow)
                Raylib.SetClipboardText(value);
        }
    }
}
