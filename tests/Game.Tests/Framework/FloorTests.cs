/*
 * Reads the compiled code of the whole game assembly to find each use of a higher room by a lower
 * one. Upward goes through the methods of a type, UsedBy picks the types out of their
 * instructions, and RoomOf and FloorOf place both ends by namespace. The results, as "room >
 * type", must match the text file exactly.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Sixways.Game.Tests.Framework;

/// <summary>
/// Inside the game, too, a room uses only those below it. What points upwards today is listed, and the list may only shrink.
/// </summary>
public sealed class FloorTests
{
    /// <summary>From below; all other rooms are features, side by side above them.</summary>
    private static readonly string[] Floors = ["Framework", "Data", "Config", "Net", "Ui"];

    /// <summary>
    /// Keyed by the signed 16-bit value, so two-byte codes, which begin with 0xFE, have negative
    /// keys.
    /// </summary>
    private static readonly Dictionary<short, OpCode> Codes = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    [Fact]
    public void ARoomUsesOnlyThoseBelowIt()
    {
        var listed = File.ReadLines(Path.Combine(AppContext.BaseDirectory, "Framework", "upward-arrows.txt"))
            .Where(line => !line.StartsWith('#')).ToHashSet();
        var found = typeof(UIManager).Assembly.GetTypes().SelectMany(Upward).ToHashSet();

        Assert.True(found.IsSubsetOf(listed), $"Move one end of: {string.Join(", ", found.Except(listed).Order())}");
        // A line whose arrow is gone fails as well; otherwise the same arrow could come back
        // unnoticed.
        Assert.True(listed.IsSubsetOf(found), $"Gone, so take off the list: {string.Join(", ", listed.Except(found).Order())}");
    }

    /// <summary>
    /// Takes only members declared in the type itself, since nested types and base types in the
    /// assembly come up on their own. For example, a method in Config that uses a type in Ui gives
    /// "Config &gt; " and that type's name; the other way round gives nothing.
    /// </summary>
    private static IEnumerable<string> Upward(Type type)
    {
        const BindingFlags own =
            BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;
        if (RoomOf(type) is not { } room)
            return [];
        return type.GetMethods(own).Concat<MethodBase>(type.GetConstructors(own)).SelectMany(UsedBy)
            .Where(used => RoomOf(used) is { } other && FloorOf(other) > FloorOf(room))
            .Select(used => $"{room} > {Outermost(used).Name}");
    }

    /// <summary>
    /// Every room not listed gets 5, one above Ui, so features may use each other freely but no
    /// floor may use them.
    /// </summary>
    private static int FloorOf(string room) => Array.IndexOf(Floors, room) is >= 0 and var floor ? floor : Floors.Length;

    private static string? RoomOf(Type type) => type.Namespace?.Split('.') is ["Sixways", "Game", var room, ..] ? room : null;

    /// <summary>
    /// Closures and other nested types are reported under the type that holds them, so the list
    /// need not name generated classes.
    /// </summary>
    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    /// <summary>The types whose members a method calls, reads, makes or names.</summary>
    private static IEnumerable<Type> UsedBy(MethodBase method)
    {
        // Abstract and external methods have no body and yield nothing.
        var code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        // Tokens in generic code can refer to type parameters, which ResolveMember can only
        // resolve with these arguments.
        var outer = method.DeclaringType!.IsGenericType ? method.DeclaringType.GetGenericArguments() : null;
        var inner = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (var at = 0; at < code.Length;)
        {
            // 0xFE announces a second byte: 0xFE 0x01 becomes 0xFE01. Any other byte is a code by
            // itself.
            var operation = Codes[code[at] == 0xFE ? (short)(0xFE00 | code[at + 1]) : code[at]];
            at += operation.Size;
            if (operation.OperandType is OperandType.InlineMethod or OperandType.InlineField
                or OperandType.InlineType or OperandType.InlineTok
                && method.Module.ResolveMember(BitConverter.ToInt32(code, at), outer, inner) is { } member)
            {
                yield return member as Type ?? member.DeclaringType!;
            }
            // The operand must be skipped by its exact width, or the next byte read would not be
            // an instruction. A switch holds a count and then four bytes for each target: 16 bytes
            // for three.
            at += operation.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }
}
