using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>The line of one attribute, with its picture and name.</summary>
public sealed class HeroAttribute : Block
{
    private string value = "", next = "";

    public AttributeType Type { get; set => Set(ref field, value); }

    /// <summary>The line shows what every level adds, not the amount itself.</summary>
    public bool IsGrowth { get; set => Set(ref field, value); }

    /// <param name="raised">Shown behind an arrow when it is more than <paramref name="amount"/>.</param>
    public void Show(float amount, float raised = 0)
    {
        Set(ref value, Written(amount));
        Set(ref next, raised > amount ? Written(raised) : "");
    }

    protected override void Compose()
    {
        var line = Part<AttributeLine>("line", 0, 0, Width, Height);
        var name = GameUtil.GetAttributeText(Type);
        line.Text = IsGrowth ? $"{name} {LanguageTool.GetText(LanguageConstant.GROW_UP)}" : name;
        (line.Picture, line.Value, line.Next) = ($"attribute_{(int)Type % AttributeSet.PercentOffset}", value, next);
    }

    private string Written(float amount) => GameUtil.GetAttributeValue(Type, amount, IsGrowth ? 1 : 0) is var text && long.TryParse(text, out var whole)
        ? $"{whole:N0}"
        : text;
}
