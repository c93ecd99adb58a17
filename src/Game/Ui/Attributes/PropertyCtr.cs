using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>A line without a ground: a name, its value and perhaps a bonus. A bonus that is not earned yet stands in grey.</summary>
public sealed class PropertyCtr : CaptionedBlock
{
    private const float Gap = 8;

    public string Value { get; set => Set(ref field, value); } = "";

    public string Bonus { get; set => Set(ref field, value); } = "";

    /// <summary>Null where there is nothing to earn.</summary>
    private bool? IsActive { get; set => Set(ref field, value); }

    /// <param name="suffix">The number of decimals.</param>
    public void SetData(AddBattleProp property, string numPrefix, int suffix) =>
        SetData(GameUtil.GetAttributeText(property.Attr), numPrefix + GameUtil.GetAttributeValue(property.Attr, property.Value, suffix));

    public void SetData(AddBattleProp property, AttributeType intensifyType, float intensifyValue)
    {
        SetData(property, "", 2);
        Bonus = GameUtil.GetIntensifyValue(intensifyType, intensifyValue);
    }

    /// <summary>A value as strengthening has raised it, with the bonus of a hero who masters the material.</summary>
    public void SetData(AttributeType type, float value, float intensifyValue, float masterValue, int suffix)
    {
        SetData(type, intensifyValue > 0 ? GameUtil.GetAttributeValue(value, type, intensifyValue) : value, suffix);
        Bonus = GameUtil.GetMasterAttrDesc(type, masterValue, suffix);
    }

    public void SetData(AttributeType type, float value, int suffix) => SetData(GameUtil.GetAttributeText(type), type, value, suffix);

    public void SetData(string attrName, AttributeType type, float value, int suffix) =>
        SetData(attrName, GameUtil.GetAttributeValue(type, value, suffix));

    public void SetData(string property, string value) => (Text, Value) = (property, value);

    public void SetStatus(bool active) => IsActive = active;

    protected override void Compose()
    {
        var (nameInk, valueInk) = IsActive switch
        {
            true => (Palette.Sky, Palette.Good),
            false => (Palette.Ash.Light, Palette.Ivory),
            null => (Palette.Mist, Palette.Ivory),
        };
        var end = Right;
        if (Bonus != "")
            end -= Write("bonus", Bonus, Lettering.Body(16).In(Palette.Good).FromRight, end, 0).Width + Gap;
        end -= Write("value", Value, Lettering.Strong(18).In(valueInk).FromRight, end, 0).Width + Gap;
        Write("caption", Text, Lettering.Body(17).In(nameInk).FromLeft, Left, 0, Math.Max(0, end - Left));
    }
}
