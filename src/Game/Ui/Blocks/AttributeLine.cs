/*
 * Draws one attribute row: picture and name on the left, value and perhaps a next value on the
 * right. Show, SetInfo and Init only set properties; Compose then places the parts from the right
 * edge inwards, and the name gets the room left over.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>A value in a well, with its picture and name; with a next value it reads "120 → 140".</summary>
public sealed class AttributeLine : CaptionedBlock
{
    private const float ArrowRoom = 28;

    [SpriteName]
    public string Picture { get; set => Set(ref field, value); } = "";

    public string Value { get; set => Set(ref field, value); } = "";

    public string Next { get; set => Set(ref field, value); } = "";

    public Colour ValueColour { get; set => Set(ref field, value); } = Palette.Ivory;

    /// <summary>
    /// A fact without a colour falls back to Ivory, so a reused row loses the colour of its last
    /// fact.
    /// </summary>
    public void Show(AttributeFact fact) =>
        (Picture, Text, Value, Next, ValueColour) = (fact.Picture, fact.Name, fact.Value, fact.Next, fact.Colour ?? Palette.Ivory);

    /// <param name="point">See <see cref="AttributeFact"/>.</param>
    public void SetInfo(AttributeType attr, float value, int? point = null) => Show(AttributeFact.Of(attr, value, point));

    /// <summary>
    /// Change compares the written texts, so two values that read alike leave Next empty and draw
    /// no arrow.
    /// </summary>
    public void Init(AttributeType type, float preValue, float nextValue) => Show(AttributeFact.Change(type, preValue, nextValue));

    protected override void Compose()
    {
        // The picture spans 8 to 36 from the left edge, so text starts at 42, or at 14 without
        // one.
        var (start, end) = (Left + (Picture == "" ? 14 : 42), Right - 12);
        Cover("ground", "ground_well");
        DrawSquare("picture", Picture, Left + 22, 0, 28);
        if (Next != "")
        {
            // If end is 138 and the text 30 wide, end becomes 80 and the arrow is centred at 94,
            // midway between both values.
            end -= Write("next", Next, Lettering.Strong(18).In(Palette.Good).FromRight, end, 0).Width + ArrowRoom;
            DrawSquare("arrow", "sign_arrow", end + ArrowRoom / 2, 0, 20);
        }
        end -= Write("value", Value, Lettering.Strong(18).In(ValueColour).FromRight, end, 0).Width;
        if (Value == "" && Text != "")
            WriteSentence(start, end - start);
        else
            Write("caption", Text, Lettering.Body(17).FromLeft, start, 0, Math.Max(0, end - start - 6));
    }

    /// <summary>What says everything by itself may take two lines.</summary>
    private void WriteSentence(float start, float room)
    {
        // The lambda runs only when the label is first made; size and text are set each time
        // because they can change.
        var sentence = Part<Label>("sentence", start, 0, static fresh =>
        {
            (fresh.Style, fresh.Pivot) = (Lettering.Body(17).Style, Pivot.Left);
            (fresh.LineHeight, fresh.Overflow) = (1.1f, Overflow.Shrink);
        });
        sentence.Size = new(room, Height - 2);
        sentence.FontSize = 17;
        sentence.Text = Text;
    }
}
