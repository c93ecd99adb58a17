/*
 * Turns the text of a formula or template into nested delegates by recursive descent; operators,
 * names and calls are worked out only when the result is run with a Scope. Choice calls Operation,
 * which climbs the operator levels to Power, Operand and Atom, and Atom returns to Choice inside
 * brackets. The methods share one position: each starts there and leaves it behind what it has
 * read. A parser therefore serves one text, and the two static entry points each make a new one.
 * Mistakes in the text raise a SourceProblem.
 */
using System.Text;

namespace Sixways.ContentBuilder.Tables;

/// <summary>Reads the formula language of the table sources, which docs/tables.md describes.</summary>
internal sealed class FormulaParser(string source)
{
    private const char End = '\0';

    /// <summary>From the loosest binding to the tightest; within a level, the longer sign first.</summary>
    private static readonly (string Sign, Func<Formula, Formula, Formula> Combine)[][] Operators =
    [
        [("||", (left, right) => scope => Values.Of(left(scope).IsTrue() || right(scope).IsTrue()))],
        [("&&", (left, right) => scope => Values.Of(left(scope).IsTrue() && right(scope).IsTrue()))],
        [
            ("==", (left, right) => scope => Values.Of(Values.AreSame(left(scope), right(scope)))),
            ("!=", (left, right) => scope => Values.Of(!Values.AreSame(left(scope), right(scope)))),
            ("<=", OfNumbers((a, b) => Values.Of(a <= b))),
            (">=", OfNumbers((a, b) => Values.Of(a >= b))),
            ("<", OfNumbers((a, b) => Values.Of(a < b))),
            (">", OfNumbers((a, b) => Values.Of(a > b))),
        ],
        [("..", OfNumbers((from, to) => Enumerable.Range(0, Math.Max(0, (int)(to - from) + 1)).Select(n => (object)(from + n)).ToList()))],
        [("+", OfNumbers((a, b) => a + b)), ("-", OfNumbers((a, b) => a - b))],
        [("*", OfNumbers((a, b) => a * b)), ("/", OfNumbers((a, b) => a / b)), ("%", OfNumbers((a, b) => a % b))],
    ];

    private int position;

    /// <summary>
    /// Gives End beyond the last character, so callers can look ahead without checking the length.
    /// </summary>
    private char Next => position < source.Length ? source[position] : End;

    public static Formula ParseFormula(string source)
    {
        var parser = new FormulaParser(source);
        var formula = parser.Choice();
        parser.SkipBlanks();
        // Choice stops at the first thing it can't use, so without this test the 2 in "1 2" would
        // be dropped silently.
        return parser.Next == End ? formula : throw parser.Expected("the end");
    }

    /// <summary>A text with formulas in braces. A lone number in braces is a placeholder of the game's and stays as it is.</summary>
    public static Formula ParseTemplate(string source) => new FormulaParser(source).Template(End);

    /// <summary>
    /// Both sides are converted to numbers when the formula runs. 1 / 0 gives infinity and 0 / 0
    /// gives NaN, and both are refused here; the list that .. makes passes through.
    /// </summary>
    private static Func<Formula, Formula, Formula> OfNumbers(Func<double, double, object> reckon) =>
        (left, right) => scope => reckon(left(scope).Number(), right(scope).Number()) switch
        {
            double number when !double.IsFinite(number) => throw new SourceProblem("a formula divides by 0, or has no result"),
            var result => result,
        };

    private static Formula Constant(object value) => _ => value;

    /// <summary>
    /// Reads up to the closing character but not over it, so Atom must step past the quote itself.
    /// </summary>
    private Formula Template(char closing)
    {
        var pieces = new List<Formula>();
        var literal = new StringBuilder();
        while (Next != closing)
        {
            if (Next == End)
                throw Expected("a closing quote");
            // Only a single digit is left alone: {0} stays as text, while {10} is a formula that
            // gives 10.
            if (Next != '{' || source.AsSpan(position) is [_, >= '0' and <= '9', '}', ..])
            {
                literal.Append(source[position++]);
                continue;
            }
            // The text before the brace must join the pieces before the formula does, or the two
            // would change places.
            KeepLiteral();
            position++;
            pieces.Add(Choice());
            Expect("}");
        }
        KeepLiteral();
        // A lone piece is returned as it is, so a template of just one formula can still give a
        // list or a number. Several pieces are joined as text, and none give an empty text.
        return pieces.Count == 1 ? pieces[0] : scope => string.Concat(pieces.Select(piece => piece(scope).Text()));

        void KeepLiteral()
        {
            if (literal.Length > 0)
                pieces.Add(Constant(literal.ToString()));
            literal.Clear();
        }
    }

    private Formula Choice()
    {
        var condition = Operation(0);
        if (!Take("?"))
            return condition;
        var then = Choice();
        Expect(":");
        var otherwise = Choice();
        // Only the chosen branch runs, so n == 0 ? 0 : 10 / n doesn't divide by 0.
        return scope => condition(scope).IsTrue() ? then(scope) : otherwise(scope);
    }

    /// <summary>
    /// Take moves past a sign as soon as Find matches it; without a match, Find returns a default
    /// pair whose Combine is null, and the loop ends. Joining onto left each time groups from the
    /// left: 10 - 4 - 3 is 3. Tighter signs are read by the deeper level first, so 2 + 3 * 4 is 14.
    /// </summary>
    private Formula Operation(int level)
    {
        if (level == Operators.Length)
            return Power();
        var left = Operation(level + 1);
        while (Array.Find(Operators[level], candidate => Take(candidate.Sign)).Combine is { } combine)
            left = combine(left, Operation(level + 1));
        return left;
    }

    /// <summary>As in arithmetic, -2 ^ 2 is -4, and 2 ^ 3 ^ 2 is computed from the right.</summary>
    private Formula Power()
    {
        // The minus takes a whole Power as its operand, exponent included. As the exponent is a
        // Power too, 2 ^ -1 is allowed.
        if (Take("-"))
            return OfNumbers((a, b) => a - b)(Constant(0.0), Power());
        var operand = Operand();
        return Take("^") ? OfNumbers((a, b) => Math.Pow(a, b))(operand, Power()) : operand;
    }

    private Formula Operand()
    {
        var operand = Atom();
        while (true)
        {
            // The delegates below need a variable of their own for each turn. If they captured
            // operand, they would see its later value and call themselves without end.
            var whole = operand;
            // A dot before another dot belongs to the range sign and is left for Operation.
            if (source.AsSpan(position) is ['.', not '.', ..])
            {
                position++;
                var column = Name();
                operand = scope => (whole(scope) as SheetRow)?.Find(column) ?? throw new SourceProblem($"there is no column '{column}'");
            }
            else if (Next == '[')
            {
                position++;
                var index = Enclosed("]");
                operand = scope => Entry(whole(scope), index(scope));
            }
            else
            {
                return operand;
            }
        }
    }

    /// <summary>
    /// On a sheet, [7] finds the first row whose first cell reads 7; on a list, it finds the eighth
    /// entry, as positions count from 0. A fraction is cut off.
    /// </summary>
    private static object Entry(object whole, object index) => whole is Sheet sheet
        ? sheet.RowsOf(index.Text()).FirstOrDefault() ?? throw new SourceProblem($"{sheet.Name} has no row {index.Text()}")
        : Entry(whole.List(), (int)index.Number());

    /// <summary>An empty list gives an empty value at any index; other lists fail beyond their end.</summary>
    private static object Entry(IReadOnlyList<object> list, int at) =>
        list.Count == 0 ? ""
        : at >= 0 && at < list.Count ? list[at]
        : throw new SourceProblem($"'{list.Text()}' has {list.Count} entries, and entry {at + 1} is asked for");

    private Formula Atom()
    {
        if (Take("("))
            return Enclosed(")");
        if (Take("["))
            return Collection();
        if (Take("!"))
        {
            // Denies just the operand with its columns and indexes, so !a == b compares !a with b.
            var denied = Operand();
            return scope => Values.Of(!denied(scope).IsTrue());
        }
        if (Take("'"))
        {
            var text = Template('\'');
            position++;
            return text;
        }
        // The calls of Take above have already skipped the blanks, even though they found nothing.
        if (char.IsAsciiDigit(Next))
            return Number();
        var name = Name();
        return Take("(") ? Call(name) : scope => scope[name];
    }

    /// <summary>
    /// In [n * 2 for n in 1..3 if n != 2], the entry is parsed before its name is known, which
    /// works because names are looked up only at run time. Each value gets a scope of its own, the
    /// condition filters them, and the result is 2 and 6.
    /// </summary>
    private Formula Collection()
    {
        var entry = Choice();
        Expect("for");
        var name = Name();
        Expect("in");
        var list = Choice();
        var wanted = Take("if") ? Choice() : Constant(1.0);
        Expect("]");
        return scope => list(scope).List().Select(each => scope.With(name, each)).Where(inner => wanted(inner).IsTrue())
            .Select(entry.Invoke).ToList();
    }

    private Formula Call(string name)
    {
        var arguments = new List<Formula>();
        // At least one argument is needed, since Choice fails on an empty pair of brackets. All
        // arguments are computed before the call, unlike the branches of a choice.
        do
            arguments.Add(Choice());
        while (Take(","));
        Expect(")");
        return scope => Functions.Call(name, [.. arguments.Select(argument => argument(scope))], scope);
    }

    private Formula Number()
    {
        var start = position;
        // A dot counts only if something other than a dot follows, so 1..3 stops after the 1. A
        // text such as 1.2.3 is read whole and then refused by the conversion.
        while (char.IsAsciiDigit(Next) || source.AsSpan(position) is ['.', not '.', ..])
            position++;
        return Constant(source[start..position].Number());
    }

    private string Name()
    {
        SkipBlanks();
        var start = position;
        while (char.IsAsciiLetterOrDigit(Next) || Next == '_')
            position++;
        // Atom ends up here with whatever it can't recognise, so an empty formula is also reported
        // as a missing value.
        return position > start ? source[start..position] : throw Expected("a value");
    }

    private Formula Enclosed(string closing)
    {
        var inner = Choice();
        Expect(closing);
        return inner;
    }

    /// <summary>
    /// Skips blanks even when the sign is missing. It compares only the start of the text, so &lt;
    /// would also match &lt;=; hence the order within a level.
    /// </summary>
    private bool Take(string sign)
    {
        SkipBlanks();
        if (!source.AsSpan(position).StartsWith(sign))
            return false;
        position += sign.Length;
        return true;
    }

    private void Expect(string sign)
    {
        if (!Take(sign))
            throw Expected($"'{sign}'");
    }

    private void SkipBlanks()
    {
        while (Next == ' ')
            position++;
    }

    private SourceProblem Expected(string what) => new($"{what} is expected after \"{source[..position]}\"");
}
