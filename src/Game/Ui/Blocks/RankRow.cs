namespace Sixways.Game.Ui;

/// <summary>One line of a ranking: medal or number, head, name with what stands below it, and the value that counts.</summary>
public sealed class RankRow : Card
{
    private const float PlaceRoom = 62, MostMedal = 54;

    private static readonly string[] Medals = ["JJC_1st", "JJC_2nd", "JJC_3rd"];

    /// <summary>From 1; 0 shows a dash for somebody who is not placed.</summary>
    public int Rank { get; set => Set(ref field, value); }

    /// <summary>Without a head the name stands beside the medal.</summary>
    [SpriteName]
    public string Head { get; set => Set(ref field, value); } = "";

    /// <summary>Leaves the head's place to what the template has put there.</summary>
    public bool FreesHead { get; set => Set(ref field, value); }

    /// <summary>So much room before the value is left to what the template has put there.</summary>
    public int Spared { get; set => Set(ref field, value); }

    [SpriteName]
    public string Frame { get; set => Set(ref field, value); } = "item_80000";

    /// <summary>Stands on the head; 0 shows none.</summary>
    public int Level { get; set => Set(ref field, value); }

    /// <summary>What stands below the name: a guild, an office.</summary>
    public string Note { get; set => Set(ref field, value); } = "";

    public string Value { get; set => Set(ref field, value); } = "";

    /// <summary>The sprite before the value.</summary>
    [SpriteName]
    public string Coin { get; set => Set(ref field, value); } = "";

    /// <summary>The player's own line.</summary>
    public bool Own { get; set => Set(ref field, value); }

    protected override bool IsLit => Chosen || Own;

    /// <summary>The sprite of one of the first three ranks; null for all others.</summary>
    public static string? MedalOf(int rank) => Medals.At(rank - 1);

    protected override void ComposeBody()
    {
        base.ComposeBody();
        var place = Left + PlaceRoom / 2 + 2;
        if (MedalOf(Rank) is { } medal)
            DrawSquare("medal", medal, place, 0, Math.Min(MostMedal, Height - 6));
        else
            Write("rank", Rank < 1 ? "-" : $"{Rank:N0}", Lettering.Count(22).In(Palette.Mist), place, 0, PlaceRoom - 8);
        ComposeName(Left + PlaceRoom + 6 + ComposeHead(), Right - 16 - ComposeValue() - 20 - Spared);
    }

    /// <returns>The room that it takes.</returns>
    private float ComposeHead()
    {
        var side = Height + 6;
        if (FreesHead)
            return side;
        if (Head == "")
            return 0;
        var head = Part<PlayerHeadCtrl>("head", Left + PlaceRoom + 2 + side / 2, 0, side, side);
        (head.Head, head.Frame) = (Head, Frame);
        head.SetLevel(Level);
        return side;
    }

    private float ComposeValue()
    {
        float wide = Write("value", Value, Lettering.Count(19).In(Palette.Honey).FromRight, Right - 16, 0).Width;
        if (Coin == "")
            return wide;
        DrawSquare("coin", Coin, Right - 34 - wide, 0, 28);
        return wide + 32;
    }

    private void ComposeName(float start, float end)
    {
        var lift = Note == "" ? 0 : Height * .17f;
        Write("name", Text, Lettering.Strong(18).In(Own ? Palette.Ivory : Palette.Sky).FromLeft, start, lift, end - start);
        if (Note != "")
            Write("note", Note, Lettering.Body(15).FromLeft, start, -Height * .2f, end - start);
    }
}
