namespace Sixways.Game.Battle;

/// <summary>How every screen offers a fight: only one that is mostly won is green and golden.</summary>
public static class OddsLook
{
    extension(Odds odds)
    {
        /// <summary>That of the others' power.</summary>
        public Colour Colour => odds switch
        {
            Odds.Good => Palette.Good,
            Odds.Even => Palette.Honey,
            _ => Palette.Bad,
        };

        /// <summary>Of the button that leads into the fight.</summary>
        public ButtonKind Button => odds == Odds.Good ? ButtonKind.Main : ButtonKind.Plain;
    }
}
