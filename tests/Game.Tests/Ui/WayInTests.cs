using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Sixways.Game.Tests.Ui;

/// <summary>A screen that nothing opens is lost to the player, however well it works.</summary>
public sealed class WayInTests
{
    /// <summary>
    /// What others build on, and a small result of a new grade, in whose place the hero's page shows <see cref="GrowShowController"/>.
    /// </summary>
    private static readonly Type[] Spare = [typeof(UIRootComponent), typeof(GradeUpgradeController)];

    [Fact]
    public void EveryScreenIsOpenedBySomething()
    {
        var code = Directory.EnumerateFiles(Source(), "*.cs", SearchOption.AllDirectories)
            .Select(file => (Name: Path.GetFileName(file).Split('.')[0], Text: File.ReadAllText(file))).ToList();

        var lost = string.Join(", ", typeof(UIComponent).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(UIComponent)) && !type.IsAbstract && !HasMark(type))
            .Where(type => !code.Exists(file => file.Name != type.Name && Opens(type.Name).IsMatch(file.Text)))
            .Except(Spare).Select(type => type.Name));

        Assert.True(lost == "", lost);
    }

    /// <summary>Jumps, icons of the town and the login find their openers by a mark.</summary>
    private static bool HasMark(Type type) => type
        .GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        .SelectMany(method => method.GetCustomAttributes<MarkAttribute>())
        .Any(mark => mark is FunctionAttribute or ShowsIconAttribute or OnLoginAttribute);

    private static Regex Opens(string type) => new($@"\b{type}\.[A-Z]|\bCreate<{type}>");

    private static string Source([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(here, "../../../../src"));
}
